namespace Tideward.UI;

/// <summary>Keeps a small blurred copy of all that was drawn before its camera, for frosted backgrounds.</summary>
public sealed class CameraBlurGrab : Component
{
    /// <summary>Blurred pictures are a quarter of the screen along each axis.</summary>
    public const int DownSample = 2;

    private const int BlurRounds = 1;

    private static readonly Dictionary<string, CameraBlurGrab> instances = [];

    public string GrabBlurTextureName = "_GrabBlurTexture";
    public int downsample = DownSample;

    [Part(".")] private Camera m_Camera = null!;
    private RenderTexture? rt;
    private int lastAskedFrame;

    /// <summary>The player's frosted-glass setting.</summary>
    public static bool staticEnabled
    {
        get;
        set
        {
            field = value;
            ShaderValues.Global.SetKeyword("GameraBlurGrabDisable", !value);
        }
    } = true;

    /// <summary>Ask for it in every frame that shows it: the picture is kept up to date only while it is used.</summary>
    public RenderTexture? Picture
    {
        get
        {
            lastAskedFrame = Clock.Frame;
            return rt;
        }
    }

    public static RenderTexture BorrowTexture(bool blurred) =>
        RenderTexture.Borrow(Screen.Width >> (blurred ? DownSample : 0), Screen.Height >> (blurred ? DownSample : 0));

    /// <summary>Copies the next frame, from before or after the camera draws.</summary>
    public static IEnumerator<Wait> GrabCameraTexture(Camera camera, RenderTexture rt, bool beforeDraw = true) =>
        camera.Grab(rt, blurRounds: 0, beforeDraw);

    public static IEnumerator<Wait> GrabBlurCameraTexture(Camera camera, RenderTexture rt, bool beforeDraw = true) =>
        camera.Grab(rt, BlurRounds, beforeDraw);

    protected override void OnEnable()
    {
        if (!instances.TryAdd(GrabBlurTextureName, this))
        {
            Log.Error("重复的CameraBlur");
            Enabled = false;
            return;
        }

        m_Camera.BeforeDraw += Grab;
        CreateRT();
    }

    protected override void OnStep()
    {
        if (rt!.Width != Screen.Width >> downsample || rt.Height != Screen.Height >> downsample)
            CreateRT();
    }

    protected override void OnDisable()
    {
        if (rt is null)
            return;
        instances.Remove(GrabBlurTextureName);
        m_Camera.BeforeDraw -= Grab;
        rt.GiveBack();
        rt = null;
    }

    private void CreateRT()
    {
        rt?.GiveBack();
        rt = RenderTexture.Borrow(Screen.Width >> downsample, Screen.Height >> downsample);
        ShaderValues.Global.Set(GrabBlurTextureName, rt);
    }

    private void Grab(Camera camera)
    {
        if (lastAskedFrame == Clock.Frame)
            camera.CopyPicture(rt!, BlurRounds);
    }
}
