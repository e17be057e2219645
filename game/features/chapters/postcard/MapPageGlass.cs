namespace Tideward.Features.Chapters;

/// <summary>Frosted glass behind a page: a small still of what a camera sees, stretched over it.</summary>
public sealed class MapPageGlass : Component
{
    private const int NarrowFrames = 25;
    private const float NarrowStep = 200;

    /// <summary>Pixels of the screen to one of the still, each way.</summary>
    public int size = 16;

    public Camera camera = null!;
    public Box maskImage = null!;
    public RawImage backgroundImage = null!;

    private RenderTexture? still;

    public void RefreshBackground(RawImage img)
    {
        still?.GiveBack();
        still = RenderTexture.Borrow(Screen.Width / size, Screen.Height / size);
        Run(SetSprite(img, still));
    }

    /// <summary>Draws the mask together, and then runs the action.</summary>
    public IEnumerator<Wait> Narrow(Action? action)
    {
        for (var frame = 0; frame < NarrowFrames; frame++)
        {
            maskImage.Size -= new Vector2(NarrowStep);
            yield return Wait.Frame;
        }

        action?.Invoke();
    }

    protected override void OnDestroy() => still?.GiveBack();

    private IEnumerator<Wait> SetSprite(RawImage image, RenderTexture picture)
    {
        yield return Wait.For(CameraBlurGrab.GrabCameraTexture(camera, picture));
        backgroundImage.Texture = image.Texture = picture;
        backgroundImage.Color = image.Color = Color.White;
    }
}
