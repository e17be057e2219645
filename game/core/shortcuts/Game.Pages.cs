namespace Tideward.Core;

// The root object's part in the interface: the queue of alerts, the back key, and transitions that outlive pages.
public sealed partial class Game
{
    public const string LoginScene = "LoginScene";

    private const string TransitionHolder = "DialogTransitionParent";
    private const float SceneFadeSeconds = 1.5f;

    public readonly Queue<GeneralAlertData> alertQueue = [];

    /// <summary>The session has ended, and an alert is about to say so: everything that covers the screen must go.</summary>
    public event Action? SessionLost;

    /// <summary>The back key was pressed while no page was there to take it.</summary>
    public event Action? BackLeftOver;

    /// <summary>Tells the player that the session cannot go on; confirming logs out.</summary>
    public static void ShowResetGameAlert(string msg, string? title = "")
    {
        current?.SessionLost?.Invoke();
        Clock.Scale = 1;
        GUIScreenManagerShow.CloseLoadingUI();
        OLUIRoot.ForceActiveEventSystem(true);
        UGUITools.ShowGeneralAlterImmediately(msg, title, okEvent: _ => ResetGame());
    }

    public static void ResetGame() => ServerManager.Logout();

    /// <summary>Starts the game at its title screen, without the logos.</summary>
    public static void OpenLoginScene()
    {
        _ = instance;
        World.LoadScene(LoginScene);
    }

    /// <summary>The game opens no dialog of the system, so the answer is always no. Ask with a general alert.</summary>
    public static bool DisplayDialog(string title, string message, string ok, string cancel) => false;

    /// <summary>Covers the screen, runs <paramref name="action"/> behind the cover and uncovers it.</summary>
    public BlackTransition CreateTransition(
        Action? action, Action? endAction = null, int type = 0, float time = 1, Camera? camera = null, int orderInLayer = 0)
    {
        var root = OLUIRoot.Create().Node;
        var holder = root.Find(TransitionHolder) ?? new Node(TransitionHolder, root);
        var transition = Game.Load<Template>("BlackTransition")!.Spawn<BlackTransition>(holder);
        transition.action = action;
        transition.endAction = endAction;
        transition.type = type;
        transition.time = time;
        transition.camera = camera;
        transition.orderInLayer = orderInLayer;
        return transition;
    }

    public void DestoryTransition() => OLUIRoot.Instance?.Node.Find(TransitionHolder)?.DestroyChildren();

    /// <summary>Freezes the pages' picture and lets it fade slowly; ends when the cover is up.</summary>
    public IEnumerator<Wait> WaitHidingTransitionAnim(Action? action = null)
    {
        var transition = Game.Load<Template>("HidingTransition")!.Spawn<HidingTransition>(OLUIRoot.Create().fixedRoot);
        transition.Node.Name = "temp_HidingTransition";
        transition.SetAction(action);
        transition.SetAutoDestroy();
        transition.SetFadeTime(SceneFadeSeconds);
        return transition.StartAnim(stopAtStart: false);
    }

    /// <summary>Fades in the groups that are registered for a node, after a delay.</summary>
    public IEnumerator<Wait> DelayAlpha(Node obj, float time)
    {
        const int steps = 10;
        if (!UICommonData.bufferGraphicDic.TryGetValue(obj, out var groups))
            yield break;
        for (var step = 0; step <= steps; step++)
        {
            groups.ForEach(group => group.Alpha = (float)step / steps);
            if (step < steps)
                yield return Wait.Seconds(step == 0 ? time : 0.02f);
        }
    }

    /// <summary>Whether the player strikes one of the keys that go on.</summary>
    public static bool GoesOn() => Input.WentDown(Key.Enter) || Input.WentDown(Key.Space) || PadHand.LetsGoOn;

    private void AnswerBackKey()
    {
        var isKey = Input.WentDown(Key.Escape);
        if ((!isKey && !GamepadControl.GetBdown()) || !OLUIRoot.IsEventSventSystemEnabled())
            return;
        if (OLUIPage.GetLastPage() is { } page)
        {
            Engine.Scenes.Log.Info($"LastPage = {page}");
            if (OLUIPage.AnswersKeys)
                page.AnswerBack();
        }
        else if (isKey)
        {
            // The pad's button has a meaning of its own where no page is open.
            using var deed = Deed.Begin();
            BackLeftOver?.Invoke();
        }
    }

    private static void AnswerOnwardKeys()
    {
        if (!GoesOn())
            return;
        if (OLUIPage.TakesStrokes)
            OLUIPage.GetLastPage()?.GoOn();
        OLUIPage.NoteStroke();
    }

    private void ShowNextAlert()
    {
        if (alertQueue.Count == 0
            || OLUIRoot.Instance is null
            || OLUIPage.waitLoadPageNames.Contains(typeof(GeneralAlertPage))
            || OLUIPage.GetUIPage<GeneralAlertPage>() is not null)
            return;
        var alert = alertQueue.Dequeue();
        using var goingOn = alert.Deed.GoOn();
        OLUIPage.ShowPage<GeneralAlertPage>(alert);
    }
}
