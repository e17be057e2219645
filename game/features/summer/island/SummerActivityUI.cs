namespace Tideward.Features.Summer;

/// <summary>
/// The front of the beach: who is there today, and the signs that lead to everything else. The stages, the games and the reporter
/// are views of their own over the same beach, and send the camera to where they play.
/// </summary>
public sealed class SummerActivityUI : BaseUI
{
    [Part] public SummerActivityBackground summerActivityBackground = null!;
    [Part] private Button btn_back = null!, btn_help = null!, btn_battle = null!, btn_asuobu = null!, btn_gacya = null!;
    [Part] private Button btn_quest = null!, btn_event = null!, btn_shop = null!, shopButton = null!;
    [Part] private Button tower = null!, cart = null!;
    [Part] private BaseUI UI_3D = null!, UI_2D = null!;
    [Part] private SummerHelp help = null!;
    [Part] private Node pilotParent = null!, views = null!;
    [Part] private Label pilotNameTxt = null!;

    private ActivityListData? currentActivityData;
    private SummerActivityBattle? battle;
    private SummerActivityPlay? play;
    private SummerActivityReporter? reporter;
    private bool inited;

    public SummerActivityBattle Battle => battle ??= Make<SummerActivityBattle>();
    public SummerActivityPlay Play => play ??= Make<SummerActivityPlay>();
    public SummerActivityReporter Reporter => reporter ??= Make<SummerActivityReporter>();

    /// <summary>
    /// The corner with the games may be open, the reporter's, the help, or the stages, which know their own place. A battle has chosen
    /// its own.
    /// </summary>
    public override object? Place
    {
        get => play is { Node.Active: true } ? SummerActivityPage.Play
            : battle is { Node.Active: true } ? SummerActivityPage.Battle
            : reporter is { Node.Active: true } ? nameof(Reporter)
            : help.IsOpen ? nameof(help)
            : null;
        set
        {
            if (IsLedHere)
                return;
            if (value is SummerActivityPage.Play)
                ShowPlay();
            else if (value is nameof(Reporter))
                ShowReporter();
            else if (value is nameof(help))
                help.Open();
            else
                ShowStops();
        }
    }

    /// <summary>Whoever comes from a battle, or to one view of the beach, does not find it as she left it.</summary>
    public bool IsLedHere => page!.data is not null;

    /// <summary>The last stop that is open; the first one while none is.</summary>
    public static ActivityListData? GetCurrentActivityData() =>
        DatasManager.Gets<ActivityListData>().LastOrDefault(row =>
            row.ActivityType is >= ActivityType.Bikini1 and <= ActivityType.Bikini4 && CheckActivityOpen(row) == "")
        ?? EventOpening.GetActivityListData(ActivityType.Bikini1);

    /// <summary>Why it is closed; empty for one that is open.</summary>
    public static string CheckActivityOpen(ActivityListData row)
    {
        row.ActivityOpen(out var reason);
        return reason;
    }

    /// <summary>False after it has told the player why not.</summary>
    public static bool Enter(ActivityListData? row)
    {
        var reason = row is null ? "" : CheckActivityOpen(row);
        if (reason != "")
            UGUITools.Tell(reason);
        return row is not null && reason == "";
    }

    public void Init()
    {
        if (inited)
            return;
        inited = true;
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_battle.OnClick = tower.OnClick = _ => ShowBattle(returnToStage: false);
        btn_asuobu.OnClick = _ => ShowPlay();
        btn_gacya.OnClick = _ => ShowGacya();
        btn_quest.OnClick = _ => ShowQuest();
        btn_event.OnClick = _ => ShowActivities();
        btn_shop.OnClick = cart.OnClick = _ => OLUIPage.ShowPage<SummerShopPage>();
        shopButton.OnClick = _ => ShopPage.OpenAt(ShopUI.ClothesTab);
        btn_help.OnClick = _ => help.Open();
        help.Changed += isOpen => UI_3D.Node.Active = !isOpen;
    }

    public void Show()
    {
        currentActivityData = GetCurrentActivityData();
        summerActivityBackground.LookAt(SummerActivityBackground.Type.Main);
        pilotParent.DestroyChildren();
        pilotNameTxt.Text = "";
        if (currentActivityData is null)
            return;
        if (DatasManager.Gets<BikiniChapterData>().FirstOrDefault(stop => stop.BikiniScene == currentActivityData.ActivityType)
            is { } chapter)
        {
            pilotNameTxt.Text = SummerGuest.Show(chapter.ShowGirl, pilotParent);
        }

        Run(RefreshButtonDot());
        if (LocalUserStorage.firstSummerActivity)
            return;
        LocalUserStorage.firstSummerActivity = true;
        LocalUserStorage.Flush();
        help.Open();
    }

