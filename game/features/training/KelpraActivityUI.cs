/*
 * Runs the training season's board on top of LotteryUI, with lessons and drills on two tabs and
 * the tasks and the exchange laid over them. OnCreate ties the children's callbacks to this class.
 * A mission chosen in either list goes through Choose and Prepare, which end in a TrainingSortie.
 * RefreshMissions fills the list of the current tab, and RefreshCenterPanel the offers and the
 * lock on the drills.
 */
using Tideward.Features.Lottery;

namespace Tideward.Features.Training;

/// <summary>
/// A classroom with thirty-two hats: its lessons, the drills that they open, a box with a fixed number of things, and gifts for
/// stamps. The player fights a few times a day, whatever the lesson.
/// </summary>
public sealed class KelpraActivityUI() : LotteryUI(SeasonMissions.Training, TicketKey, PointsKey)
{
    public const string TicketKey = "模拟训练道具", PointsKey = "模拟训练点数";

    private const int StoryTab = 0, MissionTab = 1;
    private const string FreeKey = "模拟训练活动每日次数";
    private const int LeftText = 10013804;
    private const float FadeSeconds = 0.2f;

    private static readonly ExtraFight Extra = new("模拟训练购买挑战次数", AskText: 10013806, AgreeText: 10060114);

    /// <summary>
    /// Static, so that the chosen tab outlives this view; pageType reads and writes it.
    /// </summary>
    private static int tab;

    [Part("Content")] private Group content = null!;
    [Part] private LessonList story = null!, drills = null!;
    [Part] private TrainingTasks tasks = null!;
    [Part] private StampOffers offers = null!;
    [Part] private PointExchange exchange = null!;
    [Part("topBtns")] private Button[] tabs = [];

    /// <summary>
    /// A static constructor runs once, so opening the view again adds no second handler. The reset
    /// puts the player back on the lessons.
    /// </summary>
    static KelpraActivityUI() => World.Resetting += () => tab = StoryTab;

    /// <summary>A battle ends the view, and the player returns to where she was.</summary>
    protected override int pageType
    {
        get => tab;
        set => tab = value;
    }

    /// <summary>The list that lies over the board.</summary>
    public override object? Place
    {
        get => tasks.OnAchievements;
        set
        {
            if ((bool)value!)
                tasks.ShowAchievements();
            else
                tasks.ShowTasks();
        }
    }

    /// <summary>
    /// With a limit of 5 and 3 fights done, 2 are left; with 6 done it stays at 0. Without a season
    /// record, none count as done.
    /// </summary>
    private int FightsLeft =>
        Math.Max(0, DataTools.GetSystemId(FreeKey) - (protoActivity?.ActivityMissionDailyCompleteCount ?? 0));

    private static IEnumerable<ActivityRevozudData> Drills => SeasonMissions.Of(SeasonMissions.Training)
        .Where(mission => mission.RevozudMissionType == RevozudMissionType.Repeat);

    /// <summary>Some lesson has led to a drill.</summary>
    private bool HasDrills => protoActivity is { } season && Drills.Any(drill => season.ActivityMissions.ContainsKey(drill.ID));

    public override void RefreshData(object? data)
    {
        // Both overlays are closed before the base class takes the new data, so the page starts
        // with the bare board.
        tasks.Hide();
        exchange.Hide();
        base.RefreshData(data);
    }

    /// <summary>What lies over the board goes first.</summary>
    public void StepBack()
    {
        if (exchange.Node.Active)
        {
            exchange.Hide();
        }
        else if (tasks.Node.Active)
        {
            tasks.Hide();
            SwitchTypeUI();
        }
        else
        {
            btn_Back.Press();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Both lists share the same handlers, so a lesson and a drill are started and counted
        // alike.
        story.Chosen = drills.Chosen = Choose;
        story.TasksAsked = drills.TasksAsked = () => tasks.ShowTasks();
        story.AchievementsAsked = drills.AchievementsAsked = () => tasks.ShowAchievements();
        // SwitchTypeUI redraws the board after a task or an exchange has changed something.
        tasks.Changed = exchange.Exchanged = SwitchTypeUI;
        offers.Chosen = good => exchange.Show(good, protoActivity!);
        // Names the lesson that opens the first drill. The drills are looked up when the button
        // explains itself, and First needs at least one in the season's data.
        tabs[MissionTab].Node.Get<GreyButton>()!.Explain = () => UGUITools.ShowFloatWords(LessonCell.WhatOpens(Drills.First()));
    }

    protected override void RefreshMissions()
    {
        // Without a season record, the lists keep what they show.
        if (protoActivity is not { } season)
            return;
        var left = DataTools.GetLanguageString(LeftText, FightsLeft, DataTools.GetSystemId(FreeKey));
        if (pageType == StoryTab)
            story.Show(season, RevozudMissionType.Main, left);
        else
            drills.Show(season, RevozudMissionType.Repeat, left);
    }

    protected override void RefreshCenterPanel()
    {
        base.RefreshCenterPanel();
        offers.Show(SeasonMissions.Training);
        tabs[MissionTab].Interactable = HasDrills;
        tabs[MissionTab].Node.Find("Lock")!.Active = !HasDrills;
    }

    private void Choose(ActivityRevozudData mission)
    {
        // A mission without stage data cannot be fought, and choosing it does nothing.
        if (DatasManager.Get<StageData>(mission.StageID) is not { } stage)
            return;
        // When the day's fights are used up, the same preparation is handed to Extra as a callback
        // instead of being run here.
        if (FightsLeft > 0)
            Prepare(stage);
        else
            Extra.Offer(() => Prepare(stage));
    }

    private void Prepare(StageData stage) => StageStart.Prepare(stage, squads => new TrainingSortie(stage, squads), ShowReadyPanel);

    /// <summary>Beside the readiness page, only the classroom is left of this one.</summary>
    private void ShowReadyPanel(bool isShown)
    {
        // The readiness page can call back after this view is gone, when its content must not be
        // touched any more.
        if (IsGone)
            return;
        // Presses are cut off at once, while the fade still takes its 0.2 seconds.
        content.Hittable = !isShown;
        content.FadeTo(isShown ? 0 : 1, FadeSeconds).InRealTime();
    }
}
