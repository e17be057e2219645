namespace Tideward.UI;

/// <summary>Lets a page's scenery lean after the pointer, as if one looked past the window's frame.</summary>
public sealed class CameraGyroControl : Component
{
    /// <summary>The share of the way that it leans in a second, in times.</summary>
    private const float Speed = 3;

    /// <summary>How far the ground slides to each side, in units of the interface.</summary>
    public float maxOffset = 16;

    [Part(".")] private Vista scenery = null!;
    private float lean;

    protected override void OnStep()
    {
        var side = Math.Clamp(Input.Pointer.X / Screen.Width * 2 - 1, -1, 1);
        var next = Maths.Lerp(lean, side * maxOffset, MathF.Min(1, Speed * Clock.RealDelta));
        scenery.Advance(next - lean);
        lean = next;
    }
}
