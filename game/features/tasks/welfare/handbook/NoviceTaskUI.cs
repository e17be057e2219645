/*
 * Runs the newcomer's handbook, in which the server's list of task records holds one chapter at a
 * time. The first record gives both the chapter and its state: accept, work through the tasks,
 * take the prize, turn the page. Dialogue and page turns run as a single routine, started by Tell,
 * which stops the one before. Claims run beside it and pass their next step to the award alert, to
 * be done when that closes. SpeechBubble shows the words of either speaker.
 */
namespace Tideward.Features.Tasks;

public sealed class NoviceTaskTab() : WelfareTab(RechargeActivePageName.NoviceTask, nameof(NoviceTaskUI))
{
    private const byte HandbookOpen = 1;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// Tests one bit, so other functions in the same value do not matter.
    /// </summary>
    public override bool IsOpen => (Model.User.FunctionVal & HandbookOpen) != 0;

    /// <summary>
    /// Besides a finished task, the dot shows for chapter states that wait for the player: a prize
    /// to take, a chapter to accept, or a page to turn.
    /// </summary>
    public override bool IsLit => Model.protoRookieTasks.Any(task =>
        (task.FirstState == RookieTaskState.Progress && task.SecondState == RewardGetState.Completed)
        || task.FirstState is RookieTaskState.Completed or RookieTaskState.WaitAccept or RookieTaskState.Received);

    /// <summary>The prize of a chapter is left to the player, since the page turns with it.</summary>
    public override Func<HttpManager.Operation>? NextClaim => Model.protoRookieTasks.FirstOrDefault(task =>
        (task.FirstState, task.SecondState) == (RookieTaskState.Progress, RewardGetState.Completed)) is { Id: var ready }
        ? () => ServerManager.GetRookieTaskReward(ready)
        : null;
}

/// <summary>
/// The newcomer's handbook. On its left page two pilots act a chapter, on its right lie the chapter's tasks. When all are done,
/// the chapter pays its prize, and the page turns.
/// </summary>
public sealed class NoviceTaskUI : RAUI
{
    private const int ChapterText = 10070408;
    private const int TurnSound = 100310000, TickSound = 100330000;
    private const float TurnSeconds = 0.45f, FixedSeconds = 0.3f;

    [Part] private Label chapterNumber = null!, chapterName = null!, chapterCount = null!, prizeName = null!, processText = null!;
    [Part] private Image backgroundSpriteRenderer = null!, first = null!, second = null!;
    [Part] private SpeechBubble firstBubble = null!, secondBubble = null!;
    [Part] private Button reviewButton = null!, talk = null!, btn_prize = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Meter progress = null!;
    [Part] private Node receiveEffect = null!;
    [Part("leaves")] private Group leaves = null!;
    [Part] private NoviceTaskTask[] tasks = [];

    /// <summary>
    /// The running scene. Tell replaces it and OnDisable stops it, so two scenes never write to the
    /// bubbles at once.
    /// </summary>
    private Routine? story;
    /// <summary>
    /// Carries a tap from the button to the line that Say is waiting on.
    /// </summary>
    private bool isTapped;

    private static List<ProtoRookieTask> Records => DataCenter.Data.protoRookieTasks;

    /// <summary>
    /// Null while there are no records; RefreshWindow then leaves the page as it is.
    /// </summary>
    private static RookieTaskData? Chapter =>
        Records.FirstOrDefault() is { } record ? DatasManager.Get<RookieTaskData>(record.Id) : null;

    /// <summary>
    /// Needs at least one record, so check Chapter first where the list may be empty.
    /// </summary>
    private static RookieTaskState State => Records[0].FirstState;

    /// <summary>
    /// Picks up where the player left off: a chapter not yet accepted opens with its dialogue, and
    /// one whose prize was taken goes on to the page turn. In other states only the two short lines
    /// are spoken.
    /// </summary>
    public override void RefreshWindow()
    {
        if (Chapter is null)
            return;
        ShowChapter();
        Tell(State switch
        {
            RookieTaskState.WaitAccept => Accept(),
            RookieTaskState.Received => Turn(),
            _ => null,
        });
    }

