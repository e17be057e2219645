using Tideward.Features.Recruiting;
using Tideward.Features.Tasks;

namespace Tideward.Features.Main;

/// <summary>
/// The home page. The login shows it with <see cref="LoginData"/>, and it is the loading screen until the session is ready.
/// </summary>
public sealed class MainPage : OLUIPage<MainUI>, IMenuBarPage
{
    public const string LoginData = "login";

    private const string Opening = "OpeningView";
    private const int RegistrationMusic = 100050100;
    private const int HomeTasks = 1;
    private const float NoticeDelay = 0.3f, OpeningFlashSeconds = 1.5f;

    private Routine? getServerCoroutine;
    private CGAnimatorManage? opening;

    static MainPage() => World.Resetting += () => isLoaded = false;

    public MainPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/MainUI/MainUI";

    /// <summary>The loading after the login has run to its end.</summary>
    public static bool isLoaded { get; private set; }

    public bool isLoginMode => data is not null;

    /// <summary>A day that turns meanwhile would put the page in front of the name and the film.</summary>
    public override bool KeepsItsDay => base.KeepsItsDay || isLoginMode || (isLoaded && IsBeforePrologue);

    /// <summary>A new player begins in battle. A player who was started past the tutorial begins at home.</summary>
    private static bool IsBeforePrologue =>
        !GameTools.HasCompletedFirstStage() && DataCenter.Data.User.Guides.GetValueOrDefault(ChapterLessons.FirstSortie) == 0;

    public static void ShowForLogin() =>
        ShowPage<MainPage>(LoginData, callback: () => Game.instance.Run(GetUIPage<MainPage>()!.StartLoading()));

    public static void CheckAndShowSevenAward()
    {
        if (DataTools.CheckShowSevenAward())
            RechargeActivePage.ShowUnasked(RechargeActivePageName.SevenDayLogin);
    }

    public ChatUI Chat => ui.chatUI;

    /// <summary>Whether half of the page is taken by the street corner or the console, and no other button works.</summary>
    public bool IsAside => ui is { ChatMode: true } or { ConsoleMode: true };

    public bool HasMenuBar => !IsAside;

    /// <summary>For the lesson about voyages: the buttons that lead to the console, and from there to the board.</summary>
    public Node ConsoleDoor => ui.btn_consoleEnter;
    public Node BoardDoor => ui.consoleUI.btn_board.Node;

    public void OpenChat() => ui.ChatMode = true;

    public void OpenConsole()
    {
        new FunnelStep("129_Tutorial_Enter_Expedition", Guide: 24, Step: 2).Report();
        ui.ConsoleMode = true;
    }

    public override void Refresh()
    {
        ui.ShowLoading(isLoginMode);
        if (isLoginMode)
            return;
        if (!IsComingBack && !Chat.ShareState())
            ui.Tidy();
        RefreshData();
        ui.ChatMode |= Chat.ShareState();
        Game.instance.assetBundleManager.NeedDownExpandResource();
        if (ServerManager.noticeTimeStamp > UICommonData.noticeTimeStamp && !ServerManager.firstGetNotice && JudgeShowNotice())
        {
            UICommonData.noticeTimeStamp = ServerManager.noticeTimeStamp;
            ServerManager.GetNotice(isLogin: true, null);
        }

        CheckAndShowSevenAward();
    }

    public override void StepBack()
    {
        if (opening.IsAlive())
            opening.AskToSkip();
        else if (ui.IsAskingName)
            ZEVavaDor.logout();
        else if (ui.ChatMode)
            Chat.BtnBackClicked();
        else if (ui.ConsoleMode)
            ui.ConsoleMode = false;
        else if (ui.IsUnfolded)
            ui.IsUnfolded = false;
        else
            ZEVavaDor.exit();
    }

    public override void StepOn()
    {
        // One stroke too many for her name would ask about the film before a picture was seen.
        if (opening.IsAlive())
            return;
        if (ui.ConsoleMode)
            ui.consoleUI.btn_board.Press();
        else if (ui.ChatMode)
            Chat.GoOn();
        else
            MenuBar.Press(ButtonOpenType.Sortie);
    }

    /// <summary>The title's music plays until the page has loaded. A new player even registers and fights before that.</summary>
    public override void PlayBGM()
    {
        if (!isLoginMode)
            base.PlayBGM();
    }

    protected override void StopBGM()
    {
        if (!isLoginMode)
            base.StopBGM();
    }

    protected override void PreLoadChildren()
    {
        if (!LocalStorage.preLoad)
            return;
        PreLoadPage<PlayerPropertyPage>();
        PreLoadPage<ChapterPage>();
        PreLoadPage<DailyTaskPage>();
        PreLoadPage<RecruitCharapterPage>();
    }

