using static Tideward.Data.Timestamps;

namespace Tideward.Data;

/// <summary>Whether a reward, a gift or a finished job waits for the player: what red dots are lit by.</summary>
public static class Claimables
{
    private const int TaskDone = 1;
    private const int SevenDayChallenge = 3;
    private const int FirstLateGift = 8;

    private static DataCenter_Data Model => DataCenter.Data;

    private static bool IsWelfareOpen => DataTools.CheckButtonOpen(ButtonOpenType.SevenDayAward);

    /// <summary>One for each day; the series may run on after the last.</summary>
    public static bool IsGiftWaiting(this ProtoSeriesLogin series) =>
        !IsPast(series.EndActivityTS) && !DataTools.JudgeTimeInToday(series.LastRecievedTS)
        && DatasManager.Gets<ActivitySeriesLoginAwardData>()
            .Any(gift => gift.ActivityID == series.Id && gift.Day == series.CurDay);

    extension(DataTools)
    {
        public static bool JudgeRecruitGirl() => Model.Recruits.Values.Any(recruit => IsPast(recruit.EndTime));

        public static bool JudgeBuild() => Model.protoBuild.Values.Any(build => IsPast(build.EndTime));

        /// <summary>Without a classification, any item that can be used counts.</summary>
        public static bool JudgeBackpackItemsCanUse(ItemClassify itemClassify = default) => Model.Items.Keys.Any(id =>
            DataTools.JudgeBackpackItemCanUse(id)
            && (itemClassify == default || DatasManager.Get<ItemData>(id)!.ItemClassify == itemClassify));

        /// <summary>What a shop offers now, in the order of the table.</summary>
        public static IEnumerable<ShopData> GetShopDataListByShopId(int shopId) => DatasManager.Gets<ShopData>()
            .Where(good => good.ShopID == shopId && good.IfDisplay && JudgeShopDataOpen(good));

        public static bool IsSoldIn(int shopId, int item) => GetShopDataListByShopId(shopId).Any(good => good.ItemID == item);

        public static bool JudgeShopDataOpen(ShopData row) => Purchases.IsOnSale(row, Model.UTCServerTime);

        public static bool JudgeAreaDailyMission() =>
            Model.protoAreaDailyMission.Values.Any(mission => mission.RewardState == RewardGetState.Completed);

        public static bool JudgeWeeklyMissionNew() =>
            Model.protoWeeklyMission.Values.Any(mission => mission.RewardState == RewardGetState.Completed);

        public static bool CheckSevenAward() =>
            IsWelfareOpen && Model.protoSevenLogins.Values.Any(day => day.SevenSigninStatus == RewardGetState.Completed);

        public static bool CheckShowSevenAward() => !UICommonData.isShowNotice && CheckSevenAward();

        /// <summary>The page never decides this by itself: the server marks who has come back.</summary>
        public static bool CheckPlayerIsComeBackPlayer() => false;

        /// <summary>Whether the gifts of the later days of coming back are all taken, or there are none.</summary>
        public static bool CheckComeBackIsAllReceived() => Model.User is not { IsComeBackPlayer: true, ComeBackPlayerReward: var gifts }
            || gifts.All(gift => gift.Key < FirstLateGift || gift.Key > gifts.Count || gift.Value == RewardGetState.Received);

        public static bool CheckBackGroundNew() => Model.protoCgs.Values.Any(background => background.IsNew);

        /// <summary>Whether the player has yet to sign in today.</summary>
        public static bool CheckSignInMonth() =>
            IsWelfareOpen && Model is { protoSignInMonth: { } sheet, ServerLocalTime: var today } && !sheet.IsSigned(today);

        public static bool CheckSeriesLoginNewPoint() => IsWelfareOpen && Model.protoSeriesLoginDic.Values.Any(IsGiftWaiting);

        public static bool CheckAccumulateLoginNewPoint() => IsWelfareOpen && Model.protoAccumulateLoginDic.Values.Any(login =>
            login.AwardSequence.Any(day => day.Key <= login.LoginDaysInActivity && day.Value == RewardGetState.Completed));

        /// <summary>A task of the collaboration's seven-day challenge is done.</summary>
        public static bool CheckTaskAward() =>
            EventOpening.GetActivityListData(ActivityType.VestaOverall) is { } row
            && IsNow(row.ActivityOpenTime, row.ActivityCloseTime)
            && Model.protoTaskDic.Values.Any(task =>
                task.Status == TaskDone && DatasManager.TryGet1<TaskData>(task.TaskId)?.TaskFunction == SevenDayChallenge);

        /// <summary>The ids of the login events that are running.</summary>
        public static List<int> GetAccumulateLoginActivity() =>
        [
            .. DatasManager.Gets<ActivityAccumulateLoginData>()
                .Where(row => IsNow(row.ActivityOpenTime, row.ActivityCloseTime))
                .Select(row => row.ID),
        ];
    }
}
