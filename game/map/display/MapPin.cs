namespace Tideward.Map;

/// <summary>
/// How an agent looks: a pin with a face that stands on its place, with signs for its state. Its node lies in the plane of the
/// map, and what is drawn further south is in front.
/// </summary>
public sealed class MapPin : Component
{
    /// <summary>The kind of picture that a <see cref="UIMouth"/> finds on the pin of a pilot.</summary>
    public const int Mouth = 1;

    public static readonly Color Harmed = Palette.Coral, Healed = Palette.Heal;

    private static readonly Color Chosen = Palette.Buoy, Dark = Color.FromHex(0x5E6784);

    /// <summary>A face is this far north of the place that its pin marks, if that has not grown.</summary>
    public const float FaceHeight = 0.65f;

    private const int FirstOrder = 1200, OrdersPerCell = 20, SelectedAhead = 2000;
    private const float FadeSeconds = 0.5f, FlashSeconds = 0.45f, AlarmSeconds = 0.35f, BadgeSeconds = 1;
    private const float BarWidth = 0.9f, BarHeight = 0.1f;
    private const float RopeTilesPerSecond = 1.5f;

    /// <summary>When its place is out of sight, it waits this far from the edges of the screen, if it has not grown.</summary>
    private const float FromTheEdge = 1.9f;

    /// <summary>Its disc, in cells, and how many pixels that must be across in a window of so many lines.</summary>
    private const float Width = 0.972f, LeastPixels = 56, Lines = 720;

    /// <summary>From what an eye sees until the hand has struck.</summary>
    private const float EyeToHandSeconds = 0.2f;

    private readonly List<Sprite> badges = [];
    private readonly Queue<(Moment When, Vector3 Tip)> seen = [];
    private SpriteDrawer[] pictures = [];
    private float alpha = 1, size = 1, twitch;
    private bool isPin = true, isSelected, isNeutral, isAway;

    [Part] private Node body = null!, lifeBar = null!, lamps = null!;
    [Part] private SpriteDrawer face = null!, ring = null!, alarm = null!, badge = null!, target = null!, heading = null!;
    [Part] private Node landing = null!;
    [Part] private WorldText Letter = null!;
    [Part] private MeshDrawer life = null!;
    [Part("Stand")] private SortingGroup group = null!;
    [Part] private SightCone cone = null!;
    [Part] private LineDrawer line = null!, way = null!;

    private Node? followed;
    private Vector3 aim;
    private IllustrateManager? label;

    public Sprite? Face => face.Sprite;

    /// <summary>The signs beside the face, which take turns.</summary>
    public IReadOnlyList<Sprite> Badges => badges;

    /// <summary>Where its tip is drawn: at its place, or at the edge of the picture.</summary>
    public Vector3 Tip => group.Node.Position;

    /// <summary>How far it has gone since the player saw it where she strikes now.</summary>
    public Vector3 Headway => seen.TryPeek(out var first) ? Tip - first.Tip : Vector3.Zero;

    public float Size
    {
        set
        {
            size = value;
            body.LocalScale = new Vector3(value, value, 1);
        }
    }

    /// <summary>How much larger it stands on the map than it is drawn, so that it can be read and hit from any height.</summary>
    public float Growth { get; private set; } = 1;

    /// <summary>An empty landing place is shown where no squad stands.</summary>
    public bool Landing { set => landing.Active = value; }

    public char LandingLetter { set => Letter.Text = $"{value}"; }

    public bool IsTarget { set => target.Node.Active = value; }

    public bool IsSelected
    {
        set
        {
            isSelected = value;
            ring.Node.Active = isSelected || isNeutral;
        }
    }

    /// <summary>Somebody who is not the player's stands on a base of another colour.</summary>
    public bool IsNeutral
    {
        set
        {
            isNeutral = value;
            ring.Node.Active = isSelected || isNeutral;
            ring.Color = isNeutral ? Harmed : Chosen;
        }
    }

    public bool IsStunned { set => Mark("icon_lightning-arc", value); }
    public bool IsDetected { set => Mark("icon_eye-target", value); }

    /// <summary>Shown as a bar once it is no longer full.</summary>
    public float Life
    {
        set
        {
            lifeBar.Active = value is > 0 and < 1;
            if (!lifeBar.Active)
                return;
            life.Node.LocalScale = new Vector3(BarWidth * value, BarHeight, 1);
            life.Node.LocalPosition = new Vector3(BarWidth * (value - 1) / 2, 0, 0);
            life.Color = value < 0.3f ? Harmed : Palette.Hp;
        }
    }

