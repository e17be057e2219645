namespace Tideward.Server;

/// <summary>
/// A battle is fought on the client and reported here. The report counts once, for the battle that the server started, and
/// decides only whether it was won and with which stars. What that is worth is in the tables.
/// </summary>
[Operations]
internal static class BattleOperations
{
    /// <summary>The pilots of the story fight, not the player's.</summary>
    private const int StoryTeam = 0;
    private const int MostPilotStates = 64;

    public static void BattleStart(Player player, RequestOperation request)
    {
        var stage = Refusal.UnlessRow<StageData>(request.I32_1);
        var battle = Refusal.UnlessRow<BattleData>(request.I32_2);
        var run = stage.MapID == 0 ? StageRun.Begin(player, stage) : StageRun.Current(player);
        Refusal.If(run is null || run.Stage != stage, ErrorCode.NotInBattle);

        Refusal.If(!stage.BattleID.Contains(battle.ID), ErrorCode.StageAndBattleNotMatch);
        if (!run.HasMap)
            StageOperations.KeepTeams(run, request);
        else
            Refusal.If(!StandsOnMap(player, run, request.I32_3), ErrorCode.NotInBattle);

        var profile = player.Profile;
        profile.Battle_BattleId = battle.ID;
        profile.Battle_BattleGroupId = request.I32_3;
        Refusal.If(request.I32_3 != StoryTeam && !Pilots(player, run).Any(), ErrorCode.NotGirl);

        // Rolled now, so that the battle can show the drops. A stage that is a single battle shows its own drops as well.
        profile.Battle_Drops =
            [.. Drops.OfBattle(player, stage, ValuesOf(player, stage)), .. run.HasMap ? [] : Drops.OfStage(player, stage)];
        profile.BattleStartTime = player.Only<ProtoTodayTotalInfo>().PreStartBattleTime = player.Now.Milliseconds;
        player.Ledger.IsInBattle = true;
        player.Send(profile.Battle_Drops.Select(Drops.AsBox));
    }

    public static void BattleEnd(Player player, RequestOperation request)
    {
        var run = StageRun.Current(player);
        Refusal.If(run is null || !player.Ledger.IsInBattle, ErrorCode.NotInBattle);
        Refusal.If(request.GirlsStatus.Count > MostPilotStates, ErrorCode.ParamError);

        var (profile, isWon) = (player.Profile, request.Bool_1);
        CountForCareer(player, request);
        run.Record.GirlsStatus = request.GirlsStatus;

        // Sent even when it stays empty, or the result page would show the gains of the battle before.
        player.Send<ProtoViewItem>();
        if (isWon)
        {
            run.Record.BattleIds.Add(profile.Battle_BattleId);
            player.Ledger.WonBattles.Add(profile.Battle_BattleId);
            Earnings.Pay(player, run.Record, ValuesOf(player, run.Stage), [.. Pilots(player, run)]);
            Drops.Grant(player, profile.Battle_Drops);
        }

        player.Ledger.IsInBattle = false;
        profile.Battle_Drops = [];
        if (run.HasMap)
            return;

        if (isWon)
            run.Win(request.Byte_1);
        else
            run.Lose();
    }

    private static void CountForCareer(Player player, RequestOperation report)
    {
        player.Profile.BattleTimes++;
        player.Count(report.Bool_1 ? Deed.BattleWon : Deed.BattleLost, what: player.Profile.Battle_BattleId);
        player.Count(Deed.EnemyDefeated, report.I32_1);
        player.Count(Deed.SkillCast, report.I32_4);
        Milestones.CountBattle(player, report);
        player.Ledger.RecordBest(DisplayType.HighestDamageInBattle, report.I32_2);
        player.Ledger.RecordBest(DisplayType.HighestDamageInCampaign, report.I32_3);
    }

    private static BattleValueData ValuesOf(Player player, StageData stage)
    {
        var battle = Refusal.UnlessRow<BattleData>(player.Profile.Battle_BattleId);
        return DatasManager.DataUtils.GetBattleValueData(battle, Missions.LevelOf(player, stage))
            ?? throw new Refusal(ErrorCode.ConfigError);
    }

    private static bool StandsOnMap(Player player, StageRun run, int team) => team == StoryTeam
        || run.Record is ProtoStage { PersonalStoryBattleGroup.Count: > 0 }
        || player.All<ProtoBattleGroup>().Require(team).FightingStatus != BattleGroupFightingStatus.None;

    /// <summary>Teams that were formed for this stage replace the usual ones. On a map only one of them fights.</summary>
    private static IEnumerable<ProtoGirl> Pilots(Player player, StageRun run)
    {
        var team = player.Profile.Battle_BattleGroupId;
        var ids = run.Record is ProtoStage { PersonalStoryBattleGroup: { Count: > 0 } chosen }
            ? chosen.Values.Where(group => !run.HasMap || group.BattleGroupId == team).SelectMany(group => group.Girls)
            : team == StoryTeam ? [] : player.MechaOf(player.All<ProtoBattleGroup>().Require(team)).Select(mecha => mecha.GirlId);
        return ids.Distinct().Select(id => player.All<ProtoGirl>().Find(id)).OfType<ProtoGirl>();
    }
}
