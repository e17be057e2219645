namespace Tideward.Data;

/// <summary>What the pages of the summer line and the server both know about it.</summary>
public static class SummerLine
{
    /// <summary>All three stars, from which on a stage can be swept.</summary>
    public const int AllStars = 0b111;

    /// <summary>The kinds of a stage, as its row has them.</summary>
    public const int Story = 0, Quest = 1, Boss = 2;

    /// <summary>What a task of the summer is: for a day, for a week, or done once and for all.</summary>
    public const int DailyTask = 0, WeeklyTask = 1, SingleTask = 2;

    private const int FirstTeam = 1;

    /// <summary>The tokens that are left over at the end and good for nothing else.</summary>
    public static int CapsuleCoin => DataTools.GetSystemId("泳装扭蛋币ID");
    public static int Spoon => DataTools.GetSystemId("泳装特殊代币ID");

    /// <summary>The reporter gives one each day.</summary>
    public static int Photo => DataTools.GetSystemId("泳装活动背景碎片ID");

    public static int SpoonShop => DataTools.GetSystemId("泳装活动特殊代币商店ID");

    public static int MostSweeps => DataTools.GetSystemId("Bikini2020RushMaxTimes");

    /// <summary>The outfits of the summer, a pack for each span of days.</summary>
    public static IEnumerable<ShopData> OutfitPacks =>
        DataTools.GetSystemDatas<int>("盛夏邀约活动商品ID").Select(id => DatasManager.Get<ShopData>(id)).OfType<ShopData>();

    /// <summary>The tea in the flask, which fills up by itself.</summary>
    public static Energy TeaOf(int cups, long since) => new(
        cups, since, DatasManager.Get<ItemData>(DataTools.SummerActivityPowerID)!.OverlyingLimit,
        DataTools.GetSystemId("Bikini2020EnergyRecovery"));

    /// <summary>How many packs of tea the flask still takes.</summary>
    public static int PacksThatFit(ShopData pack, int cups) => Math.Max(0, TeaOf(cups, 0).Cap - cups) / pack.Count;

    /// <summary>The summer's row of a stage; null for a stage of anything else.</summary>
    public static BikiniStageData? RowOf(int stageId) =>
        Array.Find(DatasManager.Gets<BikiniStageData>(), row => row.BikiniStageID == stageId);

    /// <summary>What a fight or a sweep there costs, if it costs anything.</summary>
    public static Goods? PriceOf(BikiniStageData row) => row.BikiniBossTicket is [var item, var count, ..] ? new(item, count) : null;

    /// <summary>No other stage of the story comes after it at its stop.</summary>
    public static bool EndsStory(BikiniStageData row) => row.BikiniStageType == Story
        && !DatasManager.Gets<BikiniStageData>().Any(next => next.BikiniStageType == Story && next.PreStage == row.ID);

    public static BikiniChapterData ChapterOf(BikiniStageData row) => DatasManager.Get<BikiniChapterData>(row.Chapter)!;

    /// <summary>Who sweeps a stage: the team that has won there last, or the first if nobody is left in it.</summary>
    public static int SweeperOf(ISummerStage stage, IEnumerable<ProtoBattleGroup> teams) =>
        teams.Any(team => team.Id == stage.Team && team.WidgetGroups.Exists(mecha => mecha != "")) ? stage.Team : FirstTeam;

    /// <summary>The percent that these pilots add to what the stages of a stop drop.</summary>
    public static int BonusOf(BikiniChapterData stop, IEnumerable<int> pilots) =>
        Goods.In(stop.GirlBuff).Where(helper => pilots.Contains(helper.Id)).Sum(helper => helper.Count);

    /// <summary>What a win there brings each time.</summary>
    public static IEnumerable<Goods> SpoilsOf(StageData stage) =>
        DatasManager.TryGet1<DropData>(stage.Drop) is { } drop ? Goods.In(drop.Always) : [];

    /// <summary>Opponents come one after another, so many hours after the season has begun.</summary>
    public static DateTime OpeningOf(BeachVolleyballData opponent, DateTime utc)
    {
        var season = DatasManager.Get<ActivityListData>(opponent.ActivityID)!;
        return TimeConvert.WindowAt(utc, season.ActivityOpenTime, season.ActivityCloseTime).Opens.AddHours(opponent.Time);
    }

    extension(DataTools)
    {
        public static int SummerActivityPowerID => DataTools.GetSystemId("Bikini2020EnergyItem");

        public static int SummerActivityTicketID => DataTools.GetSystemId("Bikini2020BossTicket");

        public static int GetSummerActivityTicketNum(int item) => DataTools.GetItemNum(item);
    }
}
