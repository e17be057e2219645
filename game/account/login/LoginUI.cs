using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>
/// Drives the first half of the login, by itself or at a tap. Whichever step fails, the next tap repeats that step.
/// </summary>
public sealed class LoginUI : BaseUI
{
    private const float TitleVoiceDelay = 1;
    private const float AutoLoginDelay = 2;
    private const float SlideshowAfterSeconds = 25;

    [Part] private Label ClientVersionTxt = null!, ResourceVersionTxt = null!, calendarLead = null!;
    [Part("btn_server/Text")] private Label serverNameTxt = null!;
    [Part] private Button StartButton = null!, settingBtn = null!, btn_notice = null!, btn_server = null!, btn_agreement = null!;
    [Part] private Node PressStart = null!, LoadText = null!, opening = null!;

    private Routine? autoLogin;

    /// <summary>A player who tapped to start the chain has asked to go in, and is not asked again.</summary>
    private bool needTouchEnterMainPage = true;

    private float waitTime;

    public static LoginUI? Current => OLUIPage.GetUIPage<LoginPage>()?.ui;

    /// <summary>Whether the title still signs in by itself. Whoever is on her way to the settings must not notice.</summary>
    public bool IsUnasked => needTouchEnterMainPage && !ServerManager.startGameEnable;

    /// <summary>
    /// After a long absence, or one over the end of a season, the player is asked whether the machine's date is right, before
    /// anything has passed: what ends does not come back.
    /// </summary>
    public static void StartLoadMainPage(int selectID)
    {
        ServerManager.selectServerID = selectID;
        if (ServerManager.serverListRsp is not { last_visit: > 0 and var last, today: var today })
        {
            ServerManager.LoadMainPage();
            return;
        }

        UGUITools.ShowGeneralAlter(
            GetLanguageString(AccountTexts.DateQuestion, DataTools.FromUnixTimestamp(last), DataTools.FromUnixTimestamp(today)),
            ok: GetLanguageString(AccountTexts.DateIsRight),
            cancel: GetLanguageString(AccountTexts.DateIsWrong),
            okEvent: _ => ServerManager.LoadMainPage(),
            cancelEvent: _ => UGUITools.Tell(AccountTexts.SetTheClock, ServerManager.Logout));
    }

    public void GetPlatComplete()
    {
        Log.Info("获取游戏平台成功");
        Attempt(ServerManager.GetGameVersion, AccountTexts.VersionFailed);
    }

    public void CheckVersionComplete() => Game.instance.assetBundleManager.CheckAssetBundle(() =>
    {
        Log.Info("获取游戏版本号成功");
        Attempt(ServerManager.SDK_Login, AccountTexts.AccountFailed);
    });

    public void ResetButton() => ToggleStartButton(true);

    /// <summary>What a key does: the same as a tap.</summary>
    public void Proceed()
    {
        if (StartButton.Enabled)
            StartButton.Press();
    }

    protected override void OnCreate()
    {
        ToggleStartButton(true);
        ClientVersionTxt.Text = $"VER {Const.ClientVersionName}";
        var version = Game.instance.assetBundleManager.version;
        ResourceVersionTxt.Text = $"RES {Const.GetVersionString(version > 0 ? version : Const.GetScriptSourceVersion())}";
        settingBtn.OnClick = _ => OLUIPage.ShowPage<SettingPage>();
        btn_agreement.OnClick = _ => OLUIPage.ShowPage<UserAgreementAlertPage>();
        btn_server.OnClick = _ => OLUIPage.ShowPage<ServerListPage>();
        btn_notice.OnClick = _ => ServerManager.OpenNoticeBoard();
        btn_server.Node.Active = false;
        opening.Active = ServerManager.serverListRsp is null;
        StartButton.OnClick = _ =>
        {
            needTouchEnterMainPage = false;
            StartGetPlat();
        };
    }

