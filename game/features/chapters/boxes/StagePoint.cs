/*
 * Fills and places a floating label that serves four kinds of mission data. Each RefreshData goes
 * through Show, which empties the attempts and hides the countdown and the cost, and then turns on
 * what its mission has; so ShowAttempts has to be called after it. OnLateStep writes the countdown
 * while that is visible, and moves the label to the target given to Set.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The label that floats beside the chosen stage of a map: level and area, name, and what time or attempts are left.
/// </summary>
public sealed class StagePoint : BaseUI
{
    private const int AttemptsText = 10011972;
    private const int CostText = 10011973;
    private const int ChallengesText = 10013512;
    private const int ChallengeCostText = 10013547;
    private const int HardDifficulty = 2;

    /// <summary>By difficulty.</summary>
    public Color[] nameColors = [];

    [Part(".")] private Box box = null!;
    [Part] private UITextEffect areaTitle = null!, areaName = null!;
    [Part] private Label timeText = null!, limitText = null!, conutText = null!;
    [Part] private Image areaNameBg = null!;
    [Part] private Node limitContent = null!;
    [Part] private RawImageLoader conutRawImageLoader = null!;

    private Camera? camera;
    private Node? lockTransform;
    private DateTime missionEndTime;
    /// <summary>
    /// Null makes the next ShowTimeLeft write the text, whatever the count is.
    /// </summary>
    private long? secondsShown;

    /// <summary>Pins the label to something that a camera sees; without a camera, to an element of the page.</summary>
    public void Set(Camera? camera, Node? lockTransform) => (this.camera, this.lockTransform) = (camera, lockTransform);

    /// <summary>Says how often the stage can still be entered.</summary>
    public void ShowAttempts(int left, int most) => limitText.Text = $"{GetLanguageString(AttemptsText)}{left}/{most}";

    public void RefreshData(StageData stage)
    {
        Show(AreaTitle(stage), stage.Name + stage.GetDifficultyText(), stage.GetDifficulty());
        // Without a mission record there is no end time, so the countdown stays hidden as Show
        // left it.
        if (stage.SceneType != SceneType.UrgentBounty || !DataCenter.Data.protoAreaMission.TryGetValue(stage.ID, out var mission))
            return;
        missionEndTime = DataTools.FromUnixTimestamp(mission.MissionEndTime);
        secondsShown = null;
        timeText.Node.Parent!.Active = true;
    }

    public void RefreshData(WeeklyMapData point) =>
        Show(AreaTitle(0, "???", point.AreaID), point.WeeklyStageName, HardDifficulty);

    public void RefreshData(WeeklyStageData weekly, ProtoWeeklyStage record, StageData stage)
    {
        Show(AreaTitle(stage), stage.Name + stage.GetDifficultyText(), HardDifficulty);
        // Extra attempts count into both numbers: ChallengeNum 3, ExtCount 1 and CompleteCount 2
        // show as 2/4.
        var attempts = weekly.ChallengeNum + record.ExtCount;
        ShowAttempts(attempts - record.CompleteCount, attempts);
        // The pattern takes exactly an id and a count; with any other length, or an unknown item,
        // the cost stays hidden.
        if (weekly.ChallengeItem is [var id, var count] && DatasManager.Get<ItemData>(id) is { } item)
            ShowCost(item.Icon, $"{GetLanguageString(CostText)}{item.Name}</color>:{count}");
    }

    public void RefreshData(ActivityCriticalPointData mission, int costNum)
    {
        Show(LanguageTools.GetTextByID(mission.MissionName), LanguageTools.GetTextByID(mission.MissionTitle), HardDifficulty);
        limitText.Text = $"{GetLanguageString(ChallengesText)}{DataCenter.Data.CriticalPointBasicDatas.ChallengeTimes}";
        var cost = mission.CriticalPointMissionType == CriticalPointMissionType.Story ? 0 : costNum;
        ShowCost("", $"{GetLanguageString(ChallengeCostText)}{cost}");
    }

    // Late, so that the label does not trail a map that moves in this frame.
    protected override void OnLateStep()
    {
        if (timeText.Node.ActiveInTree)
            ShowTimeLeft();
        // A target that is gone, or was not set, leaves the label where it is; the countdown above
        // still runs.
        if (!lockTransform.IsAlive())
            return;
        var onScreen = camera.IsAlive()
            ? camera.WorldToScreen(lockTransform.Position).XY()
            : lockTransform.Get<Box>()!.ScreenRect.Center;
        box.At = Node.Parent!.Get<Box>()!.ScreenToLocal(onScreen);
    }

    private static string AreaTitle(StageData stage) => AreaTitle(stage.GetLevel(), stage.GetLevel(), stage.AreaID);

    /// <summary>
    /// The level picks the colour and levelText is what is written, so an unknown level can show as
    /// "???". An unknown area adds no name.
    /// </summary>
    private static string AreaTitle(int level, object levelText, int areaId) =>
        $"<color={ChapterStageLevel.GetLevelColor(level, dark: false)}><size=14>Lv.</size>{levelText}</color> "
        + DatasManager.TryGet1<AreaData>(areaId)?.Name;

    /// <summary>
    /// Needs a colour in nameColors for the difficulty, so at least three, since HardDifficulty is
    /// 2. Callers add attempts, countdown and cost after this, or they would be wiped.
    /// </summary>
    private void Show(string title, string name, int difficulty)
    {
        areaTitle.Change(title);
        areaName.Change(name);
        areaNameBg.Color = nameColors[difficulty];
        limitText.Text = "";
        timeText.Node.Parent!.Active = limitContent.Active = false;
    }

    private void ShowCost(string icon, string text)
    {
        limitContent.Active = true;
        conutRawImageLoader.AssetName = icon;
        conutText.Text = text;
    }

    private void ShowTimeLeft()
    {
        // Stays at zero once the end has passed. Hours do not wrap into days: 3725 seconds give
        // 01:02:05, and 90000 give 25:00:00.
        var seconds = Math.Max(0, (long)(missionEndTime - DataCenter.Data.ServerTime).TotalSeconds);
        if (seconds != secondsShown)
            timeText.Text = $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";
        secondsShown = seconds;
    }
}