    /// <summary>Notices without a date do not open the board at every start.</summary>
    private static bool JudgeShowNotice() =>
        ServerManager.noticeTimeStamp > 0 && !NoticePage.IsPutAway && DataTools.CheckButtonOpen(ButtonOpenType.Notice);

    /// <summary>The battle destroys this page, unless the server refuses it.</summary>
    private static IEnumerator<Wait> EnterFirstChapter() =>
        Battle.StartBattle(new StageSortie(DatasManager.Get<StageData>(DataTools.FirstStage)!, Squads.Of(1)));

    /// <summary>A new player sees once, and to its end, how it began. The film leads into the same battle.</summary>
    private IEnumerator<Wait> ShowOpening()
    {
        Game.instance.criManager.TryPlay(RegistrationMusic);
        opening = Game.Load<Template>(Opening)!.Spawn<CGAnimatorManage>(gameObject);
        yield return Wait.Until(() => opening.IsGone || opening.Departure is not null);
        if (opening.Departure is null)
            yield break;
        LocalUserStorage.isOpeningUnseen = false;
        LocalUserStorage.Flush();
        yield return Wait.Until(() => opening.IsGone || opening.Departure.IsDone);
        if (!opening.IsGone)
            opening.Node.Destroy();
    }

    private void RefreshData()
    {
        ui.SetUserInfo();
        ui.LoadBG();
        if (getServerCoroutine is { IsDone: false })
            return;
        getServerCoroutine = Game.instance.Run(ServerManager.GetServerData());
        if (DataTools.CheckButtonOpen(ButtonOpenType.SevenDayAward))
            ServerManager.GetTaskInfoByFunctionView(HomeTasks);
    }

    private IEnumerator<Wait> StartLoading()
    {
        if (ServerManager.loginState == LoginState.None)
            ServerManager.StartLoginCoroutine();
        while (!DatasManager.isInit || ServerManager.loginState != LoginState.LoggedIn || ServerManager.fakeLoginProgress < 1)
        {
            if (ServerManager.queueing && DatasManager.isInit)
            {
                ShowPage<LoadingPage>(LoadingMode.Queue);
                yield break;
            }

            ui.ShowProgress(MathF.Min(DatasManager.progress, ServerManager.fakeLoginProgress));
            yield return Wait.Frame;
        }

        DataCenter.FixDataError();
        LocalUserStorage.Init(DataCenter.Data.User.UserId);
        if (!DataCenter.Data.User.IsPlayerInfoComplete)
            yield return Wait.For(Register());
        ZEVavaDor.notifyZone($"{DataCenter.Data.User.UserId}", DataCenter.Data.User.Name);

        if (DatasManager.TryGet1<StageData>(DataTools.GetFightingStageIndex()) is { MapID: 0 })
            yield return Wait.For(ClientData.ExitStage());
        yield return Wait.For(UntoldStory.Tell());
        ZEVavaDor.Data_Login();
        data = null;
        isLoaded = true;
        CriManager.RememberCrew();
        GuideManager.Start();
        if (IsBeforePrologue)
            yield return Wait.For(LocalUserStorage.isOpeningUnseen ? ShowOpening() : EnterFirstChapter());
        if (!gameObject.IsAlive())
            yield break;

        ui.ShowLoading(false);
        PostProcessTweens.FlashOut(OpeningFlashSeconds, gameObject, "FlashEffect");
        RefreshData();
        PlayBGM();
        ui.Welcome();
        MenuBar.MenuBarChange(this, isShow: true);
        yield return Wait.For(RecruitShowPage.WelcomeUnseen());
        if (!JudgeShowNotice())
        {
            // What is published from now on opens the board as soon as she is home.
            (ServerManager.firstGetNotice, UICommonData.noticeTimeStamp) = (false, ServerManager.noticeTimeStamp);
            CheckAndShowSevenAward();
            yield break;
        }

        using var inputLock = OLUIRoot.LockInput();
        yield return Wait.RealSeconds(NoticeDelay);
        ServerManager.GetNotice(isLogin: true, null);
    }

    private IEnumerator<Wait> Register()
    {
        Game.Play(RegistrationMusic);

        // The film begins as soon as the player has signed, so its pictures are fetched while she writes.
        Game.Load<Template>(Opening)!.Prepare();
        LocalUserStorage.IsAutoFight = false;
        LocalUserStorage.isOpeningUnseen = true;
        LocalUserStorage.Flush();
        yield return Wait.For(ui.AskName());
    }
}