    /// <summary>
    /// Dialogue comes first, since an open line holds up the scene; then the chapter's prize, then
    /// the first finished task.
    /// </summary>
    public override void StepOn()
    {
        if (talk.Node.Active)
            talk.Press();
        else if (btn_prize.Node.Active)
            btn_prize.Press();
        else
            tasks.FirstOrDefault(task => task.IsReady)?.receiveButton.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        talk.OnClick = _ => isTapped = true;
        // Replays the opening dialogue without accepting anything again.
        reviewButton.OnClick = _ => Tell(Say(Chapter!.RookieTaskChat1));
        btn_prize.OnClick = _ => Run(TakePrize());
    }

    protected override void OnDisable() => story?.Stop();

    /// <summary>
    /// A skin without a row asks for the pilot with id 0.
    /// </summary>
    private static Sprite? SmallOf(int skin) => SmallPilot.Of(DatasManager.Get<GirlSkinData>(skin)?.GirlId ?? 0);

    private void ShowChapter()
    {
        var chapter = Chapter!;
        // The highest chapter number serves as the count, which relies on chapters being numbered
        // from 1 without gaps.
        var all = DatasManager.Gets<RookieTaskData>().Max(row => row.RookieTaskID);
        chapterNumber.Text = DataTools.GetLanguageString(ChapterText, DataTools.GetChinaeseNummber(chapter.RookieTaskID));
        chapterName.Text = chapter.Chapter;
        chapterCount.Text = $"CHAPTER {chapter.RookieTaskID} OF {all}";
        backgroundSpriteRenderer.Sprite = Game.Load<Sprite>(chapter.RookieTaskBackground);
        (first.Sprite, second.Sprite) = (SmallOf(chapter.RookieTaskSpine), SmallOf(chapter.RookieTaskSpine2));
        var (id, count) = (chapter.RookieTaskTarget[0], chapter.RookieTaskTarget[1]);
        backPackCell.ShowDropItem(id, count);
        prizeName.Text = DataTools.GetItemName(id);
        ShowTasks();
    }

    private void ShowTasks()
    {
        // Finished tasks come first, then open ones, then those already paid, each group by
        // number. Zip stops at the shorter side, so a surplus of lines or tasks is ignored.
        var sorted = Records.Select(record => (record, Row: DatasManager.Get<RookieTaskData>(record.Id)!))
            .OrderByDescending(task => task.record.SecondState == RewardGetState.Completed)
            .ThenByDescending(task => task.record.SecondState == RewardGetState.Uncompleted)
            .ThenBy(task => task.Row.RookieTaskNum);
        foreach (var (line, task) in tasks.Zip(sorted))
            line.Show(task.record, task.Row, State == RookieTaskState.Progress, () => Run(Claim(line, task.record)));
        // Progress counts rewards taken, not tasks done: with 3 of 8 taken the bar stands at 0.375
        // even if a fourth is ready.
        var taken = Records.Count(record => record.SecondState == RewardGetState.Received);
        progress.Value = (float)taken / Records.Count;
        processText.Text = $"{taken} / {Records.Count}";
        receiveEffect.Active = btn_prize.Node.Active = State == RookieTaskState.Completed;
        rechargeActiveUI.RefreshNewPoints();
    }

