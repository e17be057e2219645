/*
 * Draws the screen effects over a camera's target in up to two passes. Apply folds the live
 * volumes into one ScreenLook; Rework then copies the target and draws it back through one shader
 * for the effects that sample the picture. Flash and rim follow as a second, blended layer. The
 * last picture is carried from call to call, so an instance must stay with one camera, or its
 * trails would show in another's picture.
 */
namespace Tideward.Engine.Graphics;

/// <summary>Works the look of the live volumes into one camera's finished picture.</summary>
internal sealed class ScreenEffects
{
    private const int BlurShrink = 4;
    private const int BlurRounds = 2;

    // All of the last picture would freeze the screen.
    private const float MostMotionBlur = 0.85f;

    private static readonly Strength Blur = new("_Blur", "BLUR");
    private static readonly Strength Glitch = new("_Glitch", "GLITCH");
    private static readonly Strength Haze = new("_Haze", "HAZE");
    private static readonly Strength Bloom = new("_Bloom", "BLOOM");
    private static readonly Strength Zoom = new("_Zoom", "ZOOM");
    private static readonly Strength Fringe = new("_Fringe", "FRINGE");
    private static readonly Strength Motion = new("_Motion", "MOTION");
    private static readonly ShaderName Grey = "_Grey";
    private static readonly ShaderName Centre = "_Centre";
    private static readonly ShaderName Seconds = "_Seconds";
    private static readonly ShaderName Blurred = "_Blurred";
    private static readonly ShaderName LastPicture = "_LastPicture";
    private static readonly ShaderName Flash = "_Flash";
    private static readonly ShaderName Rim = "_Rim";

    private readonly Material rework = new(Shader.BuiltIn("ScreenRework")) { Blend = Blend.Opaque };
    private readonly Material veil = new(Shader.BuiltIn("ScreenVeil"));
    private RenderTexture? lastPicture;

    public void Apply(RenderTexture? target)
    {
        var look = ScreenLook.OfLiveVolumes();
        if (look.ReadsPicture)
            Rework(target, look);

        // Rework has read the old picture by now, so it can go. The new one is taken after the
        // rework, so that trails carry on from frame to frame, and before the veil, so that a
        // flash leaves no trail.
        ForgetLastPicture();
        if (look.MotionBlur > 0)
            lastPicture = Copy(target, 1);

        if (look.Flash.W + look.Rim.W > 0)
        {
            veil.Values.Set(Flash, look.Flash);
            veil.Values.Set(Rim, look.Rim);
            Batcher.Shared.Blit(Texture.White, target, veil);
        }
    }

    public void ForgetLastPicture()
    {
        // Clearing the field keeps the texture from being given back twice, and tells Rework that
        // there is nothing to trail.
        lastPicture?.GiveBack();
        lastPicture = null;
    }

    /// <summary>
    /// The caller owns the borrowed copy and must give it back.
    /// </summary>
    private static RenderTexture Copy(RenderTexture? source, int shrink)
    {
        var size = PixelArea.Whole(source);
        var copy = RenderTexture.Borrow(size.Width / shrink, size.Height / shrink);
        PictureCopy.Take(source, copy);
        return copy;
    }

    private void Rework(RenderTexture? target, in ScreenLook look)
    {
        // The draw at the end writes to the target, so it samples a copy.
        var picture = Copy(target, 1);
        // Blur and bloom share this copy, a quarter as wide and high: 480 by 270 for 1920 by 1080.
        // Bloom alone blurs it at 1; otherwise the strength of the blur counts for both.
        var blurred = look.Blur + look.Bloom > 0 ? Copy(picture, BlurShrink) : null;
        if (blurred is not null)
            PictureCopy.Blur(blurred, BlurRounds, look.Blur > 0 ? look.Blur : 1);

        var values = rework.Values;
        Blur.Set(values, look.Blur);
        Glitch.Set(values, look.Glitch);
        Haze.Set(values, look.Haze);
        Bloom.Set(values, look.Bloom);
        Zoom.Set(values, look.ZoomBlur);
        Fringe.Set(values, look.Fringe);
        // Off while there is no last picture, as in the first frame. Otherwise a strength of 0.5
        // becomes 0.425.
        Motion.Set(values, lastPicture is null ? 0 : look.MotionBlur * MostMotionBlur);
        values.Set(Grey, look.Grey);
        values.Set(Centre, look.Centre);
        values.Set(Seconds, Clock.RealTimeWithin(100));
        values.Set(Blurred, blurred);
        values.Set(LastPicture, lastPicture);
        Batcher.Shared.Blit(picture, target, rework);

        blurred?.GiveBack();
        picture.GiveBack();
    }

    /// <summary>An effect whose samples are compiled out while it is at 0.</summary>
    private readonly record struct Strength(ShaderName Value, ShaderName Keyword)
    {
        public void Set(ShaderValues values, float strength)
        {
            // Both are set even at 0, since the material is used again and would keep the earlier
            // strength and keyword.
            values.Set(Value, strength);
            values.SetKeyword(Keyword, strength > 0);
        }
    }
}
