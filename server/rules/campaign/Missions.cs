namespace Tideward.Server;

/// <summary>
/// The missions on the chapter map. Every open block offers a few bounties; daily missions come every six hours; and after some
/// won bounties an urgent one may appear. A mission leaves when it is won or its time is up.
/// </summary>
internal static class Missions
{
    private const int BountiesPerBlock = 3;

    private static readonly TimeSpan DailyPeriod = TimeSpan.FromHours(6);

    /// <summary>Missions grow with the player; all other stages, and the guide's missions, have the level of their row.</summary>
    public static int LevelOf(Player player, StageData stage) =>
        player.All<ProtoAreaMission>().Find(stage.ID)?.MissionLevel ?? stage.SceneLevel;

    public static void Offer(Player player, StageData stage, long endTime) => player.All<ProtoAreaMission>().FindOrAdd(new()
    {
        Id = stage.ID,
        AreaId = stage.AreaID,
        SceneType = stage.SceneType,
        SceneSubType = stage.SceneSubType,
        RegionMapLocation = stage.RegionMapLocation,
        MissionLevel = stage.SceneType == SceneType.GuideMission ? stage.SceneLevel : player.Profile.Level,
        CreateTime = player.Now.Milliseconds,
        MissionEndTime = endTime,
    });

    /// <summary>When a mission will next appear or disappear by itself. The one that the player is fighting stays.</summary>
    public static long NextChange(Player player) => player.All<ProtoAreaMission>()
        .Where(mission => mission.Id != player.Profile.Battle_StageId)
        .Select(mission => mission.MissionEndTime)
        .Append(player.Profile.SixHourMissionRefreshTime)
        .Where(time => time > 0)
        .DefaultIfEmpty(long.MaxValue)
        .Min();

    public static void Renew(Player player)
    {
        var now = player.Now.Milliseconds;
        Withdraw(player, mission => mission.MissionEndTime > 0 && mission.MissionEndTime <= now);
        Withdraw(player, mission => !DatasManager.Has<StageData>(mission.Id));
        OfferDailies(player);

        foreach (var block in player.All<ProtoArea>().SelectMany(area => area.AreaBlock))
        {
            bool IsHere(StageData stage) => stage.IsBounty() && stage.AreaBlockID == block;
            var offered = player.All<ProtoAreaMission>().Select(mission => DatasManager.TryGet1<StageData>(mission.Id));
            while (offered.OfType<StageData>().Count(IsHere) < BountiesPerBlock && Draw(player, IsHere) is { } bounty)
                Offer(player, bounty);
        }
    }

    /// <summary>
    /// Draws the bounties of an area anew, at the player's level. Those that were on offer come back only where there is no
    /// other.
    /// </summary>
    public static void Redraw(Player player, int areaId)
    {
        bool IsOnOffer(int stage) => player.All<ProtoAreaMission>().Find(stage) is not null;
        var others = DataExt.GetOtherBounties(areaId, player.AsGuest(), IsOnOffer).ToArray();
        Refusal.If(others.Length == 0, ErrorCode.NotExists);
        Withdraw(player, mission =>
            mission.AreaId == areaId && DatasManager.TryGet1<StageData>(mission.Id)?.IsBounty() == true);
        player.Dice.Shuffle(others);
        foreach (var other in others.Where(other => CanOffer(player, other)))
            Offer(player, other);
        Renew(player);
    }

    /// <summary>Takes missions off the map, but never the one that the player is fighting.</summary>
    public static void Withdraw(Player player, Func<ProtoAreaMission, bool> which) =>
        player.All<ProtoAreaMission>().RemoveAll(mission => which(mission) && mission.Id != player.Profile.Battle_StageId);

    /// <summary>The next bounty is drawn with the next request, so that the map first sees this one leave.</summary>
    public static void RecordWin(Player player, StageData stage)
    {
        var profile = player.Profile;
        Withdraw(player, mission => mission.Id == stage.ID);
        profile.LastStageId = stage.ID;
        profile.AreaMissionHistory[stage.AreaBlockID] = profile.AreaMissionHistory.GetValueOrDefault(stage.AreaBlockID) + 1;
        profile.JingGongMissionCompleteCount += stage.SceneSubType == SceneSubType.Attack ? 1 : 0;
        profile.FangShouMissionCompleteCount += stage.SceneSubType == SceneSubType.Defence ? 1 : 0;
        profile.HuSongMissionCompleteCount += stage.SceneSubType == SceneSubType.Protect ? 1 : 0;
    }

    /// <summary>A mission that the player has only now earned appears at once, and does not wait for the next refresh.</summary>
    private static void OfferDailies(Player player)
    {
        var profile = player.Profile;
        var brought = player.Ledger.DailyMissions;
        if (profile.SixHourMissionRefreshTime <= player.Now.Milliseconds)
        {
            profile.SixHourMissionRefreshTime = player.Now.Next(DailyPeriod).Milliseconds;
            brought.Clear();
        }

        bool IsNewDaily(StageData stage) => stage.SceneType == SceneType.DailyMission && !brought.Contains(stage.ID);
        while (brought.Count < Settings.DailyMissions && Draw(player, IsNewDaily) is { } daily)
        {
            brought.Add(daily.StageID);
            Offer(player, StageOf(daily), profile.SixHourMissionRefreshTime);
        }
    }

    /// <summary>The chance is the one that the task list shows.</summary>
    public static void RollUrgent(Player player, int areaId)
    {
        var chance = DataExt.GetUrgentChance(areaId, player.AsGuest(), [.. player.All<ProtoAreaMission>()]);
        player.Profile.WinsSinceUrgentMission++;
        if (player.Dice.NextDouble() >= chance)
            return;
        if (Draw(player, stage => stage.SceneType == SceneType.UrgentBounty && stage.AreaID == areaId) is not { } urgent)
            return;

        Offer(player, urgent);
        player.Profile.WinsSinceUrgentMission = 0;
    }

    private static void Offer(Player player, RandomMissionData row) =>
        Offer(player, StageOf(row), row.LimitTime > 0 ? (player.Now + TimeSpan.FromMinutes(row.LimitTime)).Milliseconds : 0);

    private static RandomMissionData? Draw(Player player, Func<StageData, bool> fits) => player.Dice.Draw(
        DatasManager.Gets<RandomMissionData>().Where(row => fits(StageOf(row)) && CanOffer(player, row)),
        row => row.RandomWeight);

    private static bool CanOffer(Player player, RandomMissionData row) =>
        row.FindsRoom(player.AsGuest(), player.All<ProtoAreaMission>())
        && StageLimits.Judge(player, StageOf(row)) == ErrorCode.OK;

    private static StageData StageOf(RandomMissionData row) => Refusal.UnlessRow<StageData>(row.StageID);
}
