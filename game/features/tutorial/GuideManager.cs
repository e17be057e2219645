namespace Tideward.Features.Tutorial;

/// <summary>Decides which lesson the screen calls for, shades all but its target, and runs the hints of a battle.</summary>
public sealed class GuideManager : Component
{
    private const int FramesPerCheck = 5;
    private const float ShadeAlpha = 0.315f;
    private const float ShadePerSecond = 1.8f;
    private const float TurnSeconds = 3;

    private static GuideManager? mInstance;

    public readonly List<GuideGroup> groups = [];

    private readonly Courtesy courtesy = new();

    [Part] private UIPolygon background = null!;
    [Part("Content/Guide")] private GuideUI overlay = null!;

    private bool backgroundEnabled;
    private GuideGroup? current;
    private float lastShown = float.NegativeInfinity, lastCheck;
    private Routine? tempGuideCoroutine;

    static GuideManager() => World.Resetting += () => backgroundCanEnabled = true;

    public static GuideManager? instance => mInstance.IsAlive() ? mInstance : null;

    /// <summary>Off while the chart plays its news, which no lesson may darken or talk over.</summary>
    public static bool backgroundCanEnabled { get; private set; } = true;

    /// <summary>A group was selected at the last check.</summary>
    public bool isGuiding { get; private set; }

    /// <summary>A hint is running, and the groups wait.</summary>
    public bool hasTempGuide { get; private set; }

    /// <summary>The hint that waits for what it asks. After that its words may stand for a moment longer.</summary>
    public GuideCommand? AwaitedHint { get; private set; }

    /// <summary>While that hint holds time, no other control acts.</summary>
    public Component? AwaitedControl => AwaitedHint is { stopTime: true } hint ? hint.control : null;

    private static bool IsPopupOpen => OLUIRoot.Instance?.GetAllPopupObjCount() > 0;

    /// <summary>The page before it still fades away above the one that the player is to look at.</summary>
    private static bool IsPageCovered => OLUIRoot.Instance?.hidingTransition.isRunning == true;

    public static void Start()
    {
        Destory();
        Game.Load<Template>("GuideLayer")!.Spawn(Game.instance.Node);
    }

    public static void Destory() => instance?.Node.Destroy();

    /// <summary>Clears <see cref="backgroundCanEnabled"/> until it is disposed.</summary>
    public static IDisposable KeepBright() => new Brightness();

    /// <summary>Shows what a battle's script wants to teach, once there is something to see. If that never comes, it is left out.</summary>
    public IEnumerator<Wait> Teach(StagePartData.BattleGuide hint, Action completeAction)
    {
        while (!BattleHints.IsTimely(hint) && !Battle.IsOutBattle)
            yield return Wait.Frame;
        CreateTempGuide(BattleHints.IsTimely(hint) ? BattleHints.CreatTempGuide(hint) : null, completeAction);
    }

    /// <summary>Shows a hint until the player has done what it asks. A missing hint is complete at once.</summary>
    public void CreateTempGuide(GuideCommand? cmd, Action completeAction)
    {
        tempGuideCoroutine?.Stop();
        tempGuideCoroutine = Run(TempGuide(cmd, completeAction));
    }

    protected override void OnCreate()
    {
        mInstance = this;
        Game.instance.SessionLost += Node.Destroy;
        Node.Get<Canvas>()!.Camera = OLUIRoot.Create().guiScreenCamera;
        groups.AddRange(Lessons.OfAllFeatures());
        foreach (var group in groups)
            group.Restore(DataCenter.Data.User.Guides.GetValueOrDefault(group.id));
    }

    protected override void OnDestroy() => Game.current?.SessionLost -= Node.Destroy;

    protected override void OnStep()
    {
        if (Clock.Frame % FramesPerCheck == 0 && !hasTempGuide)
            UpdateGroups();
        UpdateBackground();
    }

    /// <summary>A step may point at something in a pop-up, but not through another that has opened over it.</summary>
    private static bool IsCovered(GuideCommand cmd)
    {
        if (!IsPopupOpen)
            return cmd.target?.Invoke() is { } target && IsUnderAPage(target);
        if (cmd.hideInPopup)
            return true;
        var front = OLUIPage.GetLastPage()?.gameObject;
        var node = cmd.target?.Invoke();
        while (node is not null && node != front)
            node = node.Parent;
        return node is null;
    }

    /// <summary>Some pages leave the one below them in sight, as a postcard does the chart.</summary>
    private static bool IsUnderAPage(Node target)
    {
        var layer = OLUIRoot.Instance?.LayerOf(UIType.Normal);
        Node? view = target;
        while (view is not null && view.Parent != layer)
            view = view.Parent;
        for (var i = 0; view is not null && i < OLUIPage.allPages.Count; i++)
        {
            if (OLUIPage.allPages[i] is { type: UIType.Normal, gameObject: { } other } page && page.isActive()
                && other.SiblingIndex > view.SiblingIndex)
                return true;
        }

        return false;
    }

