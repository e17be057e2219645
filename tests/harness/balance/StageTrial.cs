using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Balance.Hints;

namespace Tideward.Harness.Balance;

/// <summary>
/// How one battle went. <paramref name="Life"/> is what the team had left. The first of its pilots is the one that is steered.
/// </summary>
internal sealed record Outcome(bool IsWon, float Seconds, float Life, int Stars, Contribution[] Pilots, bool IsStalled);

/// <summary>A pilot's share of her team's damage, and the weapon that she carried.</summary>
internal sealed record Contribution(int Weapon, float Share);

/// <summary>Asks for so many battles of each fighter, by the teams of these saved games in turn.</summary>
/// <param name="Fighters">With the wins that are expected of each: as soon as it is plain whether they are met, no more are fought.</param>
internal sealed record TrialQuestion(int Stage, int Battles, Expected[] Fighters, string[] Saves)
{
    /// <summary>Added to every pilot, to see what training would be worth.</summary>
    public int ExtraLevels { get; init; }

    /// <summary>Whether each team fights as if it had the power that the stage asks for.</summary>
    public bool IsFitted { get; init; }

    /// <summary>What scripted hands have told the others.</summary>
    public GroupActionMode Order { get; init; } = GroupActionMode.Normal;

    /// <summary>What a beginner does in obedience to a hint.</summary>
    public string Deed { get; init; } = "";

    /// <summary>So many battles have been fought before.</summary>
    public int Fought { get; init; }
}

internal sealed record Expected(Fighter Fighter, Wins Wins);

/// <summary>A stage's battles by fighter, the levels of one of its teams, their mean power, and the reward for a win.</summary>
internal sealed record TrialResult(string Stage, string Team, int Power, string Pay, Dictionary<Fighter, List<Outcome>> Battles);

/// <summary>
/// Lets the teams of saved games fight a stage over and over, in a world without window, login or server: only so are thousands
/// of battles cheap.
/// </summary>
internal sealed class StageTrial : IDisposable
{
    private const int FirstTeam = 1;

    /// <summary>From this number on, the last two digits of a stage are the level of its boss.</summary>
    public const int Levels = 1_000_000, LevelDigits = 100;

    private const int HighestLevel = 60, PilotLevelsPerBoss = 3;

    private const float SecondsBetweenStrikes = 0.5f;

    /// <summary>A battle that lasts this long counts as lost.</summary>
    private const float Patience = 600;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("trial");
    private readonly Host host = Host.Headless(1136, 640);
    private StageData stage = null!;
    private int bossLevel;
    private readonly Dictionary<string, byte[]> answers = [];
    private List<ProtoGirl> pilots = [];

    /// <param name="save">The folder of a saved game. Without one only the story's pilots can fight.</param>
    public StageTrial(int stageId, string? save)
        : this()
    {
        Face(stageId);
        if (save is not null)
            Enter(save);
    }

    /// <summary>A trial of any stages, each of which it has to <see cref="Face"/> before somebody fights.</summary>
    public StageTrial()
    {
        Device.Clock = new TurnedClock();
        Folders.Writable = folder.FullName;
        Canvas.Rests = true;
        ShippedContent.Mount();
        Finish(DatasManager.LoadBaseData());
    }

    /// <summary>The average level of the player's pilots when they come here.</summary>
    public int Level => (int)pilots.Average(pilot => pilot.Level);

