namespace Tideward.Engine.Animation;

/// <summary>
/// Draws the <see cref="Animation.Skeleton"/> beside it. Its colours travel in the vertices, so a flash costs no draw.
/// </summary>
public sealed class SkeletonDrawer : Drawer
{
    /// <summary>Past the next step and short of the one after it.</summary>
    private const float HoldSeconds = 1.5f * FramePacer.StepSeconds;

    /// <summary>Shown in place of a figure whose rig could not be loaded.</summary>
    private static readonly Color StandIn = new(1, 0, 1);

    private readonly List<Piece> held = [];
    private Skeleton? skeleton;
    private float heldUntil;

    /// <summary>Whether it has been shown since it was last hidden.</summary>
    private bool hasCome;

    static SkeletonDrawer() => World.Resetting += () => HalfRate = false;

    /// <summary>Shows each pose for two steps. Figures still travel in every step, and their motions keep their time.</summary>
    public static bool HalfRate { get; set; }

    /// <summary>Multiplies the picture, as the skeleton's own tint does.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Added to the picture; its alpha is its strength.</summary>
    public Color AddedColor { get; set; }

    /// <summary>Moves the picture in the world and leaves the bones where they are.</summary>
    public Vector3 Offset { get; set; }

    public override Bounds Bounds
    {
        get
        {
            Bounds? all = null;
            foreach (var slot in Slots)
            {
                if (slot.Attachment is { Sprite: not null })
                    all = all?.Including(slot.Bounds) ?? slot.Bounds;
            }

            return all ?? base.Bounds;
        }
    }

    internal AfterImages? AfterImages { get; set; }

    private ReadOnlySpan<Slot> Slots => skeleton is null ? [] : skeleton.Slots;

    protected internal override void Draw(Batcher batcher)
    {
        if (skeleton?.Rig is null)
        {
            batcher.Use(null);
            batcher.Quad(Node.Position - Vector3.UnitX, 2 * Vector3.UnitX, 3 * Vector3.UnitY, new Rect(0, 0, 1, 1), StandIn);
            return;
        }

        AfterImages?.Draw(batcher, Material);
        var color = Color * skeleton.Tint;
        if (color.A <= 0 || !HasCome(batcher))
            return;

        Rgba tint = color;
        Rgba added = AddedColor;
        if (HalfRate && HoldPose())
        {
            var world = Node.WorldMatrix;
            foreach (var piece in held)
                Add(piece.Through(world));
            return;
        }

        foreach (var slot in Slots)
        {
            if (PieceOf(slot) is { } piece)
                Add(piece);
        }

        void Add(in Piece piece)
        {
            batcher.Use(piece.Sprite.Texture, Material, Values);
            var own = piece.Alpha < 1 ? color.WithAlpha(color.A * piece.Alpha) : tint;
            batcher.Quad(piece.Corner + Offset, piece.Across, piece.Up, piece.Sprite.Uv, own, added);
        }
    }

    /// <summary>Its shape in one colour.</summary>
    internal void DrawSilhouette(Batcher batcher, Vector3 shift, Color color)
    {
        if (skeleton?.Rig is null || !HasCome(batcher))
            return;

        Rgba shape = Color.Black.WithAlpha(color.A);
        Rgba filling = color;
        foreach (var slot in Slots)
        {
            if (PieceOf(slot) is not { Alpha: > 0.5f } piece)
                continue;
            batcher.Use(piece.Sprite.Texture, Material, Values);
            batcher.Quad(piece.Corner + Offset + shift, piece.Across, piece.Up, piece.Sprite.Uv, shape, filling);
        }
    }

    /// <summary>The picture once more, for another layer.</summary>
    internal void DrawCopy(Batcher batcher, Color tint)
    {
        if (skeleton?.Rig is null || !HasCome(batcher))
            return;

        var color = Color * skeleton.Tint * tint;
        Rgba added = AddedColor;
        foreach (var slot in Slots)
        {
            if (PieceOf(slot) is not { } piece)
                continue;
            batcher.Use(piece.Sprite.Texture, Material, Values);
            batcher.Quad(
                piece.Corner + Offset, piece.Across, piece.Up, piece.Sprite.Uv, color.WithAlpha(color.A * piece.Alpha), added);
        }
    }

    protected override void OnCreate() => skeleton = Node.Get<Skeleton>();

    protected override void OnDisable()
    {
        hasCome = false;
        base.OnDisable();
    }

    private static Piece? PieceOf(Slot slot) =>
        slot.Place() is { } placed ? new Piece(placed.Sprite, placed.Corner, placed.Across, placed.Up, slot.Alpha) : null;

    /// <summary>
    /// A figure whose pictures are still on their way to the card appears a frame or two later, and whole. The frame would
    /// otherwise wait for them.
    /// </summary>
    private bool HasCome(Batcher batcher)
    {
        if (hasCome)
            return true;
        hasCome = true;
        foreach (var slot in Slots)
        {
            if (slot.Attachment?.Sprite?.Texture is not { IsReady: false } picture)
                continue;
            Rendering.Lack(picture);
            hasCome = false;
        }

        return hasCome || !Rendering.IsWatched || batcher.Target is not null;
    }

    /// <summary>Keeps the pose in the node's own space; false for a node that is flattened and so has none.</summary>
    private bool HoldPose()
    {
        if (Clock.RealTime < heldUntil)
            return true;
        if (!Matrix4x4.Invert(Node.WorldMatrix, out var toLocal))
            return false;

        heldUntil = Clock.RealTime + HoldSeconds;
        held.Clear();
        foreach (var slot in Slots)
        {
            if (PieceOf(slot) is { } piece)
                held.Add(piece.Through(toLocal));
        }

        return true;
    }

    private readonly record struct Piece(Sprite Sprite, Vector3 Corner, Vector3 Across, Vector3 Up, float Alpha)
    {
        public Piece Through(in Matrix4x4 matrix) => this with
        {
            Corner = Vector3.Transform(Corner, matrix),
            Across = Vector3.TransformNormal(Across, matrix),
            Up = Vector3.TransformNormal(Up, matrix),
        };
    }
}
