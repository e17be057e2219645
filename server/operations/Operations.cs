using System.Reflection;

namespace Tideward.Server;

/// <summary>Every public method of this class answers the operation that it is named after.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class OperationsAttribute : Attribute;

/// <summary>Finds the method that answers an operation.</summary>
internal static class Operations
{
    private static readonly Dictionary<OperationCode, Action<Player, RequestOperation>> ByCode = typeof(Operations).Assembly
        .GetTypes()
        .Where(type => type.IsDefined(typeof(OperationsAttribute)))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
        .ToDictionary(method => Enum.Parse<OperationCode>(method.Name), Bind);

    /// <summary>Codes that the protocol has and no client sends. They are answered and do nothing.</summary>
    private static readonly HashSet<OperationCode> Idle =
    [
        OperationCode.ClickLog, OperationCode.Logout, OperationCode.UserAccountSync, OperationCode.UserLeave,
        OperationCode.SetGameOption, OperationCode.ActionRecord, OperationCode.GOT, OperationCode.GetNoticeList,
    ];

    /// <summary>Codes for which the client has a request but no page. The game has no such rule, so they are refused.</summary>
    private static readonly HashSet<OperationCode> Unoffered =
    [
        OperationCode.ResetNightmareStageCd, OperationCode.GirlSkillBreakthrough, OperationCode.BuyGirlFragment,
        OperationCode.WidgetQualityUp, OperationCode.PersonalStoryBuildWidget, OperationCode.CompleteRecruitAllGirl,
        OperationCode.TryRecieveRankingAward, OperationCode.TalentTowerQuickBattle, OperationCode.BuyPointConversionCount,
        OperationCode.GetComeBackReward, OperationCode.CalcLeakSourceStatus, OperationCode.UnDispatchGirl,
        OperationCode.SwitchMultiGirls2Room, OperationCode.GatherAllRoom,
    ];

    public static IEnumerable<OperationCode> Built => ByCode.Keys.Order();

    public static void Perform(Player player, RequestOperation request)
    {
        Refusal.If(!Enum.IsDefined(request.OpCode), ErrorCode.ParamError);
        Refusal.If(request.OpCode is OperationCode.Gm or OperationCode.TestDrop, ErrorCode.AuthorizeFailed);
        Refusal.If(Unoffered.Contains(request.OpCode), ErrorCode.OverTheLimit);
        if (ByCode.TryGetValue(request.OpCode, out var operation))
            operation(player, request);
        else if (!Idle.Contains(request.OpCode))
            throw new InvalidOperationException($"No method answers the operation {request.OpCode}.");
    }

    /// <summary>An operation without arguments need not take the request.</summary>
    private static Action<Player, RequestOperation> Bind(MethodInfo method)
    {
        if (method.GetParameters().Length == 2)
            return method.CreateDelegate<Action<Player, RequestOperation>>();

        var operation = method.CreateDelegate<Action<Player>>();
        return (player, _) => operation(player);
    }
}
