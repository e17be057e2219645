namespace Tideward.Battles.Effects;

/// <summary>The drawn and moving pieces of one effect, collected once and steered together.</summary>
internal sealed class EffectLook
{
    // Particles that live longer than this are scenery; the effect does not wait for them to die out.
    private const float LongestDrain = 10;

    private readonly Drawer[] renderers;
    private readonly Particles[] particles;
    private readonly Flipbook[] flipbooks;
    private readonly Skeleton[] skeletons;
    private readonly SoundControl[] sounds;
    private float speed = 1;

    public EffectLook(Node root)
    {
        renderers = root.GetAllBelow<Drawer>(includeInactive: true);
        particles = [.. renderers.OfType<Particles>()];
        flipbooks = [.. renderers.OfType<Flipbook>()];
        skeletons = root.GetAllBelow<Skeleton>(includeInactive: true);
        sounds = root.GetAll<SoundControl>();
        foreach (var system in particles.Where(system => system.CollisionMask != 0))
            system.CollisionMask = Layers.Mask(Ground.LayerName);

        var longestLife = particles.Where(system => system.Emitting).Select(system => system.Life.Max).DefaultIfEmpty().Max();
        DrainTime = longestLife > LongestDrain ? 0 : longestLife;
        PlayTime = renderers.Select(LengthOf).DefaultIfEmpty(float.PositiveInfinity).Max();
    }

    /// <summary>Seconds that particles may live on after the emission has stopped.</summary>
    public float DrainTime { get; }

    /// <summary>Seconds until nothing is left to see; infinite when any piece loops or stands still.</summary>
    public float PlayTime { get; }

    public void SetEmitting(bool emitting)
    {
        foreach (var system in particles)
        {
            system.Emitting = emitting;
            if (emitting && system is { IsRunning: true, IsPlaying: false })
                system.Play();
        }
    }

    public void SetSpeed(float speed)
    {
        this.speed = speed;
        foreach (var system in particles)
            system.TimeScale = speed;
        foreach (var flipbook in flipbooks)
            flipbook.Speed = speed;
        foreach (var skeleton in skeletons)
            skeleton.Speed = speed;
    }

    public void SetPaused(bool paused)
    {
        foreach (var system in particles)
            system.Paused = paused;
        foreach (var skeleton in skeletons)
            skeleton.Enabled = !paused;
        foreach (var flipbook in flipbooks)
            flipbook.Speed = paused ? 0 : speed;
    }

    /// <summary>Sounds that do not loop play out.</summary>
    public void StopLoopingSounds()
    {
        foreach (var sound in sounds)
        {
            if (sound.baseAtom is { Loop: true } loop)
                loop.Stop();
        }
    }

    public void SetVisible(bool visible)
    {
        foreach (var renderer in renderers)
            Battle.SetLayerVisible(renderer, visible);
    }

    private static float LengthOf(Drawer piece) => piece switch
    {
        Particles { Loop: false } system => system.Length,
        Flipbook { Loop: false } flipbook => flipbook.Frames.Count / flipbook.FramesPerSecond,
        _ => float.PositiveInfinity,
    };
}
