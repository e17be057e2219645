/*
 * Checks the game-wide services that screens lean on: alerts, transitions, delayed fades and
 * two-sided switches. The constructor creates the interface root first, because the tests need it
 * for showing and answering alerts. Steps that should happen in a certain order write their names
 * into a shared list through Note, and the list is compared at the end.
 */
namespace Tideward.Tests;

/// <summary>What the root object does for the interface: alerts, the back key, covers and fades.</summary>
public sealed class ScreenShortcutTests : GameTest
{
    private readonly List<string> calls = [];

    public ScreenShortcutTests() => OLUIRoot.Create();

    [Fact]
    public void Queued_alerts_come_one_by_one_and_obey_the_back_key_even_if_a_listener_fails_in_every_frame()
    {
        // Throws in every frame, to show that one failing listener keeps neither the alerts nor
        // the back key from working.
        Game.instance.eventDispatcher.AddListener(GameEvent.UPDATE, () => throw new InvalidOperationException());
        string[] messages = ["一", "二", "三"];
        Array.ForEach(messages, message => UGUITools.Tell(message));

        foreach (var message in messages)
        {
            Seconds(1);
            // Exactly one of the three may be on screen; the next one comes only after Escape has
            // closed it.
            Assert.Equal([message], ScreenQuery.Texts().Intersect(messages));
            InputFeed.Tap(Key.Escape);
        }

        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void The_reset_alert_gets_past_a_pause_and_an_input_lock()
    {
        var first = Game.instance;
        Game.Pause(this);
        OLUIRoot.LockInput();

        Game.ShowResetGameAlert("斷線");
        // The answer must get through although time is stopped and input is locked. Resetting
        // replaces the game object and sets the clock running again.
        AnswerAlert("確定");

        Assert.True(first.IsGone);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void A_transition_acts_behind_its_cover_unless_it_is_removed()
    {
        Game.instance.CreateTransition(Note("never"));
        Game.instance.CreateTransition(Note("never"));
        Frames();
        // Removes the covers before they have closed, so neither of the "never" actions may run,
        // even later on.
        Game.instance.DestoryTransition();

        Game.instance.CreateTransition(Note("covered"), Note("ended"), time: 0.5f);
        Game.instance.Run(Game.instance.WaitHidingTransitionAnim(Note("faded")));
        // By 0.8 seconds the cover has closed, but it has not yet gone; the end and the waiting
        // routine follow within the next second.
        Seconds(0.8f);
        Assert.Equal(["covered"], calls);

        Seconds(1);
        Assert.Equal(["covered", "ended", "faded"], calls);
    }

    [Fact]
    public void Registered_groups_are_hidden_until_their_time_and_then_fade_in()
    {
        var group = new Node("Cell").Add<Group>();
        // DelayAlpha finds the groups to fade through this table, so they must be registered
        // before it starts.
        UICommonData.bufferGraphicDic[group.Node] = [group];

        Game.instance.Run(Game.instance.DelayAlpha(group.Node, 1));
        Seconds(0.9f);
        Assert.Equal(0, group.Alpha);

        Seconds(0.6f);
        Assert.Equal(1, group.Alpha);
    }

    [Fact]
    public void A_switch_shows_the_side_that_it_is_on()
    {
        Assets.Add("switch.view", "Switch\n  +CheckButton\n  obj_on\n  obj_off");
        var toggle = Assets.Load<Template>("Switch")!.Spawn();
        GameTools.SetValueToggle(toggle, "", _ => calls.Add("on"), _ => calls.Add("off"));

        toggle.Get<CheckButton>()!.IsOn = true;
        toggle.Get<CheckButton>()!.IsOn = false;

        Assert.Equal(["on", "off"], calls);
        Assert.Equal((false, true), (toggle.Find("obj_on")!.Active, toggle.Find("obj_off")!.Active));
    }

    private Action Note(string call) => () => calls.Add(call);
}
