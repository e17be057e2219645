/*
 * Shows the login gifts of the running anniversary, one cell for each day, with buttons to its
 * other offers. RefreshWindow starts Load, which fetches the history, the player info and the
 * login days in turn, and then either plays the opening scene or fills the cells and sets the
 * greeting. A press on a cell comes back through its Chosen callback to Choose, which requests the
 * gift or shows what it is. While the window is enabled, the GetAnniversaryLoginDatas message
 * refills the cells too. Running and Login look up the current data at each use, so they follow a
 * change in DataCenter.
 */
using Tideward.Features.Building;
using Tideward.Features.Collaboration;
using Tideward.Features.Recruiting;
using Tideward.Features.Shop;
using Tideward.Features.Story;
using Tideward.Features.Tasks;

namespace Tideward.Features.Anniversary;

public sealed class AnniversaryTab() : WelfareTab(RechargeActivePageName.AccumulatedSignIn, nameof(AccumulateLoginAnniversaryUI))
{
    public override int Order => -1;

    /// <summary>
    /// Falls back to the base caption when no anniversary runs and there is no row to take a name
    /// from.
    /// </summary>
    public override string Caption => AccumulateLoginAnniversaryUI.Running?.ActivityNameCH ?? base.Caption;

    public override bool IsOpen => AccumulateLoginAnniversaryUI.Running is not null;

    public override bool IsLit => DataTools.CheckAccumulateLoginNewPoint();
}

/// <summary>
/// The anniversary: on the counter of the galley stand the gifts of seven days, and below are the ways to everything else that
/// these weeks offer. The first visit begins with a scene.
/// </summary>
public sealed class AccumulateLoginAnniversaryUI : RAUI
{
    private const int Report = 929001;

    private const int ClosedText = 10060113;
    private const int LetterText = 10034221, ThanksText = 10034222, NothingText = 10034223;
    private const int TakeSound = 100330000;
    private const float BlackSeconds = 1;

    [Part] private Button btn_Review = null!, btn_Skin = null!, btn_GiftBag = null!, btn_Recharge = null!, btn_Vesta = null!;
    [Part] private Button btn_PrivateGift = null!, btn_Recuit = null!, bnt_Develop = null!, btn_Seven = null!;
    [Part] private AnniversaryDay[] dayAwardList = [];
    [Part] private Node panel = null!, freeTenPoint = null!;
    [Part] private SpeechBubble postman = null!;

    private bool isPlaying;

    /// <summary>
    /// The first activity for which the player also has login data. If activities 3 and 5 are
    /// listed and only 5 has an entry in the dictionary, the result is 5; with no entry at all it
    /// is null, and the tab is closed.
    /// </summary>
    public static ActivityAccumulateLoginData? Running => DataTools.GetAccumulateLoginActivity()
        .Where(DataCenter.Data.protoAccumulateLoginDic.ContainsKey)
        .Select(id => DatasManager.Get<ActivityAccumulateLoginData>(id)).FirstOrDefault();

    /// <summary>Beginners have the gifts alone.</summary>
    private static bool HasReport => DataTools.JudgeStageComplate(DataTools.StageBeforeSeasons);

    private static ProtoAccumulateLogin? Login =>
        Running is { } row ? DataCenter.Data.protoAccumulateLoginDic.GetValueOrDefault(row.ID) : null;

    public override void RefreshWindow()
    {
        // Decided from the data at hand, before the requests in Load are answered. Without login
        // data a player with a report sees no panel yet, so the gifts don't flash up before a
        // first scene.
        panel.Active = Login?.IsPlayedAnimation == true || !HasReport;
        btn_Review.Node.Active = HasReport;
        Run(Load());
    }