    public void ShowPlay()
    {
        LeaveIsland();
        Play.Show(this);
    }

    public void ShowBattle(bool returnToStage = true) =>
        Run(SummerActivityBattle.ShowRequest(returnToStage ? ReturnToStages : ShowStops));

    /// <summary>To those of the stop that was chosen last, as after a battle. The list has been asked for.</summary>
    public void ReturnToStages()
    {
        ShowStops();
        Battle.ReturnToMe();
    }

    public void ShowGacya()
    {
        var machine = DatasManager.Gets<GacyaData>().FirstOrDefault(row => row.BikiniGacyaType == BikiniGacyaType.Swimsuit2020);
        if (Enter(DatasManager.TryGet1<ActivityListData>(machine?.ActivityID ?? 0)))
            OLUIPage.ShowPage<SummerGacyaPage>();
    }

    public void ShowVolleyball()
    {
        var first = DatasManager.Gets<BeachVolleyballData>().FirstOrDefault();
        if (Enter(DatasManager.TryGet1<ActivityListData>(first?.ActivityID ?? 0)))
            OLUIPage.ShowPage<SummerVolleyBallPage>();
    }

    public void ShowReporter()
    {
        LeaveIsland();
        Reporter.Show(this);
    }

    /// <summary>A view over the beach was closed.</summary>
    public void ReturnToIsland()
    {
        summerActivityBackground.LookAt(SummerActivityBackground.Type.Main);
        UI_3D.Node.Active = UI_2D.Node.Active = true;
        UI_3D.SetVisible(true);
        UI_2D.SetVisible(true);
        Run(RefreshButtonDot());
    }

    /// <summary>The title and the way back are there at once, without their motion.</summary>
    public void ShowButtonBack()
    {
        UI_2D.Node.Active = true;
        UI_2D.Node.Get<StateMachine>()!.Play(ViewMotion.Show, normalizedTime: 1);
    }

    /// <summary>The beach fades away, and takes no press meanwhile.</summary>
    public void Fade() => Run(summerActivityBackground.Fade());

    /// <summary>For a camera that has moved.</summary>
    public void UpdateEffect() => summerActivityBackground.UpdateEffect();

    public void StepBack()
    {
        if (help.IsOpen)
            help.Hide();
        else if (play is { Node.Active: true })
            play.returnButton.Press();
        else if (battle is { Node.Active: true })
            battle.StepBack();
        else if (reporter is { Node.Active: true })
            reporter.ReturnButton.Press();
        else
            btn_back.Press();
    }

    public void StepOn()
    {
        if (help.IsOpen)
            help.Next();
        else if (battle is { Node.Active: true })
            battle.StepOn();
        else if (UI_3D.Node.Active)
            btn_battle.Press();
    }

    private void ShowQuest()
    {
        if (Enter(EventOpening.GetActivityListData(ActivityType.Bikini1)))
            OLUIPage.ShowPage<SummerQuestPage>();
    }

    private void ShowActivities()
    {
        if (Enter(EventOpening.GetActivityListData(ActivityType.Bikini1)))
            OLUIPage.ShowPage<SummerOtherActivitiesPage>();
    }

    private void ShowStops()
    {
        LeaveIsland();
        Battle.Show(this);
    }

    private void LeaveIsland()
    {
        UI_3D.Node.Active = false;
        UI_2D.SetActive(false);
    }

    private IEnumerator<Wait> RefreshButtonDot()
    {
        btn_asuobu.Node.Find("dot")!.Active = SummerActivityReporter.IsPhotoReady;
        var finds = ServerManager.GetWidgetExchangeInfo();
        var tasks = ServerManager.GetBikiniTaskList();
        yield return finds;
        if (finds.IsSuccess())
            btn_event.Node.Find("dot")!.Active = SummerOtherActivitiesPage.CheckDot();
        yield return tasks;
        if (tasks.IsSuccess())
            btn_quest.Node.Find("dot")!.Active = SummerQuestPage.CheckDot();
    }

    private T Make<T>()
        where T : Component => Game.Load<Template>(typeof(T).Name)!.Spawn<T>(views);
}
