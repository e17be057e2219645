/*
 * Checks when routines go on, end and are stopped, and that waiting costs no memory. Most tests
 * run Guarded on the owner, which notes its beginning, its regular end and its clean-up, so
 * "finally" without "end" means that it was stopped. The owner's own hooks go into a separate list
 * and do not mix with the diary.
 */
namespace Tideward.Engine.Tests.Scenes;

public class RoutineTests : WorldTest
{
    private readonly List<string> diary = [];
    private readonly Probe owner;

    public RoutineTests() => owner = new Node("owner").Add(new Probe([]));

    [Fact]
    public void A_wait_begun_in_a_step_does_not_end_in_the_same_frame()
    {
        Routine? routine = null;
        // The assignment takes effect once, in the first step, so later steps start no second
        // routine.
        new Node("n")
            .Add(new Probe([], inside: (probe, hook) => routine ??= hook == "step" ? probe.Run(Guarded(Wait.Frame)) : null));
        Frames();
        Assert.Equal(["begin"], diary);
        Frames();
        Assert.Equal(["begin", "end", "finally"], diary);
    }

    [Fact]
    public void Game_time_stands_still_in_a_pause_and_real_time_does_not()
    {
        var game = owner.Run(Guarded(Wait.Seconds(1)));
        var real = owner.Run(Guarded(Wait.RealSeconds(1)));
        Clock.Scale = 0;
        Seconds(1);
        Assert.Equal((false, true), (game.IsDone, real.IsDone));
        Clock.Scale = 2;
        // At double speed a game second takes 30 frames of a 60th: after 29 it is still open.
        Frames(29);
        Assert.False(game.IsDone);
        Frames();
        Assert.True(game.IsDone);
    }

    [Fact]
    public void Deactivating_ends_a_routine_with_all_its_levels_but_disabling_does_not()
    {
        var routine = owner.Run(Guarded(Wait.For(Guarded(Wait.Seconds(9)))));
        owner.Enabled = false;
        Assert.False(routine.IsDone);

        owner.Node.Active = false;
        Assert.Equal(["begin", "begin", "finally", "finally"], diary);
        // On an inactive node the routine comes back already done, and its body never begins: the
        // diary stays at four entries.
        Assert.True(owner.Run(Guarded(Wait.Frame)).IsDone);
        Assert.Equal(4, diary.Count);
    }

    [Fact]
    public void A_routine_can_stop_itself()
    {
        Routine? routine = null;
        routine = owner.Run(Steps());
        Frames(3);
        Assert.Equal(["begin", "finally"], diary);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.For(Guarded(Wait.Until(() =>
            {
                // The call comes from the inner level while the routine is being advanced; the
                // clean-up must still run exactly once.
                routine?.Stop();
                return false;
            })));
        }
    }

    [Fact]
    public void Waiting_routines_and_steps_allocate_nothing()
    {
        // Keeps the probe from adding to its list, which would allocate, while the routine runs
        // on.
        owner.Enabled = false;
        owner.Run(Forever());
        Frames(5);
        AssertNoAllocation(() => Frames(100));

        static IEnumerator<Wait> Forever()
        {
            while (true)
                yield return Wait.Seconds(0.05f);
        }
    }

    private IEnumerator<Wait> Guarded(Wait wait)
    {
        try
        {
            diary.Add("begin");
            yield return wait;
            diary.Add("end");
        }
        finally
        {
            diary.Add("finally");
        }
    }
}
