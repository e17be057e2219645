namespace Tideward.Battles.Hud;

/// <summary>
/// Keeps a text still above its unit, or inside the picture when the unit is not: it pops open, stays for a while and shrinks away.
/// </summary>
public sealed class AnimatorFloatUP : Component, IFloatUp
{
    private const float RestartTime = 0.2f;

    /// <summary>In shares of the picture. At the left stand the pilots' cards, and to the right the text needs room.</summary>
    private const float LeftMargin = 0.2f, RightMargin = 0.12f;

    public float duration = 1.4f;

    private readonly MovieData movieData = new MovieData().Init([1.5f, 1], [0.2f]);
    private readonly MovieData endMovie = new MovieData().Init([1, 0], [0.3f]);
    private FloatText? owner;
    private BaseUnit? target;
    private float time;

    public Vector3 Offset { get; set; }

    public void Init(FloatText floatText, BaseUnit followTarget, Vector3 offset, Vector3 direct)
    {
        owner = floatText;
        target = followTarget;
        Offset = offset;
        time = 0;
        movieData.Reset();
        endMovie.Reset();
        Place(target);
    }

    public void Reset()
    {
        time = RestartTime;
        endMovie.Reset();
    }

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
        Node.Position = place with { X = Math.Clamp(place.X, edges.X + LeftMargin * width, edges.Y - RightMargin * width) };
    }
}
