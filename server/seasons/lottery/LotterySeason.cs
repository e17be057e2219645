namespace Tideward.Server;

/// <summary>
/// A season of missions, which bring points, and tickets for a lottery with a fixed stock. The tables hold its missions, pools,
/// tasks and achievements, so a subclass only says what its fights cost and its points are.
/// </summary>
internal abstract class LotterySeason(int row) : Season(row)
{
    /// <summary>The item that its gifts count. Only an exchange spends some.</summary>
    public abstract int Points { get; }

    /// <summary>The fights of a day that cost nothing, where they are counted.</summary>
    public abstract int FreeFights { get; }

    /// <summary>What each further one costs.</summary>
    public abstract Goods ExtraFight { get; }

    protected override int Perishable => Points;

    protected override IEnumerable<int> Stages =>
        SeasonMissions.Of(Row).SelectMany(mission => (int[])[mission.StageID, mission.EmptyStageID]);

    public static LotterySeason Of(int row) =>
        All.OfType<LotterySeason>().FirstOrDefault(season => season.Row == row) ?? throw new Refusal(ErrorCode.ParamError);

    /// <summary>Null while the season is not running for the player.</summary>
    public ProtoActivity? RecordOf(Player player) => player.All<ProtoActivity>().Find(Row);

    /// <summary>Whether a fight for this mission uses up one of the day's.</summary>
    public virtual bool IsCounted(ProtoActivity season, ActivityRevozudData mission) => season.IsRepeated(mission);

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        var season = player.All<ProtoActivity>().Add(new()
        {
            Id = Row,
            ActivityOpenTime = (long)(opens - DateTime.UnixEpoch).TotalMilliseconds,
            ActivityCloseTime = (long)(closes - DateTime.UnixEpoch).TotalMilliseconds,
            CurrentRewardPool = new()
            {
                PoolId = DatasManager.Gets<ActivityPoolInfoData>().First(pool => pool.ActivityID == Row).JackpotID,
                SelectLevelIndex = -1,
            },
        });
        season.OpenBehind(mission: 0);
        foreach (var row in DatasManager.Gets<RevozudAchieveData>().Where(row => row.ActivityID == Row))
            season.ActivityAchievements[row.ID] = new() { Id = row.ID };
    }

    /// <summary>When all is drawn, there are no more tasks.</summary>
    protected override void NewDay(Player player)
    {
        var season = RecordOf(player)!;
        season.ActivityMissionDailyCompleteCount = 0;
        Occasions.LeaveTasks(player, TasksDone(season));
        season.ActivityDailyMissions = DatasManager.Gets<RevozudDailyData>().Where(row => row.ActivityID == Row && !season.IsDrawnOut)
            .ToDictionary(row => row.ID, row => new ProtoActivityDailyMission { Id = row.ID });
    }

    protected override void Clear(Player player) => player.All<ProtoActivity>().RemoveAll(season => season.Id == Row);

    protected override IEnumerable<Goods> Reached(Player player)
    {
        if (RecordOf(player) is not { } season)
            return [];
        var (points, done) = (player.CountOf(Points), RewardGetState.Completed);
        var achievements = season.ActivityAchievements.Values.Where(each => each.RewardState == done)
            .Select(each => DatasManager.TryGet1<RevozudAchieveData>(each.Id)).OfType<RevozudAchieveData>();
        var gifts = DatasManager.Gets<RevozudPointsData>().Where(gift => gift.ActivityID == Row
            && gift.ActivityPoints <= points && !season.RevozudPointRewardGetList.Contains((byte)gift.ID));
        return
        [
            .. achievements.SelectMany(row => Goods.In(row.ItemReward)), .. TasksDone(season),
            .. gifts.Select(gift => new Goods(gift.StuffID, gift.StuffAmount)
            {
                Quality = LotteryOperations.QualityOf(player, gift.WidgetQualityGetType, gift.WidgetQualityType),
            }),
        ];
    }

    private static IEnumerable<Goods> TasksDone(ProtoActivity season) => season.ActivityDailyMissions.Values
        .Where(task => task.RewardState == RewardGetState.Completed)
        .SelectMany(task => Goods.In(DatasManager.TryGet1<RevozudDailyData>(task.Id)?.ItemReward ?? []));
}
