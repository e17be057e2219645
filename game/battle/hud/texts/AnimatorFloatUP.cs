namespace Tideward.Battles.Hud;

/// <summary>
/// Keeps a text still above its unit, or inside the picture when the unit is not: it pops open, stays for a while and shrinks away.
/// It stands above whatever is at its place already, be it another text or a mark over the steered pilot.
/// </summary>
public sealed class AnimatorFloatUP : Component, IFloatUp
{
    private const float RestartTime = 0.2f;

    /// <summary>The room that the text needs at the right, as a share of the picture.</summary>
    private const float RightMargin = 0.1f;

    /// <summary>From the foot of one text to the next above it, in world units.</summary>
    private const float RowHeight = 1.45f;

    /// <summary>In rows: a letter, and the face to the left of the text.</summary>
    private const float LetterWidth = 0.6f, FaceWidth = 1;

    /// <summary>While it pops open it goes to its place at once, and later in world units a second.</summary>
    private const float SettleSeconds = 0.1f, RiseSpeed = 12;

    /// <summary>In rows: how far from the middle of a mark a text keeps.</summary>
    private static readonly Vector2 OffMagazine = new(1.7f, 1.35f), OffHelm = new(0.8f, 1.1f);

    /// <summary>Those on the screen, the oldest first.</summary>
    private static readonly List<AnimatorFloatUP> Shown = [];

    public float duration = 1.4f;

    private readonly MovieData movieData = new MovieData().Init([1.5f, 1], [0.2f]);
    private readonly MovieData endMovie = new MovieData().Init([1, 0], [0.3f]);
    private FloatText? owner;
    private BaseUnit? target;
    private float time, rise;

    /// <summary>Where the text begins on the screen, and the height of its row there, in pixels.</summary>
    private Vector2 spot;
    private float row;

    static AnimatorFloatUP() => World.Resetting += Shown.Clear;

    public Vector3 Offset { get; set; }

    private float Left => spot.X - FaceWidth * row;
    private float Right => spot.X + LetterWidth * row * owner!.text.Width / owner.text.Size;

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
        var (camera, hud) = (Battle.SceneCamera, Battle.instance.battleUI);
        var place = unit.Position + Offset;
        var seen = camera.WorldToScreen(place);
        row = camera.WorldToScreen(place + Vector3.UnitY * RowHeight).Y - seen.Y;

        // At the left stand the pilots' cards.
        var left = hud.changeButtonManage.EdgeAt(Screen.Height) + FaceWidth * row;
        seen.X = Math.Clamp(seen.X, left, MathF.Max(left, hud.Room.XMax - RightMargin * Screen.Width));
        spot = seen.XY();
        place = camera.ScreenToWorld(seen);
        var wanted = (FreeHeight() - spot.Y) / row * RowHeight;
        rise = time < SettleSeconds ? wanted : Maths.MoveTowards(rise, wanted, RiseSpeed * Clock.Delta);
        spot.Y += rise / RowHeight * row;
        Node.Position = place + Vector3.UnitY * rise;
    }

    /// <summary>The lowest place on the screen, from its own upwards, where nothing else is.</summary>
    private float FreeHeight()
    {
        var foot = spot.Y;
        while (AboveWhatIsAt(foot) is { } higher)
            foot = MathF.BitIncrement(higher);
        return foot;
    }

    private float? AboveWhatIsAt(float foot)
    {
        if (Battle.CurrentPlayer?.hpBar is { } bar && (Above(bar.Magazine, OffMagazine) ?? Above(bar.Helm, OffHelm)) is { } free)
            return free;
        foreach (var older in Shown)
        {
            if (older == this)
                break;
            if (older.Right > Left && older.Left < Right && MathF.Abs(older.spot.Y - foot) < row)
                return older.spot.Y + row;
        }

        return null;

        float? Above(Vector3? mark, Vector2 distance)
        {
            if (mark is not { } place)
                return null;
            var (middle, away) = (Battle.SceneCamera.WorldToScreen(place), distance * row);
            return middle.X + away.X > Left && middle.X - away.X < Right && MathF.Abs(middle.Y - foot) < away.Y
                ? middle.Y + away.Y
                : null;
        }
    }
}
