namespace Tideward.UI;

/// <summary>An image bent to four corners on the screen, or a shade with a hole there through which the pointer passes.</summary>
public sealed class UIPolygon : Image, IHitFilter
{
    private const int Corners = 4;

    /// <summary>Screen pixels: bottom left, top left, top right, bottom right. Without them it is a plain image.</summary>
    public Vector2[]? ScreenCorners
    {
        get;
        set
        {
            field = value;
            MarkDirty();
        }
    }

    public float scaleByCenter { get; set => Change(ref field, value); } = 1;
    public bool isHole { get; set => Change(ref field, value); }

    public void ClearCorners() => ScreenCorners = null;

    public void SetCornersByRectTransform(Box target)
    {
        var area = target.ScreenRect;
        var corners = ScreenCorners ?? new Vector2[Corners];
        corners[0] = area.Min;
        corners[1] = new(area.X, area.YMax);
        corners[2] = area.Max;
        corners[3] = new(area.XMax, area.Y);
        ScreenCorners = corners;
    }

    /// <summary>The area within the corners belongs to the elements below.</summary>
    public bool Accepts(Vector2 localPoint) => !Encloses(ScreenCorners, Box.LocalToScreen(localPoint));

    internal static bool Encloses(ReadOnlySpan<Vector2> corners, Vector2 point)
    {
        var inside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (a, b) = (corners[i], corners[j]);
            if (point.Y < a.Y != point.Y < b.Y && point.X < float.Lerp(a.X, b.X, (point.Y - a.Y) / (b.Y - a.Y)))
                inside = !inside;
        }

        return inside;
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (ScreenCorners is not { Length: >= Corners } corners)
        {
            base.Build(mesh, rect);
            return;
        }

        Span<Vector2> inner = stackalloc Vector2[Corners];
        var centre = Box.ScreenToLocal((corners[0] + corners[2]) / 2);
        for (var i = 0; i < Corners; i++)
            inner[i] = Vector2.Lerp(centre, Box.ScreenToLocal(corners[i]), scaleByCenter);
        if (!isHole)
        {
            AddQuad(mesh, inner[0], inner[1], inner[2], inner[3]);
            return;
        }

        ReadOnlySpan<Vector2> outer = [rect.Min, new(rect.X, rect.YMax), rect.Max, new(rect.XMax, rect.Y)];
        for (int i = 0, j = Corners - 1; i < Corners; j = i++)
            AddQuad(mesh, outer[j], outer[i], inner[i], inner[j]);
    }

    private void AddQuad(UIMesh mesh, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var uv = Sprite?.Uv ?? default;
        mesh.AddPolygon(
            [new(a, Color, uv.Min), new(b, Color, new(uv.X, uv.YMax)), new(c, Color, uv.Max), new(d, Color, new(uv.XMax, uv.Y))]);
    }
}
