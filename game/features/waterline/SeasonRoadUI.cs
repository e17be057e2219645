/*
 * Drives a season's road: which of the two lines is shown, where the player stands, which stop is
 * chosen and how a battle starts. RefreshData picks the line and calls Refresh, which fills the
 * stops, sets Here and places the pin. Choose opens a stop's description, CancelSelect closes it,
 * and the start button leads to StageStart or to the offer of more challenges. After a battle the
 * page is shown with a FoughtStop, and a first win makes WalkOn move the pin. The mission records
 * in DataCenter decide what is open, so they must be loaded before Refresh runs.
 */
using Tideward.Features.Chapters;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Waterline;

/// <summary>
/// A road of four stops, with the season's picture round it. The player goes along it once for the story, and then again for
/// tokens, a few times a day.
/// </summary>
/// <param name="season">Its row in the registry.</param>
public abstract class SeasonRoadUI(int season) : BaseUI
{
    private const int StopLockedText = 10012012, StopLockedEnd = 10012013;
    private const int AskText = 10011991, AskCount = 10013509, AgreeText = 10060107;
    /// <summary>
    /// The backslashes are needed, because a custom TimeSpan format does not accept a bare colon.
    /// </summary>
    private const string ClockPattern = @"hh\:mm\:ss";
    private const float GlideSeconds = 0.3f, WalkSeconds = 0.9f, PinHeight = 32, Hop = 34;

    private static readonly Color Soft = Palette.TextOnDarkSoft;

    [Part] public Button backButton = null!;
    [Part] private Button powerBtn = null!, xiaoLvButton = null!, achievementButton = null!, chouJiangButton = null!;
    [Part] private Button shopButton = null!, hitArea = null!;
    [Part] private Button btn_story = null!, btn_quest = null!;
    [Part] private Node questLock = null!, CD = null!, newPoint = null!;
    [Part] private Label power = null!, CDTimer = null!;
    [Part] private Group edge = null!, speech = null!;
    [Part] private StageInfoBox stageInfoBox = null!;
    [Part] private StagePoint stagePoint = null!;
    [Part] private Box scene = null!, pin = null!;
    [Part("pin")] private Image leader = null!;
    [Part] private RoadStop[] stops = [];

    /// <summary>
    /// Null while no stop is chosen. Back, Enter, Focus and the challenge label all depend on it,
    /// so set it through Choose and CancelSelect, which also change what is visible.
    /// </summary>
    private RoadStop? selected;
    private bool isStoryModel, isFocused;
    /// <summary>
    /// The whole seconds last written to the clock, or null to have it written again at the next
    /// step.
    /// </summary>
    private long? secondsShown;

    /// <summary>The question about more challenges, from their number to what she holds.</summary>
    protected abstract int AskHeld { get; }

    /// <summary>Why there are no challenges yet.</summary>
    protected abstract string LockedNotice { get; }

    /// <summary>Several players can share a machine.</summary>
    private string LastStageKey =>
        $"{(season == CriticalPoints.Moon ? "LunarSurface" : "CriticalPoint")}PreStageID_{DataCenter.Data.User.UserId}";

    private static CriticalPointBasicData Basic => DataCenter.Data.CriticalPointBasicDatas;

    /// <summary>
    /// A mission is open once it has a record, so one record on the quest line unlocks the whole
    /// line.
    /// </summary>
    private bool IsUnlockQuest => Line(CriticalPointMissionType.Quest).Any(IsOpen);

    public override void RefreshData(object? data)
    {
        // A page that is shown again may still have a stop chosen or the scene shifted, so this is
        // undone before the stops are filled.
        CancelSelect();
        // The pin shows the leader of the first group, or the player's background girl if that
        // group has no leader.
        leader.Sprite = Game.Load<Sprite>($"pin_{DataTools.GetGirlSkinDataByGrilId(
            DataTools.GetLeaderGirlDataByGroup(1)?.Id ?? DataCenter.Data.User.BgGirlId)?.GirlVoice}");