    /// <summary>
    /// The life of an enemy, shown once it is no longer full. A bar would promise an easier fight; it stays as hard until the last
    /// lamp is out.
    /// </summary>
    public float Lamps
    {
        set
        {
            lamps.Active = value is > 0 and < 1;
            foreach (var (place, lamp) in lamps.Children.Index())
                lamp.Get<SpriteDrawer>()!.Color = place < value * lamps.Children.Count ? Chosen : Dark;
        }
    }

    /// <summary>The eye whose direction an arrow shows; null for no arrow.</summary>
    public Node? Heading
    {
        set
        {
            heading.Node.Active = value is not null;
            if (value is not null)
                heading.Node.Parent!.LocalAngles = new Vector3(0, 0, -value.Angles.Y);
        }
    }

    /// <summary>Whether it stays on the screen, and points at its place.</summary>
    public bool StaysInSight { get; set; }

    /// <summary>Seconds from one twitch to the next while an enemy hides nearby; 0 for none.</summary>
    public float Unease
    {
        set
        {
            if (value == 0)
            {
                twitch = 0;
                return;
            }

            twitch += Map?.NavDeltaTime ?? 0;
            if (twitch < value)
                return;
            twitch = 0;
            Alarm();
        }
    }

    private static NavController? Map => NavController.instance;

    /// <summary>Where a thing on the map is looked at: at its face if it has one, else at its place.</summary>
    public static Vector3 MiddleOf(Node thing) => thing.Get<NavAgent>()?.Pin is { Face: not null } pin
        ? pin.Node.Position + Vector3.UnitZ * (FaceHeight * pin.Growth)
        : thing.Position;

    public void Show(string picture)
    {
        face.Sprite = picture.Length > 0 ? Game.Load<Sprite>(picture) : null;
        face.Node.Active = face.Sprite is not null;

        // What only looks like a part of the map keeps the size of its like.
        isPin = face.Sprite is null || picture.StartsWith("pin_");
    }

    /// <summary>A pilot, whose mouth moves while her voice is heard. Without a skin there is no picture.</summary>
    public void Show(GirlSkinData? pilot)
    {
        Show(pilot is null ? "" : $"pin_{pilot.GirlVoice}");
        if (pilot is not null)
            face.Node.GetOrAdd<UIMouth>().CreateFrom(pilot.ID, Mouth);
    }

    public void Mark(string sprite, bool on)
    {
        var picture = Game.Load<Sprite>(sprite)!;
        if (on && !badges.Contains(picture))
            badges.Add(picture);
        else if (!on)
            badges.Remove(picture);
    }

    /// <summary>At once while a map opens, or she would see who is hiding.</summary>
    public void FadeTo(float goal) =>
        Tween.To(alpha, goal, Map?.workingPeriod == MapPeriod.Deployment ? 0 : FadeSeconds, SetAlpha).On(face);

    public void Appear(float seconds, Action shown) =>
        Map!.AddScaleTween(Tween.To(0, 1, seconds, SetAlpha).On(face).OnComplete(shown));

    public void Leave(float seconds, Action gone)
    {
        line.Node.Active = way.Node.Active = cone.Node.Active = IsNeutral = IsSelected = false;
        Tween.To(alpha, 0, seconds, SetAlpha).On(face).OnComplete(gone);
    }

    public void Flash(Color color) =>
        Tween.Over(FlashSeconds, share => face.AddedColor = color.WithAlpha(1 - share)).On(body);

    /// <summary>Shows that it has noticed a squad.</summary>
    public void Alarm()
    {
        alarm.Node.Active = true;
        Tweens.StopAll(alarm);
        Tween.Over(AlarmSeconds, share => alarm.Node.LocalScale = new Vector3(1.6f - 0.6f * share)).On(alarm).Eased(Ease.OutBack)
            .OnComplete(() => Tween.Over(1, _ => { }).On(alarm).OnComplete(() => alarm.Node.Active = false));
    }

    /// <summary>A few words over it. New ones take their place.</summary>
    public void SignText(string words) =>
        (label ??= Game.Load<Template>("IllustrateText")!.Spawn<IllustrateManager>(body)).SetText(words);