    private void UpdateGroups()
    {
        courtesy.Count(overlay.cmd, overlay.target, Clock.RealTime - lastCheck);
        lastCheck = Clock.RealTime;
        courtesy.Look();
        if (Choose() is not { group: { } group } cmd)
        {
            Present(null, shaded: false);
            return;
        }

        group.step = cmd.step;
        var isHidden = cmd.target is null
            || IsCovered(cmd)
            || !backgroundCanEnabled
            || (cmd.hideInEventDisable && (!OLUIRoot.IsEventSventSystemEnabled() || IsPageCovered))
            || GUIScreenManagerShow.instance.isShow;
        Present(isHidden ? null : cmd, !courtesy.IsOver && (group.blackScreenCondition?.Invoke() ?? true));
    }

    /// <summary>
    /// The first lesson that has something to point at. A lesson that has just shown something keeps its turn for a moment, as its
    /// next target may be on its way.
    /// </summary>
    private GuideCommand? Choose()
    {
        var waiting = Clock.RealTime - lastShown < TurnSeconds && current?.MayRun == true ? current : null;
        isGuiding = false;
        if (OLUIPage.GetTopPage()?.OwnPurpose is { IsErrand: true })
            return null;
        for (var turn = 0; turn < 2 * groups.Count; turn++)
        {
            var group = groups[turn % groups.Count];
            if (courtesy.StandsBack(group) != turn >= groups.Count || courtesy.Silences(group) || !group.MayRun)
                continue;
            if (group.SelectCommand() is { } cmd)
            {
                (current, lastShown, isGuiding) = (group, Clock.RealTime, true);
                return cmd;
            }

            // One that waits for something that takes longer holds nobody up.
            if (group == waiting)
            {
                isGuiding = true;
                return null;
            }
        }

        return null;
    }

    private void Present(GuideCommand? cmd, bool shaded)
    {
        overlay.SetDataByGuideCommand(cmd);
        backgroundEnabled = shaded && cmd is { blackScreen: true };
        background.Hittable = cmd is { blockRaycast: true };
    }

    private void UpdateBackground()
    {
        var alpha = Maths.MoveTowards(background.Alpha, backgroundEnabled ? ShadeAlpha : 0, ShadePerSecond * Clock.RealDelta);
        background.Alpha = alpha;
        background.Enabled = alpha > 0 || background.Hittable;
        if (background.Enabled && overlay.cmd is not null)
            background.SetCornersByRectTransform(overlay.mark);
    }

    /// <summary>
    /// It makes room for the pause page and for alerts, whose buttons its shade would cover. Once she has done what it asks, it makes
    /// room for a close-up, too, and can be read to its end after that.
    /// </summary>
    /// <returns>The seconds for which it can be read.</returns>
    private float PresentHint(GuideCommand cmd, bool isAwaited)
    {
        var isHidden = IsPopupOpen || (!isAwaited && Game.battle?.battleUI.closeupManage.HasCloseup() == true);
        Present(isHidden ? null : cmd, shaded: isAwaited);
        background.Hittable &= isAwaited;
        overlay.mark.Node.Active &= isAwaited;
        return isHidden ? 0 : Clock.RealDelta;
    }

    private IEnumerator<Wait> TempGuide(GuideCommand? cmd, Action completeAction)
    {
        if (cmd is not null)
        {
            hasTempGuide = true;
            try
            {
                // The controls that the automatic fight had put away need a frame to come back.
                yield return Wait.Frame;
                if (cmd.stopTime)
                    Game.Pause(cmd);
                AwaitedHint = cmd;
                var readSeconds = 0f;
                while (cmd.HasVisibleTarget && cmd.Holds && readSeconds < cmd.patience)
                {
                    readSeconds += PresentHint(cmd, isAwaited: true);
                    yield return Wait.Frame;
                }

                AwaitedHint = null;
                Game.Resume(cmd);
                while (readSeconds < cmd.readingSeconds && cmd.target?.Invoke() is not null
                    && Game.battle is { levelController.IsOver: false })
                {
                    readSeconds += PresentHint(cmd, isAwaited: false);
                    yield return Wait.Frame;
                }

                Present(null, shaded: false);
            }
            finally
            {
                hasTempGuide = false;
                AwaitedHint = null;
                Game.Resume(cmd);
                cmd.end?.Invoke();
            }
        }

        tempGuideCoroutine = null;
        completeAction();
    }

    private sealed class Brightness : IDisposable
    {
        public Brightness() => backgroundCanEnabled = false;

        public void Dispose() => backgroundCanEnabled = true;
    }
}
