/*
 * Checks how a pilot is drawn: in her acts, lying and getting up, with signs beside her head, on
 * her shadow and in a talk. The constructor spawns and dresses a new pilot for each test. The two
 * tests of poses compare the text of Look before and after, so what counts as the same pose is
 * decided there. The others measure boxes in the room or on the screen.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class HousePilotTests : GameTest
{
    private const int Mio = 12, WornSkin = 1201;
    private const float LongestAct = 12;

    private readonly HousePilot pilot;

    public HousePilotTests()
    {
        TestContent.LoadTables();
        pilot = Game.Load<Template>("HousePilot")!.Spawn<HousePilot>(OLUIRoot.Create().normalRoot);
        pilot.Become(new() { Id = Mio, CurrentSKinId = WornSkin });
    }

    [Fact]
    public void Every_idle_is_acted_and_leaves_nothing_behind()
    {
        var before = Look();
        foreach (var act in DatasManager.Gets<MCVIdleData>())
        {
            // A row of the idle table needs a state named after its ID: row 7 needs Act7.
            Assert.True(pilot.Node.Get<StateMachine>()!.HasState($"Act{act.ID}"), $"Nobody acts \"{act.Sees}\".");
            pilot.Perform(act);
            Until(() => !pilot.IsBusy, LongestAct);
            // Rest and Face(1) come before the comparison, so a difference is something that the
            // act has left behind.
            pilot.Rest();
            pilot.Face(1);
            Assert.Equal(before, Look());
        }
    }

    [Fact]
    public void Whoever_gets_up_has_her_eyes_open_and_stands()
    {
        var before = Look();
        pilot.Lie(DatasManager.Gets<MCVBedData>()[0]);
        Frames(2);
        // Without this, the last check would pass even if Lie changed nothing.
        Assert.NotEqual(before, Look());

        pilot.Rest();
        // No frame runs in between, so Rest itself has to restore the picture.
        Assert.Equal(before, Look());
    }

    /// <summary>The places of five in a room, from its middle. Beyond the right wall lies the sheet of the room.</summary>
    [Fact]
    public void What_she_wants_stands_beside_her_head_and_in_the_room()
    {
        const float Wall = 157;
        var stage = Game.Load<Template>("RoomStage")!.Spawn<RoomStage>(OLUIRoot.Create().normalRoot);
        var room = DatasManager.Gets<MCVRoomData>()[0];
        for (var place = 0; place < 5; place++)
        {
            var figure = UGUITools.CloneUIGameObject(stage.Node.GetBelow<BaseCarRole>(includeInactive: true)!, stage.Node.Find("crew")!);
            figure.Live(new() { Id = Mio, CurrentSKinId = WornSkin }, room, null, new(0, 0, 0), place);
            Frames(2);
            foreach (var sign in new[] { "bubble", "complete", "busy" }.Select(name => figure.Node.Require<Box>($"marks/{name}")))
            {
                // The sign is placed in its parent's units, and the parent's scale turns them into
                // the room's. At 80, with width 40 and scale 0.5, its right edge is (80 + 20) *
                // 0.5 = 50 from the figure.
                var (at, scale) = (sign.At.X, sign.Node.Parent!.LocalScale.X);
                Assert.True(MathF.Abs(at) > 70, $"place {place}: over her face");
                Assert.True(figure.At.X + (at + sign.Width / 2) * scale < Wall, $"place {place}: behind the sheet");
            }
        }
    }

    [Fact]
    public void Her_soles_are_on_her_shadow()
    {
        Frames(2);
        var body = pilot.Node.FindDeep("body")!.Get<Image>()!;
        // The pivot is a fraction of the height: a box that starts at 100, is 200 high and has a
        // pivot of 0.1 puts the soles at 120.
        var soles = body.Box.ScreenRect.Y + body.Box.ScreenRect.Height * body.Sprite!.Pivot.Y;
        Assert.Equal(pilot.Node.FindDeep("Shadow")!.Get<Box>()!.ScreenRect.Center.Y, soles, 0.5f);
    }

    [Fact]
    public void In_a_tall_window_whoever_is_spoken_to_reaches_down_to_its_edge()
    {
        Screen.Resize(1024, 768);
        var talk = Game.Load<Template>("BaseCarRoleOptionUI")!.Spawn(OLUIRoot.Instance!.normalRoot);
        Frames(2);
        Assert.InRange(ScreenQuery.VisibleRect(talk.FindDeep("figure")!.Get<Box>()!).Y, float.MinValue, 0);
    }

    /// <summary>The things that are shown, their places, and the pilot's face. Breathing is ignored.</summary>
    private string Look() => string.Join('\n', pilot.Node.GetAllBelow<Image>(includeInactive: true)
        .Where(image => image.Node.ActiveInTree)
        .Select(image => $"{image.Node.Name} {image.Sprite?.Name} {image.Node.LocalPosition} {image.Node.LocalAngles}"));
}
