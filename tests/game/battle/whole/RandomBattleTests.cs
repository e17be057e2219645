/*
 * Plays whole battles with random input and demands that each ends with a result page. The seed
 * chooses stage, team and input, so a failing battle can be repeated by its number. Fiddle makes
 * one random input between short runs of frames until the level is over or the time limit is
 * reached. A separate test covers a close-up that ends during a pause.
 */
namespace Tideward.Tests.Battles;

/// <summary>
/// A player who presses keys and taps the screen at random. TIDEWARD_BATTLES asks for more battles than the usual few.
/// </summary>
public sealed class RandomBattleTests : BattleTest
{
    private const float LongestBattle = 900;

    /// <summary>
    /// D and J stand here twice, so each is drawn 2 times in 13 and the others once.
    /// </summary>
    private static readonly Key[] Keys =
        [Key.W, Key.A, Key.S, Key.D, Key.D, Key.J, Key.J, Key.K, Key.U, Key.I, Key.O, Key.H, Key.R];

    /// <summary>
    /// A value of 50 gives the seeds 1 to 50; without a readable number there are six.
    /// </summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("TIDEWARD_BATTLES"), out var count) ? count : 6)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Whatever_the_player_does_the_battle_ends_with_a_result(int seed)
    {
        var whim = new Random(seed);
        int[] pilots = [1, 2, 3, 4, 5, 6];
        whim.Shuffle(pilots);
        Rng.Seed(seed);
        // The upper bound is exclusive, so one to six pilots are taken from the shuffled list.
        Start(whim.Next(2) == 0 ? FirstStage : BossStage, pilots[..whim.Next(1, 7)]);

        while (!Level.IsOver && Clock.RealTime < LongestBattle)
        {
            Fiddle(whim);
            Frames(whim.Next(1, 20));
        }

        Assert.True(Level.IsOver, $"Not over after {Level.GameTime} s of battle, at time scale {Clock.Scale}.");
        Until(() => OLUIPage.allPages.OfType<BattleEndPage>().Any(), seconds: 30);
    }

    [Fact]
    public void A_close_up_that_ends_under_the_pause_page_leaves_the_battle_running()
    {
        StartEmpty();
        Battle.IsTimePaused = true;
        var pause = new BattlePause();
        // The end of a close-up clears the flag like this, but the pause page must hold the battle
        // until its own End.
        Battle.IsTimePaused = false;
        Assert.True(Battle.IsTimePaused);
        pause.End();
        Assert.True(Level.IsLevelRunningAndNoTimePaused);
    }

    private static void Fiddle(Random whim)
    {
        var hud = Battle.instance.battleUI;
        var key = Keys[whim.Next(Keys.Length)];
        // Out of 100 draws, 35 press, 45 release, 12 tap, 4 use a group button, 2 toggle
        // auto-attack and 2 pause.
        switch (whim.Next(100))
        {
            case < 35:
                InputFeed.Press(key);
                break;
            case < 80:
                InputFeed.Release(key);
                break;
            case < 92:
                // Below the top row, whose pause button has its own case.
                InputFeed.Tap(new Vector2(whim.Next(Screen.Width), whim.Next(Screen.Height * 4 / 5)));
                break;
            case < 96:
                hud.GetGroupButton(whim.Next(3))!.Press();
                break;
            case < 98:
                hud.Node.GetAllBelow<Button>(true).First(button => button.Node.Name == "btn_autoAttack").Press();
                break;
            default:
                PauseAndGoOn();
                break;
        }
    }

    private static void PauseAndGoOn()
    {
        InputFeed.Tap(Key.P);
        Seconds(0.6f);
        // The page may be missing, for instance when the battle is already over, and then there is
        // nothing to close.
        OLUIPage.allPages.OfType<BattleGameStopPage>().FirstOrDefault()?.StepBack();
        Seconds(0.4f);
    }
}
