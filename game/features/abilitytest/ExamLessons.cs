/*
 * Builds three guided lessons: to today's easiest exam, to the exams of others, and to the call
 * for help after a battle. The first two share their windows and basic conditions through
 * ExamLesson and lead over the chapter chart; the third waits on the page that ends a battle.
 * Targets and conditions are lambdas that look the pages up whenever they are asked, because a
 * page may not exist yet when the group is built. Each group is created before its steps, since
 * the steps that end it refer to its Finish.
 */
using static Tideward.Features.Chapters.ChapterLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.AbilityTest;

/// <summary>The licence exams, and help with them.</summary>
public sealed class ExamLessons : Lessons
{
    private const int FirstTeam = 1;

    /// <summary>
    /// Each read builds new groups, so two reads do not share the same objects.
    /// </summary>
    public override Dictionary<int, GuideGroup> All => new()
    {
        [280] = AbilityTest1(37),
        [290] = AbilityTest2(38),
        [300] = BattleEndTip(39),
    };

    /// <summary>The easiest of today's exams.</summary>
    private static StageData? TodaysStage =>
        Array.Find(DatasManager.Gets<AptitudeTestData>(), subject => subject.IsHeldOn(DataTools.GetToday())) is { } subject
        && DatasManager.Get<AptitudeTestDescData>(subject.EasyMode) is { } boss
            ? DatasManager.Get<StageData>(boss.StageID)
            : null;

    /// <summary>
    /// Null while the page does not exist; the steps then have no target.
    /// </summary>
    private static AbilityTestUI? ExamPage => OLUIPage.GetUIPage<AbilityTestPage>()?.ui;

    /// <summary>To the first exam, once the player can pass it. What comes after its button she knows from the chart.</summary>
    private static GuideGroup AbilityTest1(int id)
    {
        // Without an exam today there is no stage, and the lesson does not start. Power equal to
        // the recommended value is enough.
        var group = ExamLesson(id, () => TodaysStage is { } stage
            && DataTools.CombatEffectivenessValue(FirstTeam) >= stage.GetRecommendedPower());
        // The last two steps before Never hang on WayToToday: while it gives a node, the guide
        // points there; once it is null, the fight button is next, and pressing that finishes the
        // lesson.
        return group.With(
            ToTheChart(),
            ToTheShortcuts(),
            ToTheShortcut(() => ChartUI?.abilityTestBtn),
            ToTheExams(),
            new() { target = () => ExamPage?.ablityTestDay.WayToToday },
            new()
            {
                direction = Direction.Top,
                condition = () => ExamPage?.ablityTestDay.WayToToday is null,
                target = () => ExamPage?.ablityTestDay.btn_fight.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>To the exams of others. Tea is for a player whom they have cost something.</summary>
    private static GuideGroup AbilityTest2(int id)
    {
        // Tea in the bag is required in either case, together with a use for it or an unanswered
        // call.
        var group = ExamLesson(id, () => DataTools.GetItemNum(Exams.Tea) > 0 && (NeedsTea() || AssistRoomsUI.Calls.Count > 0));
        // The two steps before Never exclude each other through NeedsTea: the guide points either
        // to the energy button or to the first call that can be answered. Either click finishes
        // the lesson.
        return group.With(
            ToTheChart(),
            ToTheShortcuts(),
            ToTheShortcut(() => ChartUI?.abilityTestBtn),
            ToTheExams(),
            new() { direction = Direction.Top, target = () => ExamPage?.ablityTestDay.btn_support.Node },
            new()
            {
                direction = Direction.Buttom,
                condition = () => IsAmongCalls() && NeedsTea(),
                target = () => ExamPage?.btn_addBP.Node,
                click = group.Finish,
            },
            new()
            {
                direction = Direction.Top,
                condition = () => IsAmongCalls() && !NeedsTea(),
                target = () => ExamPage?.abilityTestChildUI.FirstAnswer,
                click = group.Finish,
            },
            Never());

        static bool NeedsTea() => DataTools.JudgeBackpackItemCanUse(Exams.Tea);

        // The comparison with true turns the null of a missing page into false.
        static bool IsAmongCalls() => ExamPage?.abilityTestChildUI.Node.ActiveInTree == true;
    }

    /// <summary>After the first exam that the player has not passed: others can come.</summary>
    private static GuideGroup BattleEndTip(int id)
    {
        // The node is both condition and target, so the lesson starts only when there is something
        // to point at.
        var group = new GuideGroup(id) { conditionWindows = [typeof(BattleEndPage)], condition = () => CallForHelp is not null };
        return group.With(
            new() { target = () => CallForHelp, leave = group.Finish },
            Never());
    }

    /// <summary>
    /// A panel that exists but is hidden counts as none.
    /// </summary>
    private static Node? CallForHelp =>
        OLUIPage.GetUIPage<BattleEndPage>()?.ui.SOSPanel.Node is { ActiveInTree: true } panel ? panel : null;

    /// <summary>For a player who has strayed to the supply days.</summary>
    private static GuideCommand ToTheExams() =>
        new() { direction = Direction.Top, target = () => OLUIPage.GetUIPage<WeekActivityPage>()?.ui.btn_abilityTest.Node };

    /// <summary>
    /// The lesson's own condition comes last, so its lookups are skipped until the feature is open
    /// and the chart is in front.
    /// </summary>
    private static GuideGroup ExamLesson(int id, Func<bool> condition) => new(id)
    {
        conditionWindows = [typeof(ChapterPage), typeof(WeekActivityPage), typeof(AbilityTestPage)],
        conditionWindowsInReadyStep = [typeof(MainPage)],
        readyStep = int.MaxValue,
        condition = () => DataTools.CheckButtonOpen(ButtonOpenType.AbilityTest) && IsChartInFront && condition(),
    };
}
