namespace Tideward.Battles.Flow;

/// <summary>Keeps its node turned as the camera is.</summary>
public sealed class BillBoard : Component
{
    protected override void OnStep()
    {
        if (Game.mainCamera is { } camera)
            Node.Rotation = camera.Node.Rotation;
    }
}
