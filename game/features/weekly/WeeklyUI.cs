/*
 * Shows a week's stages as icons on a draggable map, with one tab for the warm-ups and one for the
 * meetings, and leads from there into the readiness page or the shop. RefreshData settles the map
 * data and the tab, and SwitchMode, run by the tab switcher, then lays out the icons. At any time
 * the page shows the whole table, one chosen stage or the shop. Select, ShowShop and CancelSelect
 * move between these three, and selectedWeeklyIcon together with the shop's active flag records
 * which one holds.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Weekly;

/// <summary>
/// A meeting table that the player drags past. The meetings before the meeting are held in the evening, the bosses come at night.
/// </summary>
public sealed class WeeklyUI : BaseUI
{
    /// <summary>
    /// These are the tab's index in the switcher, the argument of GetStages and the DifficultyNum
    /// of a fought stage all at once, so the numbers have to stay in step with the data.
    /// </summary>
    private const int WarmUp = 0, Meeting = 1;
    private const int HelpTitle = 10013597, WarmUpHelp = 10014093, MeetingHelp = 10014094, OkText = 10010047;
    private const int LockedText = 10012012, LockedEnd = 10012013;
    private const int HeldText = 10011809, MissingText = 10012014, ToTheTrolleyText = 10060311;

    /// <summary>At night the bosses move up, since the ranking hangs at the right.</summary>
    private const float NightShift = -180, ShiftSeconds = 0.8f;

    private const float FadeSeconds = 0.2f, CloseZoom = 1.45f, ShopZoom = 1.2f;

    /// <summary>Where a chosen stage comes to lie, from the middle of the window.</summary>
    private static readonly Vector2 BesideBox = new(-170, -40);

    [Part] public Button backButton = null!;
    [Part] private Button helpBN = null!, shopButton = null!;
    [Part] private ToggleTools modeSwitcher = null!;
    [Part] private Group Content = null!;
    [Part] private Node evening = null!, night = null!, points = null!, weeklyIconPanel = null!;
    [Part] private ChartCamera map = null!;
    [Part] private EnemyPreviewUI leftBoss = null!, rightBoss = null!;
    [Part] private WeeklyIcon iconTemplate = null!;
    [Part] private StageInfoBox stageInfoBox = null!;
    [Part] private StagePoint stagePoint = null!;
    [Part] private WeeklyBuffBar leftBottomPanel = null!;
    [Part] private WeeklyRecords records = null!;
    [Part] private WeeklyFastest rightPanel = null!;
    [Part] private WeeklyShop shop = null!;

    /// <summary>
    /// A pool that only grows. Icons beyond the current tab's stages are switched off but stay in
    /// the list, so a search by stage has to check that the icon is active.
    /// </summary>
    private readonly List<WeeklyIcon> weeklyIcons = [];
    private WeeklyMapData weeklyMapData = null!;
    private WeeklyIcon? selectedWeeklyIcon;

    /// <summary>The next opening begins with the one that was shown last.</summary>
    private static int mode
    {
        get => LastTabs.Of(nameof(WeeklyUI));
        set => LastTabs.Note(nameof(WeeklyUI), value);
    }

    /// <summary>The chosen stage, or the trolley. A fight leads back to the whole table.</summary>
    public override object? Place
    {
        // Either the name of the shop as a string, the chosen stage's ID as an int, or null for
        // the whole table. The setter tells the first two apart by comparing with the name before
        // it casts.
        get => shop.Node.Active ? nameof(shop) : selectedWeeklyIcon?.Stage.ID;
        set
        {
            if (page!.data is StageData)
                return;
            if (value is nameof(shop))
                ShowShop();
            else if (weeklyIcons.Find(icon => icon.Node.Active && icon.Stage.ID == (int)value!) is { } icon)
                Select(icon);
        }
    }

    /// <summary>
    /// Map data opens that week on the tab last used. A fought stage brings back its own map and,
    /// through its DifficultyNum, its own tab. Anything else keeps both, and the map is then the
    /// one from OnCreate or an earlier refresh.
    /// </summary>
    public override void RefreshData(object? data)
    {
        (weeklyMapData, mode) = data switch
        {
            WeeklyMapData opened => (opened, mode),
            StageData fought => (WeeklyExt.MapOf(fought.ID)!, DatasManager.Get<WeeklyStageData>(fought.ID)!.DifficultyNum),
            _ => (weeklyMapData, mode),
        };
        // Has to follow the assignment of the mode, because ShowStage reads it to decide which
        // side panels appear.
        CancelSelect();
        shop.Open(weeklyMapData);
        rightPanel.Open(weeklyMapData);
        leftBottomPanel.Show(weeklyMapData);
        records.Show(weeklyMapData);
        // The first two ranked stages supply the left and the right boss, so the list needs at
        // least two entries.
        var meetings = weeklyMapData.GetRankStages();
        leftBoss.Fill(WeeklyFace.FaceOf(meetings[0]));
        rightBoss.Fill(WeeklyFace.FaceOf(meetings[1]));
        modeSwitcher.CurrentIndex = mode;
    }

    /// <summary>The red button of the moment, or else the meeting that is next.</summary>
    public void StepOn()
    {
        if (selectedWeeklyIcon is not null)
            stageInfoBox.startBtn.Press();
        else if (!shop.Node.Active)
            weeklyIcons.Find(icon => icon.IsNext)?.button.Press();
    }

    protected override void OnCreate()
    {
        weeklyMapData = WeeklyDoor.Table;
        backButton.OnClick = _ => Back();
        shopButton.OnClick = _ => ShowShop();
        map.tapped = CancelSelect;
        modeSwitcher.SetAction(tab => SwitchMode(modeSwitcher.btn_typelist.IndexOf(tab)));
        // The text is put together at the click, so the help fits the tab that is open then.
        // Title, body and button text travel as one string parted by '|'.
        helpBN.OnClick = _ => OLUIPage.ShowPage<HelpAlertPage>(string.Join(
            '|', GetLanguageString(HelpTitle), GetLanguageString(mode == WarmUp ? WarmUpHelp : MeetingHelp), GetLanguageString(OkText)));
    }

    private void SwitchMode(int chosen)
    {
        mode = chosen;
        evening.Active = leftBottomPanel.Node.Active = mode == WarmUp;
        night.Active = records.Node.Active = rightPanel.Node.Active = mode == Meeting;
        // At night the left boss goes to -90 and the right one to -180; in the evening both return
        // to 0. These are absolute places, so switching repeatedly does not add up.
        Shift(leftBoss, mode == Meeting ? NightShift / 2 : 0);
        Shift(rightBoss, mode == Meeting ? NightShift : 0);
        RefreshWeeklyStage();
    }

    private void Shift(EnemyPreviewUI boss, float way)
    {
        var seat = boss.Node.Parent!.Get<Box>()!;
        Tween.To(seat.At.X, way, ShiftSeconds, x => seat.At = seat.At with { X = x }).On(this).Eased(Ease.InOutCubic).InRealTime();
    }

    private void RefreshWeeklyStage()
    {
        var stages = weeklyMapData.GetStages(mode);
        while (weeklyIcons.Count < stages.Count)
            weeklyIcons.Add(UGUITools.CloneUIGameObject(iconTemplate, weeklyIconPanel));
        // The last stage in the list that is unlocked and has attempts left. With stages 1 to 3
        // unlocked and the third used up, the second is next. If none qualifies this is null, and
        // no icon gets marked.
        var next = stages.FindLast(stage => RecordOf(stage) is { Unlock: > 0 } record && record.CompleteCount < AttemptsOf(stage, record));
        foreach (var (index, icon) in weeklyIcons.Index())
        {
            icon.Node.Active = index < stages.Count;
            if (index >= stages.Count)
                continue;
            var stage = stages[index];
            // Points are looked up by the stage's location number as their name. Without a match
            // only this icon is hidden, and the rest are still laid out.
            if (points.Find($"{stage.WeeklyMapLocation}") is not { } point)
            {
                Log.Error($"地图点不存在{weeklyMapData.ID}/{stage.WeeklyMapLocation}");
                icon.Node.Active = false;
                continue;
            }

            // A stage without a record gives null here, and null > 0 is false, so it counts as
            // locked.
            var isOpen = RecordOf(stage)?.Unlock > 0;
            icon.Node.Get<Box>()!.At = point.Get<Box>()!.At;
            icon.Refresh(stage, isOpen, isNext: stage == next, () => Choose(icon, isOpen));
        }
    }

    private static ProtoWeeklyStage? RecordOf(WeeklyStageData stage) =>
        DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage.WeeklyStageID);

    /// <summary>
    /// With a ChallengeNum of 3 and an ExtCount of 1 there are 4 attempts: a CompleteCount of 3
    /// still allows a start, 4 does not.
    /// </summary>
    private static int AttemptsOf(WeeklyStageData stage, ProtoWeeklyStage record) => stage.ChallengeNum + record.ExtCount;

    private void Choose(WeeklyIcon icon, bool isOpen)
    {
        if (isOpen)
        {
            Select(icon);
            return;
        }

        // The message names the stage given by PreScene. If there is no such stage, the title
        // simply drops out of the sentence.
        var before = DatasManager.TryGet1<StageData>(DatasManager.Get<StageData>(icon.Stage.ID)!.PreScene);
        UGUITools.Tell(GetLanguageString(LockedText) + before?.Title + GetLanguageString(LockedEnd));
    }

    /// <summary>The camera moves in, and the other plates fold away.</summary>
    private void Select(WeeklyIcon icon)
    {
        // Set before ShowStage, which folds every icon except the selected one.
        selectedWeeklyIcon = icon;
        var (weekly, stage) = (icon.Stage, DatasManager.Get<StageData>(icon.Stage.ID)!);
        // The stage must have a record by now; Choose ensures this by calling only for unlocked
        // stages.
        var record = RecordOf(weekly)!;
        ShowStage(true);
        stageInfoBox.RefreshData(weekly, record, stage);
        // Open means here that attempts are left, not that the stage is unlocked.
        stageInfoBox.OfferStart(
            () => StartBtnOnClick(weekly, record, stage), isOpen: record.CompleteCount < AttemptsOf(weekly, record));
        stagePoint.RefreshData(weekly, record, stage);
        stagePoint.Set(null, icon.Node);
        map.LookAt(icon.Node.Get<Box>()!.At, CloseZoom, BesideBox);
    }

    /// <summary>Back to the whole table, from a stage or from the trolley.</summary>
    private void CancelSelect()
    {
        selectedWeeklyIcon = null;
        shop.Node.Active = false;
        ShowStage(false);
        map.GlideTo(Vector2.Zero, 1);
    }

    private void ShowStage(bool isShown)
    {
        stageInfoBox.Node.Active = stagePoint.Node.Active = isShown;
        modeSwitcher.Node.Active = !isShown;
        map.IsHeld = isShown;
        leftBottomPanel.Node.Active = !isShown && mode == WarmUp;
        records.Node.Active = rightPanel.Node.Active = !isShown && mode == Meeting;
        weeklyIcons.ForEach(icon => icon.IsFolded = isShown && icon != selectedWeeklyIcon);
    }

    private void ShowShop()
    {
        // Has to come first: it unfolds the icons, brings back the switcher and the tab's panels,
        // releases the map and hides the shop, all of which the lines below then set the other
        // way.
        CancelSelect();
        weeklyIcons.ForEach(icon => icon.IsFolded = true);
        modeSwitcher.Node.Active = leftBottomPanel.Node.Active = records.Node.Active = rightPanel.Node.Active = false;
        shop.Node.Active = map.IsHeld = true;
        map.GlideTo(shopButton.Node.Get<Box>()!.At, ShopZoom);
    }

    private void Back()
    {
        // The first press only returns from a stage or the shop to the whole table; the page
        // closes on a press made there.
        if (shop.Node.Active || selectedWeeklyIcon is not null)
        {
            CancelSelect();
            return;
        }

        // The player may have come from the overview of all areas.
        UICommonData.stageId = 0;
        OLUIPage.ClosePage(page);
    }

    /// <summary>Says what keeps the player out, in this order.</summary>
    private void StartBtnOnClick(WeeklyStageData weekly, ProtoWeeklyStage record, StageData stage)
    {
        // Spent attempts come before the missing item, so that nobody is sent to the shop for a
        // stage that could not be started anyway.
        if (record.CompleteCount >= AttemptsOf(weekly, record))
        {
            UGUITools.Tell(HeldText);
        }
        else if (weekly.ChallengeItem is [var item, var count] && DataTools.GetItemNum(item) < count)
        {
            // Reached only when ChallengeItem is exactly an item and a count; any other shape asks
            // for nothing. Holding 2 of 5, the player reads the item's name, the text and "2/5",
            // and agreeing opens the shop.
            UGUITools.Ask(
                $"{DataTools.GetItemName(item)}{GetLanguageString(MissingText)}{DataTools.GetItemNum(item)}/{count}",
                ShowShop,
                ok: ToTheTrolleyText,
                refusal: InterfaceSound.Error);
        }
        else
        {
            StageStart.OfferRoom(() => StageStart.Prepare(
                new WeeklyReadiness(stage, weekly, weekly.GetProtoRoleBattleGroup(stage.NeedNumTeam) ?? [], CameraLocater)));
        }
    }

    /// <summary>Beside the readiness page only the table is left, with the stage in the middle of what that leaves free.</summary>
    private void CameraLocater(bool focus)
    {
        // The readiness page holds this method as a callback, so a call may arrive after this page
        // has gone.
        if (IsGone)
            return;
        Content.Hittable = !focus;
        Content.FadeTo(focus ? 0 : 1, FadeSeconds).InRealTime();
        if (selectedWeeklyIcon is not { } icon)
            return;
        // An offset from the middle of the window: with a leftRatio of 0.3 and a width of 1600 it
        // is -320, the centre of a free strip only if that ratio marks its middle.
        var free = new Vector2((ReadinessPage.leftRatio - 0.5f) * Node.Get<Box>()!.Width, 0);
        map.LookAt(icon.Node.Get<Box>()!.At, CloseZoom, focus ? free : BesideBox);
    }
}
