namespace Tideward.UI;

/// <summary>
/// An image whose sprite may hold only the left or upper half of a symmetric picture. It can be a hollow frame, and can take the
/// pointer in a shape of its own.
/// </summary>
public sealed class AdvancedImage : Image, IHitFilter
{
    private static readonly UIMesh Part = new();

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

    private bool IsSliced => Mode == ImageMode.Sliced && Shown is { } shown && shown.Border != Vector4.Zero;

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

        if (Mode == ImageMode.Tiled || FillAmount < 1)
        {
            base.Build(mesh, rect);
        }
        else if (IsSliced && (horizontalMirror || verticalMirror))
        {
            MirrorSlices(mesh, rect);
        }
        else if (IsSliced)
        {
            base.Build(mesh, rect);
            if (Hollow && mesh.Vertices is [.., var low, _, _, _, _, var high, _, _, _, _, _])
                AddFrame(mesh, Rect.Between(low.Position, high.Position), Rect.Between(low.Uv, high.Uv));
        }
        else if (Hollow)
        {
            AddFrame(mesh, rect, Shown?.Uv ?? new Rect(0, 0, 1, 1));
        }
        else
        {
            Mirror(mesh, rect);
        }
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
        var scale = rect.Size / ShapeOf(sprite);
        var half = sprite.Size * (KeepAspect ? new Vector2(MathF.Min(scale.X, scale.Y)) : scale) / 2;
        return Rect.Between(-half, half);
    }

    private static Rect PartOf(Rect whole, Rect share) =>
        Rect.Between(whole.Min + whole.Size * share.Min, whole.Min + whole.Size * share.Max);

    /// <summary>The whole picture fills one half or quarter, and the others show it turned over.</summary>
    private void Mirror(UIMesh mesh, Rect rect)
    {
        Part.Clear();
        var min = rect.Min with { Y = verticalMirror ? rect.Center.Y : rect.Y };
        var half = Rect.Between(min, rect.Max with { X = horizontalMirror ? rect.Center.X : rect.XMax });
        base.Build(Part, half);
        var toMiddle = ToMiddle(half);
        for (var part = 0; part < 4; part++)
        {
            var (isRight, isLower) = (part % 2 == 1, part >= 2);
            if ((isRight && !horizontalMirror) || (isLower && !verticalMirror))
                continue;
            var first = mesh.Vertices.Length;
            mesh.AddCut(Part);
            foreach (ref var vertex in mesh.Vertices[first..])
            {
                var fromMiddle = vertex.Position + toMiddle - rect.Center;
                vertex.Position = rect.Center + fromMiddle * new Vector2(isRight ? -1 : 1, isLower ? -1 : 1);
            }
        }
    }

    /// <summary>A picture that keeps its shape stands in the middle of its part, and has to meet its mirror image.</summary>
    private Vector2 ToMiddle(Rect part)
    {
        if (!KeepAspect || Shown is not { } shown)
            return Vector2.Zero;
        var shape = ShapeOf(shown);
        var gap = (part.Size - shape * MathF.Min(part.Width / shape.X, part.Height / shape.Y)) / 2;
        return new Vector2(horizontalMirror ? gap.X : 0, verticalMirror ? -gap.Y : 0);
    }

    /// <summary>
    /// One box: the right edge repeats the left one, the lower the upper, and the middle shows its slice twice.
    /// </summary>
    private void MirrorSlices(UIMesh mesh, Rect rect)
    {
        var shown = Shown!;
        var (border, padding, texel) = (shown.Border, new Vector2(shown.Padding), shown.Uv.Size / shown.Size);
        var uvLow = shown.Uv.Min + new Vector2(border.X, border.Y) * texel;
        var uvHigh = shown.Uv.Max - new Vector2(border.Z, border.W) * texel;
        border = new(border.X, verticalMirror ? border.W : border.Y, horizontalMirror ? border.X : border.Z, border.W);
        var least = new Vector2(border.X + border.Z, border.Y + border.W) - 2 * padding;
        var squeeze = Vector2.Min(Vector2.One, rect.Size / Vector2.Max(least, new Vector2(0.01f)));
        var (min, max) = (rect.Min - squeeze * padding, rect.Max + squeeze * padding);
        var low = min + new Vector2(border.X, border.Y) * squeeze;
        var high = max - new Vector2(border.Z, border.W) * squeeze;

        Span<Strip> columns = stackalloc Strip[4], rows = stackalloc Strip[4];
        Divide(columns, [min.X, low.X, (low.X + high.X) / 2, high.X, max.X],
            [shown.Uv.X, uvLow.X, uvHigh.X, shown.Uv.XMax], horizontalMirror);
        Divide(rows, [max.Y, high.Y, (low.Y + high.Y) / 2, low.Y, min.Y],
            [shown.Uv.YMax, uvHigh.Y, uvLow.Y, shown.Uv.Y], verticalMirror);
        for (var cell = 0; cell < 16; cell++)
        {
            if (Hollow && cell % 4 is 1 or 2 && cell / 4 is 1 or 2)
                continue;
            var (x, y) = (columns[cell % 4], rows[cell / 4]);
            mesh.AddQuad(
                Rect.Between(new(x.From, y.To), new(x.To, y.From)), Rect.Between(new(x.UvFrom, y.UvTo), new(x.UvTo, y.UvFrom)),
                Color);
        }

        if (Hollow)
            AddFrame(mesh, Rect.Between(low, high), Rect.Between(uvLow, uvHigh));
    }

    /// <summary>Along one axis, from the edge that a mirror repeats: both edges, and the middle in halves.</summary>
    private static void Divide(Span<Strip> strips, ReadOnlySpan<float> places, ReadOnlySpan<float> uv, bool isMirrored)
    {
        var middle = isMirrored ? uv[2] : (uv[1] + uv[2]) / 2;
        var (last, end) = isMirrored ? (uv[1], uv[0]) : (uv[2], uv[3]);
        strips[0] = new(places[0], places[1], uv[0], uv[1]);
        strips[1] = new(places[1], places[2], uv[1], middle);
        strips[2] = new(places[2], places[3], middle, last);
        strips[3] = new(places[3], places[4], last, end);
    }

    private void AddFrame(UIMesh mesh, Rect rect, Rect uv)
    {
        if (fillBorders == Vector4.Zero)
            return;
        Part.Clear();
        Part.AddQuad(rect, uv, Color);
        var min = rect.Min + rect.Size * new Vector2(fillBorders.X, fillBorders.Y);
        var max = rect.Max - rect.Size * new Vector2(fillBorders.Z, fillBorders.W);
        var aboveBottom = new HalfPlane(min, Vector2.UnitY);
        var belowTop = new HalfPlane(max, -Vector2.UnitY);
        mesh.AddCut(Part, new HalfPlane(min, -Vector2.UnitY));
        mesh.AddCut(Part, new HalfPlane(max, Vector2.UnitY));
        mesh.AddCut(Part, aboveBottom, belowTop, new HalfPlane(min, -Vector2.UnitX));
        mesh.AddCut(Part, aboveBottom, belowTop, new HalfPlane(max, Vector2.UnitX));
    }

    private readonly record struct Strip(float From, float To, float UvFrom, float UvTo);
}
