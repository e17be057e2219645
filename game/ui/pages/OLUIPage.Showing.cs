namespace Tideward.UI;

// The registry of pages, and the way of one from the request to the screen.
public abstract partial class OLUIPage
{
    private const float PreloadDelay = 1;
    private const int FaultText = 10010684;
    private const string HomePage = "MainPage";

    private static readonly List<OLUIPage> Registered = [];

    private Routine? showing;

    static OLUIPage()
    {
        World.Resetting += ClearAllPage;
        World.Resetting += ForgetStrokes;
    }

    /// <summary>Hears of every page as its show begins (false) and when it is shown (true).</summary>
    public static event Action<OLUIPage, bool>? Showed;

    /// <summary>In the order they were first shown.</summary>
    public static IReadOnlyList<OLUIPage> allPages => Registered;

    /// <summary>The classes whose show is under way.</summary>
    public static HashSet<Type> waitLoadPageNames { get; } = [];

    /// <summary>Page animations in progress; no view appears while there are any.</summary>
    public static int waitForAnim { get; set => field = Math.Max(value, 0); }

    /// <summary>Lets the next show go ahead of running page animations.</summary>
    public static bool skipWaitForAnim { get; set; }

    /// <param name="pageData">Becomes the page's <see cref="data"/>.</param>
    /// <param name="callback">Runs when the page is shown.</param>
    /// <param name="initCallBack">Adjusts the page before its view exists.</param>
    /// <param name="unique">False opens a further page of a class that is open already.</param>
    public static void ShowPage<T>(
        object? pageData = null,
        Action? callback = null,
        Action<T>? initCallBack = null,
        UIPageAnimType animType = UIPageAnimType.Fade,
        bool unique = true)
        where T : OLUIPage, new()
    {
        if (Prepare(typeof(T), unique) is not T page)
            return;
        initCallBack?.Invoke(page);
        page.Open(pageData, new Showing(callback, animType));
    }

    /// <summary>Shows a page by its name in the page table, or by its class's, which needs no tables.</summary>
    public static void ShowPage(
        string name,
        Action? callback = null,
        object? pageData = null,
        UIPageAnimType animType = UIPageAnimType.Fade,
        bool onlyEnable = false,
        bool unique = true)
    {
        if (TypeCatalog.Find(PageData.Find(name)?.PageType ?? name, typeof(OLUIPage)) is { } pageClass)
            Prepare(pageClass, unique)?.Open(pageData, new Showing(callback, animType, onlyEnable));
        else
            Log.Error("t == null");
    }

    public static OLUIPage? GetUIPage(Type pageClass)
    {
        var page = FindRegistered(pageClass);
        if (page is null)
            Log.Info($"    不要太在意，木有PAGE   {pageClass.Name}");
        return page;
    }

    public static T? GetUIPage<T>(bool includeInactive = false)
        where T : OLUIPage => FindRegistered(typeof(T)) is T page && (includeInactive || page.isActive()) ? page : null;

    public static bool IsUIPageActive(params ReadOnlySpan<Type> pageClasses)
    {
        foreach (var pageClass in pageClasses)
        {
            if (FindRegistered(pageClass)?.isActive() == true)
                return true;
        }

        return false;
    }

    public static void PreLoadPage<T>()
        where T : OLUIPage, new() => new T().PreLoad();

    public static void PreLoadPageChildren<T>()
        where T : OLUIPage, new() => new T().PreLoadChildren();

    public static void KeepAnimatorState(Node root, bool keep)
    {
        foreach (var machine in root.GetAllBelow<StateMachine>(includeInactive: true))
            machine.KeepState = keep;
    }

    public static void KeepParticleSystemState(Node root)
    {
        foreach (var particles in root.GetAllBelow<Particles>())
            particles.PlayOnEnable = false;
    }

    private static OLUIPage? FindRegistered(Type pageClass)
    {
        foreach (var page in Registered)
        {
            if (page.GetType() == pageClass)
                return page;
        }

        return null;
    }

    private static OLUIPage Construct(Type pageClass) => (OLUIPage)Activator.CreateInstance(pageClass)!;