    public void Shake() => Engine.Animation.Shake.Start(
        FlashSeconds, new Vector3(0.2f, 0.1f, 0), swingsPerSecond: 30, randomness: 90,
            offset => body.LocalPosition = offset).On(body);

    public void Burst() => Game.Load<Template>("HitPhysical")?.Spawn(Node).Destroy(afterSeconds: 2);

    /// <summary>Draws a line to the agent that it is after, or else to a place.</summary>
    public void Line(Node? toward, Vector3 place, Color color)
    {
        (followed, aim) = (toward, place);
        line.StartColor = line.EndColor = color;
        line.Node.Active = true;
    }

    public void HideLine() => line.Node.Active = false;

    /// <summary>A rope that runs along the points; none takes it away.</summary>
    public void Way(List<Vector3> points, Color color)
    {
        way.StartColor = way.EndColor = color;
        way.Points.Clear();
        way.Points.AddRange(points);
    }

    public void Cone(float range, float angle, Node eye, bool shown)
    {
        cone.Node.Active = shown && alpha > 0;
        if (cone.Node.Active)
            cone.Refresh(range, angle, eye);
    }

    protected override void OnCreate()
    {
        pictures = body.GetAllBelow<SpriteDrawer>(includeInactive: true);
        landing.Active = target.Node.Active = alarm.Node.Active = badge.Node.Active = lifeBar.Active = false;
        IsSelected = false;
        Heading = null;
        HideLine();
    }

    protected override void OnLateStep()
    {
        Grow();
        group.Order = FirstOrder - (int)(Node.Position.Z * OrdersPerCell) + (isSelected ? SelectedAhead : 0);
        badge.Node.Active = badges.Count > 0;
        if (badges.Count > 0)
            badge.Sprite = badges[(int)(Clock.RealTimeWithin(BadgeSeconds * badges.Count) / BadgeSeconds) % badges.Count];
        way.TileOffset = RopeTilesPerSecond * Clock.RealTimeWithin(1 / RopeTilesPerSecond);
        if (StaysInSight)
            StayInSight();
        seen.Enqueue((Moment.Now, Tip));
        while (seen.Peek().When.RealSecondsAgo > EyeToHandSeconds)
            seen.Dequeue();
        if (!line.Node.Active)
            return;
        line.Points.Clear();
        line.Points.Add(Node.Position);
        line.Points.Add(followed.IsAlive() ? followed.Position : aim);
    }

    /// <summary>Larger ones stay larger by as much.</summary>
    private void Grow()
    {
        if (Map?.navCameraController is not { } view)
            return;
        var pixels = Width * MathF.Min(1, size) * Lines / (2 * view.Lens.HalfHeight);
        Growth = isPin ? MathF.Max(1, LeastPixels / pixels) : 1;
        group.Node.LocalScale = new Vector3(Growth, Growth, 1);
    }

    private void StayInSight()
    {
        if (Map?.navCameraController is not { } view)
            return;
        var middle = view.Node.Position;
        var room = new Vector2(view.Lens.HalfHeight * view.Lens.Aspect, view.Lens.HalfHeight);
        var way = (Node.Position - middle).XZ();
        var margin = new Vector2(FromTheEdge * Growth);
        var seen = Vector2.Clamp(way, margin - room, room - margin);
        if (isAway)
            heading.Node.Active = false;
        isAway = view.Area.InVisual(Node.Position) && (MathF.Abs(way.X) > room.X + 1 || MathF.Abs(way.Y) > room.Y + 1);
        group.Node.Position = isAway ? new Vector3(middle.X + seen.X, 0, middle.Z + seen.Y) : Node.Position;

        // While a map shows its trick, nobody can go ashore yet.
        group.Node.Active = !isAway || !(Map.IsOpening || (Map.workingPeriod == MapPeriod.Deployment && view.IsBusy));
        if (!isAway)
            return;
        heading.Node.Active = true;
        heading.Node.Parent!.LocalAngles = new Vector3(0, 0, -MathF.Atan2(way.X - seen.X, way.Y - seen.Y) * Maths.ToDegrees);
    }

    private void SetAlpha(float value)
    {
        alpha = value;
        foreach (var picture in pictures)
            picture.Color = picture.Color.WithAlpha(value);
    }
}
