namespace Tideward.Battles.Flow;

/// <summary>Rain that slants against the camera's way, some of it on the lens, with lightning now and then.</summary>
public sealed class Rain : Weather
{
    private const float FlashSeconds = 0.08f, NextFlashSeconds = 0.03f;

    /// <summary>How fast the drops drift, in units a second, for each unit that the camera moves.</summary>
    private const float WindPerOffset = 60;

    /// <summary>The same for the drops on the lens, which hold fast.</summary>
    private const float LensWindPerOffset = 1.6f;

    /// <summary>From the camera to its drops, just beyond what is too near to be drawn.</summary>
    private const float LensDistance = 12;

    /// <summary>The usual seconds from one flash to the next; 0 or less for no lightning.</summary>
    public float lightningLoopTime = 9;

    /// <summary>
    /// The chance that a flash is followed by another at once. That one is the last: more than three within a second can harm players
    /// with photosensitive epilepsy.
    /// </summary>
    public float lightningHighFrequencyRatio = 0.45f;

    public float angelOffset = -2;

    [Part] private Particles drops = null!, lens = null!;
    [Part] private ScreenVolume lightning = null!;

    private float lightningTimer, interval;
    private bool isFlashing, isFollowed;

    protected override void OnStart() => interval = lightningLoopTime * Whim.Range(0.5f, 1.5f);

    protected override void OnDestroy() => lens.Node.Destroy();

    protected override void OnLateStep()
    {
        base.OnLateStep();
        drops.Drift = angelOffset - CameraOffset * WindPerOffset;
        if (lens.Node.Parent == Node && Camera.Main is { } camera)
        {
            lens.Node.SetParent(camera.Node, keepWorld: false);
            lens.Node.LocalPosition = Vector3.UnitZ * LensDistance;
        }

        lens.Drift = -CameraOffset * LensWindPerOffset;
        lens.Node.Active = drops.Node.Active;
        if (lightningLoopTime <= 0)
            return;

        lightningTimer += Clock.Delta;
        if (lightningTimer < (isFlashing ? FlashSeconds : interval))
            return;
        lightningTimer = 0;
        isFlashing = !isFlashing;
        lightning.Weight = isFlashing ? Whim.Range(0.4f, 1f) : 0;
        if (isFlashing)
            return;
        isFollowed = !isFollowed && Whim.Range(0f, 1f) < lightningHighFrequencyRatio;
        interval = isFollowed ? NextFlashSeconds : lightningLoopTime * Whim.Range(0.5f, 1.5f);
    }
}
