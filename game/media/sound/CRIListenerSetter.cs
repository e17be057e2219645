namespace Tideward.Media;

/// <summary>Keeps the listener where the action is while it is enabled.</summary>
public sealed class CRIListenerSetter : Component
{
    public ListenerPositionType listenerPositionType;

    /// <summary>How far the listener stands back from the ground plane, along the line of sight.</summary>
    public float z;

    public Node? targetTransform;
    public Vector3 localOffset;
    public Vector3 fixedPosition;

    public enum ListenerPositionType
    {
        /// <summary>Where this node's line of sight meets the plane z = 0.</summary>
        ViewCentre,
        FollowTarget,
        Fixed,
    }

    private Vector3 Point => listenerPositionType switch
    {
        ListenerPositionType.ViewCentre => ViewCentre(),
        ListenerPositionType.FollowTarget when targetTransform is { IsGone: false } target =>
            target.Position + Vector3.Transform(localOffset, target.Rotation),
        ListenerPositionType.Fixed => fixedPosition,
        _ => Vector3.Zero,
    };

    protected override void OnEnable() => Place(Point);

    protected override void OnLateStep() => Place(Point);

    protected override void OnDisable() => Place(Vector3.Zero);

    private static void Place(Vector3 point) => CriManager.instance?.SetListenerPosition(point.X, point.Y, point.Z);

    private Vector3 ViewCentre()
    {
        var forward = Vector3.Transform(Vector3.UnitZ, Node.Rotation);
        return forward.Z == 0 ? Node.Position : Node.Position + (-Node.Position.Z / forward.Z - z) * forward;
    }
}
