namespace Tideward.Battles.Flow;

/// <summary>Rain that slants against the camera's way, with lightning now and then.</summary>
public sealed class Rain : Weather
{
    private const float FlashSeconds = 0.08f, NextFlashSeconds = 0.03f;

    /// <summary>How fast the drops drift, in units a second, for each unit that the camera moves.</summary>
    private const float WindPerOffset = 60;

    /// <summary>The usual seconds from one flash to the next; 0 or less for no lightning.</summary>
    public float lightningLoopTime = 9;

    /// <summary>The chance that a flash is followed by another at once.</summary>
    public float lightningHighFrequencyRatio = 0.45f;

    public float angelOffset = -2;

    [Part] private Particles drops = null!;
    [Part] private ScreenVolume lightning = null!;

    private float lightningTimer, interval;
    private bool isFlashing;

    protected override void OnStart() => interval = lightningLoopTime * Whim.Range(0.5f, 1.5f);

    protected override void OnLateStep()
    {
        base.OnLateStep();
        drops.Drift = angelOffset - CameraOffset * WindPerOffset;
        if (lightningLoopTime <= 0)
            return;

        lightningTimer += Clock.Delta;
        if (lightningTimer < (isFlashing ? FlashSeconds : interval))
            return;
        lightningTimer = 0;
        isFlashing = !isFlashing;
        lightning.Weight = isFlashing ? Whim.Range(0.4f, 1f) : 0;
        interval = !isFlashing && Whim.Range(0f, 1f) < lightningHighFrequencyRatio
            ? NextFlashSeconds
            : lightningLoopTime * Whim.Range(0.5f, 1.5f);
    }
}
