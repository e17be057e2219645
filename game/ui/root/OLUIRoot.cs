namespace Tideward.UI;

/// <summary>The one root of all pages: their layers and cameras, the transitions between them, and the lock on input.</summary>
public sealed partial class OLUIRoot : Component
{
    /// <summary>Pop-ups that are not pages, counted in and out by their owners.</summary>
    public int popupExCount;

    /// <summary>Requests for the blur behind a layer, from what is not a page.</summary>
    public int popupBlurEx, normalBlurEx;

    [Stored] private Template showFloatWordOBJs = null!;
    [Part("UICamera")] private CameraBlurGrab uiCameraBlurGrab = null!;
    [Part("popupCamera")] private CameraBlurGrab popupCameraBlurGrab = null!;
    [Part] private OLUITransitionAnimator transitionAnimator = null!;

    private ShowFloatWords? showFloatWords;
    private Node scene = null!;

    public static OLUIRoot? Instance { get; private set; }

    [Part] public Node normalRoot { get; private set; } = null!;
    [Part] public Node fixedRoot { get; private set; } = null!;
    [Part] public Node popupRoot { get; private set; } = null!;

    /// <summary>Above all pages: touch effects, floating words, the waiting indicator.</summary>
    [Part] public Node guiScreenRoot { get; private set; } = null!;

    [Part] public Camera uiCamera { get; private set; } = null!;
    [Part] public Camera fixedCamera { get; private set; } = null!;
    [Part] public Camera popupCamera { get; private set; } = null!;
    [Part] public Camera guiScreenCamera { get; private set; } = null!;
    [Part] public HidingTransition hidingTransition { get; private set; } = null!;

    /// <summary>Pop-ups that are open now. Whoever has just been shown counts already.</summary>
    public int popupCount
    {
        get
        {
            var count = 0;
            for (var i = 0; i < OLUIPage.allPages.Count; i++)
                count += OLUIPage.allPages[i] is { type: UIType.PopUp, isFake: false } page && page.isActive() ? 1 : 0;
            return count;
        }
    }

    /// <summary>The scenery that a page has loaded behind itself.</summary>
    public Node? SceneObj { get; set; }

    /// <summary>The root. It lives below the game's own, so this starts the game when it is not running.</summary>
    public static OLUIRoot Create() =>
        Instance ?? Game.instance.Node.GetBelow<OLUIRoot>()
        ?? throw new InvalidOperationException("The content has no \"UIRoot\".");

    public Node? LayerOf(UIType type) => type switch
    {
        UIType.Normal => normalRoot,
        UIType.Fixed => fixedRoot,
        UIType.PopUp => popupRoot,
        _ => null,
    };

    public int GetAllPopupObjCount() => popupCount + popupExCount;

    public void PlayAnimation(UIPageAnimType animationType, Action? evt) => transitionAnimator.PlayAnimation(animationType, evt);

    public void AnimationEnd() => transitionAnimator.AnimationEnd();

    public void ShowFloatWords(string message, Color color, WordType wordType, float speed)
    {
        showFloatWords ??= showFloatWordOBJs.Spawn<ShowFloatWords>(guiScreenRoot);
        showFloatWords.ShowWords(message, color, wordType, speed);
    }

    public IEnumerator<Wait> CreateScene(string sceneName)
    {
        if (SceneObj.IsAlive())
            yield break;
        var arrived = false;
        Game.Load<Template>(sceneName, template => (SceneObj, arrived) = (template?.Spawn(scene), true));
        yield return Wait.Until(() => arrived);
    }

    public void UnLoadUnusedScene()
    {
        if (!SceneObj.IsAlive())
            return;
        SceneObj.Destroy();
        SceneObj = null;
        Game.UnloadUnusedAssets();
    }

    protected override void OnEnable()
    {
        Instance = this;
        scene = new Node("Scene") { KeepAcrossScenes = true };
    }

    protected override void OnDisable()
    {
        scene.Destroy();
        if (Instance == this)
            Instance = null;
    }

    protected override void OnStep()
    {
        var (normalBlur, popupBlur) = (normalBlurEx, popupBlurEx);
        for (var i = 0; i < OLUIPage.allPages.Count; i++)
        {
            var page = OLUIPage.allPages[i];
            if (!page.isActive())
                continue;
            var blur = page.collider == UICollider.Normal ? 1 : 0;
            normalBlur += page.type == UIType.Normal ? blur : 0;
            popupBlur += page.type == UIType.PopUp ? blur : 0;
        }

        uiCameraBlurGrab.Enabled = normalBlur > 0 && CameraBlurGrab.staticEnabled;
        popupCameraBlurGrab.Enabled = popupBlur > 0 && CameraBlurGrab.staticEnabled;
    }
}
