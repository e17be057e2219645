namespace Tideward.Core;

/// <summary>The colours of one aiming line: charged from its start, a soft edge, then white. They change in place.</summary>
internal sealed class ChargeFill : Component
{
    /// <summary>The length of the soft edge, as a share of the line.</summary>
    private const float Edge = 0.05f;

    private static readonly Color Charged = Color.FromBytes(255, 210, 0);

    private readonly (float Time, Color Color)[] keys = new (float, Color)[2];
    private readonly Gradient gradient;

    public ChargeFill() => gradient = new Gradient(keys);

    public static (float From, float To) EdgeAt(float charge) =>
        (Maths.Clamp01(Front(charge) - Edge), Maths.Clamp01(Front(charge)));

    public Gradient Show(float charge, float alpha)
    {
        var (from, to) = EdgeAt(charge);
        keys[0] = (from, ColorAt(from, charge).WithAlpha(alpha));
        keys[1] = (to, ColorAt(to, charge).WithAlpha(alpha));
        return gradient;
    }

    // The edge starts before the line and ends beyond it, so that no charge is all white and a full one all coloured.
    private static float Front(float charge) => charge * (1 + Edge);

    private static Color ColorAt(float share, float charge) => Color.Lerp(Color.White, Charged, (Front(charge) - share) / Edge);
}
