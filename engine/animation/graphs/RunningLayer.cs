/*
 * Plays one layer: it moves through the current state's clip, writes its tracks, raises its events
 * and takes its transitions. Advance is the regular step: announce a pending jump, move, update
 * the behaviours, then try the transitions. Jump only switches the state and sets hasJumped;
 * OnExit and OnEnter follow in Announce. Events and behaviours may themselves cause a jump or stop
 * the machine, so CanGoOn is asked again before each further call, and the rest of the step is
 * dropped when it fails.
 */
namespace Tideward.Engine.Animation;

/// <summary>The play head of one layer of a <see cref="StateMachine"/>.</summary>
internal sealed class RunningLayer(StateMachine machine, GraphLayer layer)
{
    private GraphState state = layer.States[0];

    /// <summary>The state that the behaviours know as current; after a jump it lags until the next advance.</summary>
    private GraphState? announced;
    /// <summary>
    /// True from the start, so that the first Advance announces the first state.
    /// </summary>
    private bool hasJumped = true;

    /// <summary>Counted in passes of the clip. For a clip that does not loop, it runs past both ends.</summary>
    private double time;
    /// <summary>
    /// Whether the time has changed since the last jump; until then an event at the very start is
    /// still due.
    /// </summary>
    private bool hasMoved;
    private float fade;
    private float faded;
    /// <summary>
    /// The clip time last written at full weight. NaN equals nothing and so forces the next write.
    /// </summary>
    private float shownSeconds = float.NaN;

    public StateInfo Current => Describe(state);

    private bool CanGoOn => !hasJumped && machine.IsRunning;

    public GraphState? Find(int hash) => layer.Find(hash);

    /// <summary>
    /// Shows the new pose at once but leaves the announcement to the next Advance. An unknown hash
    /// does nothing.
    /// </summary>
    public void Play(int hash, float normalizedTime, float fadeShare)
    {
        if (layer.Find(hash) is { } target)
        {
            Jump(target, normalizedTime, fadeShare * target.Length);
            Show();
        }
    }

    public void Rewind()
    {
        // The old state is left right away, while hasJumped stays set, so the first state is
        // entered on the next Advance.
        Jump(layer.States[0], 0, 0);
        Leave();
    }

    public void Advance(float seconds)
    {
        Announce();
        if (CanGoOn && seconds != 0)
            Move(seconds);

        for (var i = 0; i < state.Behaviours.Count && CanGoOn; i++)
            machine.Behaviour(state.Behaviours[i]).OnUpdate(machine, Current);

        // Transitions from any state come first and skip the current one, which would otherwise
        // restart as long as the conditions hold. A state's own transitions may lead back to
        // itself. At most one is taken per step.
        if (CanGoOn && (TakeFirst(layer.FromAnyState, except: state) || TakeFirst(state.Transitions, except: null)))
        {
            Show();
            Announce();
        }
    }

    /// <summary>A clip that has come to rest writes nothing more, so that code may move its properties afterwards.</summary>
    public void Show()
    {
        if (state.Tracks.Count == 0)
            return;

        // A loop keeps the fraction, also when running backwards: 2.25 passes show 0.25 and -0.25
        // shows 0.75 of the length.
        var seconds = (float)(state.Loops ? time - Math.Floor(time) : Math.Clamp(time, 0, 1)) * state.Length;
        if (seconds == shownSeconds)
            return;

        var weight = faded < fade ? faded / fade : 1;
        // During a fade the same clip time still has to be written with a growing weight, so it is
        // not remembered.
        shownSeconds = weight < 1 ? float.NaN : seconds;
        foreach (var track in state.Tracks)
            machine.Properties[track.Property]?.Apply(track, seconds, weight);
    }

    private StateInfo Describe(GraphState described) => new(described.Name, described.Hash, described.Length, (float)time);

    private void Jump(GraphState target, float normalizedTime, float fadeSeconds)
    {
        state = target;
        time = normalizedTime;
        fade = fadeSeconds;
        faded = 0;
        hasJumped = true;
        hasMoved = false;
        shownSeconds = float.NaN;
        // Each property keeps its present value as the start of the blend, which must happen
        // before Show overwrites it.
        for (var i = 0; fade > 0 && i < state.Tracks.Count; i++)
            machine.Properties[state.Tracks[i].Property]?.BeginFade();
    }

    private void Announce()
    {
        if (!hasJumped || !machine.IsRunning)
            return;

        Leave();
        // Cleared after OnExit and before OnEnter: a jump made in OnExit is entered here at once,
        // one made in OnEnter waits for the next step.
        hasJumped = false;
        var entered = announced = state;
        foreach (var behaviour in entered.Behaviours)
            machine.Behaviour(behaviour).OnEnter(machine, Describe(entered), fade);
    }

    private void Leave()
    {
        if (announced is not { } left)
            return;

        // Cleared before the calls, so that a Rewind from within OnExit does not leave the state
        // twice.
        announced = null;
        foreach (var behaviour in left.Behaviours)
            machine.Behaviour(behaviour).OnExit(machine, Describe(left));
    }

    private void Move(float seconds)
    {
        var speed = state.Speed * (state.SpeedParameter is { } parameter ? machine.Parameters[parameter] : 1);
        var before = time;
        var includesStart = !hasMoved;
        // Time counts passes: 0.1 seconds at speed 2 in a clip of 0.5 seconds add 0.4. The fade
        // runs in plain seconds, whatever the speed or direction.
        time += seconds * speed / state.Length;
        faded += MathF.Abs(seconds);
        hasMoved |= time != before;
        Show();
        if (state.Events.Count > 0 && time != before && !hasJumped)
            RaiseEvents(before, time, includesStart);
    }

    /// <summary>
    /// Raises what lies after "from" up to and including "to", so that an event on the border of
    /// two steps is raised once. With events at 0.2 and 0.9 in a loop of 1 second, a move from 0.8
    /// to 1.3 checks two passes and raises those at 0.9 and 1.2. Backwards, both passes and events
    /// are walked in reverse.
    /// </summary>
    private void RaiseEvents(double from, double to, bool includesStart)
    {
        var events = state.Events;
        var direction = Math.Sign(to - from);
        var firstPass = state.Loops ? (int)Math.Floor(from) : 0;
        var passes = state.Loops ? Math.Abs((int)Math.Floor(to) - firstPass) + 1 : 1;
        for (var i = 0; i < passes * events.Count && CanGoOn; i++)
        {
            var next = events[direction > 0 ? i % events.Count : events.Count - 1 - i % events.Count];
            var moment = firstPass + direction * (i / events.Count) + next.Time / state.Length;
            var isAhead = (moment - from) * direction > 0 || (includesStart && moment == from);
            if (isAhead && (to - moment) * direction >= 0)
                next.Raise(machine.Node);
        }
    }

    private bool TakeFirst(List<Transition> transitions, GraphState? except)
    {
        foreach (var transition in transitions)
        {
            // The order of the list decides between several that could be taken, and an excluded
            // target is not even tried.
            if (transition.Target != except && transition.TryTake((float)time, machine.Parameters))
            {
                Jump(transition.Target, 0, transition.Fade);
                return true;
            }
        }

        return false;
    }
}
