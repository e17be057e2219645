namespace Tideward.Engine.Graphics;

/// <summary>One live particle. Angles are in radians, and its age runs from 0 to 1.</summary>
internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float AgePerSecond;
    public float Size;
    public float Angle;
    public float Spin;
}
