using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>The bonuses that make battles pay more.</summary>
public static class BattleBonuses
{
    /// <summary>The id of the month card's bonus, which has no row.</summary>
    public const int MonthCardActivity = -1;

    private const int MonthCardText = 10019170;
    private const string TimeOfDay = "HH:mm";

    /// <summary>Bounds that name only a time of day hold every day, on the player's clock.</summary>
    public static bool IsInForce(this MapActivitiesData bonus, DateTime utc, DateTime wallClock) =>
        TimeOnly.TryParseExact(bonus.ActivityOpenTime, TimeOfDay, out var opening)
        && TimeOnly.TryParseExact(bonus.ActivityCloseTime, TimeOfDay, out var closing)
            ? TimeOnly.FromDateTime(wallClock).IsBetween(opening, closing)
            : Timestamps.IsWithin(utc, bonus.ActivityOpenTime, bonus.ActivityCloseTime);

    private static IEnumerable<int> RowsOf(MapActivitiesData bonus, UpTypes quantity) =>
        Enumerable.Range(0, bonus.ActivityOpenContent.GetLength(0))
            .Where(row => (UpTypes)(int)bonus.ActivityOpenContent[row, 0] == quantity);

    extension(DataTools)
    {
        /// <summary>The bonuses in force now, the month card's first.</summary>
        public static List<MapActivitiesData> GetMapActivitiesData()
        {
            var running = DatasManager.Gets<MapActivitiesData>()
                .Where(bonus => bonus.IsInForce(DataCenter.Data.UTCServerTime, DataCenter.Data.ServerLocalTime));
            return GetSurplusTime() > TimeSpan.Zero ? [GetMonthCardActivity(), .. running] : [.. running];
        }

        public static bool IsRaisedByActivity(UpTypes quantity) => GetBonus(quantity) > 0;

        /// <summary>The share by which the bonuses in force raise a quantity, all told.</summary>
        public static float GetBonus(UpTypes quantity) =>
            GetMapActivitiesData().Sum(bonus => RowsOf(bonus, quantity).Sum(row => bonus.ActivityOpenContent[row, 1]));

        /// <summary>
        /// How long the month card still runs; negative once it is over. There is none before the player has logged in.
        /// </summary>
        public static TimeSpan GetSurplusTime() =>
            DataCenter.Data.User is { } user ? -DataTools.DeltaTime(user.MonthCardTimeout) : TimeSpan.Zero;

        public static int GetSurplusDays() => HarbourTicket.DaysLeft(
            DataCenter.Data.ServerLocalTime,
            DataCenter.Data.UtcTimeToServerTime(DataTools.UTCFromUnixTimestamp(DataCenter.Data.User.MonthCardTimeout)));

        /// <summary>Whether the bonus raises that quantity.</summary>
        public static bool MatchMapActivityType(MapActivitiesData bonus, UpTypes quantity) =>
            quantity == UpTypes.None || RowsOf(bonus, quantity).Any();

        public static MapActivitiesData GetMonthCardActivity()
        {
            var icons = GetSystemDatas<string>("月卡福利图标");
            return new()
            {
                ID = MonthCardActivity,
                ActivityName = GetLanguageString(MonthCardText),
                ActivityOpenContent = new[,]
                {
                    { (int)UpTypes.PlayerExp, GetSystemData<float>("月卡佣兵团经验增加") },
                    { (int)UpTypes.GirlExp, GetSystemData<float>("月卡机师经验增加") },
                    { (int)UpTypes.Coin, GetSystemData<float>("月卡金币数量增加") },
                },
                MercenaryCorpsIcon = icons.ElementAtOrDefault(0) ?? "",
                PilotIcon = icons.ElementAtOrDefault(1) ?? "",
                GoldCoinIcon = icons.ElementAtOrDefault(2) ?? "",
            };
        }
    }
}
