namespace Tideward.Harness.Balance;

/// <summary>How one battle went. <paramref name="Life"/> is the share that the team had left.</summary>
internal sealed record Outcome(bool IsWon, float Seconds, float Life, int Stars, bool IsStalled);

/// <summary>A stage's battles, with the team that fought them and what a win pays.</summary>
internal sealed record TrialResult(string Stage, string Team, int Power, string Pay, List<Outcome> Outcomes);

/// <summary>
/// Leads a new player to a stage by reporting wins to the real server, and lets her team fight it over and over.
/// </summary>
internal sealed class StageTrial(int stageId, int after)
{
    private const string SignUp = "tests/tours/steps/sign-up.steps";
    private const int Team = 1;

    /// <summary>A battle that lasts this long counts as lost.</summary>
    private const float Patience = 600;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <param name="extraLevels">Added to every pilot, to see what training would be worth.</param>
    public TrialResult Run(int battles, int extraLevels)
    {
        using var tour = new Tour(new TourOptions(Fresh: true, Headless: true, Seed: 1), Path.GetTempPath());
        if ((TourRunner.Play(tour, SignUp) ?? (after == 0 ? null : tour.Play($"won {after}"))) is { } failure)
            throw new TourFailure(failure);

        // Marked as won on this side only, so that its story is not told.
        var stage = DatasManager.Get<StageData>(stageId)!;
        Model.Stages[stageId] = new() { Id = stageId, CompleteCount = 1 };
        if (stage.SceneType != SceneType.StoryMission)
            Model.protoAreaMission[stageId] = new() { Id = stageId, MissionLevel = Model.User.Level };
        var pilots = DataCenter.GetFightingProtoGirs().OfType<ProtoGirl>().ToList();
        pilots.ForEach(pilot => pilot.Level += extraLevels);

        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        var outcomes = Enumerable.Range(1, battles).Select(seed => Fight(stage, seed)).ToList();
        var pay = DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(stage.BattleID[0])!, stage.GetLevel())!;
        return new(
            $"{stage.StoryTitleNum,-3} {stage.Name}",
            string.Join(' ', pilots.Select(pilot => pilot.Level)),
            DataTools.CombatEffectivenessValue(Team),
            $"{pay.UserEXP} exp, {pay.GoldReward} gold",
            outcomes);
    }

    private static Outcome Fight(StageData stage, int seed)
    {
        Rng.Seed(seed);
        Finish(Battle.StartBattle(new TrialSortie(stage, Squads.Of(Team))));
        var battle = Battle.instance;
        var level = Battle.instance.levelController;
        Until(() => level.IsOver || level.GameTime > Patience);

        var isWon = level.levelStatus == LevelStatus.Won;
        var life = battle.unitManager.players.Average(pilot => pilot.HPData.HpRatio);
        var stars = isWon ? byte.PopCount(StarJudge.GetStarCount(battle)) : 0;
        var outcome = new Outcome(isWon, level.GameTime, life, stars, IsStalled: !level.IsOver);
        Finish(Battle.EndBattle());
        return outcome;
    }

    private static void Finish(IEnumerator<Wait> steps)
    {
        var routine = Game.instance.Run(steps);
        Until(() => routine.IsDone);
    }

    private static void Until(Func<bool> condition)
    {
        for (var left = 2 * Patience; !condition(); left -= TourClock.FrameSeconds)
        {
            if (left < 0)
                throw new TourFailure("the game has come to a standstill");
            World.Step(TourClock.FrameSeconds);
        }
    }
}
