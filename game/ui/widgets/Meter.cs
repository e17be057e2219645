namespace Tideward.UI;

/// <summary>
/// A bar or ring that glides to its value. After a loss a pale ghost stays behind for a moment, to show how much it was.
/// </summary>
public sealed class Meter : Component
{
    private const float GlideSeconds = 0.25f;
    private const float GhostDelay = 0.3f;

    [Part] private Image fill = null!;
    [Part(Optional = true)] private Image? ghost = null;

    /// <summary>From 0 to 1. Setting it shows it at once.</summary>
    public float Value
    {
        get;
        set
        {
            Tweens.StopAll(this);
            field = fill.FillAmount = value;
            ghost?.FillAmount = value;
        }
    }

    public void GlideTo(float value)
    {
        var fillFrom = fill.FillAmount;
        var ghostFrom = ghost?.FillAmount ?? 0;
        Value = value;
        Glide(fill, fillFrom, value, 0);
        if (ghost is not null)
            Glide(ghost, ghostFrom, value, GhostDelay);
    }

    private void Glide(Image image, float from, float to, float delay)
    {
        image.FillAmount = from;
        Tween.To(from, to, GlideSeconds, amount => image.FillAmount = amount)
            .After(delay).Eased(Ease.OutCubic).On(this).InRealTime();
    }
}
