namespace Tideward.Features.Main;

/// <summary>
/// The home page's view: the player, her pilot in front of a scene, the banners, and the buttons to everything else.
/// </summary>
public sealed class MainUI : BaseUI
{
    private const float MarkSeconds = 1, FreeSeconds = 1;
    private const float AsideSeconds = 0.3f, FadeSeconds = 0.2f, SmallMecha = 0.62f;
    private static readonly Vector2 PilotAside = new(560, 0), MechaAside = new(116, 36);

    [Part] private Node loading = null!, home = null!;
    [Part] private Label progressAll = null!, userName = null!, userLevel = null!, userExp = null!, timeText = null!;
    [Part] private Meter progressBar = null!, userExpBar = null!;
    [Part] private MainPlayInfoRegister shurumingziheshengri = null!;
    [Part] private HomeScenery scenery = null!;
    [Part] private HomePilot pilot = null!;
    [Part] private EquipPreviewUI mecha = null!;
    [Part] private Image portrait = null!;
    [Part] private Button playerBtn = null!, fold = null!;
    [Part] private Node foldedButtons = null!;
    [Part("playerBtn/huangdian")] private Node profileNews = null!;
    [Part("fold/huangdian")] private Node foldedMark = null!;
    [Part] private BannerUI banners = null!;
    [Part] internal ChatUI chatUI = null!;
    [Part] internal ExpeditionMissionManage consoleUI = null!;
    [Part] internal Node btn_consoleEnter = null!;
    [Part("btn_chat/Text")] private Label chatLine = null!;

    /// <summary>The parts of the page that come and go with the chat and the console.</summary>
    [Part] private Group shade = null!, figures = null!, plates = null!, ways = null!;

    private DoorButton[] doors = [];
    private (Vector2 Pilot, Vector2 Mecha) homePlaces;
    private float refreshNewPointTime;

    static MainUI() => DayWatch.DayBegan += () =>
    {
        if (IsHerBirthday)
            Game.instance.Run(Congratulate());
    };

    /// <summary>
    /// First hang those with dates of their own, and then the running season's. Those that lead to a closed door don't hang at all.
    /// </summary>
    internal static IEnumerable<BannerContentData> BannersNow => DatasManager.Gets<BannerContentData>()
        .Where(banner => banner.IsShown && (banner.LinkPage == LinkPage.None || banner.OpenDoor is not null))
        .OrderByDescending(banner => banner.OpenTime != "").ThenByDescending(banner => BannerUI.SeasonOf(banner) is not null);

    private static bool IsHerBirthday => (DataCenter.Data.User.BirthDay, DataCenter.Data.ServerTime) is var (birthday, today)
        && birthday.Year < today.Year && Birthdays.IsToday(birthday, today);

    /// <summary>The chat lies over the left half. The pilot steps aside for it, and her mecha stands farther off between them.</summary>
    public bool ChatMode
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
            {
                ConsoleMode = IsUnfolded = false;
                chatUI.Open();
            }

