namespace Tideward.Features.Recruiting;

/// <summary>An island of the sea chart, or a port's name above it. It stays upright however the chart turns.</summary>
public sealed class ChartPort : Element
{
    /// <summary>A name follows its island this far from the edge, and fades before the island has left.</summary>
    private const float Slide = 140, Fade = 40;

    private const float EdgeGap = 8;

    /// <summary>The <see cref="RecruitData.RecruitOrder"/> of a port; 0 for an island.</summary>
    public int order;

    [Part(Optional = true)] private Group? plate = null;
    [Part(Optional = true)] private Label? portName = null;

    /// <summary>Its place, seen from the middle of the sonar.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>The sonar shows the name of the chosen port in a place of its own.</summary>
    public bool Chosen
    {
        set => plate?.Node.Active = !value;
    }

    public void Follow(Vector2 chart, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees / Maths.ToDegrees);
        Place = chart + new Vector2(Box.At.X * cos - Box.At.Y * sin, Box.At.X * sin + Box.At.Y * cos);
        Node.LocalAngles = new Vector3(0, 0, -degrees);
    }

    /// <summary>Keeps the name whole between two sides, as long as there is something of its island.</summary>
    public void StayBetween(float left, float right)
    {
        if (plate is null)
            return;
        var reach = plate.Box.Size.X / 2 + EdgeGap;
        var slid = Math.Clamp(Place.X, left + reach, right - reach) - Place.X;
        plate.Box.At = plate.Box.At with { X = slid };
        plate.Alpha = Maths.Clamp01((Slide + Fade - Math.Abs(slid)) / Fade);
    }

    protected override void OnStart() => portName?.Text = RecruitCharapterUI.GetRecruitDataByOrder(order)?.RecruitName ?? "";
}
