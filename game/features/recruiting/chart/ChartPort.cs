namespace Tideward.Features.Recruiting;

/// <summary>An island of the sea chart, or a port's name above it. It stays upright however the chart turns.</summary>
public sealed class ChartPort : Element
{
    /// <summary>The <see cref="RecruitData.RecruitOrder"/> of a port; 0 for an island.</summary>
    public int order;

    [Part(Optional = true)] private Node? plate = null;
    [Part(Optional = true)] private Label? portName = null;

    /// <summary>Its place, seen from the middle of the sonar.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>The sonar shows the name of the chosen port in a place of its own.</summary>
    public bool Chosen
    {
        set => plate?.Active = !value;
    }

    public void Follow(Vector2 chart, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees / Maths.ToDegrees);
        Place = chart + new Vector2(Box.At.X * cos - Box.At.Y * sin, Box.At.X * sin + Box.At.Y * cos);
        Node.LocalAngles = new Vector3(0, 0, -degrees);
    }

    protected override void OnStart() => portName?.Text = RecruitCharapterUI.GetRecruitDataByOrder(order)?.RecruitName ?? "";
}
