namespace Tideward.Engine.Values;

/// <summary>The small arithmetic of games that the class library lacks. Angles are in degrees.</summary>
public static class Maths
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Stops at both ends, unlike <see cref="float.Lerp"/>.</summary>
    public static float Lerp(float from, float to, float t) => from + (to - from) * Clamp01(t);

    public static Vector2 Lerp(Vector2 from, Vector2 to, float t) => Vector2.Lerp(from, to, Clamp01(t));

    public static float InverseLerp(float from, float to, float value) => from == to ? 0 : Clamp01((value - from) / (to - from));

    /// <summary>From 0 to 1 like <paramref name="t"/>, but slow at both ends.</summary>
    public static float Smooth(float t) => t * t * (3 - 2 * t);

    /// <summary>Wraps into 0..length, negative values too.</summary>
    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;

    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step) =>
        Vector3.Distance(from, to) <= step ? to : from + (to - from).Normalized() * step;

    public static float Angle(Vector3 a, Vector3 b) =>
        MathF.Acos(Math.Clamp(Vector3.Dot(a.Normalized(), b.Normalized()), -1, 1)) * ToDegrees;

    /// <summary>Turns a heading towards another by at most that angle, keeping its length.</summary>
    public static Vector3 TurnTowards(Vector3 heading, Vector3 goal, float degrees)
    {
        var axis = Vector3.Cross(heading.Normalized(), goal.Normalized()).Normalized();
        var turn = AngleAxis(MathF.Min(degrees, Angle(heading, goal)), axis == Vector3.Zero ? Vector3.UnitZ : axis);
        return Vector3.Transform(heading, turn);
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(axis.Normalized(), degrees * ToRadians);

    /// <summary>Turns about z first, then x, then y.</summary>
    public static Quaternion Euler(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * ToRadians, angles.X * ToRadians, angles.Z * ToRadians);

    /// <summary>The inverse of <see cref="Euler"/>, each angle in 0..360.</summary>
    public static Vector3 ToAngles(this Quaternion rotation)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        var upright = MathF.Abs(m.M32) < 0.99999f;
        var x = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        var y = upright ? MathF.Atan2(m.M31, m.M33) : MathF.Atan2(-m.M13, m.M11);
        var z = upright ? MathF.Atan2(m.M12, m.M22) : 0;
        return new Vector3(Repeat(x * ToDegrees, 360), Repeat(y * ToDegrees, 360), Repeat(z * ToDegrees, 360));
    }

    /// <summary>The rotation that points +z along <paramref name="forward"/> without rolling.</summary>
    public static Quaternion LookRotation(Vector3 forward) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(forward.X, forward.Z), MathF.Atan2(-forward.Y, forward.XZ().Length()), 0);

    /// <summary>Zero stays zero, where the class library gives not-a-number.</summary>
    public static Vector3 Normalized(this Vector3 v) => v.LengthSquared() > 1e-10f ? Vector3.Normalize(v) : Vector3.Zero;

    public static Vector2 Normalized(this Vector2 v) => v.LengthSquared() > 1e-10f ? Vector2.Normalize(v) : Vector2.Zero;

    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);

    public static Vector2 XZ(this Vector3 v) => new(v.X, v.Z);
}