    /// <summary>The average level of the pieces that they wear.</summary>
    public int MechaLevel =>
        (int)pilots.Average(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)!.Values.Average(piece => piece.Level));

    private static DataCenter_Data Model => DataCenter.Data;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    /// <param name="stageId">A weekly boss may have its level behind it: 1601112.</param>
    public void Face(int stageId)
    {
        (stage, bossLevel) = (RowOf(stageId), stageId / Levels == 0 ? 0 : stageId % LevelDigits);
        SkipStory();
    }

    public static StageData RowOf(int stageId) => DatasManager.Get<StageData>(RowIdOf(stageId))!;

    public static int Named(string word) =>
        UnknownWordException.NumberIn(word) is var stageId && DatasManager.TryGet1<StageData>(RowIdOf(stageId)) is null
            ? throw new UnknownWordException(word)
            : stageId;

    private static int RowIdOf(int stageId) => stageId / Levels == 0 ? stageId : stageId / LevelDigits;

    /// <summary>That of the pilots who come there. A weekly boss returns stronger to those who have grown, too.</summary>
    public static int LevelOf(int stageId) => Math.Min(
        HighestLevel, RowOf(stageId).SceneLevel + (stageId / Levels == 0 ? 0 : PilotLevelsPerBoss * (stageId % LevelDigits - 1)));

    /// <summary>From now on the team of this saved game fights.</summary>
    /// <param name="save">Its folder, and after a <c>#</c> what all carry in place of their weapons.</param>
    public void Enter(string save)
    {
        DataCenter.Reset();
        if (!answers.TryGetValue(save, out var answer))
            answers[save] = answer = SavedRoad.Open(save.Split('#')[0], save.Split('#').ElementAtOrDefault(1));
        DataCenter.Receive(ProtoUtils.Decode<ResponseOperation>(answer));
        SkipStory();
        if (stage.SceneType is not (SceneType.StoryMission or >= SceneType.RevozudShadow))
            Model.protoAreaMission[stage.ID] = new() { Id = stage.ID, MissionLevel = Model.User.Level };
        pilots = [.. DataCenter.GetFightingProtoGirs().OfType<ProtoGirl>()];
    }

    /// <summary>What a stage asks for, also of a boss of some level.</summary>
    public static int PowerOf(int stageId) => stageId / Levels > 0
        ? DatasManager.Get<WeeklyStageData>(stageId / LevelDigits)!.BossPower[stageId % LevelDigits - 1]
        : RowOf(stageId).GetRecommendedPower();

    /// <param name="strength">So many times as strong as they are do the pilots fight.</param>
    public TrialSortie Sortie(Squads squads, float strength = 1) => new ScaledSortie(stage, squads, 0, strength);

    public string Stage => $"{stage.StoryTitleNum,-3} {stage.Name}";

    public string Team => string.Join(' ', pilots.Select(pilot => pilot.Level));

    /// <summary>Who fights with what.</summary>
    public string Arms => string.Join(", ", pilots.Select(pilot =>
        $"{DatasManager.Get<GirlData>(pilot.Id)!.EnglishName} {ArmOf(pilot)}"));

    public int Power => DataTools.CombatEffectivenessValue(FirstTeam);

    /// <summary>What scripted hands have told the team; the automatic fight brings its own order.</summary>
    public GroupActionMode Order { get; set; } = GroupActionMode.Normal;

    /// <summary>What a beginner does because the game has told her to; nothing for "".</summary>
    private string Deed { get; set; } = "";

    /// <summary>How often the player has lost here before. The game then helps her.</summary>
    public int Losses { set => Model.Stages[stage.ID].Losses = value; }

    /// <summary>The power that the stage asks for.</summary>
    public int Recommended => PowerAskedBy(battle: 0);

    /// <param name="battle">One of its battles; 0 for the one that decides it.</param>
    public int PowerAskedBy(int battle) => stage.GetRecommendedPower(WeeklyExt.LevelOf(stage.ID), battle);

    public BattleValueData Values => ValuesOf(stage.BattleID[0]);

    /// <summary>The value rows of one of its battles; for 0 of all, and first that of the one which decides the stage.</summary>
    public int[] ValueRowsOf(int battle) => [.. (battle > 0 ? [battle] : stage.BattleID).Select(each => ValuesOf(each).ID)];

    public TrialResult Run(TrialQuestion asked)
    {
        Face(asked.Stage);
        (Order, Deed) = (asked.Order, asked.Deed);
        var outcomes = asked.Fighters.ToDictionary(each => each.Fighter, _ => new List<Outcome>());
        List<int> powers = [];
        for (var battle = asked.Fought; ; battle++)
        {
            var doubtful = Array.FindAll(asked.Fighters, each => !each.Wins.AreSettled(outcomes[each.Fighter], asked.Battles));
            if (doubtful is [])
                break;
            Enter(asked.Saves[battle % asked.Saves.Length]);
            pilots.ForEach(pilot => pilot.Level += asked.ExtraLevels);
            powers.Add(Power);
            var sortie = new ScaledSortie(stage, Squads.Of(FirstTeam), 0, asked.IsFitted ? (float)Recommended / Power : 1);
            foreach (var (fighter, _) in doubtful)
                outcomes[fighter].Add(Fight(fighter, seed: battle + 1, sortie, Judge));
        }

        return new(
            Stage, Team, (int)powers.Take(asked.Saves.Length).Average(), $"{Values.UserEXP} exp, {Values.GoldReward} gold", outcomes);
    }

    /// <summary>
    /// Fights everything that the stage holds, as if the player's team were so many times stronger. On a map it meets one squad
    /// after the other, and the one that the map is about last.
    /// </summary>
    /// <param name="alone">One of its battles, to fight no other; 0 for all.</param>
    /// <param name="watch">Sees each of their frames.</param>
    public Outcome FightThrough(Fighter fighter, int seed, float strength, int alone = 0, Action<Battle>? watch = null)
    {
        var squads = Squads.Of(FirstTeam);
        Outcome? outcome = null;
        foreach (var battle in alone > 0 ? [alone] : stage.BattleID.Skip(1).Append(stage.BattleID[0]))
        {
            outcome = Fight(fighter, seed, new ScaledSortie(stage, squads, battle, strength), judged =>
            {
                squads = squads with { States = Battles.Flow.Outcome.Of(judged, isWon: true).Pilots };
                return Judge(judged);
            }, watch);

            // The last two may fall together.
            if (outcome.Life == 0)
                outcome = outcome with { IsWon = false };
            if (!outcome.IsWon)
                break;
        }

        return outcome!;
    }

    private void SkipStory()
    {
        TrialSortie.SkipStory(stage);
        if (bossLevel > 0)
            Model.protoWeeklyStages[stage.ID] = new() { Id = stage.ID, MaxStartCount = bossLevel - 1 };
    }

    private BattleValueData ValuesOf(int battle) =>
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(battle)!, stage.GetLevel())!;

    private static EquipSubType ArmOf(ProtoGirl pilot)
    {
        var weapon = WidgetGroupTools.GetWidgetDictionary(pilot)![WidgetType.Weapon];
        return DatasManager.Get<WidgetData>(weapon.WidgetConfigId)!.EquipSubType;
    }

    private static Outcome Judge(Battle battle)
    {
        var level = battle.levelController;
        var isWon = level.levelStatus == LevelStatus.Won;
        var life = battle.unitManager.players.Average(pilot => pilot.HPData.HpRatio);
        var stars = isWon ? byte.PopCount(StarJudge.GetStarCount(battle)) : 0;
        float all = Math.Max(1, battle.battleStatistic.GetTotalDamagesOfEachGirl().Sum());
        Contribution[] pilots = [.. battle.unitManager.players.Select(pilot => new Contribution(
            pilot.girlCreation.protoWidgets[WidgetType.Weapon].WidgetConfigId, battle.battleStatistic.DamageBy(pilot) / all))];

        // The frame that finds a fight out of time reaches past its end.
        var seconds = level.isCountdown ? MathF.Min(level.GameTime, level.timeLimit) : level.GameTime;
        return new Outcome(isWon, seconds, life, stars, pilots, IsStalled: !level.IsOver);
    }

    /// <param name="judge">Looks at the battle when it is over, before it is taken down.</param>
    /// <param name="watch">Sees each of its frames.</param>
    public T Fight<T>(Fighter fighter, int seed, Sortie sortie, Func<Battle, T> judge, Action<Battle>? watch = null)
    {
        Hands? hands = fighter switch
        {
            Fighter.Idle => new IdleHands(),
            Fighter.Hold => new HoldingHands(),
            Fighter.Play => new PlayingHands(),
            Fighter.Beginner => Deed is "" ? new BeginnersHands() : new ObedientHands(Deed),
            Fighter.New => new NewHands(),
            _ => null,
        };
        Battle.IsAutoFight = Battle.IsAutoSkill = hands is null;
        BattleUI.groupMode = hands is null ? (int)fighter : (int)Order;
        Rng.Seed(seed);
        Finish(Battle.StartBattle(sortie));
        var battle = Battle.instance;
        var level = Battle.instance.levelController;
        var wanted = hands is null ? 0 : PilotOfHint();
        Until(() =>
        {
            if (wanted != 0 && level.levelStatus == LevelStatus.Running)
                wanted = TakeOver(battle, wanted) ? 0 : wanted;
            hands?.Work(battle);
            watch?.Invoke(battle);
            return level.IsOver || level.GameTime > Patience;
        });
        hands?.LetGo();
        var outcome = judge(battle);
        Finish(Battle.EndBattle());
        return outcome;
    }

    /// <summary>Whom a hint lets a new player take over, to fight on with her; 0 for nobody.</summary>
    private static int PilotOfHint() => Battle.StagePartData.Nodes.OfType<StagePartData.BattleGuide>()
        .Where(hint => hint.guideType == StagePartData.BattleGuide.GuidepType.ChooseSwitchTarget)
        .Select(hint => int.Parse(hint.param)).FirstOrDefault();

    /// <summary>Strikes the key for the next pilot until it is her.</summary>
    private static bool TakeOver(Battle battle, int pilot)
    {
        InputFeed.Release(Key.H);
        if (battle.currentPlayer?.GirlID == pilot)
            return true;
        if ((int)(battle.levelController.GameTime / SecondsBetweenStrikes) % 2 == 0)
            InputFeed.Press(Key.H);
        return false;
    }

    private void Finish(IEnumerator<Wait> steps)
    {
        var routine = Game.instance.Run(steps);
        Until(() => routine.IsDone);
    }

    private void Until(Func<bool> condition)
    {
        for (var left = 2 * Patience; !condition(); left -= TourClock.FrameSeconds)
        {
            if (left < 0)
                throw new TourFailure("the game has come to a standstill");
            host.Step(draw: false);
        }
    }

    private sealed class ScaledSortie(StageData stage, Squads squads, int battleId, float strength)
        : TrialSortie(stage, squads, battleId)
    {
        public override float PilotStrength => strength;
    }
}
