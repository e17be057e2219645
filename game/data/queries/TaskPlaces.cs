namespace Tideward.Data;

/// <summary>Where the work for a task is done. A player is never given a task whose place is still closed.</summary>
public static class TaskPlaces
{
    /// <summary>Null for work that has no place.</summary>
    public static ButtonOpenType? Gate(this DailyMissionType kind) => kind switch
    {
        DailyMissionType.None or DailyMissionType.AllOtherDailies or DailyMissionType.TimeReached => null,
        DailyMissionType.Recruit => ButtonOpenType.Recruit,
        DailyMissionType.Develop => ButtonOpenType.Develop,
        DailyMissionType.Expedition => ButtonOpenType.Expedition,
        DailyMissionType.EnhanceParts => ButtonOpenType.EquipIntensify,
        DailyMissionType.PersonalStoryStages => ButtonOpenType.PersonalStory,
        DailyMissionType.HeresyStages => ButtonOpenType.SupplyPreparation,
        DailyMissionType.CollectBaseRoomResources => ButtonOpenType.Base,
        DailyMissionType.CoopStages => ButtonOpenType.AbilityTest,
        DailyMissionType.TalentStages => ButtonOpenType.TalentTower,
        _ => ButtonOpenType.Sortie,
    };

    /// <summary>The door that leads there.</summary>
    public static ButtonOpenType? Door(this DailyMissionType kind) =>
        kind == DailyMissionType.EnhanceParts ? ButtonOpenType.Mecha : kind.Gate();

    /// <summary>The missions on the chart that count for it; none for other work.</summary>
    public static IEnumerable<StageData> Missions(this DailyMissionType kind) => kind switch
    {
        DailyMissionType.BountyMissions => DataTools.GetAreaStages(0, SceneType.None, normalTask: true),
        DailyMissionType.UrgentMissions => DataTools.GetAreaStages(0, SceneType.UrgentBounty),
        DailyMissionType.DailyStageMissions => DataTools.GetAreaStages(0, SceneType.DailyMission),
        DailyMissionType.DungeonMissions => DataTools.GetStages(0, SceneType.PersonalDungeon),
        _ => [],
    };

    /// <summary>The door to the work that a season asks for; null for work that has no place.</summary>
    public static ButtonOpenType? Door(this RevozudDailyMissionType kind) => kind switch
    {
        RevozudDailyMissionType.RecruitPilot => ButtonOpenType.Recruit,
        RevozudDailyMissionType.ExpeditionTimes => ButtonOpenType.Expedition,
        RevozudDailyMissionType.DevelopWidget => ButtonOpenType.Develop,
        RevozudDailyMissionType.EarnHalloweenCandy or RevozudDailyMissionType.EarnHalloweenMask => null,
        > RevozudDailyMissionType.EarnHalloweenMask => ButtonOpenType.Sortie,
        _ => null,
    };

    /// <summary>Null for missions of one kind, which only a week asks for.</summary>
    public static DailyMissionType AsDaily(this WeeklyMissionType kind) =>
        Enum.TryParse<DailyMissionType>($"{kind}", out var daily) ? daily : DailyMissionType.BountyMissions;
}
