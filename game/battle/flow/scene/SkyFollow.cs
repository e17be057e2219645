namespace Tideward.Battles.Flow;

/// <summary>Lets something in the sky go along with the battle's camera, as if it were endlessly far away.</summary>
public sealed class SkyFollow : Component
{
    private Node? FollowSceneCamera;

    protected override void OnStart() => FollowSceneCamera = World.Find(nameof(GameObjectName.SceneCamera));

    protected override void OnLateStep()
    {
        if (FollowSceneCamera.IsAlive())
            Node.Position = Node.Position with { X = FollowSceneCamera.Position.X };
    }
}
