namespace Tideward.Media;

/// <summary>Gives the skeleton beside it another motion now and then.</summary>
public sealed class RandomAnimation : Component
{
    public string[] animations = [];

    /// <summary>Whether every motion of the skeleton is used instead of <see cref="animations"/>.</summary>
    public bool useAllAnimations;

    /// <summary>Seconds between two motions, the least and the most.</summary>
    public Vector2 timeRange = new(5, 10);

    [Part(".")] private Skeleton skel = null!;

    internal static void PlayAny(Skeleton skel, string[] animations, bool useAllAnimations)
    {
        var names = useAllAnimations ? [.. skel.Rig?.Motions.Select(motion => motion.Name) ?? []] : animations;
        if (names.Length > 0)
            skel.Play(names[Whim.Range(0, names.Length)], loop: true);
    }

    protected override void OnEnable() => Run(Change());

    private IEnumerator<Wait> Change()
    {
        while (true)
        {
            yield return Wait.Seconds(Whim.Range(timeRange.X, timeRange.Y));
            PlayAny(skel, animations, useAllAnimations);
        }
    }
}

/// <summary>Chooses one motion for the skeleton beside it, at once and for good.</summary>
public sealed class RandomAnimationNow : Component
{
    public string[] animations = [];
    public bool useAllAnimations;

    [Part(".")] private Skeleton skel = null!;

    protected override void OnStart() => RandomAnimation.PlayAny(skel, animations, useAllAnimations);
}