    private IEnumerator<Wait> Claim(NoviceTaskTask line, ProtoRookieTask record)
    {
        var request = ServerManager.GetRookieTaskReward(record.Id);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        Game.Play(TickSound);
        // The lock covers only the tick, and is gone when the alert opens.
        using (OLUIRoot.LockInput())
            yield return Wait.For(line.Tick());
        // Sorting waits until the alert closes, so the ticked line does not jump away under the
        // animation.
        AwardAlertPage.closeBack = ShowTasks;
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    private IEnumerator<Wait> TakePrize()
    {
        var request = ServerManager.GetRookieTaskIDReward();
        yield return request;
        if (!request.IsSuccess())
            yield break;
        ShowTasks();
        // The farewell dialogue and the page turn start only once the alert is closed.
        AwardAlertPage.closeBack = () => Tell(Turn());
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    /// <summary>After what is told, the two say their lines for a running chapter.</summary>
    private void Tell(IEnumerator<Wait>? scene)
    {
        // Stops the old scene even if the page is hidden and no new one may start.
        story?.Stop();
        if (Node.ActiveInTree)
            story = Run(Play(scene));
    }

    private IEnumerator<Wait> Play(IEnumerator<Wait>? scene)
    {
        if (scene is not null)
            yield return Wait.For(scene);
        // The chapter is read after the scene, which may have turned the page to another one.
        // Fewer than two lines means that nobody speaks.
        if (Chapter is not { RookieTaskChat2: [var one, var other, ..] })
            yield break;
        firstBubble.Say(DatasManager.Get<NormalChatData>(one)!.Chat);
        yield return Wait.RealSeconds(FixedSeconds);
        secondBubble.Say(DatasManager.Get<NormalChatData>(other)!.Chat);
    }

    private IEnumerator<Wait> Accept()
    {
        // The chapter is accepted only after the whole dialogue has been tapped through; leaving
        // earlier means hearing it again next time.
        yield return Wait.For(Say(Chapter!.RookieTaskChat1));
        var request = ServerManager.AcceptRookieTask();
        yield return request;
        if (request.IsSuccess())
            ShowTasks();
    }

    /// <summary>The next chapter; behind the last one there is nothing more.</summary>
    private IEnumerator<Wait> Turn()
    {
        // The closing lines must be spoken before the new list is fetched, since that can replace
        // the chapter they belong to.
        yield return Wait.For(Say(Chapter!.RookieTaskChat3));
        var request = ServerManager.GetRookieTaskList();
        yield return request;
        if (!request.IsSuccess())
            yield break;
        // No new chapter is waiting, so the whole page is refreshed and the turn is left out.
        if (State != RookieTaskState.WaitAccept)
        {
            rechargeActiveUI.RefreshWindow();
            yield break;
        }

        Game.Play(TurnSound);
        using (OLUIRoot.LockInput())
        {
            // The leaves fade out for 0.225 seconds, the content changes while they are invisible,
            // and they fade in for as long again.
            leaves.FadeTo(0, TurnSeconds / 2).InRealTime();
            yield return Wait.RealSeconds(TurnSeconds / 2);
            firstBubble.Hush();
            secondBubble.Hush();
            ShowChapter();
            leaves.FadeTo(1, TurnSeconds / 2).InRealTime();
            yield return Wait.RealSeconds(TurnSeconds / 2);
        }

        // Waited for here and not passed to Tell, which would stop the very routine that is
        // running this.
        yield return Wait.For(Accept());
    }

    /// <summary>Shows one line after another; a tap brings the next.</summary>
    private IEnumerator<Wait> Say(int[] lines)
    {
        // Clears what an earlier scene left standing before the first line appears.
        firstBubble.Hush();
        secondBubble.Hush();
        talk.Node.Active = true;
        try
        {
            foreach (var line in lines.Select(id => DatasManager.Get<NormalChatData>(id)!))
            {
                // Parameter 1 gives the line to the first pilot, any other value to the second.
                var (speaker, other) = line.Parameter == 1 ? (firstBubble, secondBubble) : (secondBubble, firstBubble);
                other.Hush();
                speaker.Say(line.Chat);
                // Reset for each line, so a tap made earlier cannot skip the new one.
                isTapped = false;
                yield return Wait.Until(() => isTapped);
            }
        }
        finally
        {
            // Also runs when the scene ends early through an exception or by being disposed, so
            // the tap button does not stay behind.
            talk.Node.Active = false;
        }
    }
}

/// <summary>A bubble that grows above the speaker.</summary>
public sealed class SpeechBubble : Component
{
    private const float Seconds = 0.2f;

    [Part(".")] private Box box = null!;
    [Part(".")] private Group group = null!;
    [Part] private Label words = null!;

    public void Say(string text)
    {
        words.Text = text;
        // Growth tweens are tied to the group, so this ends one still running before the new one
        // sets the size.
        Tweens.StopAll(group);
        group.Alpha = 1;
        Tween.To(0.6f, 1, Seconds, size => box.Swell = size).On(group).Eased(Ease.OutBack).InRealTime();
    }

    public void Hush()
    {
        Tweens.StopAll(group);
        // Hides by alpha alone; the node stays active and the next Say grows the box from 0.6
        // again.
        group.Alpha = 0;
    }

    /// <summary>
    /// Keeps the bubble unseen until its first line.
    /// </summary>
    protected override void OnCreate() => group.Alpha = 0;
}
