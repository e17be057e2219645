/*
 * Runs small scene components inside a real node tree and checks what they do to their node or its
 * neighbours as time passes. Spawn turns a few template lines into a node called Subject, and
 * Figure builds on it to make a skeleton with two short motions. Each test then lets frames or
 * seconds go by and reads the result from the node, since the components do their work while the
 * game runs.
 */
namespace Tideward.Tests;

/// <summary>The small components that designers put on nodes, set up as they would: in a template.</summary>
public sealed class SceneComponentTests : GameTest
{
    [Fact]
    public void A_pulsing_sprite_turns_at_its_limits()
    {
        var sprite = Spawn("+SpriteDrawer\n+AlphaTransformer minAlpha=0.2 durationPerLoop=0.5").Get<SpriteDrawer>()!;
        Seconds(1);
        Assert.Equal(0.2f, sprite.Color.A, 0.03f);
        Seconds(0.5f);
        // Halfway between the limits 0.2 and 1. The tolerance allows for the length of a frame.
        Assert.Equal(0.6f, sprite.Color.A, 0.05f);
    }

    [Fact]
    public void A_lent_ground_plan_keeps_the_height_and_is_given_back()
    {
        var node = Spawn("+BoxShape size=1,2,3\n+ColliderStorage\nOther scale=2\n  +BoxShape size=4,5,6");
        var box = node.Get<BoxShape>()!;
        node.Get<ColliderStorage>()!.Set(box, node.Require<BoxShape>("Other"));
        // Width and depth come from the other box times its node's scale, 4 * 2 and 6 * 2, while
        // the height of 2 stays the box's own.
        Assert.Equal(new Vector3(8, 2, 12), box.Size);
        // Switching the node off is what gives the old size back.
        node.Active = false;
        Assert.Equal(new Vector3(1, 2, 3), box.Size);
    }

    [Fact]
    public void A_follower_takes_over_how_its_target_faces_the_camera()
    {
        var node = Spawn("""
            Eye position=9,0,0
              +Camera
            Sign position=2,0,0
              +LookAtCamera lookAtCamera=@Eye
            Shadow
              +TransformFollow target=@Sign followRotation=true
            """);
        Frames(2);
        // The eye lies further along +X than the sign, so the sign faces +X and the shadow copies
        // that. Only followRotation is set, so the shadow stays at the origin.
        Assert.Equal(1, node.Find("Shadow")!.Forward.X, 0.001f);
        Assert.Equal(Vector3.Zero, node.Find("Shadow")!.Position);
    }

    [Fact]
    public void A_node_outlives_its_last_state_by_the_set_time()
    {
        // Burn lasts 0.5 seconds and the component adds another 0.5, so the node goes at about
        // 1.0. The checks at 0.9 and 1.1 lie on either side.
        Assets.Add("test.graph", """
            Brief
              state Burn length=0.5
                +DestroyAfterAnimatorState time=0.5
                to Out after=1
              state Out
            """);
        var node = Spawn("+StateMachine graph=Brief");
        Seconds(0.9f);
        Assert.False(node.IsGone);
        Seconds(0.2f);
        Assert.True(node.IsGone);
    }

    [Fact]
    public void A_box_before_a_camera_fills_its_view()
    {
        // Subject is the root that Spawn makes, so the sheet refers to the camera on its own
        // parent.
        var node = Spawn("+Camera fieldOfView=40\nSheet\n  +RectTransformScaler width=10 camera=@Subject");
        Frames(2);
        var sheet = node.Require<Box>("Sheet");
        // Takes the sheet's upper corner through world space to the screen. It lands on the
        // screen's own corner only if width and height both fill the view.
        var corner = node.Get<Camera>()!.WorldToScreen(sheet.Node.ToWorld(new Vector3(sheet.Rect.Max, 0)));
        Assert.Equal(Screen.Width, corner.X, 1f);
        Assert.Equal(Screen.Height, corner.Y, 1f);
    }

    [Fact]
    public void A_figure_plays_its_intro_and_then_its_loop_and_a_routine_can_wait_for_it()
    {
        var figure = Figure("""
            +SpineAnimationSequence startAnimation=attack loopAnimation=move
            +SpineColorChangeTool color=#FF0000
            """);
        var waiting = Game.instance.Run(AwaitAttack());
        Frames(2);
        Assert.Equal(("attack", false), (figure.Motion, waiting.IsDone));
        // The extra 0.1 carries the time safely past the end of the motion, so that the loop has
        // begun and the routine has been woken.
        Seconds(figure.LengthOf("attack") + 0.1f);
        Assert.Equal(("move", true, Color.FromHex(0xFF0000)), (figure.Motion, waiting.IsDone, figure.Tint));

        IEnumerator<Wait> AwaitAttack()
        {
            yield return new WaitForSpineAnimationComplete(figure, "attack");
        }
    }

