namespace Tideward.Tests;

/// <summary>A test of parts of the UI kit on a canvas of their own, in the running game.</summary>
public abstract class KitTest : GameTest
{
    private readonly Node canvas;

    protected KitTest() => canvas = new Node("Canvas").Add<Canvas>().Node;

    /// <summary>Spawns the template named View and gives a component of it, once it has started.</summary>
    protected T Show<T>(string view) where T : class
    {
        Assets.Add("test.view", view);
        var node = Assets.Load<Template>("View")!.Spawn(canvas);
        Frames();
        return node.GetBelow<T>()!;
    }
}
