namespace Tideward.UI;

/// <summary>
/// An image whose sprite may hold only the left or upper half of a symmetric picture. It can be a hollow frame, and can take the
/// pointer in a shape of its own.
/// </summary>
public sealed class AdvancedImage : Image, IHitFilter
{
    private static readonly UIMesh Part = new(), Middle = new();

    /// <summary>The corners of the area that takes the pointer, in the box's space; without them, the box.</summary>
    public Vector2[] hitArea = [];

    /// <summary>Scales the area about the pivot.</summary>
    public Vector2 hitScale = Vector2.One;

    /// <summary>Also takes the pointer where the sprite is not transparent, and not only in the <see cref="hitArea"/>.</summary>
    public bool useSpriteHitArea;

    /// <summary>A simple image leaves the clear parts of its sprite out of the mesh, and is centred on the pivot.</summary>
    public bool useSpriteMesh { get; set => Change(ref field, value); }

    public bool enabledPopulateMesh { get; set => Change(ref field, value); } = true;
    public bool horizontalMirror { get; set => Change(ref field, value); }
    public bool verticalMirror { get; set => Change(ref field, value); }

    /// <summary>Of a hollow image: the widths of its frame, left, bottom, right and top, as shares of its middle.</summary>
    public Vector4 fillBorders { get; set => Change(ref field, value); }

    protected override Rect HitRect => Rect.Between(Box.Rect.Min * hitScale, Box.Rect.Max * hitScale);

    private bool IsSliced => Mode == ImageMode.Sliced && Sprite is { } sprite && sprite.Border != Vector4.Zero;

    public bool Accepts(Vector2 localPoint)
    {
        var point = localPoint / hitScale;
        if (!useSpriteHitArea && hitArea.Length == 0)
            return true;
        return (useSpriteHitArea && IsRaycastSprite(point)) || (hitArea.Length > 0 && UIPolygon.Encloses(hitArea, point));
    }

    public override void SetNativeSize()
    {
        base.SetNativeSize();
        Box.Size *= new Vector2(horizontalMirror ? 2 : 1, verticalMirror ? 2 : 1);
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (!enabledPopulateMesh)
            return;
        if (useSpriteMesh && Mode == ImageMode.Simple)
        {
            GenerateSpriteSprite(mesh, rect);
            return;
        }

        Part.Clear();
        var min = rect.Min with { Y = verticalMirror ? rect.Center.Y : rect.Y };
        base.Build(Part, Rect.Between(min, rect.Max with { X = horizontalMirror ? rect.Center.X : rect.XMax }));
        AddPart(mesh, rect, Vector2.One);
        if (horizontalMirror)
            AddPart(mesh, rect, new Vector2(-1, 1));
        if (verticalMirror)
            AddPart(mesh, rect, new Vector2(1, -1));
        if (horizontalMirror && verticalMirror)
            AddPart(mesh, rect, -Vector2.One);
    }

    private bool IsRaycastSprite(Vector2 point)
    {
        if (Sprite is not { } sprite)
            return false;
        var area = AreaOf(sprite, Box.Rect);
        return sprite.Silhouette.Contains((point - area.Min) / area.Size);
    }

    private void GenerateSpriteSprite(UIMesh mesh, Rect rect)
    {
        if (Sprite is not { } sprite)
            return;
        var area = AreaOf(sprite, rect);
        foreach (var strip in sprite.Silhouette.Strips)
            mesh.AddQuad(PartOf(area, strip), PartOf(sprite.Uv, strip), Color);
    }

    /// <summary>What the whole sprite covers about the pivot, its padding included.</summary>
    private Rect AreaOf(Sprite sprite, Rect rect)
    {
        var scale = rect.Size / (sprite.Size - new Vector2(2 * sprite.Padding));
        var half = sprite.Size * (KeepAspect ? new Vector2(MathF.Min(scale.X, scale.Y)) : scale) / 2;
        return Rect.Between(-half, half);
    }

    private static Rect PartOf(Rect whole, Rect share) =>
        Rect.Between(whole.Min + whole.Size * share.Min, whole.Min + whole.Size * share.Max);

    private void AddPart(UIMesh mesh, Rect rect, Vector2 flip)
    {
        var first = mesh.Vertices.Length;
        if (!Hollow || IsSliced)
            mesh.AddCut(Part);
        if (Hollow && fillBorders != Vector4.Zero)
            AddFrame(mesh, rect);
        foreach (ref var vertex in mesh.Vertices[first..])
            vertex.Position = rect.Center + (vertex.Position - rect.Center) * flip;
    }

    private void AddFrame(UIMesh mesh, Rect rect)
    {
        var picture = Part;
        if (IsSliced && Part.Vertices is [_, _, _, _, _, var low, _, _, _, _, var high, _, _, _, _, _])
        {
            // The frame is cut from the middle of the nine slices, which lies between these two points of their grid.
            picture = Middle;
            picture.Clear();
            picture.AddQuad(Rect.Between(low.Position, high.Position), Rect.Between(low.Uv, high.Uv), Color);
            rect = Rect.Between(
                low.Position with { Y = verticalMirror ? 2 * rect.Center.Y - high.Position.Y : low.Position.Y },
                high.Position with { X = horizontalMirror ? 2 * rect.Center.X - low.Position.X : high.Position.X });
        }

        var min = rect.Min + rect.Size * new Vector2(fillBorders.X, fillBorders.Y);
        var max = rect.Max - rect.Size * new Vector2(fillBorders.Z, fillBorders.W);
        var aboveBottom = new HalfPlane(min, Vector2.UnitY);
        var belowTop = new HalfPlane(max, -Vector2.UnitY);
        mesh.AddCut(picture, new HalfPlane(min, -Vector2.UnitY));
        mesh.AddCut(picture, new HalfPlane(max, Vector2.UnitY));
        mesh.AddCut(picture, aboveBottom, belowTop, new HalfPlane(min, -Vector2.UnitX));
        mesh.AddCut(picture, aboveBottom, belowTop, new HalfPlane(max, Vector2.UnitX));
    }
}
