namespace Tideward.UI;

/// <summary>Plays a state on each animated child of a scroll view as it enters or leaves the viewport.</summary>
public sealed class ScrollViewAnima : Component
{
    public float offset;

    /// <summary>How far beyond the viewport a child still counts as in it.</summary>
    public float extent = 3;

    public string showAnimaName = "Show", hideAnimaName = "Hide";

    [Part(".")] private ScrollView scrollRect = null!;
    private StateMachine[] animators = [];
    private bool[] shows = [];

    /// <summary>Call it when the content has been filled.</summary>
    public void RefreshChildren()
    {
        animators = scrollRect.Content.Node.GetAllBelow<StateMachine>();
        shows = new bool[animators.Length];
        RefreshChildrenInner(force: true);
    }

    // Not only when it scrolls: layouts place new children later, and a window changes its shape.
    protected override void OnLateStep() => RefreshChildrenInner(force: false);

    private void RefreshChildrenInner(bool force)
    {
        var viewport = scrollRect.Viewport;
        for (var i = 0; i < animators.Length; i++)
        {
            var y = viewport.Node.ToLocal(animators[i].Node.Position).Y + offset;
            var visible = y < viewport.Rect.YMax + extent && y > viewport.Rect.Y - extent;
            if (!force && visible == shows[i])
                continue;
            shows[i] = visible;
            animators[i].Play(visible ? showAnimaName : hideAnimaName);
        }
    }
}