    private static OLUIPage? Prepare(Type pageClass, bool unique)
    {
        if (waitLoadPageNames.Contains(pageClass))
        {
            Log.Info($"{pageClass.Name}  pageName 已经在加载中。。。。。 ");
            return null;
        }

        // A page that is closing is ended now. Otherwise the end of its hiding would take the new show's handlers, or the page
        // itself.
        if (unique && FindRegistered(pageClass) is { isHiding: true } leaving
            && (leaving.destoryOnDisable || leaving.closeHandler is not null))
            leaving.Disable();

        var page = (unique ? FindRegistered(pageClass) : null) ?? Construct(pageClass);
        page.Reset();
        return page;
    }

    private void Open(object? pageData, Showing how)
    {
        if (FindRegistered(GetType()) is null)
            Registered.Add(this);
        Arrive(pageData, how);
        StopBGM();
        showing = OLUIRoot.Create().Run(Show(how));
    }

    private IEnumerator<Wait> Show(Showing how)
    {
        using var inputLock = OLUIRoot.LockInput();

        // Kept, since the game may end on the way: to ask for the root then would start another one.
        var root = OLUIRoot.Create();
        var opening = new Opening(how, IsOnScreen, CoversOthers && IsComingBack && isActived);
        waitLoadPageNames.Add(GetType());
        try
        {
            yield return Wait.For(Fetch(opening));
            if (!opening.IsOff)
                yield return Wait.For(MakeRoom(opening));
            if (opening.IsOff)
                yield break;

            // It would keep the views of all pages that have ever been on it.
            wayBefore = [];
            Build(opening);
            yield return Wait.For(Uncover(opening));
        }
        finally
        {
            // Also when the page failed or was destroyed on the way: the screen must not stay covered.
            waitLoadPageNames.Remove(GetType());
            opening.Built?.Destroy();
            NoteChange();
            if (FadesIn(how))
                root.hidingTransition.StartHideAnim();
            if (how.AnimType == UIPageAnimType.BlackScreen)
                root.AnimationEnd();
        }

        Game.instance.CallDelayEvent(PreloadDelay, gameObject, PreLoadChildren);
        yield return Wait.Frame;
    }

    private bool FadesIn(Showing how) => CoversOthers && how.AnimType == UIPageAnimType.Fade;

    /// <summary>What the page needs comes while the one below is still shown.</summary>
    private IEnumerator<Wait> Fetch(Opening opening)
    {
        StartLoad();
        var lists = Lists.Fetch(Needs);
        yield return lists;
        if (lists.IsRefused)
        {
            StayBelow();
            opening.IsOff = true;
            yield break;
        }

        var needsView = (!gameObject.IsAlive() || (opening.ReadsAgain && destoryOnDisable)) && uiPath.Length > 0;
        opening.Template = needsView ? Game.Load<Template>(uiPath, isTemp) : null;
        if (needsView && opening.Template is null)
        {
            Log.Error($"{name} cannot be shown: its view \"{uiPath}\" is missing.");
            UGUITools.ShowFloatWords($"{DataTools.GetLanguageString(FaultText)} ({uiPath})");
            StayBelow();
            opening.IsOff = true;
        }

        if (opening.Template is not { } template || opening.IsOff)
            yield break;

        // A picture that comes late would hold up a frame.
        yield return template.Prepare();

        // To build a page takes as long as to fill it, so each has a frame of its own. A black screen takes its time anyway,
        // and what reads anew stands there until it is replaced.
        if (FadesIn(opening.How) && !opening.ReadsAgain)
        {
            opening.Built = template.Build(OLUIRoot.Create().LayerOf(type));
            yield return Wait.Frame;
        }
    }

