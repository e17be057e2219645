namespace Tideward.Engine.Tests.UI;

/// <summary>
/// A test with a canvas that covers the window. Without content, a Chinese character is one em wide and others half.
/// </summary>
public abstract class ViewTest : WorldTest
{
    protected ViewTest()
    {
        var camera = new Node("Camera").Add(new Camera { Orthographic = true });
        Canvas = new Node("Canvas").Add(new Canvas { Camera = camera });
    }

    protected Canvas Canvas { get; }

    /// <summary>Spawns the template named View and lets it settle.</summary>
    protected Node Show(string view)
    {
        Assets.Add("test.view", view);
        var node = Assets.Load<Template>("View")!.Spawn(Canvas.Node);
        Frames();
        return node;
    }

    protected T Part<T>(string name) where T : class => Canvas.Node.FindDeep(name)!.Get<T>()!;

    protected Node Part(string name) => Canvas.Node.FindDeep(name)!;

    protected void AssertCovers(string name, float x, float y, float width, float height)
    {
        var rect = Part<Box>(name).ScreenRect;
        Assert.Equal(new Vector4(x, y, width, height), Vector4.Round(new Vector4(rect.X, rect.Y, rect.Width, rect.Height)));
    }
}