            MakeRoom();
        }
    }

    /// <summary>The console with the voyages lies over the right half, beside the harbour.</summary>
    public bool ConsoleMode
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value && ChatMode)
                chatUI.BtnBackClicked();
            consoleUI.Node.Active = value;
            scenery.BringHarbour(value);
            MakeRoom();
        }
    }

    /// <summary>Whether the doors that few players need every day lie open beside their button.</summary>
    public bool IsUnfolded
    {
        get => foldedButtons.Active;
        set
        {
            fold.Selected = foldedButtons.Active = value;
            RefreshMarks();
        }
    }

    /// <summary>Closes what the player had opened over the page.</summary>
    public void Tidy()
    {
        if (ChatMode)
            chatUI.BtnBackClicked();
        ConsoleMode = IsUnfolded = false;
    }

    /// <summary>Whether those doors, the chat and the console are open.</summary>
    public override object? Place
    {
        get => (IsUnfolded, ChatMode, ConsoleMode);
        set => (IsUnfolded, ChatMode, ConsoleMode) = ((bool, bool, bool))value!;
    }

    public void ShowLoading(bool isLoading)
    {
        loading.Active = isLoading;
        home.Active = !isLoading;
    }

    public void ShowProgress(float progress)
    {
        progressAll.SetNumber(progress, "0%");
        progressBar.Value = progress;
    }

    /// <summary>Until she has signed, the way back leads to whoever else plays here.</summary>
    public bool IsAskingName => shurumingziheshengri.Node.Active;

    /// <summary>Ends when the server has taken a name.</summary>
    public IEnumerator<Wait> AskName()
    {
        loading.Active = false;
        shurumingziheshengri.Node.Active = true;
        Lull.Begin(shurumingziheshengri.Node);
        yield return Wait.Until(() => !shurumingziheshengri.Node.Active);
    }

    public void SetUserInfo() => RefreshMarks();

    /// <summary>The chosen background and the home pilot. Her mecha stays out of rooms, and both stay out of pictures.</summary>
    public void LoadBG()
    {
        var player = DataCenter.Data.User;
        scenery.Show(HomeScenery.InUse);
        pilot.IsSeen = scenery.Kind != BackGroundType.CG;
        mecha.Node.Active = scenery.Kind == BackGroundType.Background;
        if (mecha.Node.Active && DataCenter.Data.Girls.GetValueOrDefault(player.BgGirlId) is { } owned)
            mecha.Fill(owned);
        if (DataTools.GetGirlSkinDataByGrilId(player.BgGirlId) is not { } skin || skin == pilot.Skin)
            return;
        pilot.Skin = skin;
        portrait.Sprite = Game.Load<Sprite>(skin.HeadIcon);
    }

    /// <summary>Called when the page is seen for the first time in a session.</summary>
    public void Welcome()
    {
        if (IsHerBirthday)
            Game.instance.Run(Congratulate());
        else
            pilot.Utter(VoiceInner._greeting);
    }

    /// <summary>
    /// Not before the notices and gifts of the day are out of the way. Some of them cover the home page, and a battle ends it.
    /// </summary>
    private static IEnumerator<Wait> Congratulate()
    {
        for (var free = 0f; free < FreeSeconds; free = IsFree() ? free + Clock.RealDelta : 0)
        {
            yield return Wait.Frame;
            if (!ServerManager.IsPlaying)
                yield break;
        }

        OLUIPage.GetUIPage<MainPage>()!.ui.pilot.Speak((int)VoiceInner._birthday);

        static bool IsFree() =>
            OLUIPage.GetTopPage() is MainPage { IsIdle: true, IsAside: false } home && OLUIPage.GetLastPage() == home;
    }

    protected override void OnCreate()
    {
        doors = Node.GetAllBelow<DoorButton>(includeInactive: true);
        homePlaces = (pilot.Box.At, mecha.Node.Get<Box>()!.At);
        playerBtn.OnClick = _ => OLUIPage.ShowPage<PlayerPropertyPage>();
        consoleUI.btn_consoleExit.OnClick = _ => ConsoleMode = false;
        chatUI.Closed += () => ChatMode = false;
        chatUI.Heard += () => chatLine.Text = ChatTexts.Latest();
        fold.OnSwitch = _ => IsUnfolded = !IsUnfolded;
    }

    protected override void OnEnable()
    {
        chatUI.Listen();
        consoleUI.Arrive();
    }

    protected override void OnDisable() => chatUI.StopListening();

    protected override void OnStep()
    {
        base.OnStep();
        if (!home.Active)
            return;
        consoleUI.TakeIn();
        refreshNewPointTime += Clock.RealDelta;
        if (refreshNewPointTime > MarkSeconds)
            RefreshMarks();
    }

    /// <summary>
    /// Everything goes where it belongs beside what is open now, whatever was open before and however far it had come. Buttons that
    /// lead elsewhere are back when the page is whole again.
    /// </summary>
    private void MakeRoom()
    {
        MenuBar.SetEnabled(!ChatMode && !ConsoleMode);
        Show(shade, !ChatMode);
        Show(figures, !ConsoleMode);
        Show(plates, !ChatMode);
        Show(ways, !ChatMode && !ConsoleMode);

        pilot.IsQuiet = ChatMode;
        var figure = mecha.Node.Get<Box>()!;
        Tweens.StopAll(pilot.Box);
        Tweens.StopAll(figure);
        pilot.Box.MoveTo(homePlaces.Pilot + (ChatMode ? PilotAside : default), AsideSeconds).InRealTime();
        figure.MoveTo(homePlaces.Mecha + (ChatMode ? MechaAside : default), AsideSeconds).InRealTime();
        Tween.To(figure.Node.LocalScale.X, ChatMode ? SmallMecha : 1, AsideSeconds, size => figure.Node.LocalScale = new(size))
            .On(figure).InRealTime();
    }

    private static void Show(Group part, bool isShown)
    {
        Tweens.StopAll(part);
        part.Hittable = isShown;
        part.Node.Active |= isShown;
        part.FadeTo(isShown ? 1 : 0, FadeSeconds).InRealTime().OnComplete(() => part.Node.Active = isShown);
    }

    /// <summary>A crew that is back, or a letter, can bring something while the page is open.</summary>
    private void RefreshMarks()
    {
        refreshNewPointTime = 0;
        var player = DataCenter.Data.User;
        var need = player.GetExpNeeded();
        userName.Text = player.Name;
        userLevel.Text = $"LV.{player.Level}";
        userExp.Text = need > 0 ? $"EXP:<color=white>{player.Exp}</color>/{need}" : "";
        userExpBar.Value = player.GetExpShare();
        timeText.Text = DataCenter.Data.ServerTime.ToString("tt hh:mm");
        profileNews.Active = DataTools.CheckBackGroundNew() || SelectPlayerTitleUI.HasNews;
        banners.Show([.. BannersNow]);
        foreach (var door in doors)
            door.RefreshMark();
        fold.Node.Active = foldedButtons.Children.Any(door => door.Active);
        foldedMark.Active = !foldedButtons.Active
            && foldedButtons.Children.Any(door => door.Active && door.Get<DoorButton>()?.IsLit == true);
    }
}
