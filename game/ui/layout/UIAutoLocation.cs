namespace Tideward.UI;

/// <summary>The axes along which an element is placed.</summary>
public enum AxisFilter
{
    All,
    Horizontal,
    Vertical,
}

/// <summary>The edge to which a panel moves when it is in the way.</summary>
public enum AlterAlignment
{
    AvoidEdge,
    ClampEdge,
    CustomEdge,
}

/// <summary>
/// Keeps a floating panel inside an area and off a moving marker. All three are placed from their parent's centre.
/// </summary>
public sealed class UIAutoLocation : Component
{
    private const float Catching = 0.2f;

    public AxisFilter axisFilter;
    public AlterAlignment alterAlignment;

    /// <summary>The clearance round the marker, and the margin inside the area.</summary>
    public Vector2 gap, edge;

    public Rect customRect;
    public Box clampRectTransform = null!, colliderRectTransform = null!;
    public Action<bool>? colliderInRangeAction;

    private Rect clampRect, avoidRect;
    private Vector2 targetAnchoredPosition;

    public Box FlowRectTransform
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            targetAnchoredPosition = value.At;
        }
    } = null!;

    /// <summary>Whether the marker lies in the area.</summary>
    public bool ColliderInRange
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            colliderInRangeAction?.Invoke(value);
        }
    } = true;

    /// <summary>The owner calls it once a frame.</summary>
    public void Recaculate()
    {
        Avoid();
        FlowRectTransform.At = Vector2.Lerp(FlowRectTransform.At, targetAnchoredPosition, Catching);
    }

    protected override void OnStart()
    {
        foreach (var box in (ReadOnlySpan<Box>)[FlowRectTransform, colliderRectTransform])
            box.AnchorMin = box.AnchorMax = new Vector2(0.5f);
        targetAnchoredPosition = FlowRectTransform.At;
    }

    private static Rect Around(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);

    private bool Uses(int axis) => axisFilter != (axis == 0 ? AxisFilter.Vertical : AxisFilter.Horizontal);

    private bool IsClamped(int axis, float value) => value >= clampRect.Min[axis] && value <= clampRect.Max[axis];

    private bool IsAvoided(int axis, float value) => value > avoidRect.Min[axis] && value < avoidRect.Max[axis];

    private void Avoid()
    {
        var area = clampRectTransform.Rect.Size - edge;
        var panel = FlowRectTransform.Rect.Size;
        var marker = colliderRectTransform.Rect.Size + gap;
        ColliderInRange = clampRectTransform.Rect.Contains(colliderRectTransform.At);
        if (axisFilter == AxisFilter.All && Vector2.LessThanOrEqualAll(area / 2, panel + marker / 2))
        {
            Log.Info("自适应空间不足");
            return;
        }

        clampRect = Around(clampRectTransform.At, area - panel);
        avoidRect = Around(colliderRectTransform.At, marker + panel);
        var (inRange, avoid) = (true, true);
        for (var axis = 0; axis < 2; axis++)
        {
            inRange &= !Uses(axis) || IsClamped(axis, targetAnchoredPosition[axis]);
            avoid &= !Uses(axis) || IsAvoided(axis, targetAnchoredPosition[axis]);
        }

        if (avoid || !inRange)
            MoveToBorder(alterAlignment switch
            {
                AlterAlignment.AvoidEdge => avoidRect,
                AlterAlignment.ClampEdge => clampRect,
                _ => customRect,
            });
    }

    private void MoveToBorder(Rect rect)
    {
        var from = targetAnchoredPosition;
        var nearest = float.MaxValue;
        for (var axis = 0; axis < 2; axis++)
        {
            foreach (var border in (ReadOnlySpan<float>)[rect.Min[axis], rect.Max[axis]])
            {
                var distance = MathF.Abs(border - from[axis]);
                if (Uses(axis) && distance < nearest && IsClamped(axis, border) && !IsAvoided(axis, border))
                {
                    targetAnchoredPosition = from.WithElement(axis, border);
                    nearest = distance;
                }
            }
        }
    }
}
