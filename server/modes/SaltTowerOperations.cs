namespace Tideward.Server;

/// <summary>Each day another salt tower is open, for a few runs, and not to every profession.</summary>
[Operations]
internal static class SaltTowerOperations
{
    /// <summary>The tower is sent first, since the client keeps only the first of an answer.</summary>
    public static void GetTalentTowerInfo(Player player, RequestOperation request)
    {
        var asked = DatasManager.Has<TalentTowerData>(request.I32_1)
            ? request.I32_1
            : SaltTower.GetTodayTowerID(player.Now.OfStages.WallClock);
        if (asked > 0)
        {
            var tower = SaltRuns.Of(player, asked);
            SaltRuns.PassOutgrown(player, tower);
            SaltRuns.NameTeam(player, tower);
            player.Send(tower);
        }

        player.Send(player.Only<ProtoTalentPlayer>());
    }

    /// <summary>Begins a run, which takes a try of the day or a key.</summary>
    public static void SelectDifficulty(Player player, RequestOperation request)
    {
        var (tower, difficulty) = (SaltRuns.Today(player, request.I32_1), request.Byte_1);
        Refusal.If(tower.IsClimbed || difficulty < 1 || difficulty > SaltTower.Depths, ErrorCode.SelectTowerDifficultyError);
        Refusal.If(!tower.IsOpen(difficulty), ErrorCode.MaxDifficultyLimit);
        var tries = player.Only<ProtoTalentPlayer>();
        if (request.Bool_1)
            player.Pay(new Goods(SaltTower.Ticket, 1));
        else
            Refusal.If(tries.ChallengeTimes++ >= SaltTower.FreeTries, ErrorCode.ChallengeTimesLeak);

        SaltRuns.Begin(player, tower, difficulty);
        player.Send(tower);
    }

    public static void SetTalentTowerBattleGroup(Player player, RequestOperation request)
    {
        var tower = SaltRuns.Today(player, request.I32_1);
        Refusal.If(request.PersonalStoryBattleGroup.Count != 1, ErrorCode.ParamError);
        var pilots = request.PersonalStoryBattleGroup.Single().Value.Girls;
        Refusal.If(
            pilots.Count is < 1 or > DataCenter.TeamPlaces || pilots.Distinct().Count() != pilots.Count, ErrorCode.ParamError);
        SaltRuns.Check(player, tower, pilots);
        SaltRuns.Send(tower, pilots);
        player.Send(tower);
    }

    /// <summary>The player's team for the tower fights, whatever team the request names.</summary>
    public static void TalentTowerBattleStart(Player player, RequestOperation request)
    {
        var tower = SaltRuns.Today(player, request.I32_1);
        Refusal.If((tower.CurDifficulty, tower.CurTier) != (request.Byte_1, request.I32_2), ErrorCode.CannotChallengeTier);
        var floor = tower.Floor ?? throw new Refusal(ErrorCode.TalentTowerTierNotExists);
        Refusal.If(floor.StageId != request.I32_3, ErrorCode.TalentTowerStageBattleNotMatch);
        var pilots = tower.CurGirls.Values.SelectMany(team => team.Girls).ToList();
        SaltRuns.Check(player, tower, pilots);
        Fight.Begin(
            player, Refusal.UnlessRow<StageData>(floor.StageId), request.I32_4,
            pilots.Select(pilot => player.All<ProtoGirl>().Require(pilot)));
    }

    /// <summary>
    /// The run may have ended with its day while the player fought. Then the battle is paid, and nothing else happens. Neither does
    /// anything when she has left it, which is no loss.
    /// </summary>
    public static void TalentTowerBattleEnd(Player player, RequestOperation request)
    {
        var stage = player.Ledger.Fight?.StageId ?? 0;
        Refusal.If(DatasManager.TryGet1<StageData>(stage)?.SceneType != SceneType.TalentTower, ErrorCode.NotInBattle);
        var isWon = Fight.End(player, request);
        if (isWon || request.GirlsStatus.Count > 0)
            player.Count(Deed.SaltTowerFought);
        if (player.All<ProtoTalentTower>().FirstOrDefault(tower => tower.Floor?.StageId == stage) is not { } tower)
            return;

        SaltRuns.KeepWounds(tower, request.GirlsStatus);
        if (isWon)
            SaltRuns.Climb(player, tower);
        else if (request.GirlsStatus.Count > 0)
            SaltRuns.KeepWounds(tower, request.MonsterStatus);
        player.Send(tower);
    }

    /// <summary>Everybody comes down. The try is not given back.</summary>
    public static void ResetTalentTower(Player player, RequestOperation request)
    {
        var tower = SaltRuns.Today(player, request.I32_1);
        SaltRuns.End(tower);
        SaltRuns.NameTeam(player, tower);
        player.Send(tower);
    }
}
