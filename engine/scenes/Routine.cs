/*
 * Runs an iterator of waits as work spread over frames. Begin takes the first step at once and
 * files the routine in a static list, which World.Step walks through ResumeDue after the steps and
 * again at the end of the frame. Execute resumes a routine while its waits are over, and Advance
 * goes through nested iterators to the next wait. Once it ends, the iterators still open are
 * disposed, innermost first.
 */
namespace Tideward.Engine.Scenes;

/// <summary>
/// The handle of work that goes on over frames. Stopping it runs its <c>finally</c> blocks and is always harmless.
/// </summary>
public sealed class Routine
{
    private static readonly List<Routine> Waiting = [];

    /// <summary>
    /// Already done, so Stop returns before it would touch the null owner.
    /// </summary>
    internal static readonly Routine Ended = new(null!, null!) { IsDone = true };

    private readonly Component owner;
    private IEnumerator<Wait> steps;
    private Stack<IEnumerator<Wait>>? callers;
    private Wait wait;
    private int sinceFrame;
    private double sinceTime;
    private bool isExecuting;

    internal Routine(Component owner, IEnumerator<Wait> steps) => (this.owner, this.steps) = (owner, steps);

    public bool IsDone { get; private set; }

    /// <summary>What its steps follow from.</summary>
    internal Deed Deed { get; private set; } = Deed.Current;

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        owner.Forget(this);
        // An iterator must not be disposed from within its own step, so Execute unwinds once
        // control is back.
        if (!isExecuting)
            Unwind();
    }

    internal static void ResumeDue(bool endOfFrame)
    {
        // The count is taken first, so a routine begun during this pass is not resumed by it.
        for (int i = 0, count = Waiting.Count; i < count; i++)
        {
            var routine = Waiting[i];
            if (!routine.IsDone && routine.wait.IsEndOfFrame == endOfFrame)
                routine.Execute(force: endOfFrame);
        }

        if (endOfFrame)
            Waiting.RemoveAll(static routine => routine.IsDone);
    }

    internal void Begin()
    {
        Execute(force: true);
        if (!IsDone)
            Waiting.Add(this);
    }

    private void Execute(bool force)
    {
        isExecuting = true;
        try
        {
            // Force holds for one round only; an end-of-frame wait depends on it, as its IsOver is
            // always false.
            for (; !IsDone && (force || wait.IsOver(sinceFrame, sinceTime)); force = false)
            {
                if (!force)
                    Deed = wait.FollowedBy(Deed);
                using var goingOn = Deed.GoOn();
                Advance();
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, owner);
            Stop();
        }

        isExecuting = false;
        if (IsDone)
            Unwind();
    }

    private void Advance()
    {
        while (!IsDone)
        {
            if (!steps.MoveNext())
            {
                // The caller goes on within the same step, so returning from nested steps costs no
                // frame.
                if (callers is { Count: > 0 })
                    steps = callers.Pop();
                else
                    Stop();
            }
            else if (steps.Current.Nested is { } nested)
            {
                (callers ??= []).Push(steps);
                steps = nested;
            }
            else
            {
                wait = steps.Current;
                sinceFrame = Clock.Frame;
                sinceTime = wait.Now;
                return;
            }
        }
    }

    private void Unwind()
    {
        for (var level = steps; level is not null; level = callers is { Count: > 0 } ? callers.Pop() : null)
        {
            // Guarded level by level, so that a failing finally block does not keep the outer ones
            // from running.
            try
            {
                level.Dispose();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, owner);
            }
        }
    }
}
