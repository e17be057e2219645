namespace Tideward.Media;

/// <summary>A sun that grows as the camera turns to it, and keeps its place on screens of any shape.</summary>
public sealed class SunFlare : Component
{
    private const float ReferenceAspect = 16f / 9;

    /// <summary>
    /// Degrees between it and the middle of the view: within the first it is largest, beyond the second smallest.
    /// </summary>
    public float minAngle = 30, maxAngle = 50;

    public float minScale = 10000, maxScale = 20000;

    /// <summary>On a screen of 16:9.</summary>
    public Vector3 basePosition = new(-3472, 5805, 15734);

    /// <summary>For each unit of aspect ratio beyond that.</summary>
    public Vector3 ScreenRationOffest = new(-5000, 0, 0);

    /// <summary>Without one, the main camera.</summary>
    [Part(Optional = true)] private Camera? targetCamera = null;

    protected override void OnLateStep()
    {
        Node.LocalPosition = basePosition + ScreenRationOffest * (Screen.Aspect - ReferenceAspect);
        if ((targetCamera ?? Camera.Main) is not { } camera)
            return;
        var angle = Maths.Angle(Node.Position - camera.Node.Position, camera.Node.Forward);
        Node.LocalScale = new Vector3(Maths.Lerp(maxScale, minScale, Maths.InverseLerp(minAngle, maxAngle, angle)));
    }
}

/// <summary>Lets the streaks of the screen volume beside it run from where its node is seen.</summary>
public sealed class SunShaftFollow : Component
{
    /// <summary>In viewport units.</summary>
    public Vector2 offest;

    [Part(".")] private ScreenVolume volume = null!;

    /// <summary>Without one, the main camera.</summary>
    [Part(Optional = true)] private Camera? targetCamera = null;

    protected override void OnLateStep()
    {
        volume.Enabled = LocalStorage.Shows(LocalStorage.sunShaft);
        if ((targetCamera ?? Camera.Main) is { } camera)
            volume.Centre = camera.WorldToViewport(Node.Position).XY() + offest;
    }
}

/// <summary>Beams that a low sun sends across the picture. They sway a little, as if something passed in front of it.</summary>
public sealed class SunShafts : Component
{
    private const float SwayDegrees = 2.5f, SwaySeconds = 9;

    protected override void OnLateStep()
    {
        foreach (var shaft in Node.Children)
            shaft.Active = LocalStorage.Shows(LocalStorage.sunShaft);
        Node.LocalAngles = new(0, 0, SwayDegrees * MathF.Sin(Clock.TimeWithin(SwaySeconds) * MathF.Tau / SwaySeconds));
    }
}
