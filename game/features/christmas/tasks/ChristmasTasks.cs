/*
 * Lists the tasks by state and lets the player fetch a die, go to where a task is done, or
 * exchange the tasks for new ones. Refresh sorts the missions and gives each ChristmasTask its
 * record and the Claim callback. Claim and the exchange both end in ShowGains, which shows the
 * award page first if anything was gained and then runs ShowChange. That redraws the list here
 * before it raises Changed, since the board's Refresh, which listens, does not redraw the tasks.
 */
using Tideward.Features.Items;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Christmas;

/// <summary>Today's tasks, each for a die.</summary>
public sealed class ChristmasTasks : Component
{
    private const int RefreshText = 12318, FreeText = 10060117;

    /// <summary>A die was fetched, or diamonds spent.</summary>
    public Action? Changed;

    [Part] private Node taskScrollRect = null!, taskTemplate = null!;
    [Part] private Label taskProcessText = null!, taskRefreshCrystalCostText = null!;
    [Part] private Button refreshTaskButton = null!;

    /// <summary>
    /// Worked out anew at each read from the number of refreshes so far, so the button asks for the
    /// price that holds at the tap.
    /// </summary>
    private static int Cost => SoupBoard.RefreshCost(DataCenter.Data.protoChristmas!.ReFreshCount);

    /// <summary>What can be fetched comes first, and what was fetched last.</summary>
    public void Refresh()
    {
        if (DataCenter.Data.protoChristmasMissions.Count == 0)
        {
            Log.Error("DataCenter.Data.protoChristmasMissions empty");
            return;
        }

        // Completed tasks come before uncompleted ones and the rest come last, by ID within each
        // group: completed 9, uncompleted 2 and received 1 stand in the order 9, 2, 1.
        var tasks = DataCenter.Data.protoChristmasMissions.Values
            .OrderBy(task => task.RewardState switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 })
            .ThenBy(task => task.Id).ToList();
        while (taskScrollRect.Children.Count < tasks.Count)
            UGUITools.CloneUIGameObject(taskTemplate, taskScrollRect);
        foreach (var (index, entry) in taskScrollRect.Children.Index())
        {
            entry.Active = index < tasks.Count;
            if (entry.Active)
                entry.Get<ChristmasTask>()!.Show(tasks[index], Claim);
        }

        taskProcessText.Text = $"{tasks.Count(task => task.RewardState == RewardGetState.Received)}/{tasks.Count}";
        refreshTaskButton.Price = Payment.Of(Goods.Diamonds(Cost));
        taskRefreshCrystalCostText.Text = Cost > 0 ? $"{Cost}" : "";
    }

    protected override void OnCreate() => refreshTaskButton.OnClick = _ => CurrencyExchangeAlert.AskToPay(
        Cost, Cost > 0 ? GetLanguageString(RefreshText, Cost) : GetLanguageString(FreeText),
        () => ServerManager.RefreshChristmasMission().successAction = _ => ShowGains());

    private void Claim(int task) => ServerManager.GetChristmasMissionReward([task]).successAction = _ =>
    {
        if (!DataCenter.Data.protoChristmasMissions.ContainsKey(task))
            Log.Error("刷新后找不到之前的数据ID了");
        ShowGains();
    };

    /// <summary>New tasks too bring what the old ones had earned.</summary>
    private void ShowGains()
    {
        // With nothing to show, the list is redrawn at once. Otherwise the redraw waits until the
        // award page closes.
        if (DataCenter.Data.protoView.Count == 0)
        {
            ShowChange();
            return;
        }

        AwardAlertPage.closeBack = ShowChange;
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    private void ShowChange()
    {
        // The server's answer or the closing of the award page can come after this component is
        // gone, and its nodes must not be touched then.
        if (IsGone)
            return;
        Refresh();
        Changed?.Invoke();
    }
}

/// <summary>A task: a tap fetches its die, or leads to where it is done.</summary>
public sealed class ChristmasTask : Component
{
    /// <summary>
    /// The mark in a task's description that Show replaces with the row's Param: with a Param of 5,
    /// it reads 5.
    /// </summary>
    private const string Number = "？？？";

    [Part(".")] private Button receiveButton = null!;
    [Part] private Label DescriptionText = null!, ProcessText = null!;
    [Part] private Node rewardImage = null!, done = null!;
    [Part] private Image reward = null!;

    public void Show(ProtoChristmasMission task, Action<int> claim)
    {
        if (DatasManager.Get<ChristmasTaskData>(task.Id) is not { } row)
            return;
        DescriptionText.Text = row.Description.Replace(Number, $"{row.Param}", StringComparison.Ordinal);
        ProcessText.Text = $"{task.Process}/{row.ExParam}";
        rewardImage.Active = task.RewardState == RewardGetState.Completed;
        done.Active = task.RewardState == RewardGetState.Received;
        reward.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(row.Award[0]) ?? "");
        receiveButton.Interactable = !done.Active;
        receiveButton.OnClick = _ =>
        {
            // Read at the tap, from what Show set last: a completed task is claimed, and an
            // uncompleted one leads away if TryLeave allows it. Received tasks have their button
            // disabled above.
            if (rewardImage.Active)
                claim(task.Id);
            else if (RewardRow.TryLeave())
                GoTo(row.ChristmasTaskType);
        };
    }

    private static void GoTo(ChristmasTaskType kind)
    {
        // The first row of this kind decides. A kind without a row opens nothing, and a Param of 0
        // means that the page gets no data.
        var way = Array.Find(DatasManager.Gets<ChristmasTaskPageData>(), page => page.ChristmasTaskType == kind);
        if (way is not null)
            OLUIPage.ShowPage(way.PageName, pageData: way.Param != 0 ? way.Param : null);
    }
}