    protected override void OnStart()
    {
        if (Game.instance.assetBundleManager.version > 0)
            Game.instance.Run(DatasManager.LoadBaseData());
        CallDelayEvent(TitleVoiceDelay, () => Game.instance.criManager.PlayRandomVoice(VoiceInner._game_title));
        if (ServerManager.serverListRsp is not null)
            GetServerListComplete();
        else if (StartButton.Enabled)
            autoLogin = CallDelayEvent(AutoLoginDelay, StartGetPlat);
    }

    protected override void OnEnable()
    {
        MessageCenter.AddListener(MsgType.SDKLoginComplete, SDKLoginComplete);
        MessageCenter.AddListener(MsgType.GetServerListComplete, GetServerListComplete);
    }

    protected override void OnDisable()
    {
        MessageCenter.RemoveListener(MsgType.SDKLoginComplete, SDKLoginComplete);
        MessageCenter.RemoveListener(MsgType.GetServerListComplete, GetServerListComplete);
    }

    protected override void OnStep()
    {
        base.OnStep();
        var offersStart = ServerManager.startGameEnable && StartButton.Enabled;
        var isIdle = offersStart && !Input.AnyWentDown && OLUIRoot.Create().popupCount == 0;
        waitTime = isIdle ? waitTime + Clock.Delta : 0;
        if (waitTime <= SlideshowAfterSeconds)
            return;
        waitTime = 0;
        OLUIPage.ShowPage<LoadingPage>();
    }

    private void StartGetPlat()
    {
        autoLogin?.Stop();
        if (Device.Network == NetworkState.None)
            UGUITools.Tell(AccountTexts.NoNetwork);
        else if (AssetBundleManager.assetBundleLoadState == AssetBundleManager.ERROR)
            UGUITools.Tell(AccountTexts.DamagedContent, AskGateway);
        else
            AskGateway();

        void AskGateway() => Attempt(ServerManager.GetGamePlat, AccountTexts.GatewayFailed);
    }

    /// <summary>Runs a step of the chain, and leaves the start button as the way to run it again.</summary>
    private void Attempt(Action<Action> step, int failureText)
    {
        if (IsGone)
            return;
        ToggleStartButton(false);
        StartButton.OnClick = _ =>
        {
            if (LoadText.Active)
                AskToGoIn();
            else
                Attempt(step, failureText);
        };
        step(() =>
        {
            needTouchEnterMainPage = true;
            ToggleStartButton(true);
            UGUITools.Tell(failureText);
        });
    }

    /// <summary>While the title still signs in by itself, a tap is kept until it has.</summary>
    private void AskToGoIn()
    {
        needTouchEnterMainPage = false;
        ToggleStartButton(false);
    }

    private void SDKLoginComplete()
    {
        Log.Info("sdk登录成功");
        Attempt(ServerManager.GetGameServerListData, AccountTexts.ServerListFailed);
    }

    private void GetServerListComplete()
    {
        Log.Info("获取服务器列表成功");
        if (ServerListManage.GetLastServerData() is not { } server)
        {
            OLUIPage.ShowPage<ServerListPage>();
            return;
        }

        ServerManager.startGameEnable = true;
        serverNameTxt.Text = GetLanguageString(AccountTexts.LastServer) + server.name;
        btn_server.Node.Active = true;
        calendarLead.Text = CalendarLead.Text;
        StartButton.OnClick = _ => Enter(server);
        ToggleStartButton(true);
        if (!needTouchEnterMainPage)
            Enter(server);
    }

    private void Enter(ServerData server)
    {
        ToggleStartButton(false);
        StartLoadMainPage(server.id);
    }

    private void ToggleStartButton(bool show)
    {
        PressStart.Active = show;
        StartButton.Enabled = settingBtn.Node.Active = btn_agreement.Node.Active = show || IsUnasked;
        btn_notice.Node.Active = show && ServerManager.startGameEnable;
        LoadText.Active = !show;
    }
}
