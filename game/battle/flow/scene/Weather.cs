namespace Tideward.Battles.Flow;

/// <summary>Rain, dust or steam that follows the camera. The player can switch it off, and then it costs nothing.</summary>
public class Weather : Component, IScriptTarget
{
    /// <summary>It stays away until the stage's script calls <c>Begin</c>.</summary>
    public bool comesLater;

    private float sceneX;

    /// <summary>How far the camera has moved in this frame; a jump counts as none.</summary>
    protected float CameraOffset { get; private set; }

    public bool TryCall(string methodName, Action done)
    {
        if (methodName != "Begin")
            return false;
        comesLater = false;
        done();
        return true;
    }

    protected override void OnLateStep()
    {
        const float jump = 1;
        for (var i = 0; i < Node.Children.Count; i++)
            Node.Children[i].Active = LocalStorage.weather && !comesLater;
        if (Camera.Main is not { } camera)
            return;

        var step = camera.Node.Position.X - sceneX;
        CameraOffset = MathF.Abs(step) > jump ? 0 : step;
        sceneX += step;
        Node.Position = Node.Position with { X = sceneX };
    }
}
