namespace Tideward.Battles.Units;

/// <summary>
/// Lets an animation carry a unit: while its "pos" bone is away from the origin, the unit is where the bone is.
/// </summary>
public sealed class PositionOffset
{
    private const float IGNORE_DISTANCE = 0.00001f;
    private const float LongestLeap = 6;

    private UnitBone? posBone;

    /// <summary>
    /// How far the unit is ahead of its node. The node stays behind, so that the bone's movement is not counted twice.
    /// </summary>
    public Vector3 offset { get; private set; }

    public bool IsShifting => posBone is not null && MathF.Abs(posBone.bone.Position.X) > IGNORE_DISTANCE;

    public void Follow(UnitBone? bone) => posBone = bone;

    public void Carry(UnitMoveManager manager)
    {
        if (!IsShifting)
        {
            offset = Vector3.Zero;
            return;
        }

        var shift = Vector3.UnitX * (posBone!.WorldPosition.X - manager.UnitThis.Node.Position.X);

        // A turn throws the bone to the other side; the unit stays, and its node jumps instead.
        var leap = shift.X * offset.X >= 0 ? shift - offset : Vector3.Zero;
        if (leap.Length() > LongestLeap)
            Log.Info("位置变动太大！");
        manager.Position += leap;
        offset = shift;
    }
}
