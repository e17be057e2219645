/*
 * Runs the personal story screen, which is either a list of parts or one chosen part;
 * selectStageData decides which, and is null for the list. RefreshData picks the pilot and must
 * set story first, since the rest reads it. Choose moves from the list to a part, SwtichStage
 * swaps its story and exploration sides, and ShowList leads back. StartEnterStage makes the last
 * checks before the fight. The area behind is shared by both views, and the camera closes in on it
 * or draws back.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.PersonalStory;

/// <summary>
/// A pilot in the place that she tells about. A sheet beside her lists the parts of her story. Choosing one shows its place and
/// its conditions.
/// </summary>
public sealed class PersonalStoryUI : BaseUI
{
    /// <summary>
    /// These numbers follow the order of the steps in StoryLessons and have to change with it.
    /// </summary>
    private const int Lesson = 22, ChooseStep = 5, StartStep = 6, GearLesson = 23;
    private const int SpentText = 10073762, SoldOutText = 10011127, OfferText = 10011713, TicketText = 10023140;
    private const int StoryText = 10011714, ExplorationText = 10011715, GearText = 10018007, FightsText = 10011979;
    private const int DrawingsText = 10023141, NotAboardText = 10023142;
    /// <summary>
    /// The position of the gear label in the RegisterButton call of RefreshData; it serves both as
    /// index into pages.toggles and as the tab that SwitchRightPage receives.
    /// </summary>
    private const int GearPage = 1;
    private const float CrossFade = 0.45f, GlitchSeconds = 1;

    [Part] public LoopList storylist = null!, developList = null!;
    [Part] public StageInfoBox stageInfo = null!;
    [Part] private Button btn_Back = null!, btn_add = null!, btn_recall = null!, touch = null!;
    [Part] private ToggleGroupHandler pages = null!;
    [Part] private PilotFigure pilot = null!;
    [Part] private GearDrawing drawing = null!;
    [Part] private Node scene = null!, sheet = null!, Chapter = null!, developPanel = null!, chosenPart = null!;
    [Part] private Node stagePoint = null!, pilotTitle = null!;
    [Part("developPanel/Hint")] private Label gearHint = null!;
    [Part("stagePoint")] private Box marker = null!;
    [Part("msg1/text")] private Label placeText = null!;
    [Part("msg2/text")] private Label partText = null!;
    [Part] private Label pilotName = null!, storyTitle = null!, storyOrnament = null!, tiptxt = null!, count = null!;
    [Part] private ToggleGroupHandler btn_toggle = null!;

    private RoleStoryData story = null!;
    private RoleStageData? selectStageData;
    private RoleStroyAreaObj? areaObj;
    /// <summary>
    /// The name of the area that areaObj was spawned from, so that EnterArea can tell whether the
    /// next part needs another.
    /// </summary>
    private string area = "";

    public Node GearTab => pages.toggles[GearPage].Node;

    public bool IsChosen => selectStageData is not null;

    /// <summary>
    /// Depends on the choice, so PlayBGM has to be called after selectStageData has changed.
    /// </summary>
    public int Music => IsChosen ? story.StoryOrQuestBgm : story.ChoiceChapterBgm;

    /// <summary>Of the pilot's own gear, what the player has heard enough for; the newest first.</summary>
    public IEnumerable<RoleDevelopFrontData> Sets => DatasManager.Gets<RoleDevelopFrontData>()
        .Where(front => front.RoleStageSub == story.ID && DataTools.JudgeStageComplate(front.RoleDevelopNeed)).Reverse();

    /// <summary>The chosen part. One that has just been told to its end is over.</summary>
    public override object? Place
    {
        get => selectStageData?.ID;
        set
        {
            // The check comes before Choose because Choose would tell the player its objection;
            // here a part that is closed just leaves the list showing. The value must be an int.
            if (page!.data is not RoleStageData { RoleStageType: RoleStageData.Story }
                && DatasManager.TryGet1<RoleStageData>((int)value!) is { } part && part.CheckOpen(daily: false) == "")
                Choose(part);
        }
    }

    private static string FightsToday
    {
        get
        {
            var (fought, limit) = (DataCenter.Data.User.PersonalStoryDailyCount, DataCenter.Data.User.MaxPersonalStoryDailyCount);
            // A count above the limit is shown as the limit: 4 fought of 3 reads 3/3.
            return $"{Math.Min(fought, limit)}/{limit}";
        }
    }

    /// <summary>In pixels; the middle of the screen while no part is chosen.</summary>
    public Vector2 MarkOnScreen => stagePoint.Active ? marker.ScreenRect.Center : Screen.Size / 2;

    public override void RefreshData(object? data)
    {
        // A part names its own pilot, a number is the pilot, and anything else falls back to the
        // one stored last time.
        var teller = data is RoleStageData told ? told.RoleStageGirlID : data as int? ?? LocalUserStorage.lastPersonalRoleID;
        if (teller != LocalUserStorage.lastPersonalRoleID)
        {
            LocalUserStorage.lastPersonalRoleID = teller;
            LocalUserStorage.Flush();
        }

        // A stored pilot without a story gives way to the first story in the data, so from here on
        // story.ID is the pilot to use, not the stored number.
        story = DatasManager.TryGet1<RoleStoryData>(LocalUserStorage.lastPersonalRoleID) ?? DatasManager.Gets<RoleStoryData>()[0];
        pilotName.Text = DatasManager.Get<GirlData>(story.ID)?.Name ?? "";
        storyTitle.Text = story.RoleStoryTitle;
        storyOrnament.Text = story.RoleStoryEngTitle;
        tiptxt.Text = story.RoleStageTypeName;
        pilot.Show(DataTools.GetGirlSkinDataByGrilId(story.ID)!, way: 0);
        ShowList();
        if (data is RoleStageData { RoleStageType: RoleStageData.Story })
            pilot.Pose();
        // The action is in place before the labels are registered, so a selection made during
        // registration reaches SwitchRightPage and sets the panels.
        pages.action = SwitchRightPage;
        pages.RegisterButton([GetLanguageString(StoryText), GetLanguageString(GearText)]);
    }

    public void GoBack()
    {
        if (IsChosen)
            ShowList();
        else
            OLUIPage.ClosePage(page);
    }

    /// <summary>Presses the red button, once a part is chosen.</summary>
    public void GoOn()
    {
        if (IsChosen)
            stageInfo.startBtn.Press();
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => GoBack();
        btn_add.OnClick = _ => AddFightCount();
        btn_recall.OnClick = _ => OLUIPage.ShowPage<AppreciatePage>(story.ID);
        touch.OnClick = _ => pilot.Answer();
        storylist.DataChangeCallback = (cell, part) => cell.Get<StoryPartCell>()!.Show((RoleStageData)part, Choose);
        developList.DataChangeCallback = (cell, front) => cell.Get<DevelopCell>()!.Show((RoleDevelopFrontData)front);
    }

    protected override void OnLateStep()
    {
        // The target moves with the picture while the camera follows, so the marker is placed anew
        // at each late step, in the coordinates of its parent.
        if (stagePoint.Active && areaObj.IsAlive())
            marker.At = stagePoint.Parent!.ToLocal(areaObj!.CurTarget.Position).XY();
    }

    /// <summary>A new place fades in over the old one.</summary>
    private void EnterArea(RoleStageData part)
    {
        if (area != part.Area)
        {
            // The old node is held in a local because areaObj is about to be replaced. Each fade
            // destroys only the area that it covers, even if another change comes before it ends.
            // The first area has nothing beneath it and starts fully visible.
            var left = areaObj?.Node;
            area = part.Area;
            areaObj = Game.Load<Template>(area)!.Spawn<RoleStroyAreaObj>(scene);
            var cover = areaObj.Node.Get<Group>()!;
            cover.Alpha = left is null ? 1 : 0;
            cover.FadeTo(1, CrossFade).InRealTime().OnComplete(() => left?.Destroy());
        }

        // Also runs when the area stays the same, since two parts can share an area and differ in
        // their thing or spot.
        areaObj!.Enter(part.Thing, part.TargetIndex);
    }

    private void ShowFightCount()
    {
        count.Text = FightsToday;
        if (selectStageData is { RoleStageType: RoleStageData.Exploration })
            stageInfo.ShowNote(GetLanguageString(FightsText), FightsToday);
    }

    /// <param name="hint">Heads the question.</param>
    private void AddFightCount(string hint = "")
    {
        if (!ExtraAttempts.IsStoryOffered(DataCenter.Data.User))
        {
            UGUITools.Tell(SoldOutText);
            return;
        }

        var tickets = DataTools.GetItemNum(ItemIds.StoryTicket);
        // Any ticket makes the price 0 and the question names the tickets; only without one does
        // it name the price and the crystals held.
        var price = tickets > 0 ? 0 : ExtraAttempts.StoryPrice(DataCenter.Data.User, tickets).Count;
        CurrencyExchangeAlert.AskToPay(
            price, tickets > 0 ? GetLanguageString(TicketText, tickets) : GetLanguageString(OfferText, price, DataTools.GetCrystal()),
            () => ServerManager.BuyPersonalStoryDailyCount().successAction = _ => ShowFightCount(), hint: hint);
    }

    private void StartEnterStage()
    {
        // Comes before CheckOpen, which would answer a spent day with a plain refusal. When no
        // more fights are on offer, that refusal is what the player gets.
        if (selectStageData!.IsSpentForToday() && ExtraAttempts.IsStoryOffered(DataCenter.Data.User))
        {
            AddFightCount(GetLanguageString(SpentText));
            return;
        }

        // Asked again although Choose has checked, because Choose leaves out the day's fights and
        // SwtichStage looks only at the needed stages.
        if (selectStageData!.CheckOpen() is { Length: > 0 } objection)
        {
            UGUITools.Tell(objection);
            return;
        }

        new FunnelStep("121_Tutorial_Start_Story_Rezidiz_1", Guide: Lesson, Step: StartStep).Report();
        if (!WidgetGroupTools.CheckEmptyWidget())
            Scenario.Enter(selectStageData!);
    }

    /// <summary>The other side of the same part. A locked one says why, and the story stays.</summary>
    private void SwtichStage(int index)
    {
        // Toggle 0 stands for type 1 and toggle 1 for type 2. A missing form, or the one already
        // shown, changes nothing.
        if (selectStageData!.InType(index + 1) is not { } other || other == selectStageData)
            return;
        if (other.CheckOpenByStage() is { Length: > 0 } missing)
        {
            UGUITools.Tell(missing);
            // The action is taken off while the toggle goes back to the story, so that this does
            // not count as another switch by the player.
            btn_toggle.action = null;
            btn_toggle.Click(0, mute: true);
            btn_toggle.action = SwtichStage;
            return;
        }

        SelectChapter(other);
    }

    private void SelectChapter(RoleStageData part)
    {
        selectStageData = part;
        var stage = DatasManager.Get<StageData>(part.RoleStageID)!;
        placeText.Text = $"LV.{stage.GetLevel()} {part.RoleStageArea}";
        partText.Text = $"{part.RoleStageTitleNum}：{stage.Name}";
        stageInfo.RefreshData(stage);
        ShowFightCount();
        stageInfo.startBtn.OnClick = _ => StartEnterStage();

        string[] sides = part.InType(RoleStageData.Exploration) is null
            ? [GetLanguageString(StoryText)]
            : [GetLanguageString(StoryText), GetLanguageString(ExplorationText)];
        // Registering also sets the toggle to the part's side, type 1 to index 0, which must not
        // call SwtichStage.
        btn_toggle.action = null;
        btn_toggle.RegisterButton(sides, part.RoleStageType - 1);
        btn_toggle.action = SwtichStage;
    }

    private void Choose(RoleStageData part)
    {
        // The day's fights are left out, so a spent exploration can still be looked at, and more
        // fights offered when it is started.
        if (part.CheckOpen(daily: false) is { Length: > 0 } objection)
        {
            UGUITools.Tell(objection);
            return;
        }

        new FunnelStep("120_Tutorial_Select_Story_Rezidiz_1", Guide: Lesson, Step: ChooseStep).Report();
        sheet.Active = pilotTitle.Active = false;
        chosenPart.Active = true;
        SelectChapter(part);
        page!.PlayBGM();
        EnterArea(part);
        stagePoint.Active = false;
        PostProcessTweens.GlitchFadeOut(GlitchSeconds, 0, Node);
        // The mark appears only when the camera has arrived, and IsChosen keeps it off if the
        // player has gone back to the list by then.
        areaObj!.Follow(close: true).OnComplete(() => stagePoint.Active = IsChosen);
    }

    private void ShowList()
    {
        // Cleared first, because ShowFightCount and PlayBGM below both read it.
        selectStageData = null;
        // There must be at least one part. The area shown is that of the last part whose needed
        // stages are won: with parts 1 to 3 of 5 open it is the third, and with none open the
        // first.
        var parts = StoryParts.Of(story.ID);
        storylist.data = parts;
        // Asks the stories themselves, since an exploration in the list may have replaced a story
        // that was won.
        btn_recall.Node.Active = StoryParts.Stories(story.ID).Exists(part => DataTools.JudgeStageComplate(part.RoleStageID));
        ShowFightCount();
        sheet.Active = pilotTitle.Active = true;
        chosenPart.Active = stagePoint.Active = false;
        page!.PlayBGM();

        // The pilot is where her story has got to, or where it will begin.
        EnterArea(parts.FindLast(part => part.CheckOpenByStage() == "") ?? parts[0]);
        areaObj?.Follow(close: false);
    }

    private void SwitchRightPage(int tab)
    {
        new FunnelStep("123_Tutorial_Enter_Rezidiz_SpecialGear", Guide: GearLesson, Step: 1).Report();
        Chapter.Active = tab != GearPage;
        developPanel.Active = tab == GearPage;
        if (!developPanel.Active)
            return;
        // Gathered each time the gear tab is shown, so sets opened by a part won since then are
        // included.
        var sets = Sets.ToList();
        developList.data = sets;
        drawing.Show(sets.FirstOrDefault());
        gearHint.TextId = sets.Count > 0 ? DrawingsText : NotAboardText;
    }
}
