namespace Tideward.Engine.Animation;

/// <summary>
/// A value on its way to another. It runs from the moment it is made, in game time and easing out, and takes its options
/// in a chain: <c>Tween.To(0f, 1f, 0.2f, alpha => …).On(node).After(0.1f).OnComplete(Close)</c>.
/// </summary>
public sealed class Tween
{
    public const int Forever = -1;

    private readonly Deed deed = Deed.Current;
    private readonly float seconds;
    private readonly Action<float> apply;
    private Ease ease = Ease.OutQuad;
    private float delay;
    private float elapsed;
    private int passes = 1;
    private bool backAndForth;
    private bool realTime;
    private bool hasStarted;
    private Action? started;
    private Action? stepped;
    private Action? completed;
    private Action? ended;

    private Tween(float seconds, Action<float> apply)
    {
        this.seconds = seconds;
        this.apply = apply;
        Tweens.Add(this);
    }

    /// <summary>What <see cref="Tweens"/> finds this tween by. When it is a node or component, the tween ends with it.</summary>
    public object? Target { get; private set; }

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; } = true;

    /// <summary>Whether it has reached its end, as opposed to having been stopped on the way.</summary>
    public bool IsComplete { get; private set; }

    private bool TargetIsGone => Target is Node { IsGone: true } or Component { IsGone: true };

    /// <summary>Hands the eased progress, from 0 to 1, to <paramref name="apply"/> each frame.</summary>
    public static Tween Over(float seconds, Action<float> apply) => new(seconds, apply);

    public static Tween To(float from, float to, float seconds, Action<float> set) => To(() => from, to, seconds, set);

    public static Tween To(Vector2 from, Vector2 to, float seconds, Action<Vector2> set) => To(() => from, to, seconds, set);

    public static Tween To(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) => To(() => from, to, seconds, set);

    public static Tween To(Color from, Color to, float seconds, Action<Color> set) => To(() => from, to, seconds, set);

    /// <summary>The forms with a getter read where to start from when the delay is over.</summary>
    public static Tween To(Func<float> from, float to, float seconds, Action<float> set) =>
        Between(from, to, seconds, set, float.Lerp);

    public static Tween To(Func<Vector2> from, Vector2 to, float seconds, Action<Vector2> set) =>
        Between(from, to, seconds, set, Vector2.Lerp);

    public static Tween To(Func<Vector3> from, Vector3 to, float seconds, Action<Vector3> set) =>
        Between(from, to, seconds, set, Vector3.Lerp);

    public static Tween To(Func<Color> from, Color to, float seconds, Action<Color> set) =>
        Between(from, to, seconds, set, Color.Lerp);

    /// <summary>Counts in whole numbers.</summary>
    public static Tween Count(int from, int to, float seconds, Action<int> set) =>
        Over(seconds, progress => set((int)Math.Round(double.Lerp(from, to, progress))));

    public Tween On(object target)
    {
        Target = target;
        return this;
    }

    public Tween Eased(Ease curve)
    {
        ease = curve;
        return this;
    }

    public Tween After(float delaySeconds)
    {
        delay = delaySeconds;
        return this;
    }

    public Tween InRealTime(bool real = true)
    {
        realTime = real;
        return this;
    }

    public Tween Repeat(int times = Forever, bool backAndForth = false)
    {
        passes = times;
        this.backAndForth = backAndForth;
        return this;
    }

    /// <summary>Runs when the delay is over.</summary>
    public Tween OnStart(Action? action)
    {
        started += action;
        return this;
    }

    public Tween OnStep(Action? action)
    {
        stepped += action;
        return this;
    }

    public Tween OnComplete(Action? action)
    {
        completed += action;
        return this;
    }

    /// <summary>Runs last, whether the tween was completed or stopped.</summary>
    public Tween OnEnd(Action? action)
    {
        ended += action;
        return this;
    }

    /// <summary>Leaves the value where it is, without the completion.</summary>
    public void Stop()
    {
        if (IsPlaying)
        {
            IsPlaying = false;
            ended?.Invoke();
        }
    }

    /// <summary>Jumps to the end and runs the completion. An endless tween has no end and only stops.</summary>
    public void Complete()
    {
        if (!IsPlaying || passes == Forever || TargetIsGone)
        {
            Stop();
            return;
        }

        IsPlaying = false;
        IsComplete = true;
        Begin();
        Show(backAndForth && passes % 2 == 0 ? 0 : 1);
        completed?.Invoke();
        ended?.Invoke();
    }

    internal void Abandon() => IsPlaying = false;

    internal void Advance()
    {
        if (TargetIsGone)
        {
            Stop();
            return;
        }

        using var goingOn = deed.GoOn();
        elapsed += (realTime ? Clock.RealDelta : Clock.Delta) * Speed;
        if (elapsed < delay)
            return;

        Begin();
        var progress = (elapsed - delay) / seconds;
        if (seconds <= 0 || (passes != Forever && progress >= passes))
        {
            Complete();
        }
        else if (IsPlaying)
        {
            var isWayBack = backAndForth && (int)progress % 2 == 1;
            Show(isWayBack ? 1 - progress % 1 : progress % 1);
        }
    }

    private static Tween Between<T>(Func<T> from, T to, float seconds, Action<T> set, Func<T, T, float, T> blend)
    {
        var start = to;
        return Over(seconds, progress => set(blend(start, to, progress))).OnStart(() => start = from());
    }

    private void Begin()
    {
        if (!hasStarted)
        {
            hasStarted = true;
            started?.Invoke();
        }
    }

    private void Show(float time)
    {
        apply(ease.At(time));
        stepped?.Invoke();
    }
}
