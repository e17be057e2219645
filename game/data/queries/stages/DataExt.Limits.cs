namespace Tideward.Data;

// What a stage asks of the player before she may enter, and how much of it she has.
public static partial class DataExt
{
    private static readonly int[] LimitNames = [10010619, 10010696, 10010697, 10010698, 10010699, 10010700, 10010701, 10010702];

    public static string GetLimitTypeName(this StageData stage) => stage.GetLimitType.GetName();

    public static string GetName(this GetLimitType limit) => TextOrEmpty(LimitNames.ElementAtOrDefault((int)limit));

    public static int GetLimitValue(this StageData stage) => stage.GetLimitValues() is [var only] ? only : 0;

    /// <summary>The level that the stage asks for in one of the four mission lines; 0 when it asks for none.</summary>
    public static int GetLimitValue(this StageData stage, GetLimitType type) => type switch
    {
        GetLimitType.Bounty => 0,
        _ when type == stage.GetLimitType => stage.GetLimitValue(),
        >= GetLimitType.AttackLevel and <= GetLimitType.LeaderLevel when stage.GetLimitType == GetLimitType.AllLevels =>
            stage.GetLimitValues().ElementAtOrDefault(type - GetLimitType.AttackLevel),
        _ => 0,
    };

    /// <summary>The numbers of the limit. A part that is not a number counts as 0.</summary>
    public static int[] GetLimitValues(this StageData stage) =>
        [.. stage.GetLimitPara.Split(',').Select(text => int.TryParse(text, out var number) ? number : 0)];

    public static int GetLimitCurrentValue(this StageData stage) =>
        stage.GetLimitType == GetLimitType.Bounty ? DataTools.GetBountsValue() : DataCenter.Data.User.LevelOf(stage.GetLimitType);

    /// <summary>What a win of the stage brings in one of the four mission lines.</summary>
    public static int ExpFor(this StageData stage, GetLimitType line) => line switch
    {
        GetLimitType.AttackLevel => stage.AttackEXP,
        GetLimitType.DefenceLevel => stage.DefenceEXP,
        GetLimitType.ProtectLevel => stage.ProtectEXP,
        GetLimitType.LeaderLevel => stage.LeaderEXP,
        _ => 0,
    };

    public static int LevelOf(this ProtoPlayer player, GetLimitType line) => line switch
    {
        GetLimitType.AttackLevel => player.AttackLevel,
        GetLimitType.DefenceLevel => player.DefenceLevel,
        GetLimitType.ProtectLevel => player.ProtectLevel,
        GetLimitType.LeaderLevel => player.LeaderLevel,
        GetLimitType.AllLevels => Math.Min(
            Math.Min(player.AttackLevel, player.DefenceLevel), Math.Min(player.ProtectLevel, player.LeaderLevel)),
        GetLimitType.PlayerLevel => player.Level,
        _ => 0,
    };
}
