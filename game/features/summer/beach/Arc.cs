namespace Tideward.Features.Summer;

/// <summary>A part of a ring that is open at the bottom, as wide as its box.</summary>
public sealed class Arc : Graphic
{
    private const float StepDegrees = 3;
    private const int CapSteps = 8;

    /// <summary>The edges fade over this width; a bare polygon would show its pixels.</summary>
    private const float Feather = 0.9f;

    public float Thickness = 22;

    /// <summary>The degrees that are missing at the bottom.</summary>
    public float Opening = 60;

    /// <summary>Whether the ends are round.</summary>
    public bool Round = true;

    /// <summary>In shares of the ring, clockwise from the lower left.</summary>
    public float From
    {
        get;
        set
        {
            field = value;
            MarkDirty();
        }
    }

    public float To
    {
        get;
        set
        {
            field = value;
            MarkDirty();
        }
    } = 1;

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (To <= From)
            return;
        var (middle, half) = ((rect.Width - Thickness) / 2, Thickness / 2);
        var (begin, end) = (AngleAt(From), AngleAt(To));
        (float Angle, float Half)? last = null;

        for (var step = Round ? 0 : CapSteps; step <= CapSteps; step++)
            Add(Cap(begin, step, -1));
        var steps = (int)MathF.Ceiling((begin - end) * 180 / MathF.PI / StepDegrees);
        for (var step = 1; step <= steps; step++)
            Add((float.Lerp(begin, end, (float)step / steps), half));
        for (var step = CapSteps - 1; Round && step >= 0; step--)
            Add(Cap(end, step, 1));

        // Towards the tip of a cap the strip grows narrow, as a circle does.
        (float, float) Cap(float angle, int step, int side)
        {
            var (sine, cosine) = MathF.SinCos((1 - (float)step / CapSteps) * MathF.PI / 2);
            return (angle - side * sine * half / middle, cosine * half);
        }

        void Add((float Angle, float Half) next)
        {
            if (last is var (angle, width))
            {
                mesh.AddPolygon([At(angle, -width), At(angle, width), At(next.Angle, next.Half), At(next.Angle, -next.Half)]);
                AddFeather(angle, width, next.Angle, next.Half, side: 1);
                AddFeather(angle, width, next.Angle, next.Half, side: -1);
            }

            last = next;
        }

        void AddFeather(float a, float halfA, float b, float halfB, int side) => mesh.AddPolygon(
            [At(a, side * halfA), At(a, side * (halfA + Feather), 0), At(b, side * (halfB + Feather), 0), At(b, side * halfB)]);

        UIVertex At(float angle, float offset, float alpha = 1)
        {
            var (sine, cosine) = MathF.SinCos(angle);
            return new(rect.Center + new Vector2(cosine, sine) * (middle + offset), Color with { A = Color.A * alpha }, default);
        }
    }

    private float AngleAt(float share) => (270 - Opening / 2 - share * (360 - Opening)) * MathF.PI / 180;
}
