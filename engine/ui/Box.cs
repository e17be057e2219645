namespace Tideward.Engine.UI;

/// <summary>
/// The rectangle of an interface element, fastened to the nearest box above it; y points up.
/// A new box fills its parent; given a size before any dock or anchor, it is centred instead.
/// </summary>
[Shorthand]
public sealed class Box : Component
{
    private Vector2 anchorMin = Vector2.Zero;
    private Vector2 anchorMax = Vector2.One;
    private Vector2 pivot = new(0.5f);
    private Vector2 at;
    private Vector2 size;
    private Vector2 placed;
    private bool fastened;

    /// <summary>Sets the anchors and the pivot at once. Along a stretched axis the box takes the parent's whole length.</summary>
    public Dock Dock
    {
        set
        {
            (anchorMin, anchorMax) = value.Anchors();
            pivot = (anchorMin + anchorMax) / 2;
            size *= Vector2.One - Stretch;
            fastened = true;
            At = at * (Vector2.One - Stretch);
        }
    }

    /// <summary>The lower left anchor, as a share of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Fasten(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Fasten(ref anchorMax, value);
    }

    /// <summary>The point of the box, as a share of it, that <see cref="At"/> places and around which it turns.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Place();
        }
    }

    /// <summary>The pivot's distance from the anchors. Moving the node moves this too.</summary>
    public Vector2 At
    {
        get
        {
            Place();
            return at;
        }
        set
        {
            at = value;
            placed = NodePosition;
            Place();
        }
    }

    /// <summary>The size; along a stretched axis, how much larger the box is than the span of its anchors.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            if (!fastened)
                Dock = Dock.Center;
            size = value;
        }
    }

    public float Width
    {
        get => Rect.Width;
        set => SetLength(0, value);
    }

    public float Height
    {
        get => Rect.Height;
        set => SetLength(1, value);
    }

    /// <summary>Margins to the parent's left, top, right and bottom. They apply along the stretched axes only.</summary>
    public Vector4 Inset
    {
        set
        {
            var (lower, upper) = (LowerOffset, UpperOffset);
            if (Stretch.X > 0)
            {
                lower.X = value.X;
                upper.X = -value.Z;
            }

            if (Stretch.Y > 0)
            {
                lower.Y = value.W;
                upper.Y = -value.Y;
            }

            SetOffsets(lower, upper);
        }
    }

    /// <summary>The lower left corner's distance from the lower anchor.</summary>
    public Vector2 LowerOffset => At - size * pivot;

    /// <summary>The upper right corner's distance from the upper anchor.</summary>
    public Vector2 UpperOffset => At + size * (Vector2.One - pivot);

    /// <summary>Draws the box and all in it larger or smaller around its centre, without moving what the pointer meets.</summary>
    public float Swell { get; set; } = 1;

    /// <summary>The rectangle in the node's own space.</summary>
    public Rect Rect => RectIn(ParentRect);

    /// <summary>The rectangle in the parent's space, scale and rotation aside.</summary>
    public Rect RectInParent
    {
        get
        {
            Place();
            return Rect.Between(Rect.Min + placed, Rect.Max + placed);
        }
    }

    /// <summary>The nearest canvas at or above the box.</summary>
    public Canvas? Canvas => Node.GetAbove<Canvas>();

    /// <summary>The upright rectangle of window pixels that the box covers.</summary>
    public Rect ScreenRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var camera = Canvas?.ViewCamera;
            var min = new Vector2(float.MaxValue);
            var max = new Vector2(float.MinValue);
            foreach (var corner in corners)
            {
                var point = (camera?.WorldToScreen(corner) ?? corner).AsVector2();
                min = Vector2.Min(min, point);
                max = Vector2.Max(max, point);
            }

            return Rect.Between(min, max);
        }
    }

    private Vector2 Stretch => anchorMax - anchorMin;

    private Vector2 NodePosition => Node.LocalPosition.AsVector2();

    private Rect ParentRect => Around?.Rect ?? default;

    /// <summary>The next box above. Every layout asks for it many times, so it is found without the general look-up.</summary>
    private Box? Around
    {
        get
        {
            for (var node = Node.Parent; node is not null; node = node.Parent)
            {
                foreach (var component in node.Components)
                {
                    if (component is Box { IsRemoved: false } box)
                        return box;
                }
            }

            return null;
        }
    }

    public void SetOffsets(Vector2 lower, Vector2 upper)
    {
        fastened = true;
        size = upper - lower;
        At = lower + size * pivot;
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = PlaceWithAncestors();
        var (min, max) = (rect.Min, rect.Max);
        corners[0] = Node.ToWorld(new Vector3(min.X, min.Y, 0));
        corners[1] = Node.ToWorld(new Vector3(min.X, max.Y, 0));
        corners[2] = Node.ToWorld(new Vector3(max.X, max.Y, 0));
        corners[3] = Node.ToWorld(new Vector3(max.X, min.Y, 0));
    }

    /// <summary>The point of the box's plane that lies under a window pixel.</summary>
    public Vector2 ScreenToLocal(Vector2 point)
    {
        PlaceWithAncestors();
        return Meet(Canvas?.ViewCamera, point);
    }

    /// <summary>The window pixel at which a point of the box's plane is seen.</summary>
    public Vector2 LocalToScreen(Vector2 point)
    {
        PlaceWithAncestors();
        var world = Node.ToWorld(new Vector3(point, 0));
        return (Canvas?.ViewCamera?.WorldToScreen(world) ?? world).AsVector2();
    }

    public bool Contains(Vector2 screenPoint) => Rect.Contains(ScreenToLocal(screenPoint));

    /// <summary>Lays out the box and all below it now, for code that needs the result before the frame ends.</summary>
    public void LayOut()
    {
        PlaceWithAncestors();
        LayoutPass.Run(Node, ParentRect);
    }

    internal Vector2 Meet(Camera? camera, Vector2 point)
    {
        var ray = camera?.ScreenRay(point) ?? new Ray(new Vector3(point, 0), Vector3.UnitZ);
        var origin = Node.ToLocal(ray.Origin);
        var direction = Node.ToLocal(ray.Origin + ray.Direction) - origin;
        return (origin - direction * (origin.Z / direction.Z)).AsVector2();
    }

    internal Rect RectIn(Rect parent)
    {
        var extent = parent.Size * Stretch + size;
        return Rect.Between(-pivot * extent, (Vector2.One - pivot) * extent);
    }

    internal void PlaceIn(Rect parent)
    {
        var anchor = parent.Min + parent.Size * (anchorMin + Stretch * pivot);
        var position = NodePosition;
        if (position != placed)
        {
            at = position - anchor;
            placed = position;
        }
        else if (Vector2.DistanceSquared(anchor + at, position) > 1e-8f)
        {
            placed = anchor + at;
            Node.LocalPosition = new Vector3(placed, Node.LocalPosition.Z);
        }
    }

    protected override void OnEnable() => Place();

    private void SetLength(int axis, float length)
    {
        if (!fastened)
            anchorMin[axis] = anchorMax[axis] = 0.5f;
        size[axis] = length - ParentRect.Size[axis] * Stretch[axis];
    }

    private void Place() => PlaceIn(ParentRect);

    private Rect PlaceWithAncestors()
    {
        var parent = Around?.PlaceWithAncestors() ?? default;
        PlaceIn(parent);
        return RectIn(parent);
    }

    private void Fasten(ref Vector2 anchor, Vector2 value)
    {
        anchor = value;
        fastened = true;
        Place();
    }
}
