namespace Tideward.UI;

/// <summary>Covers the screen, lets its caller change what is behind, waits for the pages to settle and uncovers it.</summary>
public sealed class BlackTransition : ScreenCover
{
    public Action? action, endAction;
    public Camera? camera;
    public int orderInLayer;

    /// <summary>0 fades through black; any other freezes the picture of <see cref="camera"/>.</summary>
    public int type;

    /// <summary>Seconds of each fade.</summary>
    public float time = 1;

    private readonly Deed deed = Deed.Current;

    [Part(".")] private Canvas canvas = null!;

    /// <summary>The one behind which something changes right now.</summary>
    public static BlackTransition? Changing { get; private set; }

    /// <summary>While something changes behind the black. A page that opens from there needs no black of its own.</summary>
    public static bool IsChanging => Changing is { type: 0 };

    /// <summary>Whether the change behind it has been made.</summary>
    public bool HasCovered { get; private set; }

    protected override void OnStart()
    {
        using var goingOn = deed.GoOn();
        Run(Play());
    }

    private IEnumerator<Wait> Play()
    {
        canvas.Camera = camera ?? OLUIRoot.Create().guiScreenCamera;
        canvas.Order = orderInLayer;
        if (type == 0)
        {
            photo.Color = Color.Black;
            photo.Enabled = true;
        }

        yield return Wait.For(type == 0 ? Fade(0, 1, time) : Freeze(canvas.Camera, blur: false));
        HidesAll = HasCovered = true;
        Changing = this;
        Log.Guard(action);
        Changing = null;
        yield return Wait.Until(() => OLUIPage.waitForAnim == 0 && OLUIPage.waitLoadPageNames.Count == 0);
        yield return Wait.For(Fade(1, 0, time));
        Node.Destroy();
        endAction?.Invoke();
    }
}
