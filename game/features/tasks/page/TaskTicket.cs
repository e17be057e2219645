namespace Tideward.Features.Tasks;

/// <summary>One task as a ticket, whose stub is torn off for the reward.</summary>
public sealed class TaskTicket : Component
{
    private const int TearSound = 100330000;
    private const float TearSeconds = 0.4f, Fall = 190, Spin = -38, MoveSeconds = 0.25f;

    private static readonly Color Paper = Palette.Foam, ReadyPaper = Color.FromHex(0xFFF0C4);
    private static readonly Color Waiting = Color.FromHex(0x9FB2CE), Ready = Palette.Buoy;
    private static readonly Color Gone = Palette.Done;

    [Part] public Button btn_GetAward = null!, btn_Go = null!;
    [Part(".")] private Group group = null!;
    [Part] private Image body = null!, stub = null!, edge = null!, kind = null!;
    [Part] private Node ring = null!, clear = null!;
    [Part] private BackPackCell awardItem = null!;
    [Part] private Label lbl_NameTxt = null!, descTxt = null!, progressTxt = null!, extra = null!;
    [Part] private Row Words = null!;
    [Part("descTxt")] private Fitter descRoom = null!;
    [Part] private Meter slider = null!;
    [Part("slider/Fill")] private Image fill = null!;

    public bool IsReady { get; private set; }

    /// <param name="task">What is on it.</param>
    /// <param name="choose">Told when its button is pressed.</param>
    public void Show(TaskEntry task, Action<TaskTicket, TaskEntry> choose)
    {
        IsReady = task.State == RewardGetState.Completed;
        var isTaken = task.State == RewardGetState.Received;
        Tweens.StopAll(stub);
        (stub.Box.At, stub.Node.LocalAngles, stub.Alpha) = (stub.Box.At with { Y = 0 }, default, 1);
        group.Alpha = isTaken ? 0.55f : 1;
        body.Color = stub.Color = IsReady ? ReadyPaper : Paper;
        edge.Color = IsReady ? Ready : isTaken ? Gone : Waiting;
        kind.Sprite = Game.Load<Sprite>(task.Icon);
        kind.Hidden = kind.Sprite is null;
        ring.Active = IsReady;
        clear.Active = isTaken;

        awardItem.ShowDropItem(task.Reward[0].Id, task.Reward[0].Count);
        extra.Text = string.Join(
            "  ", task.Reward.Skip(1).Select(more => $"+{more.Count} {DatasManager.Get<ItemData>(more.Id)?.Name}"));
        (lbl_NameTxt.Text, descTxt.Text) = (task.Title, task.Text);
        descRoom.Limit = new(Words.Box.Width - Words.Gap - lbl_NameTxt.PreferredWidth, float.MaxValue);
        slider.Value = (float)task.Done / task.Target;
        fill.Sprite = Game.Load<Sprite>(task.State == RewardGetState.Uncompleted ? "ui_bar_glass" : "ui_bar_hp");

        // What the clock finishes has no count.
        progressTxt.Text = task is { Door: null, Target: 1 } ? "" : $"{task.Done} / {task.Target}";

        btn_GetAward.Node.Active = IsReady;
        btn_Go.Node.Active = task.State == RewardGetState.Uncompleted && task.Door is not null;
        btn_GetAward.OnClick = btn_Go.OnClick = _ => choose(this, task);
    }

    /// <summary>Fetches the reward, tears off the stub, and shows what it was. Then the list closes up.</summary>
    /// <param name="task">What is on this ticket.</param>
    /// <param name="list">The list in which it hangs.</param>
    /// <param name="fill">Refreshes that list.</param>
    /// <param name="claimed">Runs as soon as the server has agreed.</param>
    public IEnumerator<Wait> Claim(TaskEntry task, LoopList list, Action fill, Action? claimed = null)
    {
        using (OLUIRoot.LockInput())
        {
            var request = task.Claim();
            yield return request;
            if (!request.IsSuccess())
                yield break;
            claimed?.Invoke();
            yield return Wait.For(Tear());
        }

        AwardAlertPage.closeBack = () => CloseUp(list, fill);
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    /// <summary>The tickets of a list go to their new places.</summary>
    public static void CloseUp(LoopList list, Action fill)
    {
        list.CacheOldIndex(task => ((TaskEntry)task).Id);
        fill();
        list.PlayCellMoveAnim(null, MoveSeconds);
    }

    protected override void OnCreate() => btn_Go.LockFunction = RewardRow.TryLeave;

    /// <summary>The stub falls, and takes the button along.</summary>
    private IEnumerator<Wait> Tear()
    {
        Game.Play(TearSound);
        btn_GetAward.Node.Active = ring.Active = false;
        Tween.To(0, 1, TearSeconds, done =>
        {
            stub.Box.At = stub.Box.At with { Y = -Fall * done * done };
            stub.Node.LocalAngles = new Vector3(0, 0, Spin * done);
            stub.Alpha = 1 - done * done;
        }).On(stub).InRealTime();
        yield return Wait.RealSeconds(TearSeconds);
    }
}
