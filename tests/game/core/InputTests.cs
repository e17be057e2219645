/*
 * Drives the on-screen stick and the gamepad with simulated input and checks what they report.
 * Both tests feed InputFeed, let frames pass, and only then look at the outcome. The stick is
 * built from a text template and watched through its events, while the gamepad is asked through
 * static getters.
 */
namespace Tideward.Tests;

public sealed class InputTests : WorldTest
{
    private const string StickView = """
        Hud
          +Canvas camera=@camera
          camera position=0,0,-10
            +Camera orthographic=true
          Stick
            +JoyFollowCtrl
            +Catcher
            rectTrans dock=Center size=160,160
              background
                +Image
              joyBtn dock=Center size=60,60
              rectArrow active=false
        """;

    [Fact]
    public void The_stick_reports_a_direction_of_fixed_length_outside_its_dead_zone()
    {
        Assets.Add("hud.view", StickView);
        var stick = Assets.Load<Template>("Hud")!.Spawn().GetBelow<JoyFollowCtrl>()!;
        List<Vector2> directions = [];
        var (starts, ends) = (0, 0);
        // Rounded, so that the list can be compared exactly with whole numbers.
        stick.SetDir += direction => directions.Add(Vector2.Round(direction));
        stick.OnDragStart += _ => starts++;
        stick.OnDragEnd += _ => ends++;

        MoveTo(Vector2.Zero);
        InputFeed.PressPointer();
        // Offsets of 200 and 25 both come out with length 60, while 15 falls in the dead zone and
        // gives zero. The fourth entry expected below, another zero, comes from the release.
        Array.ForEach([new Vector2(200, 0), new(15, 0), new(0, -25)], MoveTo);
        InputFeed.ReleasePointer();
        Frames(2);

        Assert.Equal([new(60, 0), Vector2.Zero, new(0, -60), Vector2.Zero], directions);
        Assert.Equal((1, 1, true), (starts, ends, stick.firstMoveTime >= 0));
    }

    [Fact]
    public void A_gamepads_button_is_down_for_one_frame_and_its_hat_counts_downward()
    {
        InputFeed.Press(Key.PadA);
        InputFeed.Press(Key.PadDown);
        InputFeed.MoveSticks(Vector2.UnitY, Vector2.Zero);
        Frames();
        // The hat gives +1 for PadDown, whereas pushing the stick along +Y gives +Y.
        Assert.Equal((true, 1), (GamepadControl.GetAdown(), GamepadControl.GetHAT_Y()));
        Assert.Equal(Vector2.UnitY, GamepadControl.GetleftAxis());

        InputFeed.Release(Key.PadA);
        Frames();
        Assert.Equal((false, true), (GamepadControl.GetAdown(), GamepadControl.GetAup()));
    }

    private static void MoveTo(Vector2 fromMiddle)
    {
        InputFeed.MovePointer(Screen.Size / 2 + fromMiddle);
        Frames(3);
    }
}
