/*
 * Folds the volumes, in the order of their list, into one set of strengths that starts at zero.
 * Strengths move towards 1, so two blurs of 0.5 give 0.75 in either order. For the colours and the
 * centre the order counts, as later volumes lie on top.
 */
namespace Tideward.Engine.Graphics;

/// <summary>The combined look of all active volumes. Each fills its share of what the earlier ones have left.</summary>
internal record struct ScreenLook(
    float Blur, float Grey, float Glitch, float Haze, float Bloom, float MotionBlur, float ZoomBlur, float Fringe,
    Vector2 Centre, Vector4 Flash, Vector4 Rim)
{
    /// <summary>Flash and rim are only laid over the picture, which spares the copy.</summary>
    public readonly bool ReadsPicture => Blur + Grey + Glitch + Haze + Bloom + MotionBlur + ZoomBlur + Fringe > 0;

    public static ScreenLook OfLiveVolumes()
    {
        var look = new ScreenLook();
        if (ScreenVolume.Allowed)
        {
            foreach (var volume in ScreenVolume.Live)
                look.Add(volume, Math.Clamp(volume.Weight, 0, 1));
        }

        return ScreenVolume.MotionBlurAllowed ? look : look with { MotionBlur = 0, ZoomBlur = 0 };
    }

    /// <summary>
    /// The result holds colour already multiplied by alpha: red at half strength over nothing gives
    /// (0.5, 0, 0, 0.5).
    /// </summary>
    private static Vector4 Over(Vector4 below, Color color, float weight) =>
        Vector4.Lerp(below, new Vector4(color.R, color.G, color.B, 1), color.A * weight);

    private void Add(ScreenVolume volume, float weight)
    {
        // Centres are not mixed: the last volume with any zoom blur sets it.
        if (volume.ZoomBlur * weight > 0)
            Centre = volume.Centre;

        Blur = float.Lerp(Blur, 1, volume.Blur * weight);
        Grey = float.Lerp(Grey, 1, volume.Grey * weight);
        Glitch = float.Lerp(Glitch, 1, volume.Glitch * weight);
        Haze = float.Lerp(Haze, 1, volume.Haze * weight);
        // A share of 0 leaves the strength as it is.
        Bloom = float.Lerp(Bloom, 1, ScreenVolume.BloomAllowed ? volume.Bloom * weight : 0);
        MotionBlur = float.Lerp(MotionBlur, 1, volume.MotionBlur * weight);
        ZoomBlur = float.Lerp(ZoomBlur, 1, volume.ZoomBlur * weight);
        Fringe = float.Lerp(Fringe, 1, ScreenVolume.FringeAllowed ? volume.Fringe * weight : 0);
        Flash = Over(Flash, volume.Flash, weight);
        Rim = Over(Rim, volume.Rim, weight);
    }
}