        // Where the player was last time is read before this time takes its place.
        var fought = data as FoughtStop;
        var last = fought?.Stage ?? Preferences.GetInt(LastStageKey);
        var mission = CriticalPoints.MissionsOf(season).FirstOrDefault(each => each.StageID == last);
        // The quest line is the usual one once it is open. After a story battle the story line
        // stays, even if that win has just opened the quests, so that the player sees the road go
        // on.
        isStoryModel = !IsUnlockQuest
            || (fought is not null && mission?.CriticalPointMissionType == CriticalPointMissionType.Story);
        if (fought is not null)
            Preferences.Set(LastStageKey, last);
        Refresh(last);
        // A count of exactly 1 after a win means that it was the first, so repeated wins do not
        // walk. Refresh has to come first, because it loads the stops with their new records and
        // sets Here.
        if (fought is { IsWon: true } && Array.Find(stops, stop => stop.Mission == mission) is { Record.CompleteCount: 1 } won)
            Run(WalkOn(won));
    }

    /// <summary>Enter sets out for the stop at which the player stands.</summary>
    public void StepOn()
    {
        if (selected is not null)
            stageInfoBox.startBtn.Press();
        else
            Here?.Press();
    }

    /// <summary>The line, and the stop that is chosen on it.</summary>
    public override object? Place
    {
        get => (isStoryModel, selected?.Stage.ID);
        set
        {
            // A win leads on along the road.
            if (page?.data is FoughtStop { IsWon: true })
                return;
            // The cast must match the tuple that the getter boxes, element type by element type,
            // or it throws.
            var (isStory, chosen) = ((bool, int?))value!;
            // The line comes first, since the search below looks through the stops as they are
            // filled now. A stop that is locked by now is not chosen, which avoids its notice.
            if (isStoryModel != isStory)
                SwitchLine(isStory);
            if (Array.Find(stops, stop => stop.Stage.ID == chosen) is { Record: not null } stop)
                Choose(stop);
        }
    }

    protected static string NameOf(ActivityCriticalPointData mission) => LanguageTools.GetTextByID(mission.MissionName);

    protected IEnumerable<ActivityCriticalPointData> Line(CriticalPointMissionType line) =>
        CriticalPoints.MissionsOf(season).Where(mission => mission.CriticalPointMissionType == line);

    protected abstract SeasonShelf.Stall Stall { get; }

    protected abstract void ShowBoard();

    protected abstract Sortie SortieTo(StageData stage, Squads squads);

    protected override void OnCreate()
    {
        // Back goes one step at a time: it first closes the description, and the next press closes
        // the page.
        backButton.OnClick = _ =>
        {
            if (selected is not null)
                CancelSelect();
            else
                OLUIPage.ClosePage(page);
        };
        hitArea.OnClick = _ => CancelSelect();
        xiaoLvButton.OnClick = _ => OLUIPage.ShowPage<CriticalPointEfficiencyPage>(season);
        // Claiming an achievement can put out the mark on the button, so the edge is redrawn when
        // the list closes.
        achievementButton.OnClick = _ => OLUIPage.ShowPage<CriticalPointAchiPage>(
            season, initCallBack: list => list.closeHandler = RefreshEdge);
        shopButton.OnClick = _ => OLUIPage.ShowPage<SeasonStallPage>(Stall);
        chouJiangButton.OnClick = _ => ShowBoard();
        powerBtn.OnClick = _ => ShowBuyChallengeAlert();
        btn_story.OnClick = _ => SwitchLine(isStory: true);
        btn_quest.OnClick = _ =>
        {
            if (IsUnlockQuest)
                SwitchLine(isStory: false);
            else
                UGUITools.Tell(LockedNotice);
        };
        Array.ForEach(stops, stop => stop.Chosen = Choose);
    }

    protected override void OnEnable() => MessageCenter.AddListener(MsgType.CriticalPointChallengeChanged, ShowChallenges);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.CriticalPointChallengeChanged, ShowChallenges);

    protected override void OnStep()
    {
        base.OnStep();
        // Zero means that no refill is awaited. Otherwise it is a Unix time in seconds, compared
        // with the server's clock, so the machine's own clock does not matter.
        if (Basic.ChallengeRefreshTime == 0)
            return;
        var left = DateTime.UnixEpoch.AddSeconds(Basic.ChallengeRefreshTime) - DataCenter.Data.UTCServerTime;
        // Steps with 5.9 down to 5.0 seconds left all give 5, so the label is written once for
        // them.
        if ((long)left.TotalSeconds == secondsShown)
            return;
        secondsShown = (long)left.TotalSeconds;
        CDTimer.Text = left.ToString(ClockPattern);
        if (left > TimeSpan.Zero)
            return;

        // The server knows what the new day has brought.
        Basic.ChallengeRefreshTime = 0;
        ServerManager.GetRazavivActivityInfo(season).successAction = _ => RefreshEdge();
    }

    /// <summary>The stop at which the player stands: the first that she has not won, or else the one of her last battle.</summary>
    private RoadStop? Here { get; set; }

    private static bool IsOpen(ActivityCriticalPointData mission) =>
        DataCenter.Data.CriticalPointActivityMissions.ContainsKey(mission.ID);

    private void SwitchLine(bool isStory)
    {
        isStoryModel = isStory;
        Refresh(Preferences.GetInt(LastStageKey));
    }

    /// <param name="last">The stage of the player's last battle.</param>
    private void Refresh(int last)
    {
        RefreshEdge();
        var line = Line(isStoryModel ? CriticalPointMissionType.Story : CriticalPointMissionType.Quest).ToList();
        // A locked mission has no record and does not match. With two stops won and the third
        // open, the third is taken; if each open one is won, it is the stage of the last battle,
        // or the last open mission when that stage lies on the other line. Last throws if nothing
        // is open, so a line needs at least one record before it is shown.
        var here = line.Find(
                mission => DataCenter.Data.CriticalPointActivityMissions.GetValueOrDefault(mission.ID) is { CompleteCount: 0 })
            ?? line.Find(mission => mission.StageID == last) ?? line.Last(IsOpen);
        // StagePos counts from 1 and the array from 0, so position 1 is stops[0].
        foreach (var mission in line)
            stops[mission.StagePos - 1].Show(mission, isNext: mission == here);
        Here = stops[here.StagePos - 1];
        pin.At = PinAt(Here);
    }

    private void RefreshEdge()
    {
        // Makes the next step write the clock even if the second is the same, since the refill
        // time may have changed.
        secondsShown = null;
        questLock.Active = !IsUnlockQuest;
        Mark(btn_story, isStoryModel);
        Mark(btn_quest, !isStoryModel);
        power.Text = $"{Basic.ChallengeTimes}/{CriticalPoints.MostChallenges}";
        powerBtn.Interactable = Basic.ChallengeTimes < CriticalPoints.MostChallenges;
        CD.Active = Basic.ChallengeRefreshTime > 0;
        newPoint.Active = CriticalPointAchievements.IsAnyReady(season);
    }

    /// <summary>The label of the chosen stop counts them too.</summary>
    private void ShowChallenges()
    {
        RefreshEdge();
        if (selected is not null)
            stagePoint.RefreshData(selected.Mission, 1);
    }

    private static void Mark(Button line, bool isShown)
    {
        line.Selected = isShown;
        foreach (var part in line.Node.Find("Face")!.GetAllBelow<Graphic>(includeInactive: true))
            part.Color = isShown ? Palette.Text : Soft;
    }

    private static Vector2 PinAt(RoadStop stop) => stop.Place + new Vector2(0, PinHeight);

    /// <summary>From a stop that was won for the first time, the player goes on to the next.</summary>
    private IEnumerator<Wait> WalkOn(RoadStop won)
    {
        // Here already points to where the road goes on. If that is still the stop just won, there
        // is nowhere to walk.
        if (Here is not { } next || next == won)
            yield break;
        var (from, to) = (PinAt(won), PinAt(next));
        pin.At = from;
        yield return Wait.RealSeconds(GlideSeconds);
        Tween.To(0, 1, WalkSeconds, Walk).On(pin).InRealTime();

        void Walk(float way) =>
            pin.At = Vector2.Lerp(from, to, way) + new Vector2(0, Hop * MathF.Abs(MathF.Sin(way * MathF.Tau)));
    }

    private void Choose(RoadStop stop)
    {
        // Without a record the stop is locked. The notice names the mission before it, and an
        // earlier choice stays as it was.
        if (stop.Record is not { } record)
        {
            var before = DatasManager.Get<ActivityCriticalPointData>(stop.Mission.PreMission)!;
            UGUITools.Tell(GetLanguageString(StopLockedText) + NameOf(before) + GetLanguageString(StopLockedEnd));
            return;
        }

        selected = stop;
        foreach (var other in stops)
            other.IsFaded = other != stop;
        ShowSelection(true);
        stageInfoBox.RefreshData(stop.Mission, record, stop.Stage);
        // Assigned anew for each choice, so the button starts the stop chosen last.
        stageInfoBox.startBtn.OnClick = _ => StartBtnOnClick(stop);
        stagePoint.RefreshData(stop.Mission, 1);
        stagePoint.Set(null, stop.Node);
    }

    private void CancelSelect()
    {
        // Cleared before Focus(false), which would otherwise show the description again after
        // ShowSelection has hidden it.
        selected = null;
        foreach (var stop in stops)
            stop.IsFaded = false;
        ShowSelection(false);
        Focus(false);
    }

    /// <summary>What stands at the edge makes room for the description of a stop.</summary>
    private void ShowSelection(bool isOn)
    {
        edge.FadeTo(isOn ? 0 : 1, GlideSeconds).InRealTime();
        speech.FadeTo(isOn ? 0 : 1, GlideSeconds).InRealTime();
        // Fading alone would leave the invisible buttons at the edge open to taps.
        edge.Hittable = !isOn;
        hitArea.Node.Active = stageInfoBox.Node.Active = stagePoint.Node.Active = isOn;
        pin.Node.Active = !isOn;
    }

    private void StartBtnOnClick(RoadStop stop)
    {
        // Story battles go ahead without challenges; a quest with none left leads to the offer to
        // buy more.
        if (Basic.ChallengeTimes == 0 && stop.Mission.CriticalPointMissionType == CriticalPointMissionType.Quest)
            ShowBuyChallengeAlert();
        else
            StageStart.Prepare(stop.Stage, squads => SortieTo(stop.Stage, squads), Focus);
    }

    /// <summary>Brings the chosen stop into the part that the readiness page leaves free.</summary>
    private void Focus(bool isOn)
    {
        // StageStart gets this method as a callback and may call it after the page has gone. A
        // repeated call with the same value is ignored, so the glide does not start again.
        if (IsGone || isFocused == isOn)
            return;
        isFocused = isOn;
        if (selected is not null)
            stageInfoBox.Node.Active = stagePoint.Node.Active = !isOn;
        // The target is measured from the middle of the screen. With a ratio of 0.3, a width of
        // 1000 and a stop at X 100, the shift is -200 - 100 = -300, which puts the stop at -200.
        // Without focus the scene returns to 0.
        var shift = isOn && selected is not null
            ? (ReadinessPage.leftRatio - 0.5f) * Node.Get<Box>()!.Rect.Width - selected.Place.X
            : 0;
        Tween.To(scene.At.X, shift, GlideSeconds, x => scene.At = scene.At with { X = x })
            .On(scene).Eased(Ease.InOutCubic).InRealTime();
    }

    private void ShowBuyChallengeAlert()
    {
        var (price, most, held) = (CriticalPoints.ChallengesPrice, CriticalPoints.MostChallenges, DataTools.GetCrystal());
        // The question is pieced together from texts and numbers in a fixed order. The closing
        // bracket is added here, so the AskHeld text has to open it.
        CurrencyExchangeAlert.AskToPay(
            price, $"{GetLanguageString(AskText)}{price}{GetLanguageString(AskCount)}{most}{GetLanguageString(AskHeld)}{held})",
            () => ServerManager.BuyRazavivActivityChallengeCount(season, most).successAction = _ => RefreshEdge(),
            ok: GetLanguageString(AgreeText));
    }
}
