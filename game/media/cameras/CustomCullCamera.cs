namespace Tideward.Media;

/// <summary>
/// Narrows the camera beside it to a part of the screen, and shifts the first node below it so that what it shows stays where
/// it was.
/// </summary>
public sealed class CustomCullCamera : Component
{
    /// <summary>Its size in shares of the screen, and how far its middle lies from the screen's.</summary>
    public Rect cullRect = new(0, 0, 1, 1);

    /// <summary>World units for a shift by the whole view.</summary>
    public float scale = 111;

    [Part(".")] private Camera mCamera = null!;

    private Node? Container => Node.Children is [var first, ..] ? first : null;

    protected override void OnEnable() => Refresh();

    protected override void OnStep() => Refresh();

    protected override void OnDisable()
    {
        mCamera.ViewRect = new(0, 0, 1, 1);
        Container?.LocalPosition = Vector3.Zero;
    }

    private void Refresh()
    {
        var (x, y, width, height) = (cullRect.X, cullRect.Y, cullRect.Width, cullRect.Height);
        mCamera.ViewRect = new(x + (1 - width) / 2, y + (1 - height) / 2, width, height);
        Container?.Position = Node.Position - new Vector3(x / width, y / height, 0) * scale;
    }
}
