namespace Tideward.Battles.Hud;

/// <summary>
/// Keeps a text still above its unit, or inside the picture when the unit is not: it pops open, stays for a while and shrinks away.
/// </summary>
public sealed class AnimatorFloatUP : Component, IFloatUp
{
    private const float RestartTime = 0.2f;

    /// <summary>In shares of the picture. At the left stand the pilots' cards, and to the right the text needs room.</summary>
    private const float LeftMargin = 0.2f, RightMargin = 0.12f;

    /// <summary>From the foot of one text at the edge of the picture to the next above it, in world units.</summary>
    private const float RowHeight = 1.45f;

    /// <summary>Those on the screen, the oldest first.</summary>
    private static readonly List<AnimatorFloatUP> Shown = [];

    public float duration = 1.4f;

    private readonly MovieData movieData = new MovieData().Init([1.5f, 1], [0.2f]);
    private readonly MovieData endMovie = new MovieData().Init([1, 0], [0.3f]);
    private FloatText? owner;
    private BaseUnit? target;
    private float time;

    /// <summary>The edge of the picture that holds the text back: -1 at the left, 1 at the right.</summary>
    private int edge;

    static AnimatorFloatUP() => World.Resetting += Shown.Clear;

    public Vector3 Offset { get; set; }

    public void Init(FloatText floatText, BaseUnit followTarget, Vector3 offset, Vector3 direct)
    {
        owner = floatText;
        target = followTarget;
        Offset = offset;
        time = 0;
        movieData.Reset();
        endMovie.Reset();
        Shown.Add(this);
        Place(target);
    }

    public void Reset()
    {
        time = RestartTime;
        endMovie.Reset();
    }

    protected override void OnDisable() => Shown.Remove(this);

    protected override void OnStep()
    {
        time += Clock.Delta;
        (time > duration ? endMovie : movieData).Update();
        owner?.MovieScale = movieData.Value * endMovie.Value;
        if (target.IsAlive())
            Place(target);
        if (endMovie.IsEnd)
            owner?.Remove();
    }

    private void Place(BaseUnit unit)
    {
        var place = unit.Position + Offset;
        var edges = GameTools.GetCameraEdgeX(Battle.SceneCamera, place);
        var width = edges.Y - edges.X;
        var (left, right) = (edges.X + LeftMargin * width, edges.Y - RightMargin * width);
        edge = place.X < left ? -1 : place.X > right ? 1 : 0;
        Node.Position = place with { X = Math.Clamp(place.X, left, right) };
        if (edge != 0)
            StandAboveOthers();
    }

    /// <summary>Texts of different units meet at an edge, from different depths.</summary>
    private void StandAboveOthers()
    {
        var camera = Battle.SceneCamera;
        var foot = camera.WorldToScreen(Node.Position).Y;
        var row = camera.WorldToScreen(Node.Position + Vector3.UnitY * RowHeight).Y - foot;
        var start = foot;
        foreach (var older in Shown)
        {
            if (older == this)
                break;
            var taken = camera.WorldToScreen(older.Node.Position).Y;
            if (older.edge == edge && MathF.Abs(taken - foot) < row)
                foot = taken + row;
        }

        Node.Position += Vector3.UnitY * (RowHeight * (foot - start) / row);
    }
}
