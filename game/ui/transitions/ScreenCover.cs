namespace Tideward.UI;

/// <summary>What the transitions share: a picture over the screen that is grabbed from a camera and fades in real time.</summary>
public abstract class ScreenCover : Component
{
    /// <summary>A long frame, as when the page behind is built, must not swallow the fade.</summary>
    private const float LongestStep = 0.05f;

    [Part(".", Optional = true)] public RawImage photo = null!;

    /// <summary>Holds a fade where it is.</summary>
    public bool stop;

    private RenderTexture? texture;

    /// <summary>From the moment in which it hides everything until it has faded.</summary>
    private bool isVeil;

    /// <summary>Whether it hides everything behind it. Its fade then waits until the page behind has settled.</summary>
    protected bool HidesAll
    {
        get;
        set
        {
            if (field != value)
                Rendering.Covers += value ? 1 : -1;
            field = value;
            if (value)
                Veil(true);
        }
    }

    /// <param name="withOwn">Whether the picture has what this camera itself draws, and not only what lies behind that.</param>
    protected IEnumerator<Wait> Freeze(Camera camera, bool blur, bool withOwn = false)
    {
        var picture = BorrowPicture(blur);
        yield return Wait.For(blur
            ? CameraBlurGrab.GrabBlurCameraTexture(camera, picture, beforeDraw: !withOwn)
            : CameraBlurGrab.GrabCameraTexture(camera, picture, beforeDraw: !withOwn));
        ShowPicture();
    }

    protected IEnumerator<Wait> Fade(float from, float to, float seconds)
    {
        photo.Alpha = from;
        if (HidesAll)
            yield return Wait.For(Rendering.Settle());
        HidesAll = false;
        while (photo.Alpha != to)
        {
            yield return Wait.Frame;
            FadeStep(to, seconds);
        }
    }

    protected RenderTexture BorrowPicture(bool blur)
    {
        Clear();
        return texture = CameraBlurGrab.BorrowTexture(blur);
    }

    protected void ShowPicture()
    {
        photo.Texture = texture;
        photo.Color = Color.White;
        photo.Enabled = true;
    }

    protected void FadeStep(float to, float seconds)
    {
        if (!stop)
            photo.Alpha = Maths.MoveTowards(photo.Alpha, to, MathF.Min(Clock.RealDelta, LongestStep) / seconds);
    }

    protected void Clear()
    {
        HidesAll = false;
        Veil(false);
        photo.Enabled = false;
        photo.Texture = null;
        texture?.GiveBack();
        texture = null;
    }

    protected override void OnCreate() => Clear();

    protected override void OnDisable() => Clear();

    private void Veil(bool value)
    {
        if (isVeil != value)
            Lull.Veils += value ? 1 : -1;
        isVeil = value;
    }
}
