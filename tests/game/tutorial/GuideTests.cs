/*
 * Checks the workings of the guide, mostly with lessons made up for the purpose. The constructor
 * logs in, starts GuideManager and places two images as targets, 200 apart. Teach puts a lesson
 * before all others and lets ten frames pass, after which ShownStep tells which step is on the
 * screen. The last two tests leave the lessons aside and send notices through NoviceMessageCenter,
 * whose listeners are shared by the whole program; both leave it without any.
 */
namespace Tideward.Tests;

public sealed class GuideTests : OnlineTest
{
    /// <summary>
    /// The progress of a taught lesson is stored for the user under this id.
    /// </summary>
    private const int GroupId = 900;

    private readonly Node first, second;

    public GuideTests()
        : base(skipTutorial: false)
    {
        LogIn();
        GuideManager.Start();
        first = Target(x: -100);
        second = Target(x: 100);
    }

    private static GuideManager Manager => GuideManager.instance!;
    /// <summary>
    /// Counted from 1, and null while no step is shown.
    /// </summary>
    private static int? ShownStep => GuideUI.instance!.cmd?.step;

    [Fact]
    public void The_furthest_step_is_shown_and_the_stored_one_never_falls()
    {
        var left = 0;
        second.Active = false;
        Teach(new() { target = () => first, leave = () => left++ }, new() { target = () => second });
        Assert.Equal((1, 0), (ShownStep, left));

        second.Active = true;
        Frames(10);
        // The guide moves on without a tap, as soon as the second target can be seen, and leaves
        // the first step exactly once.
        Assert.Equal((2, 1), (ShownStep, left));

        // What is shown may fall back to step 1 when the target vanishes, but the stored progress
        // stays at 2.
        second.Active = false;
        Frames(10);
        Assert.Equal(1, ShownStep);
        Assert.Equal(2, DataCenter.Data.User.Guides[GroupId]);
    }

    [Fact]
    public void No_arrow_is_mute() => Assert.Empty(
        from lesson in Manager.groups
        from step in lesson.commands
        where step.target is not null && step.text == ""
        select $"{lesson.id * 100 + step.line}");

    [Fact]
    public void A_hidden_step_does_not_hear_its_target()
    {
        var clicks = 0;
        Teach(new GuideCommand { target = () => first, click = () => clicks++ });
        // Stands for an open popup, which hides the step. A tap on its target must then go
        // unheard, and the same tap counts once the popup is gone.
        OLUIRoot.Instance!.popupExCount = 1;
        Frames(10);
        Hand.Tap(first);
        Assert.Equal((null, 0), (ShownStep, clicks));

        OLUIRoot.Instance.popupExCount = 0;
        Frames(10);
        Hand.Tap(first);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_target_in_a_scene_is_marked_where_its_camera_sees_it()
    {
        var camera = new Node("Eye") { Position = new(0, 0, -20) }.Add<Camera>();
        var buoy = new Node("Buoy") { Position = new(2, 1, 0) };

        Teach(new GuideCommand { target = () => buoy, targetCamera = () => camera });

        var seen = camera.WorldToScreen(buoy.Position).XY();
        // The buoy lies to the right of the camera's axis. The first condition makes sure of that,
        // so that a mark left in the middle of the screen cannot pass.
        Assert.True(seen.X > Screen.Width / 2 && Vector2.Distance(seen, GuideUI.instance!.mark.ScreenRect.Center) < 1);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    [InlineData(1, -1)]
    public void The_words_leave_free_what_they_point_at(int x, int y)
    {
        first.Get<Box>()!.At = new Vector2(500 * x, 260 * y);
        // Each side is asked for in each place, even where the words have no room on it: at (500,
        // -260), for example, the target is far to the right and low. Every round puts a new
        // lesson before the last one.
        foreach (var side in Enum.GetValues<GuideUI.Direction>())
        {
            Teach(new GuideCommand { target = () => first, text = "請按這裡。", direction = side });
            var words = GuideUI.instance!.Node.Find("panel")!.Get<Box>()!;
            Assert.False(words.ScreenRect.Overlaps(GuideUI.instance.mark.ScreenRect), $"on the side {side}");
        }
    }

    [Theory]
    [InlineData("its target goes", 1)]
    [InlineData("the session ends", 0)]
    public void A_hint_lifts_its_pause_when(string cause, int completions)
    {
        var completed = 0;
        Manager.CreateTempGuide(new() { target = () => first, stopTime = true }, () => completed++);
        Frames(3);
        Assert.Equal(0, Clock.Scale);

        if (cause == "its target goes")
            first.Destroy();
        else
            GuideManager.Destory();
        Frames(3);

        // Time runs again in both cases. The hint counts as completed only when its target goes;
        // the end of the session must not be taken for a lesson learnt.
        Assert.Equal((1, completions), (Clock.Scale, completed));
    }

    [Fact]
    public void A_notice_skips_the_handler_that_an_earlier_one_removed()
    {
        List<object?> heard = [];
        NoviceMessageCenter.AddListener(NoviceMsgType.EnterStage, heard.Add);
        NoviceMessageCenter.AddListener(NoviceMsgType.EnterStage, _ => NoviceMessageCenter.Clear());
        NoviceMessageCenter.AddListener(NoviceMsgType.EnterStage, heard.Add);

        NoviceMessageCenter.Dispatch(NoviceMsgType.EnterStage, 7);

        // The third listener had not been reached when the second one cleared the list. If the
        // notice still went to it, 7 would be heard twice.
        Assert.Equal([7], heard);
    }

    [Fact]
    public void The_keeper_of_the_notices_takes_all_listeners_with_it()
    {
        List<object?> heard = [];
        NoviceMessageCenter.AddListener(NoviceMsgType.EnterStage, heard.Add);
        new Node("Keeper").Add<NoviceManage>().Node.Destroy();
        // Gives the destruction a frame to take effect before the notice is sent.
        Frames();
        NoviceMessageCenter.Dispatch(NoviceMsgType.EnterStage);

        Assert.Empty(heard);
    }

    private static Node Target(float x)
    {
        var node = new Node("Target", OLUIRoot.Create().normalRoot);
        node.Add<Image>().Box.Size = new Vector2(100);
        node.Get<Box>()!.At = new Vector2(x, 0);
        return node;
    }

    private static void Teach(params GuideCommand[] commands)
    {
        // The last command can never be shown, so the lesson does not finish while its real steps
        // are being tested.
        Manager.groups.Insert(0, new GuideGroup(GroupId).With([.. commands, new() { condition = () => false }]));
        Frames(10);
    }
}
