using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// How one battle went. <paramref name="Life"/> is what the team had left, and <paramref name="Share"/> the share of all damage
/// that the first pilot dealt, who is the one that is steered.
/// </summary>
internal sealed record Outcome(bool IsWon, float Seconds, float Life, int Stars, float Share, bool IsStalled);

/// <summary>A stage's battles by fighter, with the team that fought them and the reward for a win.</summary>
internal sealed record TrialResult(string Stage, string Team, int Power, string Pay, Dictionary<Fighter, List<Outcome>> Battles);

/// <summary>
/// Lets the team of a saved game fight a stage over and over.
/// </summary>
internal sealed class StageTrial : IDisposable
{
    private const string SignUp = "tests/tours/steps/sign-up.steps", Register = "tests/tours/steps/register.steps";
    private const int FirstTeam = 1;

    /// <summary>A battle that lasts this long counts as lost.</summary>
    private const float Patience = 600;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("trial");
    private readonly Tour tour;
    private readonly StageData stage;
    private readonly List<ProtoGirl> pilots;

    /// <param name="save">The folder of a saved game, which stays as it is. Without one, a new player fights.</param>
    /// <param name="extraLevels">Added to every pilot, to see what training would be worth.</param>
    public StageTrial(int stageId, string? save, int extraLevels)
    {
        if (save is not null)
            SavedRoad.Copy(save, folder.FullName);
        tour = new(new TourOptions(DataFolder: folder.FullName, Headless: true, Seed: 1), Path.GetTempPath());
        // The logos are shown only to new players.
        if ((save is null
            ? TourRunner.Play(tour, SignUp)
            : tour.Play("skip-tutorial") ?? TourRunner.Play(tour, Register)) is { } failure)
            throw new TourFailure(failure);

        // Marked as won only on this side, so that its story is not told.
        stage = DatasManager.Get<StageData>(stageId)!;
        Model.Stages[stageId] = new() { Id = stageId, CompleteCount = 1 };
        LocalUserStorage.skipStoryBossStageID = stageId;
        if (stage.SceneType is not (SceneType.StoryMission or >= SceneType.RevozudShadow))
            Model.protoAreaMission[stageId] = new() { Id = stageId, MissionLevel = Model.User.Level };
        pilots = [.. DataCenter.GetFightingProtoGirs().OfType<ProtoGirl>()];
        pilots.ForEach(pilot => pilot.Level += extraLevels);
    }

    /// <summary>The average level of the player's pilots when they come here.</summary>
    public int Level => (int)pilots.Average(pilot => pilot.Level);

    /// <summary>The average level of the pieces that they wear.</summary>
    public int MechaLevel =>
        (int)pilots.Average(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)!.Values.Average(piece => piece.Level));

    private static DataCenter_Data Model => DataCenter.Data;

    public void Dispose()
    {
        tour.Dispose();
        folder.Delete(recursive: true);
    }

    public string Stage => $"{stage.StoryTitleNum,-3} {stage.Name}";

    public string Team => string.Join(' ', pilots.Select(pilot => pilot.Level));

    public int Power => DataTools.CombatEffectivenessValue(FirstTeam);

    /// <summary>How often the player has lost here before. The game then helps her.</summary>
    public int Losses { set => Model.Stages[stage.ID].Losses = value; }

    public BattleValueData Values =>
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(stage.BattleID[0])!, stage.GetLevel())!;

    public TrialResult Run(Fighter[] fighters, int battles) => new(
        Stage,
        Team,
        Power,
        $"{Values.UserEXP} exp, {Values.GoldReward} gold",
        fighters.ToDictionary(
            fighter => fighter, fighter => Enumerable.Range(1, battles).Select(seed => Fight(fighter, seed)).ToList()));

    public Outcome Fight(Fighter fighter, int seed) => Fight(fighter, seed, Squads.Of(FirstTeam), static battle =>
    {
        var level = battle.levelController;
        var isWon = level.levelStatus == LevelStatus.Won;
        var life = battle.unitManager.players.Average(pilot => pilot.HPData.HpRatio);
        var stars = isWon ? byte.PopCount(StarJudge.GetStarCount(battle)) : 0;
        var damages = battle.battleStatistic.GetTotalDamagesOfEachGirl();
        var share = (float)damages[0] / Math.Max(1, damages.Sum());
        return new Outcome(isWon, level.GameTime, life, stars, share, IsStalled: !level.IsOver);
    });

    /// <param name="judge">Looks at the battle when it is over, before it is taken down.</param>
    /// <param name="watch">Sees each of its frames.</param>
    public T Fight<T>(Fighter fighter, int seed, Squads squads, Func<Battle, T> judge, Action<Battle>? watch = null)
    {
        Hands? hands = fighter switch
        {
            Fighter.Idle => new IdleHands(),
            Fighter.Hold => new HoldingHands(),
            Fighter.Play => new PlayingHands(),
            _ => null,
        };
        Battle.IsAutoFight = Battle.IsAutoSkill = hands is null;
        BattleUI.groupMode = (int)(hands is null ? fighter : Fighter.Engage);
        Rng.Seed(seed);
        Finish(Battle.StartBattle(new TrialSortie(stage, squads)));
        var battle = Battle.instance;
        var level = Battle.instance.levelController;
        Until(() =>
        {
            hands?.Work(battle);
            watch?.Invoke(battle);
            return level.IsOver || level.GameTime > Patience;
        });
        hands?.LetGo();
        var outcome = judge(battle);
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
