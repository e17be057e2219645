using Tideward.Harness.Balance.Hints;

namespace Tideward.Harness.Balance;

/// <summary>
/// A world without window, login or server, in which battles are fought from their first frame to their end: only so are thousands of
/// them cheap.
/// </summary>
internal class Battleground : IDisposable
{
    private const float SecondsBetweenStrikes = 0.5f;

    /// <summary>A battle that lasts this long counts as lost.</summary>
    private const float Patience = 600;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("trial");
    private readonly Host host = Host.Headless(1136, 640);

    public Battleground()
    {
        Device.Clock = new TurnedClock();
        Folders.Writable = folder.FullName;
        Canvas.Rests = true;
        ShippedContent.Mount();
        Finish(DatasManager.LoadBaseData());
    }

    /// <summary>What scripted hands have told the team; the automatic fight brings its own order.</summary>
    protected GroupActionMode Order { private get; set; } = GroupActionMode.Normal;

    /// <summary>What a beginner does because the game has told her to; nothing for "".</summary>
    protected string Deed { private get; set; } = "";

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    /// <param name="judge">Looks at the battle when it is over, before it is taken down.</param>
    /// <param name="watch">Sees each of its frames.</param>
    public T Fight<T>(Fighter fighter, int seed, Sortie sortie, Func<Battle, T> judge, Action<Battle>? watch = null)
    {
        var hands = HandsOf(fighter);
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

    /// <summary>None for the automatic fight.</summary>
    private Hands? HandsOf(Fighter fighter) => fighter switch
    {
        Fighter.Idle => new IdleHands(),
        Fighter.Hold => new HoldingHands(),
        Fighter.Play => new PlayingHands(),
        Fighter.Beginner => Deed is "" ? new BeginnersHands() : new ObedientHands(Deed),
        Fighter.New => new NewHands(),
        _ => null,
    };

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
}
