using static Tideward.Data.DataTools;

namespace Tideward.Data;

// What the task list and the server both need to know of urgent missions.
public static partial class DataExt
{
    /// <summary>
    /// What a ticket could bring to an area: bounties that the player may take and that are not on offer. Without any there is
    /// nothing to draw.
    /// </summary>
    public static IEnumerable<RandomMissionData> GetOtherBounties(int areaId, StageGuest guest, Func<int, bool> isOnOffer) =>
        DatasManager.Gets<RandomMissionData>().Where(row =>
            DatasManager.TryGet1<StageData>(row.StageID) is { } stage && stage.AreaID == areaId && stage.IsBounty()
            && !isOnOffer(stage.ID) && row.IsFor(guest.Profile)
            && guest.Area(areaId)?.IsAreaBlockOpen(stage) == true && !stage.LackedBy(guest).Any());

    public static bool IsBounty(this StageData stage) =>
        stage.SceneType is SceneType.NormalBounty or SceneType.EasyBounty or SceneType.HardBounty;

    /// <summary>The shells that the best paid of the player's bounties brings.</summary>
    public static int GetBestBountyPay() => StageProgress.GetMissionStages().Where(IsBounty)
        .Select(stage => DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault()) is { } battle
            ? DatasManager.DataUtils.GetBattleValueData(battle, stage.GetLevel())?.GoldReward ?? 0
            : 0)
        .DefaultIfEmpty().Max();

    /// <summary>A mission that may run out, or give way to another, while the player prepares for it.</summary>
    public static bool IsOnOfferForATime(this StageData stage) =>
        stage.IsBounty() || stage.SceneType is SceneType.UrgentBounty or SceneType.DailyMission;

    /// <summary>Whether the player is far enough in each line.</summary>
    public static bool IsFor(this RandomMissionData row, ProtoPlayer player) =>
        player.AttackLevel >= row.NeedAttack && player.DefenceLevel >= row.NeedDefence
        && player.ProtectLevel >= row.NeedProtect && player.LeaderLevel >= row.NeedLeadership;

    /// <summary>After this many in a day they become rare.</summary>
    public static int UrgentMissionsPerDay => GetSystemId("紧急任务每日限定次数");

    /// <summary>
    /// Whether the player is far enough for a mission, and its place on the chart is free. That holds one marker, which also keeps a
    /// stage from being offered twice.
    /// </summary>
    public static bool FindsRoom(this RandomMissionData row, StageGuest guest, IEnumerable<ProtoAreaMission> offered) =>
        DatasManager.TryGet1<StageData>(row.StageID) is { } stage && row.IsFor(guest.Profile)
        && guest.Area(stage.AreaID)?.AreaBlock.Contains(stage.AreaBlockID) == true
        && !offered.Any(other =>
            other.Id == stage.ID || (other.AreaId, other.RegionMapLocation) == (stage.AreaID, stage.RegionMapLocation));

    /// <summary>The chance that an urgent mission follows the next bounty of an area; 0 while none could come there.</summary>
    public static double GetUrgentChance(int areaId, StageGuest guest, IReadOnlyCollection<ProtoAreaMission> offered) =>
        DatasManager.Gets<RandomMissionData>().Any(row =>
            DatasManager.TryGet1<StageData>(row.StageID) is { SceneType: SceneType.UrgentBounty } stage && stage.LiesIn(areaId)
            && row.FindsRoom(guest, offered) && !stage.LackedBy(guest).Any())
            ? guest.Profile.GetUrgentChance()
            : 0;

    /// <summary>
    /// The chance that an urgent mission follows the next ordinary one. Below the day's limit, a long wait raises it.
    /// </summary>
    public static double GetUrgentChance(this ProtoPlayer player)
    {
        if (player.DailyHotMissionCompleteCount >= UrgentMissionsPerDay)
            return GetSystemData<double>("超过限定后刷新概率");
        var usual = GetSystemData<double>("紧急任务刷新概率")
            + GetSystemData<double>("紧急刷新系数") * player.NormalMissionCompleteCount;
        var raised = DatasManager.Gets<UrgentMissionData>()
            .Where(row => row.UrgentMissionClear <= player.WinsSinceUrgentMission + 1)
            .MaxBy(row => row.UrgentMissionClear)?.AppearProbability ?? 0;
        return Math.Min(1, Math.Max(usual, raised));
    }
}
