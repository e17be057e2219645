namespace Tideward.Media;

/// <summary>Turns the two edges of a tilted map with the camera's view, so that the player never looks past them.</summary>
public sealed class CameraLimitRotation : Component
{
    /// <summary>Degrees between the map's own tilt and the ground.</summary>
    public float alpha2 = 90;

    [Part] private Node map = null!, left = null!, right = null!;
    [Part] private Camera m_Camera = null!;

    /// <summary>Half the angle between the edges, when the map is tilted by this many degrees.</summary>
    public static float MapAngle(Camera camera, float signAngle) => Maths.ToDegrees * MathF.Atan(
        MathF.Cos(signAngle * Maths.ToRadians) * MathF.Tan(camera.FieldOfView / 2 * Maths.ToRadians) * camera.Aspect);

    protected override void OnStart()
    {
        var (from, to) = (map.Forward, m_Camera.Node.Forward);
        var tilt = Maths.Angle(from, to) * MathF.Sign(Vector3.Cross(from, to).X);
        var theta = MapAngle(m_Camera, alpha2 + tilt);
        left.LocalAngles = new Vector3(0, 0, theta);
        right.LocalAngles = new Vector3(0, 0, -theta);
    }
}
