namespace Tideward.Core;

/// <summary>Distance over time for three kinds of movement.</summary>
public static class MoveMathf
{
    public static float Linear(float t) => t;
    public static float Circle(float t) => MathF.Sin(t);
    public static float Parabolic(float t) => 0.5f * t * t;
}