    [Theory]
    [InlineData("SpineColorChange", 0xFF0000)]
    [InlineData("SpineColorChange2", 0xFFFFFF)]
    public void A_dyed_figure_keeps_its_colour_and_a_flickering_one_is_white_every_other_frame(string dye, int between)
    {
        var figure = Figure($"+{dye} Spinechangecolor=#FF0000");
        // The first frame is still white for both dyes. From the second on, one stays red and the
        // other alternates, which shows in the third.
        foreach (var shown in new[] { 0xFFFFFF, 0xFF0000, between, 0xFF0000 })
        {
            Frames();
            // Multiplies both colours, so the check holds whether a component dyes the skeleton or
            // its drawer.
            Assert.Equal(Color.FromHex(shown), figure.Tint * figure.Node.Get<SkeletonDrawer>()!.Color);
        }
    }

    [Fact]
    public void A_locked_frame_rate_lasts_until_the_setting_is_applied_again()
    {
        Spawn("+LockFps TargetFPS=24");
        Frames(2);
        Assert.Equal(24, App.TargetFrameRate);
        Game.RefreshFrameRate();
        Assert.Equal(Const.TARGET_FRAME_RATE, App.TargetFrameRate);
    }

    [Fact]
    public void A_snapshot_camera_draws_once_each_time_it_is_switched_on()
    {
        var camera = Spawn("+Camera\n+DisableCameraAfterRender").Get<Camera>()!;
        var draws = 0;
        camera.BeforeDraw += _ => draws++;
        // Three frames pass in each round but only one draw is added, because the camera goes off
        // after drawing. Switching it on again allows exactly one more.
        for (var round = 1; round <= 2; round++)
        {
            Frames(3);
            Assert.Equal(round, draws);
            camera.Enabled = true;
        }
    }

    [Fact]
    public void A_figure_on_trial_obeys_its_tester()
    {
        var figure = Figure("+SpineAnimationTester animationName=move freezing=true visible=false");
        Frames();
        Assert.Equal(("move", false), (figure.Motion, figure.Node.Get<SkeletonDrawer>()!.Enabled));
        // A frozen figure runs at a tiny speed rather than at zero; float.Epsilon is the smallest
        // positive float, so zero would fail here.
        Assert.InRange(figure.Speed, float.Epsilon, 0.001f);
        figure.Node.Get<SpineAnimationTester>()!.freezing = false;
        Frames();
        Assert.Equal(1, figure.Speed);
    }

    [Fact]
    public void A_group_of_loads_reports_once_and_a_halted_one_never()
    {
        var reports = 0;
        ResourceGroupLoader<int, Sprite> Start()
        {
            var group = new ResourceGroupLoader<int, Sprite> { success = _ => reports++ };
            group.Add(1, "ui_ring");
            group.Add(2, "ui_disc");
            group.Load();
            return group;
        }

        // Both groups count into the same variable, so a report from the halted one would make it
        // 2.
        Start().Halt();
        var kept = Start();
        Until(() => kept.IsDone);
        // Leaves time for a late or repeated report to show up.
        Frames(5);
        Assert.Equal((1, "ui_disc"), (reports, kept.loaders[2].data?.Name));
    }

    /// <summary>
    /// The rig has to be among the assets before the template that names it is spawned. The motion
    /// lengths are what the timed tests count on.
    /// </summary>
    private static Skeleton Figure(string components)
    {
        Assets.Add("test.rig", "dummy\n  bone root\n  motion attack length=0.5\n  motion move length=1");
        return Spawn($"+Skeleton rig=dummy\n+SkeletonDrawer\n{components}").Get<Skeleton>()!;
    }

    private static Node Spawn(string lines)
    {
        // Indents each line by two spaces to put it under Subject. A line starting with +
        // therefore becomes a component of the root, and a bare name becomes a child node.
        Assets.Add("test.template", $"Subject\n  {lines.ReplaceLineEndings("\n  ")}");
        return Assets.Load<Template>("Subject")!.Spawn();
    }
}
