namespace Tideward.UI;

/// <summary>
/// An image whose sprite may hold only the left or upper half of a symmetric picture, that can be a hollow frame,
/// and that takes the pointer in a shape of its own.
/// </summary>
public sealed class AdvancedImage : Image, IHitFilter
{
    private static readonly UIMesh Part = new();

    /// <summary>The corners of the area that takes the pointer, in the box's space; without them, the box.</summary>
    public Vector2[] hitArea = [];

    /// <summary>Narrows the area about the pivot.</summary>
    public Vector2 hitScale = Vector2.One;

    public bool enabledPopulateMesh { get; set => Change(ref field, value); } = true;
    public bool horizontalMirror { get; set => Change(ref field, value); }
    public bool verticalMirror { get; set => Change(ref field, value); }

    /// <summary>Of a hollow image: the widths of its frame, left, bottom, right and top, as shares of the box.</summary>
    public Vector4 fillBorders { get; set => Change(ref field, value); }

    public bool Accepts(Vector2 localPoint) =>
        hitArea.Length > 0 ? UIPolygon.Encloses(hitArea, localPoint / hitScale) : Box.Rect.Contains(localPoint / hitScale);

    public override void SetNativeSize()
    {
        base.SetNativeSize();
        Box.Size *= new Vector2(horizontalMirror ? 2 : 1, verticalMirror ? 2 : 1);
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (!enabledPopulateMesh)
            return;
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

    private void AddPart(UIMesh mesh, Rect rect, Vector2 flip)
    {
        var first = mesh.Vertices.Length;
        if (Hollow && fillBorders != Vector4.Zero)
            AddFrame(mesh, rect);
        else
            mesh.AddCut(Part);
        foreach (ref var vertex in mesh.Vertices[first..])
            vertex.Position = rect.Center + (vertex.Position - rect.Center) * flip;
    }

    private void AddFrame(UIMesh mesh, Rect rect)
    {
        var min = rect.Min + rect.Size * new Vector2(fillBorders.X, fillBorders.Y);
        var max = rect.Max - rect.Size * new Vector2(fillBorders.Z, fillBorders.W);
        var aboveBottom = new HalfPlane(min, Vector2.UnitY);
        var belowTop = new HalfPlane(max, -Vector2.UnitY);
        mesh.AddCut(Part, new HalfPlane(min, -Vector2.UnitY));
        mesh.AddCut(Part, new HalfPlane(max, Vector2.UnitY));
        mesh.AddCut(Part, aboveBottom, belowTop, new HalfPlane(min, -Vector2.UnitX));
        mesh.AddCut(Part, aboveBottom, belowTop, new HalfPlane(max, Vector2.UnitX));
    }
}
