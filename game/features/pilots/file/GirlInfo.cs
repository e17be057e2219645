namespace Tideward.Features.Pilots;

/// <summary>
/// The file of one pilot: herself before the low sun, and beside her the tabs in which she grows. The page's view makes it, and
/// steps through its list with it.
/// </summary>
public sealed class GirlInfo : BaseUI
{
    private const int IsAtHomeText = 10010710;
    private const int NowAtHomeText = 10011599;
    private const int TalentsClosedText = 10014006;
    private const int SuitText = 10023145;

    private const float TouchCooldown = 2;
    private const float ViewSeconds = 0.3f;
    private const float ReturnSeconds = 0.15f;
    private const float LargestView = 2.5f;

    /// <summary>How the mecha makes room for the suit that it can become, which stands behind it.</summary>
    private const float Aside = 46, SizeBeside = 0.66f;

    [Part] public Button infoBackBtn = null!, UpGirlBtn = null!, nextGirlBtn = null!;
    [Part] public PilotFigure figure = null!;

    /// <summary>The pilot is at lunch: nothing else can be done until the button is released.</summary>
    public bool isEatFooting;

    [Part] private CampSunset bg = null!;
    [Part] private GirlCampImage girlCamImg = null!;
    [Part] private Node nameStars = null!, leftBtns = null!, changeBtns = null!, role = null!;
    [Part] private DragScroll dragScroll = null!;
    [Part] private EquipPreviewUI mecha = null!, suit = null!;
    [Part] private Label suitName = null!;
    [Part] private Button pilotMainBtn = null!, lookPilotBtn = null!, btn_ShowGirlInfo = null!;
    [Part] private Group controls = null!;
    [Part] private ToggleGroupHandler UpBtns = null!;
    [Part] private PilotTab[] upBtnObjs = [];
    [Part] private CharacterGoodWill goodWill = null!;
    [Part] private SkinTab skinPanel = null!;
    [Part] private CharacterGirlVoiceManage voicePanel = null!;
    [Part] private Button skinBtn = null!, voiceBtn = null!;
    [Part] private TalentSimpleIcon talenticon = null!;
    [Part("upBtnObjs")] private Node tabs = null!;
    [Part("changeBtns")] public Button[] DownBtns = [];
    [Stored] private int[] tabTexts = [];

    private GirlData girlData = null!;
    private bool isShared;
    private int upBtnIndex;
    private SubView downBtnIndex;
    private PilotTab? side;
    private float touchedAt = float.NegativeInfinity;
    private Routine? viewing;

    /// <summary>Where the pilot stood, or her mecha, before the player moved it about.</summary>
    private Vector2 viewedFrom;

    /// <summary>
    /// The pages of the pilot's file, on the ledge below her: herself, her mecha, her rapport with the player, and her talents.
    /// </summary>
    private enum SubView
    {
        Pilot,
        Mecha,
        Goodwill,
        Talents,
    }

    public ProtoGirl protoGirl { get; private set; } = null!;

    public bool IsViewing => viewing is { IsDone: false };

    private Box Viewed => (downBtnIndex == SubView.Mecha ? role : figure.Node).Get<Box>()!;

    /// <summary>The sheet that covers the tabs, or else the tab.</summary>
    private PilotTab Tab => side ?? upBtnObjs[upBtnIndex];

    public T TabOf<T>()
        where T : PilotTab => upBtnObjs.OfType<T>().First();

    /// <summary>The button that opens a tab; null while the pilot has no such tab.</summary>
    public Node? ButtonOf<T>()
        where T : PilotTab => UpBtns.toggles.ElementAtOrDefault(Array.FindIndex(upBtnObjs, tab => tab is T))?.Node;

    /// <summary>Does nothing while the pilot has no such tab.</summary>
    public void GoTo<T>()
        where T : PilotTab
    {
        if (ButtonOf<T>() is not { Active: true })
            return;
        Select(SubView.Pilot);
        UpBtns.Click(Array.FindIndex(upBtnObjs, tab => tab is T), mute: true);
    }

    /// <param name="isReset">The pilot was chosen from the list, and does not slide in.</param>
    /// <param name="indexChange">1 or -1 when the player turned to the next or the previous one.</param>
    /// <param name="isShare">She is another player's, and can only be looked at.</param>
    public void SetGirlInfo(ProtoGirl pilot, bool isReset, int indexChange, bool isShare = false)
    {
        isShared = isShare;
        protoGirl = Newest(pilot);
        girlData = DatasManager.Get<GirlData>(pilot.Id)!;
        leftBtns.Active = changeBtns.Active = !isShare;
        girlCamImg.Refresh(girlData);
        bg.Show(girlData, atOnce: isReset);
        figure.Show(SkinOf(protoGirl), indexChange);
        DownBtns[(int)SubView.Goodwill].Node.Active = DataTools.CheckButtonOpen(ButtonOpenType.PilotGoodwill);
        OfferTabs(isShare);
        Select(isShare ? SubView.Pilot : downBtnIndex, isShare ? null : side);
    }

