namespace Tideward.Features.Main;

/// <summary>What the doors of open features show of the player's model: news, running work and a number.</summary>
public static class RedDots
{
    private static DataCenter_Data Model => DataCenter.Data;

    public static bool IsLit(ButtonOpenType feature) => feature switch
    {
        ButtonOpenType.Mail => Model.protoMail.Count > 0,
        ButtonOpenType.SevenDayAward => JudgeNoviceTask(),
        ButtonOpenType.Warehouse => DataTools.JudgeBackpackItemsCanUse(),
        ButtonOpenType.Shop => JudgeShop(),
        ButtonOpenType.ChapterTask => JudgeDailyTask(),
        ButtonOpenType.Achievement => JudgeAchievement(),
        ButtonOpenType.Friend => JudgeFriend(),
        ButtonOpenType.Recruit => DataTools.JudgeRecruitGirl(),
        ButtonOpenType.Develop => DataTools.JudgeBuild(),
        _ => false,
    };

    public static bool IsRunning(ButtonOpenType feature) => feature switch
    {
        ButtonOpenType.Sortie => DataTools.GetFightingStageIndex() != 0,
        ButtonOpenType.Recruit => Model.Recruits.Values.Any(recruit => !Timestamps.IsPast(recruit.EndTime)),
        ButtonOpenType.Develop => Model.protoBuild.Values.Any(build => !Timestamps.IsPast(build.EndTime)),
        _ => false,
    };

    /// <summary>The number in the dot; 0 for a plain one. Jobs count whether they are finished or not.</summary>
    public static int CountOf(ButtonOpenType feature) => feature switch
    {
        ButtonOpenType.Mail => Model.protoMail.Count,
        ButtonOpenType.Recruit => Model.Recruits.Count,
        ButtonOpenType.Develop => Model.protoBuild.Count,
        _ => 0,
    };

    /// <summary>The month's sign-in sheet is in no list of the login, so the first look at this dot asks for it.</summary>
    private static bool JudgeNoviceTask()
    {
        if (Model.protoRookieTasks.Any(task => task.SecondState == RewardGetState.Completed))
            return true;
        if (Model.protoSignInMonth is null && !DataTools.CheckOperation(OperationCode.GetSignInfo))
            ServerManager.GetSignInfo();
        return DataTools.CheckSignInMonth() || DataTools.CheckSevenAward()
            || DataTools.CheckSeriesLoginNewPoint() || DataTools.CheckAccumulateLoginNewPoint() || DataTools.CheckTaskAward();
    }

    private static bool JudgeShop() => DatasManager.Gets<ShopData>().Any(row =>
        row.Price <= 0 && DataTools.JudgeShopDataOpen(row) && Model.protoShop.GetValueOrDefault(row.ID) is not { BuyCount: > 0 });

    private static bool JudgeDailyTask() =>
        DataTools.JudgeActivityDailyMissionNew() || DataTools.JudgeWeeklyMissionNew() || DataTools.JudgeAreaDailyMission();

    private static bool JudgeAchievement() =>
        Model.protoAchievements.Values.Any(achievement => achievement.AchvState == RewardGetState.Completed)
        || (Model.activity.GetValueOrDefault(EventOpening.ShadowEvent) is { } activity
            && activity.ActivityAchievements.Values.Any(achievement => achievement.RewardState == RewardGetState.Completed));

    private static bool JudgeFriend() => Model.protoFriends.Values.Any(friend => friend
        is { FriendType: FriendTypes.ByRequest }
        or { FriendType: FriendTypes.Friend, FriendGiftState: RewardGetState.Completed });
}
