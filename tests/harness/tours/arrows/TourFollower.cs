using Tideward.Map;

namespace Tideward.Harness.Tours.Arrows;

/// <summary>
/// A new player who does what the game shows her, and nothing else: she taps whatever a lesson points at, goes where a red dot burns
/// if a lesson has taught her what to do there, and when nothing points any more, she goes on to the next stage. After a defeat she
/// reads the page and presses its button. She never pays salt crystals.
/// </summary>
internal sealed class TourFollower
{
    /// <summary>A lesson keeps its turn for three seconds, while its next target is on its way.</summary>
    private const float QuietSeconds = 3.5f;

    private const float LookSeconds = 0.2f;

    /// <summary>How often she looks up from a fight.</summary>
    private const float GlanceSeconds = 0.8f;

    /// <summary>How long she holds what the words ask her to hold.</summary>
    private const float HoldSeconds = 4;

    /// <summary>Taps that change nothing, after which she gives up on an arrow until the next fight.</summary>
    private const int MostTaps = 6;

    /// <summary>The minutes that a person takes between two fights, which a tour skips.</summary>
    private const float HoursOfTalk = 2 / 60f;

    /// <summary>「接幾張懸賞，練了等級再來。」</summary>
    private const int SomeBounties = 3;
    private static readonly string[] BountyLines = ["usual", "train"];

    /// <summary>「您喝口茶，看著就好。」</summary>
    private const string RestLine = "rest";

    /// <summary>For somebody who does not find her way any more, or who loses again and again.</summary>
    private const float LostSeconds = 400;
    private const int MostDefeats = 15;

    /// <summary>What leads on through stories, results and gifts. The hangar has a button that only leads to the next pilot.</summary>
    private static readonly string[] Onwards =
        ["skipBtn", TourSquads.Welcome, "tapHint", "bgButton", "buttons/btn_next", "returnBtn", "failedBtn", "repairTalkUI/tap"];

    private readonly TourClock clock;
    private readonly TourHand hand;
    private readonly TourHabits habits;
    private readonly FollowedRoad road;

    /// <summary>How often she has tapped at each step since she last won, spent or changed anything.</summary>
    private readonly Dictionary<GuideCommand, int> taps = [];
    private Purse purse = new();
    private GuideCommand? lastStep;

    /// <summary>The advice that she has followed since the last fight of the story.</summary>
    private readonly HashSet<string> followed = [];

    /// <summary>For how long nothing has pointed or led on.</summary>
    private float quiet;

    /// <summary>When she last fought, won or spent anything.</summary>
    private float lastDeed = Clock.RealTime;

    private bool hasFought, hasReadResult;

    /// <summary>What her hands are, while they rest.</summary>
    private Hands? resting;

    /// <summary>Bounties that she has been told to take, and has not yet.</summary>
    private int bounties;

    public TourFollower(TourClock clock, TourHand hand, FollowedRoad road)
    {
        (this.clock, this.hand, this.road) = (clock, hand, road);
        habits = new(clock, hand);
        hand.Fighter ??= new NewHands();
    }

    public LessonBook Lessons { get; } = new();

    private static bool IsFighting => Game.battle?.levelController.levelStatus == LevelStatus.Running;

    /// <summary>Of the last fight or map, while its page is open.</summary>
    private static (StageData Stage, bool IsWon)? Result =>
        OLUIPage.GetUIPage<MapResultPage>()?.data is MapResult map ? (map.Stage, map.IsWon)
        : OLUIPage.GetUIPage<BattleEndPage>()?.Outcome is { } battle ? (battle.Sortie.Stage, battle.IsWon)
        : null;

    /// <summary>Plays until this stage is won, and its result read.</summary>
    public void FollowTo(int goal)
    {
        while (!DataTools.JudgeStageComplate(goal) || IsFighting || Result is not null)
        {
            var salt = DataTools.GetCrystal();
            Go();
            if (DataTools.GetCrystal() < salt)
                throw new TourFailure($"something has cost her salt crystals on [{Tour.OpenPages()}]");
            if (Clock.RealTime - lastDeed > LostSeconds)
                throw new TourFailure($"nothing leads on from [{Tour.OpenPages()}]");
            if (road.Defeats > MostDefeats)
                throw new TourFailure($"{road.Title} was lost {road.Defeats} times");
        }

        road.Arrive();
    }

    private static bool IsOpen<T>() where T : OLUIPage => OLUIPage.GetUIPage<T>() is { IsIdle: true };

    private void Go()
    {
        Lessons.Settle();
        if (IsFighting)
            Fight();
        else if (Result is var (stage, isWon))
            Read(stage, isWon);
        else if (OLUIPage.GetUIPage<WeakTeamPage>() is not null)
            Hesitate();
        else if (FollowArrow() || AnswerQuestion() || hand.TapAny(Onwards))
            quiet = 0;
        else if (quiet < QuietSeconds)
            quiet += Pointer.Enabled ? LookSeconds : 0;
        else
            Decide();
    }

    /// <summary>Her hands fight by themselves. Where a hint stops time, she does what it shows.</summary>
    private void Fight()
    {
        quiet = 0;
        lastDeed = Clock.RealTime;
        hasFought = true;
        taps.Clear();
        if (GuideManager.instance?.AwaitedHint is { } hint && GuideUI.instance is { IsSettled: true, target: { } target })
            Heed(hint, target);
        else if (!hand.TapAny(["skipBtn"]))
            clock.Pass(GlanceSeconds);
    }

