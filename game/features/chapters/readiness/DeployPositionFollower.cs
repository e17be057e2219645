namespace Tideward.Features.Chapters;

/// <summary>
/// Ties a panel to the thing on a map that it describes: a ring follows the thing, and a line leads from it to the panel.
/// </summary>
public sealed class DeployPositionFollower : Element
{
    private const string EnemyPanel = "EnemyFlowPanel";
    private const float RingRadius = 107.5f;
    private const float BorderInset = 1.5f;
    private const float LineWidth = 3;

    /// <summary>Screens a second.</summary>
    private const float FocusSpeed = 2;

    private static readonly Color EnemyTint = Color.FromHex(0xFFC8C8), FriendTint = Color.FromHex(0xC8C8FF);

    public Camera worldCamera = null!;
    public MapFocus? postSetting;
    public Box dot = null!, border = null!, line = null!;

    [Part(".")] private UIAutoLocation uIAutoLocation = null!;

    private Node? targetTransform;

    /// <summary>Without a target it is hidden. The focus jumps to the first target, and glides from one to the next.</summary>
    public void SetTarget(Node? target, Box flowPanel)
    {
        var wasShown = targetTransform is not null;
        targetTransform = target;
        uIAutoLocation.FlowRectTransform = flowPanel;
        Node.Active = dot.Node.Active = border.Node.Active = line.Node.Active = target is not null;
        Follow(reset: !wasShown);
    }

    protected override void OnLateStep() => Follow(reset: false);

    private void Follow(bool reset)
    {
        if (!targetTransform.IsAlive())
            return;
        var panel = uIAutoLocation.FlowRectTransform;
        var onScreen = worldCamera.WorldToScreen(targetTransform.Position).XY();
        if (postSetting is { } focus)
        {
            var left = onScreen / Screen.Size - focus.alphaCenter;
            focus.alphaCenter += reset ? left : left.Normalized() * MathF.Min(left.Length(), FocusSpeed * Clock.Delta);
            focus.Color = (panel.Node.Name == EnemyPanel ? EnemyTint : FriendTint).WithAlpha(focus.Alpha);
        }

        Box.At = uIAutoLocation.clampRectTransform.ScreenToLocal(onScreen);
        uIAutoLocation.Recaculate();

        var toEdge = (panel.Rect.Width / 2 - BorderInset) * (panel.At.X > Box.At.X ? -1 : 1);
        border.At = panel.At + Vector2.UnitX * toEdge;
        var way = border.At - Box.At;
        dot.At = Box.At + way.Normalized() * RingRadius;
        line.At = (dot.At + border.At) / 2;
        line.Size = new Vector2(Vector2.Distance(dot.At, border.At), LineWidth);
        line.Node.LocalAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }
}
