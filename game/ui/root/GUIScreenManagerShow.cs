namespace Tideward.UI;

/// <summary>The indicator that shows, and holds input off, while the game waits for the server.</summary>
public sealed class GUIScreenManagerShow
{
    private static GUIScreenManagerShow? _instance;

    private Node? loadingUI;
    private IDisposable? inputLock;
    private bool locked;

    static GUIScreenManagerShow() => World.Resetting += () => _instance = null;

    public static GUIScreenManagerShow instance => _instance ??= new GUIScreenManagerShow();

    public bool isShow => inputLock is not null;

    public static void LoadingWaitUI() => instance.SetVisible(true);

    public static void CloseLoadingUI() => instance.SetVisible(false);

    /// <summary>True pins the indicator on, so that nothing but a call with false hides it.</summary>
    public static void FocusShow(bool bl)
    {
        instance.locked = false;
        instance.SetVisible(bl);
        instance.locked = bl;
    }

    public void SetVisible(bool v)
    {
        if (locked || isShow == v)
            return;
        if (v && !loadingUI.IsAlive())
            loadingUI = Game.Load<Template>("GUIScreen_LoadingUI")?.Spawn(OLUIRoot.Create().guiScreenRoot);
        inputLock?.Dispose();
        inputLock = v ? OLUIRoot.LockInput() : null;
        loadingUI?.Active = v;
    }
}