    /// <summary>Takes the first gift that waits.</summary>
    public override void StepOn() => dayAwardList.FirstOrDefault(day => day.State == RewardGetState.Completed)?.Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Review.OnClick = _ => PlayTimeLine();
        btn_Recharge.OnClick = _ => ShopPage.OpenAt(ShopUI.FerryTab);
        btn_GiftBag.OnClick = _ => Doors.Open(
            ButtonOpenType.Shop, () => OLUIPage.ShowPage<ShopPage>(new LbShopPageType(ShopUI.PackTab, ShopSubtagType.TimedPack)));
        btn_Skin.OnClick = _ => Doors.Open(ButtonOpenType.Shop, () => rechargeActiveUI.Click(RechargeActivePageName.SkinOffer));
        btn_Seven.OnClick = _ => Doors.Open(
            ButtonOpenType.VestaCollaboration, () => rechargeActiveUI.Click(RechargeActivePageName.SevenDayChallenge));
        btn_Vesta.OnClick = _ => Doors.Open(ButtonOpenType.VestaCollaboration);
        btn_Recuit.OnClick = _ => Recruit(-1);
        btn_PrivateGift.OnClick = _ => TakeTen();
        bnt_Develop.OnClick = _ => Doors.Open(ButtonOpenType.Develop);
        // Days count from 1 and cells from 0, so the cell at index 0 reports day 1. Choose
        // subtracts the one again.
        foreach (var (index, day) in dayAwardList.Index())
            day.Chosen = () => Choose(index + 1);
    }

    protected override void OnEnable() => MessageCenter.AddListener(MsgType.GetAnniversaryLoginDatas, RefrushDayAward);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.GetAnniversaryLoginDatas, RefrushDayAward);

    private static void Recruit(int tab) => Doors.Open(ButtonOpenType.Recruit, () => OLUIPage.ShowPage<RecruitCharapterPage>(
        initCallBack: page => page.markPageIndex = tab));

    /// <summary>
    /// The activity is checked at the press, because the window may still be open when it has
    /// ended.
    /// </summary>
    private static void TakeTen()
    {
        if (DataTools.JudgeAnniversaryActivityOpen())
            Recruit(RecruitCharapterUI.FreeTab);
        else
            UGUITools.Tell(ClosedText);
    }

    /// <summary>The scene and the report after it name what the player has done so far.</summary>
    private IEnumerator<Wait> Load()
    {
        // The lines of the scene take their figures from this history, so it has to be there
        // before PlayTimeLine is called.
        var history = ServerManager.GetHistoryView();
        yield return history;
        var figures = ServerManager.GetDataByOperationCode(OperationCode.GetPlayerInfo, waitLoading: false);
        yield return figures;
        var days = ServerManager.GetDataByOperationCode(OperationCode.GetAnniversaryLoginDatas, waitLoading: false);
        yield return days;
        // Without history, days or a running login the coroutine ends here, and the panel stays as
        // RefreshWindow left it. The result of the player info isn't tested.
        if (!history.IsSuccess() || !days.IsSuccess() || Login is not { } login)
            yield break;
        panel.Active = login.IsPlayedAnimation || !HasReport;
        if (!panel.Active)
        {
            // The cells aren't filled on this path. After a first scene PlayTimeLine calls
            // RefreshWindow, and the Load that follows finds the scene played and goes on to the
            // gifts.
            PlayTimeLine();
            yield break;
        }

        RefrushDayAward();
        Greet();
    }

    /// <summary>
    /// One gift in the state Completed is enough for the letter. Without login data the comparison
    /// with true fails, and the postman says that there is nothing.
    /// </summary>
    private void Greet() => postman.Say(DataTools.GetLanguageString(
        Login?.AwardSequence.ContainsValue(RewardGetState.Completed) == true ? LetterText : NothingText));

    /// <summary>
    /// Runs from Load and again at each login message, so it must also cope with an activity that
    /// has gone in the meantime.
    /// </summary>
    private void RefrushDayAward()
    {
        if (Login is not { } login)
            return;
        foreach (var gift in DatasManager.Gets<ActivityAccumulateLoginAwardData>().Where(gift => gift.ActivityID == login.Id))
        {
            // A day that the login data doesn't list leaves its cell as it was. Gift days have to
            // lie between 1 and the number of cells, since day 7 goes to index 6.
            if (login.AwardSequence.TryGetValue(gift.Day, out var state))
                dayAwardList[gift.Day - 1].Show(gift, state);
        }

        freeTenPoint.Active = DataTools.JudgeAnniversaryCanRecruit();
        rechargeActiveUI.RefreshNewPoints();
    }

    private void Choose(int day)
    {
        // Gift is null until Show has filled the cell, so a press before the data has arrived does
        // nothing.
        if (dayAwardList[day - 1] is not { State: var state, Gift: { } gift })
            return;
        if (state == RewardGetState.Completed)
            Run(Receive(gift));
        else if (state == RewardGetState.Uncompleted)
            OLUIPage.ShowPage<ItemTipsPage>(gift.Award);
    }

    /// <summary>
    /// It doesn't change the cell itself: that happens in RefrushDayAward. After a failed request
    /// the gift keeps its state and can be pressed again.
    /// </summary>
    private IEnumerator<Wait> Receive(ActivityAccumulateLoginAwardData gift)
    {
        var request = ServerManager.GetAnniversaryLoginAward(gift.ActivityID, gift.Day);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        Game.Play(TakeSound);
        postman.Say(DataTools.GetLanguageString(ThanksText));
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    /// <summary>The scene, and then the report. A player who has seen both only comes back to the gifts.</summary>
    private void PlayTimeLine()
    {
        // The flag stops a second start, by the review button or by another Load, while the scene
        // or its report is still on. hasPlayed is read here once and keeps its value for the
        // callbacks below.
        if (isPlaying || Login is not { Id: var id, IsPlayedAnimation: var hasPlayed })
            return;
        isPlaying = true;
        // The scene's page isn't closed when the scene stops. Its removal is handed to the dialog,
        // so that the report can open over it.
        AnniversaryPage.Play(hasPlayed, () => DialogPage.ShowDialogPage(
            Report, OLUIPage.DestoryPage<AnniversaryPage>, () =>
            {
                // Cleared before RefreshWindow can run, or the guard above would still refuse a
                // new scene. Only a first viewing is reported to the server; a replay changes
                // nothing there.
                isPlaying = false;
                if (!hasPlayed)
                    ServerManager.AnniversaryAnimationEnd(id).successAction = _ => RefreshWindow();
            },
            blackNormalTime: BlackSeconds));
    }
}

