/*
 * Shows one handbook task and plays the tick when its reward is taken. Show fills the line from
 * the server's record and the table row, and sets IsReady, which the handbook page reads to find a
 * line to press. Claiming itself is left to the callback, whose owner runs Tick after success.
 */
namespace Tideward.Features.Tasks;

/// <summary>One line of the handbook: a box to tick, the task, and its reward.</summary>
public sealed class NoviceTaskTask : Component
{
    private const float TickSeconds = 0.3f;

    [Part] public Button receiveButton = null!;
    [Part(".")] private Group canvasGroup = null!;
    [Part] private Label TitleText = null!, DescriptionText = null!, ProcessText = null!, number = null!;
    [Part] private Meter slider = null!;
    [Part("slider/Fill")] private Image fill = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Node rewardImage = null!, rule = null!;
    [Part] private Image tick = null!;

    public bool IsReady { get; private set; }

    public void Show(ProtoRookieTask record, RookieTaskData row, bool isRunning, Action claim)
    {
        var isDone = record.SecondState != RewardGetState.Uncompleted;
        // Set before the rest because the description, the cell's place and the button depend on
        // it. Outside a running chapter a finished task is not ready.
        IsReady = isRunning && record.SecondState == RewardGetState.Completed;
        canvasGroup.Alpha = record.SecondState == RewardGetState.Received ? 0.6f : 1;
        number.Text = $"{row.RookieTaskID}-{row.RookieTaskNum}";
        TitleText.Text = row.Name;
        DescriptionText.Text = DescriptionOf(row);
        ProcessText.Text = $"{record.Process} / {row.RookieTaskPara}";
        slider.Value = (float)record.Process / row.RookieTaskPara;
        fill.Sprite = Game.Load<Sprite>(isDone ? "ui_bar_hp" : "ui_bar_glass");
        backPackCell.ShowDropItem(row.RookieTaskShow[0], row.RookieTaskShow[1]);
        // Moves the reward 82 to the left when the claim button needs the space.
        backPackCell.Node.Get<Box>()!.At = backPackCell.Node.Get<Box>()!.At with { X = IsReady ? -92 : -10 };
        tick.Node.Active = record.SecondState == RewardGetState.Received;
        rewardImage.Active = receiveButton.Node.Active = IsReady;
        rule.Active = !IsReady;
        receiveButton.OnClick = _ => claim();
    }

    /// <summary>
    /// The caller waits for this routine. The button goes at once, while the tick shrinks from
    /// double to normal size.
    /// </summary>
    public IEnumerator<Wait> Tick()
    {
        tick.Node.Active = true;
        receiveButton.Node.Active = false;
        Tween.To(2, 1, TickSeconds, size => tick.Box.Swell = size).On(tick).Eased(Ease.OutCubic).InRealTime();
        yield return Wait.RealSeconds(TickSeconds);
    }

    /// <summary>Beside the button there is only room for what was asked.</summary>
    private string DescriptionOf(RookieTaskData row)
    {
        // A second parameter above 0 replaces the first in the text; progress is still counted
        // against the first.
        var text = string.Format(row.RookieTaskDesc, row.RookieTaskPara2 > 0 ? row.RookieTaskPara2 : row.RookieTaskPara);
        // Keeps the first sentence, with its full stop.
        return IsReady ? text[..(text.IndexOf('。') + 1)] : text;
    }
}
