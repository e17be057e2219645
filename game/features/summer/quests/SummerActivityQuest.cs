/*
 * Lists the summer quests and collects their rewards. Refresh sorts the tasks and gives them to
 * the loop, where a SummerQuestCell draws each one and calls back with its id when its award
 * button is pressed. One quest or all the completed ones, both go through Claim, which asks the
 * server, shows the award page and leaves the redraw to that page's callback.
 */
using Tideward.Features.Building;
using Tideward.Features.Recruiting;
namespace Tideward.Features.Summer;

/// <summary>The quests in a list: first those that can be claimed, then those under way, and last those that are done for today.</summary>
public sealed class SummerActivityQuest : BaseUI
{
    private const int Far = 10000;

    [Part] public Button btn_back = null!, btn_allAward = null!;
    [Part] private LoopList loop = null!;
    [Part] private Node nothing = null!;

    /// <summary>
    /// A claimed quest drops out if its BikiniTaskReset is SingleTask; other claimed ones stay and
    /// are sorted last. The query runs anew at each use, so claiming all goes by the states at the
    /// moment of the press.
    /// </summary>
    private static IEnumerable<ProtoBikiniTask> Listed => DataCenter.Data.protoBikiniTask.Values.Where(task =>
        task.RewardState != RewardGetState.Received
        || DatasManager.Get<BikiniTaskData>(task.Id)!.BikiniTaskReset != SummerLine.SingleTask);

    public void Show() => Refresh();

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_allAward.OnClick = _ => Run(Claim(
            [.. Listed.Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)], Refresh));
        // The cell looks the task up again by id, so it draws the state DataCenter holds now. A
        // single claim leaves loop.data as it is, and the quest keeps its place in the list.
        loop.DataChangeCallback = (cell, item) => cell.Get<SummerQuestCell>()!.Show(
            ((ProtoBikiniTask)item).Id, id => Run(Claim([id], loop.Refresh)));
    }

    /// <summary>
    /// The switch binds tighter than the plus, so the state shifts the id: completed 12 gives
    /// -9988, uncompleted 5 stays 5, received 3 gives 10003. The groups stay apart as long as the
    /// ids differ by less than 10000.
    /// </summary>
    private static int PlaceOf(ProtoBikiniTask task) => task.Id + task.RewardState switch
    {
        RewardGetState.Completed => -Far,
        RewardGetState.Received => Far,
        _ => 0,
    };

    private void Refresh()
    {
        List<ProtoBikiniTask> tasks = [.. Listed.OrderBy(PlaceOf)];
        btn_allAward.Interactable = tasks.Exists(task => task.RewardState == RewardGetState.Completed);
        nothing.Active = tasks.Count == 0;
        loop.data = tasks;
    }

    /// <param name="redraw">Runs when the player has looked at what she got.</param>
    private IEnumerator<Wait> Claim(int[] tasks, Action redraw)
    {
        if (tasks.Length == 0)
            yield break;
        var claim = ServerManager.GetBikiniTaskReward(tasks);
        yield return claim;
        if (!claim.IsSuccess())
            yield break;
        // Set before the page is shown, so that the callback is in place by the time the player
        // leaves it.
        AwardAlertPage.closeBack = redraw;
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}

/// <summary>A quest: what it asks, how far it is, and the way to where it is done.</summary>
public sealed class SummerQuestCell : Component
{
    [Part] private BackPackCell clone_item = null!;
    [Part] private Label taskDesc = null!, taskText = null!;
    [Part] private EnableSwitch tags = null!;
    [Part] private Node extras = null!;
    [Part] private Button btn_go = null!, btn_award = null!;
    [Part] private Node clear = null!;
    [Part] private Meter progress = null!;

    public void Show(int id, Action<int> claim)
    {
        var (task, row) = (DataCenter.Data.protoBikiniTask[id], DatasManager.Get<BikiniTaskData>(id)!);
        // The reward must hold at least two numbers, which fill clone_item; Skip(1) keeps that
        // first good from appearing again among the extras.
        clone_item.ShowDropItem(row.BikiniTaskReward[0], row.BikiniTaskReward[1]);
        BackPackCell.Fill(extras, clone_item, [.. Goods.In(row.BikiniTaskReward).Skip(1)]);
        taskDesc.Text = row.BikiniTaskDesc;
        // Progress past the goal is cut to it: 7 of 5 reads 5/5, and the meter gets 1.
        var process = Math.Min(task.Process, row.BikiniTaskPara);
        taskText.Text = $"{process}/{row.BikiniTaskPara}";
        progress.Value = (float)process / row.BikiniTaskPara;
        tags.SetActive(row.BikiniTaskReset);
        tags.Node.Active = task.RewardState != RewardGetState.Received;
        btn_award.Node.Active = task.RewardState == RewardGetState.Completed;
        btn_go.Node.Active = task.RewardState == RewardGetState.Uncompleted && row.PageType > 0;
        clear.Active = task.RewardState == RewardGetState.Received;
        btn_award.OnClick = _ => claim(id);
        btn_go.OnClick = _ => Go(row.PageType);
    }

    protected override void OnCreate() => btn_go.LockFunction = RewardRow.TryLeave;

    /// <summary>
    /// Show hides the button for a PageType of 0 or less, and one above 5 opens nothing, so a new
    /// number in the data needs a case here.
    /// </summary>
    private static void Go(int pageType)
    {
        switch (pageType)
        {
            case 1:
                OLUIPage.ShowPage<SummerActivityPage>(SummerActivityPage.Battle);
                break;
            case 2:
                OLUIPage.ShowPage<RecruitCharapterPage>();
                break;
            case 3:
                OLUIPage.ShowPage<RecruitWidgetPage>();
                break;
            case 4:
                OLUIPage.ShowPage<ExpeditionPage>();
                break;
            case 5:
                OLUIPage.ShowPage<SummerGacyaPage>();
                break;
        }
    }
}
