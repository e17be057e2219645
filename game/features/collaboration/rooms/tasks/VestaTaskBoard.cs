/*
 * Shows one kind of task as a board that folds and unfolds, with a cell for each task. Its owner
 * calls Fill with the tasks and Unfold with the wanted state; a tap on the board just raises
 * Chosen, and the owner answers by unfolding this board and folding the others. Each
 * ReawardListCell draws its task and starts the claim.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>A board with one kind of task. Folded it shows only its name, and how many rewards wait there.</summary>
public sealed class VestaTaskBoard : Component
{
    private const float FoldSeconds = 0.3f, OpenWidth = 760, FoldedWidth = 144;

    [Part(".")] private Button button = null!;
    [Part(".")] private Box box = null!;
    [Part] private LoopList loop = null!;
    [Part("list")] private Group list = null!;
    [Part("folded")] private Group folded = null!;
    [Part] private Node numImage = null!;
    [Part] private Label numTx = null!;

    /// <summary>
    /// Set by the owner. The board does not open itself, since it does not know the others that
    /// must fold.
    /// </summary>
    public Action? Chosen { get; set; }

    public bool IsOpen { get; private set; }

    public void Fill(List<GuestTask> tasks, Action whenClaimed)
    {
        var ready = tasks.Count(task => task.IsReady);
        numImage.Active = ready > 0;
        numTx.SetNumber(ready);
        // In place before the list is assigned, so that cells filled from it already use this
        // handler.
        loop.DataChangeCallback = (cell, task) => cell.Get<ReawardListCell>()!.SetCell((GuestTask)task, whenClaimed);
        loop.data = tasks;
    }

    /// <summary>
    /// Searches the cells of the loop and not the task list. The owner sorts ready tasks to the
    /// front, where the first cells find them.
    /// </summary>
    public void ClaimFirst() =>
        loop.cells.Select(cell => cell.Get<ReawardListCell>()!).FirstOrDefault(cell => cell.IsReady)?.Press();

    public void Unfold(bool isOpen, bool atOnce)
    {
        // State and input change at once, while the width follows over FoldSeconds.
        IsOpen = isOpen;
        button.Enabled = !isOpen;
        list.Hittable = isOpen;
        Tweens.StopAll(box);
        // Starts from the present width, so a board turned round halfway goes on from where it is.
        var (from, to) = (box.Size.X, isOpen ? OpenWidth : FoldedWidth);
        // With nothing to move, Show still runs, because it also sets how clearly the list and the
        // folded name are seen.
        if (atOnce || from == to)
            Show(to);
        else
            Tween.To(from, to, FoldSeconds, Show).Eased(Ease.OutCubic).On(box).InRealTime();
    }

    protected override void OnCreate() => button.OnClick = _ => Chosen?.Invoke();

    private void Show(float width)
    {
        box.Size = box.Size with { X = width };
        // Runs from 0 when folded to 1 when open. At width 452 it is 308 / 616 = 0.5, and both
        // groups are half visible.
        var share = (width - FoldedWidth) / (OpenWidth - FoldedWidth);
        (list.Alpha, folded.Alpha) = (share, 1 - share);
    }
}

/// <summary>A task with its rewards. One that is done is a button.</summary>
public sealed class ReawardListCell : Component
{
    private const int TakenText = 10010566;

    [Part] private Label title = null!, desc = null!, stateTx = null!;
    [Part] private Meter slider = null!;
    [Part] private BackPackCell[] backPackItem = [];
    [Part] private Node tickImg = null!, maskBlackImg = null!;
    [Part] private Button btn_claim = null!;

    public bool IsReady { get; private set; }

    public void SetCell(GuestTask task, Action whenClaimed)
    {
        Node.Name = $"Task{task.Row.ID}";
        IsReady = task.IsReady;
        (title.Text, desc.Text) = (task.Row.TaskName, task.Row.TaskDesc);
        stateTx.Text = task.IsTaken ? GetLanguageString(TakenText) : $"{task.Process}/{task.Row.CompleteValue}";
        slider.Value = (float)task.Process / task.Row.CompleteValue;
        GuestAwards.Fill(backPackItem, task.Row.TaskReward, task.IsTaken);
        tickImg.Active = IsReady;
        maskBlackImg.Active = task.IsTaken;
        btn_claim.Node.Active = IsReady;
        // The claim button takes the place of the progress text, so one of the two is shown.
        stateTx.Node.Active = !IsReady;
        // The handler whenClaimed is left to the award page, which gets it as its closeHandler;
        // the claim itself does not call it.
        btn_claim.OnClick = _ => Run(task.Claim(
            () => OLUIPage.ShowPage<VestaAwardAlertPage>(initCallBack: award => award.closeHandler = whenClaimed)));
    }

    public void Press() => btn_claim.Press();
}
