/*
 * Builds the step lists for lessons on dismantling, building and recruiting. A builder first
 * creates its group with the condition that makes the lesson timely, then attaches the steps
 * through With, because a late step's click needs that group to finish it. The steps hold only
 * lambdas that read the open page and DataCenter whenever they are asked, so they stay valid while
 * pages close and reopen. A target on a page that is not open comes out as null, and there is then
 * nothing to point at.
 */
using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Recruiting;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Tutorial;

// The lessons of the pages on which things take their time: recruiting, building, and what becomes of old pieces.
public static partial class GuideCommands
{
    /// <summary>
    /// Counted from zero, and used for both the pools and the buttons of the page, so the two must
    /// keep the same order.
    /// </summary>
    private const int LessonButton = 1;

    /// <summary>
    /// Looked up anew on every use, since the page may have been closed or replaced between two
    /// checks.
    /// </summary>
    private static RecruitCharapterUI? Ports => OLUIPage.GetUIPage<RecruitCharapterPage>()?.rcu;
    private static RecruitWidgetUI? Works => OLUIPage.GetUIPage<RecruitWidgetPage>()?.rwu;
    /// <summary>
    /// Null until an order is opened, which is what holds back the steps that point into it.
    /// </summary>
    private static DevelopAlertUI? Order => OLUIPage.GetUIPage<DevelopAlertPage>()?.ui;

    /// <summary>The second button makes a bit of everything.</summary>
    private static RecruitData? LessonOrder => RecruitWidgetUI.Pools.ElementAtOrDefault(LessonButton);

