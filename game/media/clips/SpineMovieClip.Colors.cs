namespace Tideward.Media;

public sealed partial class SpineMovieClip
{
    /// <summary>The clocks that a flash can run on.</summary>
    public const int InUnitTime = 0, InGameTime = 1, InRealTime = 2;

    private const float UnitsPerShake = 0.3f;
    private const float ShakesPerSecond = 14;

    /// <summary>The share of a recoil that is gone after a second, as an exponent.</summary>
    private const float RecoilReturn = 16;

    private readonly List<ColorAnimationStruct> additiveColorAnimations = [];
    private Color defaultColor = Color.White;
    private float recoil;
    private AfterImages[]? ghosts;

    // The equipment manager writes these four each frame, before it calls UpdateColor.
    public Color darknessColor = Color.White;
    public Color additiveColor = Color.Clear;
    public float alphaGrab = 1;
    public float shakeColorMuit = 1;

    public enum ColorAnimationType
    {
        FadeOut,
        HalfFadeOut,
        Flash,
        LongTailFadeOut,
        None,
    }

    public Color ghostColor
    {
        get;
        set
        {
            field = value;
            UpdateGhosts();
        }
    }

    public bool EnabledGhost
    {
        get;
        set
        {
            field = value;
            if (value && ghosts is null)
                ghosts = [.. skeletonAnimations.Select(part => part.Node.Add<AfterImages>())];
            UpdateGhosts();
        }
    }

    public void SetColor(Color color) => skeletonAnimation?.Tint = color;

    public void ResetColor() => SetColor(defaultColor);

    /// <param name="shake">How hard the clip trembles meanwhile; below 0 it does not.</param>
    public void AddAdditiveColorAnimation(
        ColorAnimationType type, Color c, float duration, float shake = -1, int unscaleMode = InUnitTime) =>
        additiveColorAnimations.Add(new ColorAnimationStruct(type, c, 0, duration, shake, unscaleMode));

    public void ClearAdditiveColorAnimation() => additiveColorAnimations.Clear();

    /// <summary>Moves the picture back by some units; it returns by itself. The unit stays where it is.</summary>
    public void Recoil(float units) => recoil = units;

    /// <summary>Advances the flashes by this frame and shows all colours together.</summary>
    public void UpdateColor()
    {
        var sum = additiveColor;
        var shaking = Color.Clear;
        var strongest = -1f;
        for (var i = additiveColorAnimations.Count - 1; i >= 0; i--)
        {
            var flash = additiveColorAnimations[i];
            flash.time += FrameTime(flash.unscaleMode);
            additiveColorAnimations[i] = flash;
            var color = flash.GetCurrentColor();
            if (flash.IsEnd())
            {
                additiveColorAnimations.RemoveAt(i);
            }
            else if (flash.shake < 0)
            {
                sum = (sum + color).WithAlpha(Math.Max(color.A, Math.Min(sum.A + color.A, 1)));
            }
            else
            {
                shaking = Brighter(shaking, color);
                strongest = Math.Max(strongest, flash.shake);
            }
        }

        if (Clock.Scale == 0 || ClipSurroundings.IsDarkMode)
            shaking = Color.Clear;
        recoil *= MathF.Exp(-RecoilReturn * Clock.Delta);
        SetMaterialColor(darknessColor, sum + shaking * shakeColorMuit, strongest, alphaGrab);
    }

    /// <summary>
    /// The values go into the vertices, not into a material of the clip's own, so a flashing crowd is still one draw.
    /// </summary>
    public void SetMaterialColor(Color darknessColor, Color additiveColor, float shake = -1, float alphaGrab = 1)
    {
        if (renderer is not SkeletonDrawer drawer)
            return;
        drawer.Color = darknessColor.WithAlpha(darknessColor.A * alphaGrab);
        drawer.AddedColor = additiveColor;
        var swing = shake > 0 ? shake * float.SinPi(2 * ShakesPerSecond * Clock.TimeWithin(1 / ShakesPerSecond)) : 0;
        drawer.Offset = new Vector3(swing * UnitsPerShake + recoil, 0, 0);
    }

    private static Color Brighter(Color a, Color b) =>
        new(Math.Max(a.R, b.R), Math.Max(a.G, b.G), Math.Max(a.B, b.B), Math.Max(a.A, b.A));

    private float FrameTime(int unscaleMode) => unscaleMode switch
    {
        InRealTime => Clock.RealDelta,
        InGameTime => Clock.Delta,
        _ => unit?.ClipDeltaTime ?? Clock.Delta,
    };

    private void UpdateGhosts()
    {
        foreach (var ghost in ghosts.AsSpan())
        {
            ghost.Emits = EnabledGhost;
            ghost.Color = ghostColor;
        }
    }

    /// <summary>One running flash. Without a duration it lasts until it is cleared.</summary>
    public record struct ColorAnimationStruct(
        ColorAnimationType type, Color color, float time, float duration, float shake, int unscaleMode)
    {
        public readonly bool IsEnd() => duration > 0 && time >= duration;

        public readonly Color GetCurrentColor()
        {
            var t = duration == 0 ? 1 : Maths.Clamp01(time / duration);
            return type switch
            {
                ColorAnimationType.FadeOut => color * (1 - t),
                ColorAnimationType.HalfFadeOut or ColorAnimationType.LongTailFadeOut => color * Maths.Clamp01(2 * (1 - t)),
                ColorAnimationType.Flash => color * (t < 0.5f ? Maths.Smooth(0.5f * t) : 1 - Maths.Smooth(2 * t - 1)),
                ColorAnimationType.None => color,
                _ => Color.White,
            };
        }
    }
}
