namespace Tideward.Battles.Effects;

/// <summary>Keeps an effect at one point of the battle's view, wherever the camera goes.</summary>
public sealed class ScreenFollower : Component
{
    /// <summary>In the world, from that point.</summary>
    public Vector3 offset;

    /// <summary>From 0,0 at the bottom left of the view to 1,1.</summary>
    public Vector2 pos = new(0.5f, 0);

    /// <summary>Units into the scene.</summary>
    public float distance = 50;

    protected override void OnLateStep() => Node.Position = Battle.SceneCamera.ViewportRay(pos).At(distance) + offset;
}
