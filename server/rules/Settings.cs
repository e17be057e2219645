/*
 * Turns rows of the system table into typed values, looked up by key each time a property is read.
 * Number, Fraction and Pair do the conversion, and the two refit times take the row's text as it
 * is. The key strings must match the table, so a property can be renamed freely but its key
 * cannot.
 */
namespace Tideward.Server;

/// <summary>The values of the system table that the server uses.</summary>
internal static class Settings
{
    public static int FirstBackground => Number("初始背景ID");
    public static int BagPlaces => Number("WidgetBagBaseContent");

    public static Goods BagPrice => Pair("WidgetBagBuyPrice");
    public static int BagStep => Number("WidgetBagOpenContent");
    public static int LargestBag => Number("WidgetBagMaxOpenContent");

    public static int HighestLevel => Number("当前最大等级");
    public static int StoreysFromLevel => Number("PartsRemouldUnlock");
    public static float GoldPerStoreyExp => Fraction("HeresyIntensify");
    public static Goods PerfectInheritance => Pair("PerfcetAdvance");
    public static int RefitsFromLevel => Number("PropertyRefineUnlock");
    public static Goods Refit => Pair("RefineExpend");
    public static Goods RefitPosition => Pair("PropertyRefineNum");

    public static int TalentsFromLevel => Number("天赋点系统开启等级");
    public static float LikedGiftBonus => Fraction("好感度喜欢礼物加成");
    public static Goods Vow => Pair("契约戒指");

    public static int RecruitPoints => Number("招募点数总上限");
    public static int BuildPoints => Number("普通建造点数上限");
    public static int LimitedBuildPoints => Number("限定建造点数上限");
    public static int LastTenRecruitRound => Number("十连招募奖励最大回数");

    /// <summary>
    /// A missing row gives empty text, so callers never receive null.
    /// </summary>
    public static string RefitsOpen => DatasManager.GetSysdata("一体机改造开启时间")?.Value ?? "";
    public static string RefitsClose => DatasManager.GetSysdata("一体机改造关闭时间")?.Value ?? "";

    public static Goods FriendPresent => Pair("FriendPointItem");

    public static Goods RenameCost => Pair("改名道具");
    public static Goods MissionRefreshCost => Pair("章节任务手动刷新消耗");
    public static Goods NightmareReward => Pair("每日首通地狱副本");

    public static int DrawnTasks => Number("每日委托数量");
    public static int DailyMissions => Number("日常任务刷新次数");

    public static int ExpPerDay => Number("佣兵团经验上限");
    public static int GoldPerDay => Number("金币获得上限");
    /// <summary>
    /// Earnings applies this only to what exceeds the day's remaining room: with 30 left, a gain of
    /// 100 and a share of 0.5, the player gets 30 + 35 = 65.
    /// </summary>
    public static float ExpShareAboveCap => Fraction("佣兵经验衰减系数");
    public static float GoldShareAboveCap => Fraction("金币衰减系数");

    /// <summary>
    /// A fraction that Bonuses adds to those of the map's events, after checking that the card is
    /// still running. Other kinds, such as DropRate, get 0 from the card.
    /// </summary>
    public static float MonthCardBonus(UpTypes kind) => kind switch
    {
        UpTypes.PlayerExp => Fraction("月卡佣兵团经验增加"),
        UpTypes.GirlExp => Fraction("月卡机师经验增加"),
        UpTypes.Coin => Fraction("月卡金币数量增加"),
        _ => 0,
    };

    private static int Number(string key) => DataTools.GetSystemData<int>(key);

    private static float Fraction(string key) => DataTools.GetSystemData<float>(key);

    /// <summary>
    /// Single throws unless the row holds exactly one entry, so a price can't silently lose a
    /// second one.
    /// </summary>
    private static Goods Pair(string key) => Goods.In(DataTools.GetSystemDatas<int>(key)).Single();
}