    /// <summary>Shows what has become of the pilot since.</summary>
    public void SwitchRefresh()
    {
        protoGirl = Newest(protoGirl);
        foreach (var (index, star) in nameStars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < protoGirl.StarLevel ? 1 : 0;
        pilotMainBtn.Selected = DataCenter.Data.User.BgGirlId == protoGirl.Id;
        talenticon.RefreshIcon(protoGirl);
        ShowNews(isShared ? PilotNews.None : PilotGrowth.Of(protoGirl));
        Tab.Show(protoGirl, girlData);
    }

    /// <summary>While only she is to be seen, it ends that.</summary>
    public void StepOn()
    {
        if (IsViewing)
            StepBack();
        else
            Tab.StepOn();
    }

    /// <summary>False when there was nothing to close, and the player leaves the file.</summary>
    public bool StepBack()
    {
        if (IsViewing)
        {
            viewing!.Stop();
            Run(EndView(moved: true));
            return true;
        }

        if (isEatFooting)
            return true;
        if (side is null || downBtnIndex == SubView.Goodwill)
            return false;
        Cover(null);
        return true;
    }

    protected override void OnCreate()
    {
        UpBtns.RegisterButton([.. tabTexts.Select(DataTools.GetLanguageString)], autoSelect: -1);
        UpBtns.action = ShowTab;
        foreach (var (index, button) in DownBtns.Index())
            button.OnClick = _ => Select((SubView)index);
        dragScroll.clickAction = Touch;
        dragScroll.action = toRight =>
        {
            if (!IsViewing)
                (toRight ? UpGirlBtn : nextGirlBtn).Press();
        };
        btn_ShowGirlInfo.OnClick = _ => OLUIPage.ShowPage<CharacterInfoAlertPage>(girlData);
        pilotMainBtn.OnClick = _ => SendToHomePage();
        lookPilotBtn.OnClick = _ => viewing = Run(View());
        skinBtn.OnSwitch = _ => Select(SubView.Pilot, side == skinPanel ? null : skinPanel);
        voiceBtn.OnSwitch = _ => Select(SubView.Pilot, side == voicePanel ? null : voicePanel);
    }

    protected override void OnDisable()
    {
        viewing?.Stop();
        controls.Alpha = 1;
        controls.Hittable = true;
        isEatFooting = false;
    }

    /// <summary>Each answer of the server brings new records, and a list may still hold the old ones.</summary>
    private ProtoGirl Newest(ProtoGirl pilot) => isShared ? pilot : DataCenter.Data.Girls.GetValueOrDefault(pilot.Id) ?? pilot;

    /// <summary>What the pilot wears; another player's pilot need not wear what the player's own does.</summary>
    private static GirlSkinData SkinOf(ProtoGirl pilot) =>
        DatasManager.TryGet1<GirlSkinData>(pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(pilot.Id)!;

    private void OfferTabs(bool isShare)
    {
        var open = Enumerable.Range(0, upBtnObjs.Length)
            .Where(tab => tab == 0 || (!isShare && DataTools.CheckButtonOpen(upBtnObjs[tab].feature))).ToList();
        UpBtns.Active(open, localClickIndex: Math.Max(0, open.IndexOf(upBtnIndex)));
    }

    private void ShowTab(int index)
    {
        foreach (var (place, tab) in upBtnObjs.Index())
        {
            if (place != index)
                tab.Node.Active = false;
            else if (!tab.Node.Active)
                tab.SetActive(true, ViewMotion.Show);
        }

        upBtnIndex = index;
        if (Tab is SkillTab)
            new FunnelStep("84_Tutorial_Enter_Character_Skillup", Guide: 15, Step: 3).Report();
        ShowMood();
        SwitchRefresh();
    }

    private void ShowMood()
    {
        if (!isEatFooting)
            figure.Mood = Tab.Mood;
    }

    private void ShowNews(PilotNews news)
    {
        foreach (var (tab, toggle) in upBtnObjs.Zip(UpBtns.toggles))
            Mark(toggle.Node, tab.News);
        Mark(DownBtns[(int)SubView.Goodwill].Node, PilotNews.Present);
        Mark(DownBtns[(int)SubView.Talents].Node, PilotNews.Talent);

        void Mark(Node button, PilotNews kind) => button.Find("mark")!.Active = (news & kind) != 0;
    }

    /// <summary>Lays a sheet over the tabs; null takes it away.</summary>
    private void Cover(PilotTab? sheet)
    {
        if (side == skinPanel && sheet != skinPanel)
            figure.Show(DataTools.GetGirlSkinDataByGrilId(protoGirl.Id)!, 0);
        foreach (var each in new PilotTab[] { goodWill, skinPanel, voicePanel })
        {
            if (each != sheet)
                each.Node.Active = false;
            else if (!each.Node.Active)
                each.SetActive(true, ViewMotion.Show);
        }

        side = sheet;
        UpBtns.Node.Active = tabs.Active = sheet is null;
        skinBtn.Selected = sheet == skinPanel;
        voiceBtn.Selected = sheet == voicePanel;
        ShowMood();
        SwitchRefresh();
    }

    /// <param name="sheet">What lies over the tabs meanwhile; the cup always does.</param>
    private void Select(SubView view, PilotTab? sheet = null)
    {
        if (view == SubView.Talents)
        {
            OpenTalents();
            return;
        }

        downBtnIndex = view;
        foreach (var (index, button) in DownBtns.Index())
            button.Selected = index == (int)view;
        figure.Node.Active = view != SubView.Mecha;
        role.Active = view == SubView.Mecha;
        if (view == SubView.Mecha)
            ShowMecha();
        Cover(view == SubView.Goodwill ? goodWill : sheet);
    }

    /// <summary>The mecha put together from its pieces, and beside it the pilot's own suit, switched on.</summary>
    private void ShowMecha()
    {
        var pieces = new GirlCreation
        {
            girlID = protoGirl.Id,
            protoGirl = protoGirl,
            girlData = girlData,
            girlSkinData = SkinOf(protoGirl),
            protoWidgets = WidgetGroupTools.GetWidgetDictionary(protoGirl) ?? [],
        };
        var whole = pieces.Clone();
        whole.isActived = true;
        mecha.Fill(pieces);
        mecha.Node.Get<Box>()!.At = new Vector2(whole.HasOnePieceModel ? -Aside : 0, 0);
        mecha.Node.LocalScale = new Vector3(whole.HasOnePieceModel ? SizeBeside : 1);
        suit.Node.Active = suitName.Node.Active = whole.HasOnePieceModel;
        if (!whole.HasOnePieceModel)
            return;
        suit.Fill(whole);
        suitName.Text = DataTools.GetLanguageString(SuitText, DatasManager.TryGet1<SuitData>(girlData.SuitID)?.SuitName);
    }

    private void OpenTalents()
    {
        var opensAt = DataTools.GetSystemData<int>("天赋点系统开启等级");
        if (DataTools.CheckLevelOpenState(opensAt))
            OLUIPage.ShowPage<TalentPage>(new TalentPage.Climb(protoGirl.Id));
        else
            UGUITools.Tell(TalentsClosedText, opensAt);
    }

    private void Touch()
    {
        if (IsViewing || Clock.RealTime - touchedAt < TouchCooldown || !figure.Node.Active)
            return;
        touchedAt = Clock.RealTime;
        if (DataTools.GetRandomTouchVoiceData(protoGirl) is not { } voice)
            return;
        if (side == voicePanel)
            voicePanel.PlayVoice(voice);
        else
            figure.Speak(voice);
    }

    private void SendToHomePage()
    {
        if (DataCenter.Data.User.BgGirlId == protoGirl.Id)
        {
            UGUITools.Tell(girlData.Name + DataTools.GetLanguageString(IsAtHomeText));
            return;
        }

        ServerManager.SetBgGirl(protoGirl.Id).successAction = _ =>
        {
            pilotMainBtn.Selected = true;
            figure.Speak(VoiceInner._switch);
            UGUITools.ShowFloatWords(girlData.Name + DataTools.GetLanguageString(NowAtHomeText));
        };
    }

    /// <summary>Everything but the pilot disappears, and she can be moved and looked at closely until a tap.</summary>
    private IEnumerator<Wait> View()
    {
        var place = Viewed;
        viewedFrom = place.At;
        var (isOver, moved) = (false, false);
        var hand = new DragTools
        {
            dragOnUI = true,
            onClick = _ => isOver = true,
            onDragMove = (from, to) =>
            {
                place.At += place.ScreenToLocal(to) - place.ScreenToLocal(from);
                moved = true;
            },
            onDragScale = ratio =>
            {
                place.Node.LocalScale = Vector3.One * Math.Clamp(place.Node.LocalScale.X * ratio, 1, LargestView);
                moved = true;
            },
        };

        controls.Hittable = false;
        controls.FadeTo(0, ViewSeconds).InRealTime();
        yield return Wait.RealSeconds(ViewSeconds);
        while (!isOver)
        {
            hand.Update();
            yield return Wait.Frame;
        }

        yield return Wait.For(EndView(moved));
    }

    private IEnumerator<Wait> EndView(bool moved)
    {
        if (moved)
        {
            var place = Viewed;
            place.MoveTo(viewedFrom, ReturnSeconds).InRealTime();
            Tween.To(place.Node.LocalScale, Vector3.One, ReturnSeconds, scale => place.Node.LocalScale = scale)
                .On(place)
                .InRealTime();
            yield return Wait.RealSeconds(ReturnSeconds);
        }

        controls.FadeTo(1, ViewSeconds).InRealTime();
        controls.Hittable = true;
    }
}
