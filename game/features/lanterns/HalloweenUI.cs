/*
 * Drives the lantern event page. RefreshData starts the day's chapter if it is due and clicks a
 * tab; the tab action set in OnCreate stores the index in pageType, closes the story list and runs
 * SwitchView, which fills either the task list or the rivers. Claimed tasks and sent lanterns are
 * handed SwitchView as their callback, so coins, dots and lists are redrawn in one place. The
 * story list is no tab of its own: ShowStories lays it over whichever is chosen.
 */
using Tideward.Features.Tasks;

namespace Tideward.Features.Lanterns;

/// <summary>
/// Three rivers, on which the player sends out one lantern after the other, the tasks that bring paper and candles, and a story in
/// seven boats.
/// </summary>
public sealed class HalloweenUI : BaseUI
{
    private const int TaskTab = 0;

    [Part] private Button btn_Back = null!, btn_Story = null!;
    [Part] private ToggleTools typePageBtns = null!;
    [Part] private Node[] panelList = [];
    [Part] private LoopList taskLoopList = null!;
    [Part] private LanternRiver[] rivers = [];
    [Part] private CoinCount[] coins = [];
    [Part] private Node storyPanel = null!, storyContent = null!, newPoint = null!, storyPoint = null!;
    [Part] private Button storyItem = null!;

    /// <summary>
    /// Index into panelList, kept so that a page shown without a number returns to the last tab. It
    /// starts at 1 because 0 holds the tasks.
    /// </summary>
    private int pageType = 1;

    /// <summary>How many of the day's tasks wait to be claimed.</summary>
    public static int TasksDone =>
        DataCenter.Data.protoGhostMissions.Values.Count(task => task.RewardState == RewardGetState.Completed);

    /// <summary>Whether the list of stories is open.</summary>
    public override object? Place
    {
        get => storyPanel.Active ? nameof(storyPanel) : null;
        // The value is not read: assigning anything opens the list.
        set => ShowStories(true);
    }

    public override void RefreshData(object? data)
    {
        LanternStory.TellToday(ShowNews);
        // Data that is not an int falls back to pageType. The click is forced because the wanted
        // tab may already be the current one, and its content must still be redrawn.
        typePageBtns.Click(data as int? ?? pageType, force: true);
    }

    /// <summary>The list of stories goes first.</summary>
    public void StepBack()
    {
        if (storyPanel.Active)
            ShowStories(false);
        else
            btn_Back.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_Story.OnSwitch = _ => ShowStories(!storyPanel.Active);
        typePageBtns.SetAction(_ =>
        {
            pageType = typePageBtns.CurrentIndex;
            storyPanel.Active = false;
            SwitchView();
        });
        taskLoopList.DataChangeCallback = (cell, task) => cell.Get<TaskTicket>()!.Show((TaskEntry)task, Choose);
        // A river calls Sent twice for one lantern: when it leaves, so that the coins are counted
        // again at once, and when its gift has arrived, so that the next good is offered.
        foreach (var river in rivers)
            (river.Sent, river.Lacked) = (SwitchView, () => typePageBtns.Click(TaskTab));
    }

    /// <summary>What can be claimed comes first, and what was claimed last.</summary>
    private static List<TaskEntry> Tasks() =>
    [
        .. from task in DataCenter.Data.protoGhostMissions.Values
           let row = DatasManager.TryGet1<RevozudDailyData>(task.Id)
           where row is not null
           orderby task.Id
           let entry = new TaskEntry(row.ID, row.DailyMissionName, row.DailyMissionDesc, Math.Min(task.Process, row.Target),
               row.Target, task.RewardState, [.. Goods.In(row.ItemReward)], () => ServerManager.GetGhostMissionReward([row.ID]))
           { Door = row.RevozudDailyMissionType.Door() }
           orderby entry.Rank
           select entry,
    ];

    private void SwitchView()
    {
        foreach (var (tab, panel) in panelList.Index())
            panel.Active = tab == pageType;
        Array.ForEach(coins, coin => coin.Refresh());
        ShowNews();
        if (pageType == TaskTab)
            taskLoopList.data = Tasks();
        else
            RefreshShopItem();
    }

    private void ShowNews()
    {
        newPoint.Active = TasksDone > 0;
        storyPoint.Active = LanternStory.LacksBeginning;
    }

    private void RefreshShopItem()
    {
        var goods = ShopUI.GetShopDataList(LanternRiver.Stall);
        // Goods count their rivers from 1 in Array, the index from 0: rivers[0] gets the goods
        // with Array 1.
        foreach (var (river, each) in rivers.Index())
            each.Show([.. goods.Where(good => good.Array == river + 1)]);
    }

    private void Choose(TaskTicket ticket, TaskEntry task)
    {
        // Only a completed task is claimed, in a routine that gets SwitchView to redraw the page.
        // Others lead through their door, and without one the tap does nothing.
        if (task.State == RewardGetState.Completed)
            Run(ticket.Claim(task, taskLoopList, SwitchView));
        else if (task.Door is { } door)
            Doors.Open(door);
    }

    /// <summary>The chapters of the days to come are boats without a light.</summary>
    private void ShowStories(bool isShown)
    {
        storyPanel.Active = isShown;
        if (!isShown)
            return;
        // The boats are built anew at each opening; without this they would pile up.
        storyContent.DestroyChildren();
        if (LanternStory.Day < 0)
        {
            Log.Error("活动未开启");
            return;
        }

        foreach (var (day, chapter) in LanternStory.Chapters.Index())
        {
            var boat = UGUITools.CloneUIGameObject(storyItem, storyContent);
            // Days count from 0: on day 2, boats 0, 1 and 2 are lit and can be tapped, and the
            // later ones stay dark.
            var isOpen = LanternStory.Day >= day;
            boat.Node.Require<Label>("lbl_NameTxt").Text = chapter.Title;
            (boat.Node.Find("Lit")!.Active, boat.Node.Find("Off")!.Active) = (isOpen, !isOpen);
            boat.Interactable = isOpen;
            boat.OnClick = _ => LanternStory.Tell(chapter.Scene, ShowNews);
        }
    }
}
