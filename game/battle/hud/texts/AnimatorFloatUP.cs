namespace Tideward.Battles.Hud;

/// <summary>Keeps a text still above its unit: it pops open, stays for a while and shrinks away.</summary>
public sealed class AnimatorFloatUP : Component, IFloatUp
{
    private const float RestartTime = 0.2f;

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
        Node.Position = target.Position + Offset;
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
            Node.Position = target.Position + Offset;
        if (endMovie.IsEnd)
            owner?.Remove();
    }
}
