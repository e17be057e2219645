namespace Tideward.UI;

/// <summary>
/// A screen or pop-up: a plain object that owns one view and its logic. Pages are made by the framework, one per class;
/// see game/ui/README.md for the order of their hooks.
/// </summary>
public abstract partial class OLUIPage
{
    public string name;
    public int id = -1;
    public UIType type;
    public UIMode mode;
    public UICollider collider;
    public bool destoryOnDisable;

    /// <summary>Closing leads to the home page instead of the page from which the player has come.</summary>
    public bool returnToMainPage;

    /// <summary>The view's template is not kept in the resource cache.</summary>
    public bool isTemp;

    /// <summary>Not counted among the open pop-ups.</summary>
    public bool isFake;

    public string uiPath = "";

    /// <summary>Further trees whose machines play the hide animation with the view.</summary>
    public readonly List<Node> subGameObjects = [];

    /// <summary>The next hide skips its animation.</summary>
    public bool disableHideAnim;

    /// <summary>Runs once, when the page is disabled or destroyed.</summary>
    public Action? closeHandler;

    private object? knownSituation;

    /// <summary>Since the view was last drawn.</summary>
    private bool hasChanged;

    protected OLUIPage(UIType type, UIMode mode, UICollider collider)
    {
        this.type = type;
        this.mode = mode;
        this.collider = collider;
        name = GetType().Name;
    }

    /// <summary>The root of the view, once it is built.</summary>
    public Node? gameObject { get; private set; }

    /// <summary>What the page was shown with.</summary>
    public object? data { get; set; }

    public bool isActived { get; private set; }
    public bool isHiding { get; private set; }

    /// <summary>Whether it is shown, and no page is still moving.</summary>
    public bool IsIdle =>
        IsOnScreen && isActived && !waitLoadPageNames.Contains(GetType()) && waitForAnim == 0
        && !OLUIRoot.Create().hidingTransition.isRunning
        && gameObject!.Get<StateMachine>()?.Current() is not { Name: ViewMotion.Show, NormalizedTime: < 1 };

    /// <summary>
    /// Lists without which the page cannot be built. They are asked for, after <see cref="StartLoad"/>, unless that was done
    /// before. If one is refused, the player stays where she was.
    /// </summary>
    protected virtual OperationCode[] Needs => [];

    /// <summary>
    /// What the page shows that changes by itself, or in a window over it: an order under way, energy, whether something is over.
    /// Null if nothing does. Once it is another, the page <see cref="Follow"/>s.
    /// </summary>
    public virtual object? Situation => null;

    /// <summary>Whether the page shows something that is otherwise by now.</summary>
    internal bool IsOutdated => isActived && hasChanged;

    /// <summary>Whether the back key ignores this pop-up while any other is open.</summary>
    protected virtual bool YieldsBackKey => false;

    private static CriManager Sound => Game.instance.criManager;

    private bool IsOnScreen => gameObject is { ActiveInTree: true };

    private bool CoversOthers => mode is UIMode.HideOther or UIMode.DisableOther;

    /// <summary>Whether a click there would close the window in front: most of the picture, around what has to be read.</summary>
    internal static bool IsAroundWindow(Box box) =>
        GetLastPage() is { CoversOthers: false, collider: UICollider.Normal, OnlyTells: false, gameObject: { } view }
        && box.Node.IsWithin(view)
        && ScreenQuery.VisibleRect(box) is var part && part.Width * part.Height > Screen.Width * Screen.Height / 2;

    public bool isActive() => isActived || gameObject is { IsGone: false, Active: true };

    public override string ToString() => $">Name:{name},ID:{id},Type:{type},ShowMode:{mode},Collider:{collider}";

    /// <summary>Once, when the view has been built.</summary>
    public virtual void Awake(Node view)
    {
        foreach (var canvas in view.GetAllBelow<Canvas>())
            canvas.Camera ??= canvas.InWorld ? null : OLUIRoot.Instance?.uiCamera;
    }

    /// <summary>At every show, after <see cref="Active"/>.</summary>
    public virtual void Refresh() { }

    /// <summary>The back key.</summary>
    public virtual void StepBack() { }

    /// <summary>What the page's red button does, or a tap on a page that only waits for it.</summary>
    public virtual void StepOn() { }

    public virtual void Active() => Enable();

    public virtual void Enable()
    {
        if (!gameObject.IsAlive())
            return;

        // Called back while it still makes room, it would stay as its way out has left it.
        if (isHiding)
            gameObject.Active = false;
        gameObject.Active = true;
        gameObject.MoveToFront();
        isActived = true;
        isHiding = false;
    }

    public virtual void Hide() => HideAndPlayAnim(inHideOldPage: false);

