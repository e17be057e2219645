namespace Tideward.Media;

/// <summary>Opens a camera's view by the shape of the screen, by the rules that a canvas knows.</summary>
public sealed class CameraScaler : Component
{
    public bool orthographic;

    /// <summary>Degrees from the bottom to the top, at the reference aspect.</summary>
    public float defaultFov = 60;

    /// <summary>Half the height of an orthographic view, at the reference aspect.</summary>
    public float defaultSize = 5;

    /// <summary><see cref="Scaling.MatchWidth"/> blends by <see cref="matchWidthOrHeight"/>.</summary>
    public Scaling screenMatchMode = Scaling.MatchWidth;

    public float matchWidthOrHeight;
    public float referenceAspect = 16f / 9;

    private float previousAspect;

    [field: Part(".")] public Camera Camera { get; private set; } = null!;

    public void ResizeDefault()
    {
        Camera.CustomAspect = null;
        var aspect = Camera.Aspect;
        if (aspect == previousAspect)
            return;
        previousAspect = aspect;
        var ratio = referenceAspect / aspect;
        var size = orthographic ? defaultSize : MathF.Tan(defaultFov / 2 * Maths.ToRadians);
        size *= screenMatchMode switch
        {
            Scaling.Shrink => MathF.Min(1, ratio),
            Scaling.Expand => MathF.Max(1, ratio),
            Scaling.MatchHeight => 1,
            _ => Maths.Lerp(1, ratio, 1 - matchWidthOrHeight),
        };
        Camera.Orthographic = orthographic;
        if (orthographic)
            Camera.HalfHeight = size;
        else
            Camera.FieldOfView = 2 * MathF.Atan(size) * Maths.ToDegrees;
        Camera.CustomFrustum = null;
    }

    /// <summary>The window may change its shape at any time.</summary>
    protected override void OnLateStep() => ResizeDefault();
}
