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

        player.Profile.Battle_BattleGroupId = request.I32_3;
        Refusal.If(request.I32_3 != StoryTeam && !Pilots(player, run).Any(), ErrorCode.NotGirl);
        Fight.Prepare(player, stage, battle.ID, endsStage: !run.HasMap);
        player.Ledger.IsInBattle = true;
    }

    public static void BattleEnd(Player player, RequestOperation request)
    {
        var run = StageRun.Current(player);
        Refusal.If(run is null || !player.Ledger.IsInBattle, ErrorCode.NotInBattle);
        Refusal.If(request.GirlsStatus.Count > MostPilotStates, ErrorCode.ParamError);

        var (record, isWon) = (run.Record, request.Bool_1);
        Fight.CountForCareer(player, request, isWon);
        record.GirlsStatus = request.GirlsStatus;
        if (isWon)
        {
            record.BattleIds.Add(player.Profile.Battle_BattleId);
            var (exp, gold) = Fight.Pay(player, run.Stage, [.. Pilots(player, run)]);
            record.TotalExp += exp;
            record.TotalCoin += gold;
        }

        player.Ledger.IsInBattle = false;
        player.Profile.Battle_Drops = [];
        if (run.HasMap)
            return;

        if (isWon)
            run.Win(request.Byte_1);
        else
            run.Lose();
    }

    private static bool StandsOnMap(Player player, StageRun run, int team) => team == StoryTeam
        || run.Record.PersonalStoryBattleGroup.Count > 0
        || player.All<ProtoBattleGroup>().Require(team).FightingStatus != BattleGroupFightingStatus.None;

    /// <summary>Teams that were formed for this stage replace the usual ones. On a map only one of them fights.</summary>
    private static IEnumerable<ProtoGirl> Pilots(Player player, StageRun run)
    {
        var team = player.Profile.Battle_BattleGroupId;
        if (run.Record.PersonalStoryBattleGroup is not { Count: > 0 } chosen)
            return team == StoryTeam ? [] : Fight.PilotsOf(player, team);
        return chosen.Values.Where(group => !run.HasMap || group.BattleGroupId == team).SelectMany(group => group.Girls)
            .Distinct().Select(id => player.All<ProtoGirl>().Find(id)).OfType<ProtoGirl>();
    }
}