/// <summary>What one day brings: it stands on the counter, and steams when it is ready.</summary>
public sealed class AnniversaryDay : Component
{
    private const int DayText = 10034224;

    private static readonly Color Waiting = new(1, 1, 1, 0.5f);

    [Part(".")] private Button button = null!;
    [Part] private Image icon = null!;
    [Part] private Label caption = null!, giftName = null!;
    [Part] private Node Black = null!, Select = null!;

    /// <summary>
    /// Set by the window when it is created; without it a press has no effect.
    /// </summary>
    public Action? Chosen { get; set; }

    public RewardGetState State { get; private set; }

    public ActivityAccumulateLoginAwardData? Gift { get; private set; }

    /// <summary>
    /// Uncompleted shows a half transparent icon, Completed a full one with Select lit, and
    /// Received hides the icon and turns on Black instead.
    /// </summary>
    public void Show(ActivityAccumulateLoginAwardData gift, RewardGetState state)
    {
        (Gift, State) = (gift, state);
        caption.Text = DataTools.GetLanguageString(DayText, DataTools.GetChinaeseNummber(gift.Day));
        giftName.Text = DatasManager.Get<ItemData>(gift.Award)?.Name ?? "";
        icon.Print(gift.Award);
        icon.Color = state == RewardGetState.Uncompleted ? Waiting : Color.White;
        icon.Node.Active = state != RewardGetState.Received;
        Black.Active = state == RewardGetState.Received;
        Select.Active = state == RewardGetState.Completed;
    }

    /// <summary>
    /// Goes through the button, so that StepOn in the window takes a gift by the same path as a
    /// tap.
    /// </summary>
    public void Press() => button.Press();

    protected override void OnCreate() => button.OnClick = _ => Chosen?.Invoke();
}