    public virtual void HideWithOutAnim()
    {
        if (!IsOnScreen)
            return;
        isActived = isHiding = false;
        Disable();
        data = null;
    }

    public virtual void Disable()
    {
        if (destoryOnDisable)
        {
            Destory();
            return;
        }

        isHiding = false;
        gameObject?.Active = false;
        NoteChange();
        GiveKeyboardBack();
        RunCloseHandler();
    }

    public virtual void Destory()
    {
        isActived = isHiding = false;
        data = null;
        showing?.Stop();
        gameObject?.Destroy();
        gameObject = null;
        NoteChange();
        GiveKeyboardBack();
        Unregister();
        RunCloseHandler();
    }

    /// <summary>
    /// Shows the present <see cref="Situation"/>. A page that can draw a part of itself anew does only that, so that nothing else
    /// moves.
    /// </summary>
    public virtual void Follow() => ReadAgain();

    /// <summary>
    /// What has changed and is as before again counts, too: the page may have drawn a part of itself anew in between.
    /// </summary>
    internal void NoteSituation()
    {
        if (!isActived || Equals(Situation, knownSituation))
            return;
        knownSituation = Situation;
        hasChanged = true;
    }

    internal void CatchUp()
    {
        hasChanged = false;
        Follow();
    }

    /// <summary>Every frame while the view is active.</summary>
    public virtual void Update() { }

    /// <summary>
    /// A page without music of its own leaves on what is heard. After a battle or a story that is nothing: then it takes that of the
    /// nearest page behind it.
    /// </summary>
    public virtual void PlayBGM()
    {
        if (Sound.GetPageBGM(this) is not null)
        {
            if (!Sound.IsPlayBGM(this))
                Sound.Play(this);
        }
        else if (CoversOthers && !IsPassing && !Sound.HasMusic)
        {
            var behind = Visits.FindLast(visit => Sound.PageMusic.ContainsKey(visit.Page.Name));
            if (behind is not null)
                Sound.Play(PageOf(behind.Page));
        }
    }

    /// <summary>The view does not appear while this holds: the answer to <see cref="StartLoad"/> is still out.</summary>
    public virtual bool IsLoading() => false;

    /// <summary>The cover over a full-screen page stays while this holds.</summary>
    public virtual bool IsWaiting() => false;

    /// <summary>Before every show, and before the caller's own adjustments.</summary>
    protected virtual void Reset()
    {
        disableHideAnim = returnToMainPage = false;
        closeHandler = null;
    }

    /// <summary>At the start of every show: the place to send requests.</summary>
    protected virtual void StartLoad() { }

    protected virtual void StopBGM()
    {
        if (Sound.GetPageBGM(this) is not null && !Sound.IsPlayBGM(this))
            Sound.Stop(SoundSetting.Music);
    }

    protected virtual void PreLoad() => Game.PreLoad<Template>(uiPath, insertToHead: true);

    /// <summary>A second after the show: the place to preload the pages that this one opens.</summary>
    protected virtual void PreLoadChildren() { }

    /// <param name="inHideOldPage">The page that covers this one disables it, once its cover is up.</param>
    protected void HideAndPlayAnim(bool inHideOldPage)
    {
        if (!IsOnScreen || !isActived)
            return;
        isActived = false;
        isHiding = true;
        data = null;
        Game.instance.Run(PlayHide(disableHideAnim ? [] : [gameObject!, .. subGameObjects], disable: !inHideOldPage));
    }

    private IEnumerator<Wait> PlayHide(Node[] roots, bool disable)
    {
        using var inputLock = OLUIRoot.LockInput();
        waitForAnim++;
        try
        {
            yield return Wait.For(ViewMotion.Play(ViewMotion.Hide, roots));
            if (disable && isHiding)
                Disable();
        }
        finally
        {
            waitForAnim--;
        }
    }

    private void RunCloseHandler()
    {
        var handler = closeHandler;
        closeHandler = null;
        handler?.Invoke();
    }
}

/// <summary>A page whose view has a <typeparamref name="T"/> at its root, which redraws from the page's data.</summary>
public abstract class OLUIPage<T>(UIType type, UIMode mode, UICollider collider) : OLUIPage(type, mode, collider)
    where T : BaseUI
{
    /// <summary>Set when the view has been built.</summary>
    public T ui { get; private set; } = null!;

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<T>() ?? throw new InvalidOperationException($"The view \"{uiPath}\" has no {typeof(T).Name} at its root.");
        ui.page = this;
    }

    public override void Refresh()
    {
        if (IsComingBack)
            ui.ComeBack();
        else
            ui.RefreshData(data);
    }
}