    private void Heed(GuideCommand hint, Node target)
    {
        if (target.GetBelow<JoyFollowCtrl>() is not null)
            hand.Strike(nameof(Key.D), HoldSeconds / 8);
        else if (!ScreenQuery.Find(target.Name).Any(IsInReach))
            clock.Pass(LookSeconds);
        else if (hint.skinType == GuideUI.SkinType.Drag)
            hand.Drag(target.Name, hint.dragOffest, LookSeconds);
        else
            hand.Touch(target);
    }

    /// <summary>The page of a defeat names one remedy, whose button she presses.</summary>
    private void Read(StageData stage, bool isWon)
    {
        quiet = 0;
        (hand.Fighter, resting) = (hand.Fighter ?? resting, null);
        if (stage.SceneType == SceneType.StoryMission)
            road.Rest();
        if (hasReadResult || isWon || !ScreenQuery.Find("btn_next").Concat(ScreenQuery.Find("failedBtn")).Any(IsInReach))
        {
            hand.TapAny(isWon || hasReadResult ? Onwards : ["skipBtn"]);
            return;
        }

        hasReadResult = true;
        if (stage.SceneType != SceneType.StoryMission)
            return;
        followed.Clear();
        road.Lose();
        TakeAdvice();
    }

    /// <summary>Before the fight, a page asks whether she wants to go with so weak a team.</summary>
    private void Hesitate() => hand.TapAny([TakeAdvice() ? TourSquads.StayWeak : TourSquads.SetOutWeak]);

    /// <summary>Does what a page advises, unless she has done so since the last fight: she presses its button.</summary>
    private bool TakeAdvice()
    {
        if (ScreenQuery.Find("advice/go").FirstOrDefault(IsInReach) is not { Node: { Parent.Name: var line } button }
            || !followed.Add(line))
            return false;
        var promise = ScreenQuery.Find("advice/gain/number").FirstOrDefault()?.Node.Get<Label>()?.PlainText;
        if (BountyLines.Contains(line))
            bounties = SomeBounties;
        hand.Touch(button);
        if (line == RestLine)
            (hand.Fighter, resting) = (null, hand.Fighter);
        road.Heed(line, promise);
        return true;
    }

    private static bool IsInReach(Box box) => ScreenQuery.Obstacle(box) is null;

    /// <summary>Says whether something points, or is about to.</summary>
    private bool FollowArrow()
    {
        if (GuideUI.instance is not { cmd: { } step, target: { } target } guide || target.Get<Box>() is null
            || target.Get<Button>() is { Price: Payment.Salt } || taps.GetValueOrDefault(step) >= MostTaps)
            return false;

        // A story that begins hides what was about to point.
        if (!guide.IsSettled && OLUIPage.GetUIPage<DialogPage>() is not null)
            return false;
        if (guide.IsSettled)
        {
            if (purse.HasChanged)
                Restart();
            taps[step] = taps.GetValueOrDefault(step) + 1;

            // While a page is on its way she taps in vain, where a person would wait.
            if (step != lastStep)
                road.Step(step.group!.id);
            lastStep = step;
            Lessons.Follow(step, () => hand.Touch(target, step.AsksToHold ? HoldSeconds : LookSeconds / 2));
        }

        clock.Pass(LookSeconds);
        return true;
    }

    /// <summary>She agrees to whatever she has begun.</summary>
    private bool AnswerQuestion() => IsOpen<GeneralAlertPage>() && hand.TapAny(["Btn01", "Btn00"]);

    /// <summary>Nothing points any more.</summary>
    private void Decide()
    {
        quiet = 0;
        if (OLUIPage.GetUIPage<ReadinessPage>() is { IsIdle: true, Stage: var stage }
            && (bounties == 0 || stage.SceneType != SceneType.StoryMission))
        {
            SetOut(stage, () =>
            {
                hand.TapAny(["orderTip"]);
                hand.TapAny(["startButton"]);
            });
        }
        else if (IsOpen<MapInfoPage>() && bounties == 0)
            SetOut(DatasManager.Get<StageData>(UICommonData.stageId)!, () => new TourSquads(clock, hand).Play());
        else if (road.TakeAdvice() is { } line)
            habits.Recall(line);
        else if (IsOpen<ChapterPage>() && OLUIRoot.Instance!.GetAllPopupObjCount() == 0)
            GoOn();
        else if (OLUIRoot.Instance!.GetAllPopupObjCount() > 0 || !IsOpen<MainPage>() || !hand.TapAny(["sortie"]))
            hand.Strike(nameof(Key.Escape), 0);
    }

    private void Restart()
    {
        taps.Clear();
        (purse, lastStep, lastDeed) = (new(), null, Clock.RealTime);
    }

    private void SetOut(StageData stage, Action start)
    {
        hasReadResult = false;
        hasFought = true;
        if (hand.Fighter is NewHands && DataTools.JudgeStageComplate(NewHands.LastStage))
            hand.Fighter = new BeginnersHands();
        road.SetOut(stage);
        start();
        lastDeed = Clock.RealTime;
    }

    /// <summary>On the chart she rests, looks after the dots, and then chooses what comes next.</summary>
    private void GoOn()
    {
        if (hasFought)
        {
            hasFought = false;
            new Shortcut(clock).SkipHours(HoursOfTalk);
        }
        else if (bounties > 0)
        {
            bounties--;
            habits.TakeBounty();
        }
        else if (!habits.HeedDots() && DataTools.GetMaxStage(isComplete: false) is { } next)
        {
            if (UICommonData.stageId != next.ID)
                OLUIPage.GetUIPage<ChapterPage>()!.SwitchToStage(next);
            else
                hand.TapAny(["startBtn"]);
        }
    }
}