    /// <summary>What lies below goes, unless the player has gone elsewhere meanwhile.</summary>
    private IEnumerator<Wait> MakeRoom(Opening opening)
    {
        var (root, how) = (OLUIRoot.Create(), opening.How);
        if (how.AnimType == UIPageAnimType.BlackScreen)
        {
            waitForAnim++;
            root.PlayAnimation(how.AnimType, () => waitForAnim--);
        }

        // The old page goes as one picture, before any part of it moves; the page does not wait for the animations that its
        // parts play behind that.
        if (FadesIn(how) && !opening.WasOnScreen)
        {
            yield return Wait.For(root.hidingTransition.StartAnim(stopAtStart: true));
            skipWaitForAnim |= waitForAnim == 0;
        }

        // Not before: the ways between the pages would leave while the page below still waits for the next one.
        Showed?.Invoke(this, false);
        PopNode();
        yield return Wait.Until(() => (waitForAnim == 0 || skipWaitForAnim) && !IsLoading());
        if (opener is not null && opener != Here)
        {
            // The player has left the page on which this window was to open.
            StayBelow();
            opening.IsOff = true;
        }
        else if (CoversOthers && Here?.Page == GetType() && LeaveEnded(how.Callback))
        {
            if (!gameObject.IsAlive())
                Unregister();
            opening.IsOff = true;
        }
        else if (CoversOthers)
        {
            DisableHidingNodes();
        }
    }

    private void Build(Opening opening)
    {
        if (opening.ReadsAgain)
            PutAway();

        // What is typed from now on is not meant for the page below. The new view may take the keyboard as it is built.
        if (type != UIType.Fixed)
            Pointer.Focus = null;
        if (opening.Template is null)
            return;

        // The page counts as open when all its parts are there, and not while they are created.
        var view = opening.Built ?? opening.Template.Build(OLUIRoot.Create().LayerOf(type));
        view.Active = true;
        (gameObject, opening.Built) = (view, null);
        Awake(view);
    }

    private IEnumerator<Wait> Uncover(Opening opening)
    {
        Appear(opening.How.OnlyEnable);
        if (type != UIType.Fixed && opening.How.Leaving != 0 && gameObject.IsAlive())
        {
            hasComeByItself = !IsCalled;
            Lull.Begin(gameObject, isCalled: !hasComeByItself);
        }

        if (opening.ReadsAgain)
            ViewMotion.SkipShow(gameObject!);
        yield return Wait.Until(() => !CoversOthers || !IsWaiting());

        waitLoadPageNames.Remove(GetType());
        PlayBGM();
        Showed?.Invoke(this, true);
        BringWindowsBack();
        opening.How.Callback?.Invoke();
    }

    private void Appear(bool onlyEnable)
    {
        skipWaitForAnim = false;
        takesPaymentByKey = !Input.LastPressWasKey;
        if (onlyEnable && isActived)
        {
            gameObject?.Active = true;
        }
        else
        {
            Active();
            Refresh();
            if (IsComingBack)
                notes?.PutBack(gameObject!);
            (knownSituation, hasChanged) = (isActived ? Situation : null, false);
        }

        notes = null;
        PageEffectProgressor.CheckNewOpenedPageEffect();
    }

    /// <summary>What listens, plays or waits in a view that reads anew ends, as it does when another page covers it.</summary>
    private void PutAway()
    {
        var handler = closeHandler;
        closeHandler = null;
        if (destoryOnDisable)
            gameObject?.Destroy();
        else
            Disable();
        closeHandler = handler;
    }

    /// <summary>For a show that ends before anything has moved.</summary>
    private void StayBelow()
    {
        if (!gameObject.IsAlive())
            Unregister();
        if (NeedsBack)
        {
            Visits.Clear();
            Visits.AddRange(wayBefore);
        }

        GetTopPage()?.PlayBGM();
    }

    private void Unregister() => Registered.Remove(this);

    /// <param name="OnlyEnable">The view was only switched off, and comes back as it was.</param>
    /// <param name="Leaving">Null for a way onward. Else the player comes back here, and has left so many pages.</param>
    /// <param name="Notes">Of a window that comes back with its page.</param>
    private readonly record struct Showing(
        Action? Callback, UIPageAnimType AnimType, bool OnlyEnable = false, int? Leaving = null, ViewNotes? Notes = null);

    /// <summary>A page on its way to the screen, as far as it has come.</summary>
    /// <param name="How">As it was asked for.</param>
    /// <param name="WasOnScreen">It has only been covered.</param>
    /// <param name="ReadsAgain">It stands there, and is replaced by what it has read anew.</param>
    private sealed record Opening(Showing How, bool WasOnScreen, bool ReadsAgain)
    {
        public Template? Template { get; set; }

        public Node? Built { get; set; }

        /// <summary>It was refused, or nobody waits for it any more.</summary>
        public bool IsOff { get; set; }
    }
}
