using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>
/// What a result page needs to know: today's limits, the rewards in their order, and the figures of the event modes.
/// </summary>
public static class BattleGains
{
    extension(DataTools)
    {
        /// <summary>Beyond these, a day's gains are reduced.</summary>
        public static float ExpTodayMax => GetSystemData<float>("佣兵团经验上限") * (1 + DataTools.GetBonus(UpTypes.DailyMaxExp));

        public static float CoinTodayMax => GetSystemData<float>("金币获得上限") * (1 + DataTools.GetBonus(UpTypes.DailyMaxCoin));

        /// <summary>The share that is left of a gain so cut.</summary>
        public static float ExpTodayReduceRate => GetSystemData<float>("佣兵经验衰减系数");

        public static float CoinTodayReduceRate => GetSystemData<float>("金币衰减系数");

        /// <summary>By how much today's limit has cut a gain, such as "-50%"; empty when it has not.</summary>
        public static string ExpTodayCut(long gained) =>
            gained > 0 && DataTools.ExpTodayMax < DataCenter.Data.todayTotalInfo?.TodayTotalExp - gained
                ? CutTo(DataTools.ExpTodayReduceRate)
                : "";

        public static string CoinTodayCut(long gained) =>
            gained > 0 && DataTools.CoinTodayMax < DataCenter.Data.todayTotalInfo?.TodayTotalCoin - gained
                ? CutTo(DataTools.CoinTodayReduceRate)
                : "";

        public static bool IsGirlAward(ProtoViewItem award) => award.GetItemData()?.ItemType == ItemType.PilotItem;

        /// <summary>Gold first. A pilot who was there already (her count is 0) stands before what she turned into.</summary>
        /// <param name="hideReward">Without the bounty, which the page counts by itself.</param>
        public static List<ProtoViewItem> GetDisplayProtoViewItems(bool hideReward = false)
        {
            var shown = new List<ProtoViewItem>();
            var awards = DataCenter.Data.protoView.Where(award => !hideReward || award.Id != ItemIds.Bounty);
            foreach (var award in awards.OrderBy(award => award.Id != ItemIds.Gold))
            {
                var same = IsCounted(award) ? shown.FindIndex(other => IsCounted(other) && other.Id == award.Id) : -1;
                if (same >= 0)
                {
                    shown[same] = new() { Id = award.Id, Num = shown[same].Num + award.Num };
                    continue;
                }

                var turnedInto = award.Num == 0 && award.GetGirlData() is { } pilot
                    ? shown.FindIndex(other => other.Id == Stubs.BroughtBy(pilot).FirstOrDefault().Id)
                    : -1;
                shown.Insert(turnedInto < 0 ? shown.Count : turnedInto, award);
            }

            return shown;

            // Two pilots or pieces of one kind each have their own entrance.
            static bool IsCounted(ProtoViewItem award) =>
                award is { StuffType: StuffType.Item, Num: > 0 } && award.GetGirlData() is null;
        }

        public static int GetAptitudeTestDescDataAllBossHP(AptitudeTestDescData? data) =>
            data?.BossHP.Where((_, index) => index % 2 == 1).Sum() ?? 0;
    }

    private static string CutTo(float shareLeft) => $"-{(int)MathF.Round((1 - shareLeft) * 100)}%";
}
