/*
 * Turns the operation of a successful answer into the message that ServerManager.Receive
 * dispatches to the pages. Of tries its list of exceptions first and leaves the rest to Namesake,
 * which looks for a message of the same name. Null means that nothing is dispatched; Receive still
 * marks the operation as answered.
 */
namespace Tideward.Net;

/// <summary>
/// Which message announces an answered operation: the message with the same name, if there is one, apart from these.
/// </summary>
internal static class AnswerMessages
{
    /// <summary>
    /// An arm is needed even where only the case differs, because the lookup by name is
    /// case-sensitive: Gm would not find GM.
    /// </summary>
    public static MsgType? Of(OperationCode operation) => operation switch
    {
        OperationCode.Login => MsgType.GameLoginSuccess,
        OperationCode.ChangeGirlInWidgetGroup => MsgType.ChangeRole,
        OperationCode.GirlLevelUp => MsgType.GirlLevelUP,
        OperationCode.GirlStarUp => MsgType.GirlStartUP,
        OperationCode.GirlSkillLevelUp => MsgType.GirlSkillUP,
        OperationCode.Gm => MsgType.GM,
        OperationCode.SetGirlSKin => MsgType.ChangeGirlSkin,
        OperationCode.GetRevozudPointReward => MsgType.GetActivityPointAward,
        OperationCode.ExchangeActivityRewardPool => MsgType.ActivityLuckDraw,
        OperationCode.GetOrderStatus => MsgType.GetRechargeValue,
        OperationCode.PersonalStoryBuildWidget => MsgType.BuildWidget,
        OperationCode.ResetNightmareStageCd => MsgType.ResetHellCd,
        OperationCode.GacyaRaffleAction => MsgType.GetCurGacyaInfo,
        OperationCode.GetBikiniRefreshMissionList => MsgType.GetBikniRefreshMissionList,
        OperationCode.FriendEmbattle => MsgType.Embattle,
        OperationCode.GetTaskInfoByFunction => MsgType.GetTaskInfoByFunctionList,
        OperationCode.VestaBattleEnd or OperationCode.VestaBossBattleEnd => MsgType.BattleEnd,

        // Their record blocks have announced these already.
        OperationCode.GetWeeklyStageList or OperationCode.GetAnniversaryLoginDatas => null,
        OperationCode.GetCurBeachVolleyballInfo or OperationCode.UnDispatchGirl or OperationCode.CalcLeakSourceStatus => null,
        _ => Namesake(operation),
    };

    /// <summary>
    /// GetName gives null for a value that OperationCode doesn't define, and TryParse turns null
    /// down, so such a value ends as null and not as an exception.
    /// </summary>
    public static MsgType? Namesake(OperationCode operation) =>
        Enum.TryParse<MsgType>(Enum.GetName(operation), out var message) ? message : null;
}
