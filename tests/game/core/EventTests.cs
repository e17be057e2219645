/*
 * Contrasts the two ways of sending notices. EventDispatcher ties an event name to argument types
 * and counts a listener as often as it was added, while MessageCenter takes a handler once and
 * survives one that throws. The handlers A and B append their letter to heard, so its text shows
 * who was called and in what order.
 */
namespace Tideward.Tests;

public sealed class EventTests : GameTest
{
    // A table can name an event with other types than the code does; only then are they checked while running.
    private static readonly EventName Hit = new("hit");
    private static readonly EventName<int> HitFor = new(Hit);
    private static readonly EventName<object> HitWith = new(Hit);

    private readonly EventDispatcher events = new();
    private string heard = "";

    [Fact]
    public void An_event_keeps_its_argument_types_until_its_last_listener_goes()
    {
        events.AddListener(Hit, A);
        events.AddListener(Hit, A);
        // The name is already bound to no arguments, so neither a listener nor a dispatch with an
        // int is accepted.
        Assert.Throws<ListenerException>(() => events.AddListener(HitFor, _ => { }));
        Assert.Throws<DispatchException>(() => events.DispatchEvent(HitFor, 1));

        events.RemoveListener(Hit, A);
        // A was added twice and removed once, so it is still heard once here. Removing it again
        // frees the name for other types.
        events.DispatchEvent(Hit);
        events.RemoveListener(Hit, A);
        events.AddListener(HitWith, value => heard += value);
        events.DispatchEvent(HitWith, 1);

        Assert.Equal("A1", heard);
        // The types must match exactly: an int dispatch does not reach a listener for object.
        Assert.Throws<DispatchException>(() => events.DispatchEvent(HitFor, 1));
    }

    [Fact]
    public void An_event_still_reaches_a_listener_removed_during_it()
    {
        // The first dispatch still calls A although it is removed before its turn; the second
        // finds it gone, so A is heard once in all.
        events.AddListener(Hit, () => events.RemoveListener(Hit, A));
        events.AddListener(Hit, A);
        events.DispatchEvent(Hit);
        events.DispatchEvent(Hit);

        Assert.Equal("A", heard);
    }

    [Fact]
    public void A_message_skips_removed_handlers_and_outlives_failing_ones()
    {
        MessageCenter.AddListener(MsgType.Ping, () =>
        {
            MessageCenter.RemoveListener(MsgType.Ping, B);
            MessageCenter.AddListener(MsgType.Ping, () => heard += "late");
            throw new InvalidOperationException();
        });
        MessageCenter.AddListener(MsgType.Ping, B);
        MessageCenter.AddListener(MsgType.Ping, A);
        MessageCenter.AddListener(MsgType.Ping, A);
        // B is removed before its turn, "late" joins too late for this round, and A runs once
        // although it was added twice. The exception ends up as the one logged error.
        MessageCenter.Dispatch(MsgType.Ping);

        Assert.Equal("A", heard);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_wait_leaves_no_handler_behind()
    {
        var waiting = Game.instance.Run(MessageCenter.WaitFor(MsgType.GM, MsgType.TestDrop));
        // A wait that is stopped midway must give up its handler just as one that has finished.
        Game.instance.Run(MessageCenter.WaitFor(MsgType.XInfo)).Stop();
        Frames(3);
        Assert.False(waiting.IsDone);

        MessageCenter.Dispatch(MsgType.TestDrop);
        Frames();

        Assert.True(waiting.IsDone);
        Assert.DoesNotContain([MsgType.GM, MsgType.TestDrop, MsgType.XInfo], MessageCenter.HasListener);
    }

    private void A() => heard += "A";

    private void B() => heard += "B";
}