    /// <summary>It takes the plainest piece that she has seen, except one that another lesson will use.</summary>
    public static GuideGroup Package(int id)
    {
        // PageLesson keeps the answer for half a second, so the search through her pieces does not
        // run at every check.
        var group = WorksLesson(id, () => DataTools.CheckButtonOpen(ButtonOpenType.MechaDecompose)
            && PieceToSpare() is not null);
        return group.With(
            ToThePage<RecruitWidgetPage>(ButtonOpenType.Develop),
            new()
            {
                direction = Direction.Top,
                condition = () => Works?.pageType != RecruitWidgetUI.DismantleTab,
                target = () => Works?.toggleTools.btn_typelist[RecruitWidgetUI.DismantleTab].Node,
            },
            new() { direction = Direction.Right, target = () => Works?.equipDisPanel.CellOf(PieceToSpare()) },
            new()
            {
                direction = Direction.Top,
                condition = () => Works?.equipDisPanel.Chosen.Count > 0,
                target = () => Works?.equipDisPanel.btn_queDis.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>Never what she has just won, nor what is better than the rest, nor a piece that she would be asked about.</summary>
    public static ProtoWidget? PieceToSpare() => DismantleChoice.Candidates()
        .Where(piece => piece.QualityType <= WidgetQualityType.R && !DismantlePanel.IsPrecious(piece) && !LocalUserStorage.ContainsNewProtoWidget(piece)
            && !Array.Exists([Harpoon, Body, Rifle], fitting => fitting.Piece == piece.WidgetConfigId && fitting.IsOffered))
        .MinBy(piece => piece.Level);

    /// <summary>From the parts to the finished piece.</summary>
    public static GuideGroup RecruitWidget(int id)
    {
        // A running job counts by itself: once the order is placed, the parts are spent and the
        // last dock may be taken, so CanBuild alone would end the lesson halfway.
        var group = WorksLesson(id, () => Jobs() > 0 || (LessonOrder is { } order && CanBuild(order)), typeof(GaragePage));
        // With a job already running, the three ordering steps drop out and the lesson goes on at
        // the queue. The number 6 is one more than the five steps before HurryAndCollect, so it
        // must change when a step is added or removed there.
        return group.With(
        [
            ToThePage<RecruitWidgetPage>(ButtonOpenType.Develop, () => Jobs() == 0),
            ToTheOrders(() => Jobs() == 0),
            ToTheOrder(() => Jobs() == 0),
            new() { direction = Direction.Top, hideInPopup = false, target = () => Order?.btn_QueKaifa.Node },
            new()
            {
                direction = Direction.Top,
                condition = () => Jobs() > 0 && Works?.pageType != RecruitWidgetUI.QueuesTab,
                target = () => Works?.toggleTools.btn_typelist[RecruitWidgetUI.QueuesTab].Node,
            },
            .. HurryAndCollect(group, step: 6, () => Works?.GetFirstGirRecruitCell(), Jobs),
        ]);

        static int Jobs() => DataCenter.Data.protoBuild.Count;
    }

    /// <summary>
    /// Teaches an order that needs a blueprint. It ends with the tap that confirms the order and
    /// does not wait for the piece.
    /// </summary>
    public static GuideGroup RecruitWidget2(int id)
    {
        // Needs a free dock: with two docks opened and two jobs running, no order passes CanBuild.
        var group = WorksLesson(id, () => DatasManager.Gets<RecruitData>().Any(order =>
            order.RecruitSubType == RecruitSubType.DesignatedBuild && CanBuild(order)));
        // HasBlueprint parts the steps: while it is false the button for choosing one is shown,
        // and once it is true the confirming button. With hideInPopup off, IsCovered checks
        // whether the target lies in the front page instead of hiding the step under any pop-up.
        return group.With(
            ToThePage<RecruitWidgetPage>(ButtonOpenType.Develop),
            ToTheOrders(),
            ToTheOrder(),
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                condition = () => Order is { HasBlueprint: false },
                target = () => Order?.xuanzetuzhiBtn.Node,
            },
            new() { direction = Direction.Right, hideInPopup = false, target = () => Order?.FirstBlueprint },
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                condition = () => Order is { HasBlueprint: true },
                target = () => Order?.btn_QueKaifa.Node,
                click = group.Finish,
            },
            Never());
    }

    public static GuideGroup RecruitCharapter(int id)
    {
        // The running job keeps the lesson timely when the ticket count has dropped to 0.
        var group = PageLesson<RecruitCharapterPage>(
            id, ButtonOpenType.Recruit, () => Jobs() > 0 || DataTools.GetItemNum(ItemIds.RecruitTicket) > 0,
            typeof(GaragePage), typeof(CharacterPage));
        // Four steps come before HurryAndCollect, hence 5.
        return group.With(
        [
            ToThePage<RecruitCharapterPage>(ButtonOpenType.Recruit, () => Jobs() == 0),
            new()
            {
                direction = Direction.Top,
                condition = () => Jobs() == 0 && Ports?.pageType != RecruitCharapterUI.ChartTab,
                target = () => Ports?.toggleTools.btn_typelist[RecruitCharapterUI.ChartTab].Node,
            },
            new() { direction = Direction.Top, condition = () => Jobs() == 0, target = () => Ports?.zhaomuBtn.Node },
            new() { direction = Direction.Top, target = () => Ports?.selectCountPanel.queBtn.Node },
            .. HurryAndCollect(group, step: 5, () => Ports?.GetFirstGirRecruitCell(), Jobs),
        ]);

        static int Jobs() => DataCenter.Data.Recruits.Count;
    }

    /// <summary>
    /// PageLesson adds the home page and the chart itself, so RecruitWidget, which passes
    /// GaragePage, calls the player from four pages.
    /// </summary>
    private static GuideGroup WorksLesson(int id, Func<bool> condition, params Type[] alsoFrom) =>
        PageLesson<RecruitWidgetPage>(id, ButtonOpenType.Develop, condition, [typeof(CharacterPage), .. alsoFrom]);

    /// <summary>Whether a dock is free, and she has what the order costs.</summary>
    private static bool CanBuild(RecruitData order) =>
        DataCenter.Data.protoBuild.Count < DataCenter.Data.User.OpenedBuildQueueNum
        && CanPay([.. Prices.Building(order.RecruitNeed, 1, DataCenter.Data.protoTechTree)]);

    /// <summary>
    /// A missing condition counts as met, since null != false is true.
    /// </summary>
    private static GuideCommand ToTheOrders(Func<bool>? condition = null) => new()
    {
        direction = Direction.Top,
        condition = () => condition?.Invoke() != false && Works?.pageType != RecruitWidgetUI.DevelopTab,
        target = () => Works?.toggleTools.btn_typelist[RecruitWidgetUI.DevelopTab].Node,
    };

    /// <summary>
    /// The button list must reach as far as LessonButton, as it is indexed directly.
    /// </summary>
    private static GuideCommand ToTheOrder(Func<bool>? condition = null) => new()
    {
        direction = Direction.Top,
        condition = condition,
        target = () => Works?.developItemBtnList[LessonButton].button.Node,
    };

    /// <summary>
    /// The last steps of a lesson whose job takes some time. A player who has collected it in another way is done too.
    /// </summary>
    private static GuideCommand[] HurryAndCollect(GuideGroup group, int step, Func<GirRecruitCell?> cell, Func<int> jobs) =>
    [
        new()
        {
            // Shown only if she can pay for the hurry. Acceleration must start with an item and
            // its count: with [7, 3], holding 2 of item 7 skips the step and holding 3 shows it. A
            // missing cell, job or shorter list skips it too.
            direction = Direction.Buttom,
            condition = () => cell()?.protoRecruit is { } job
                && DatasManager.Get<RecruitLibraryData>(job.RecruitLibraryId) is { Acceleration: [var item, var count, ..] }
                && DataTools.GetItemNum(item) >= count,
            target = () => cell()?.btn_QuickBtn.Node,
        },
        new() { direction = Direction.Buttom, target = () => cell()?.btn_complate.Node, click = group.Finish },
        new() { preCondition = step, condition = () => jobs() == 0 },
    ];
}
