using Tideward.Features.Garage;
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Recruiting.PortLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Building;

/// <summary>The first orders, and what becomes of old pieces.</summary>
public sealed class WorksLessons : Lessons
{
    public override Dictionary<int, GuideGroup> All => new()
    {
        [70] = Package(7),
        [80] = RecruitWidget(8),
        [90] = RecruitWidget2(9),
    };

    private static RecruitWidgetUI? Works => OLUIPage.GetUIPage<RecruitWidgetPage>()?.rwu;

    /// <summary>The order that the lesson has led to. What another one takes, the player may not have.</summary>
    private static DevelopAlertUI? Order =>
        OLUIPage.GetUIPage<DevelopAlertPage>()?.ui is { } shown && shown.IsFor(Outfitting.Order) ? shown : null;

    /// <summary>It takes the plainest piece that the player has seen, except one that another lesson will use.</summary>
    private static GuideGroup Package(int id)
    {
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

    /// <summary>
    /// Never what the player has just won, nor what is better than the rest, nor a piece that she would be asked about.
    /// </summary>
    public static ProtoWidget? PieceToSpare() => DismantleChoice.Candidates()
        .Where(piece => piece.QualityType <= WidgetQualityType.R && !DismantlePanel.IsPrecious(piece)
            && !LocalUserStorage.ContainsNewProtoWidget(piece)
            && !Array.Exists([Harpoon, Body, Rifle], fitting => fitting.Piece == piece.WidgetConfigId && fitting.IsOffered))
        .MinBy(piece => piece.Level);

    /// <summary>From the parts to the finished piece.</summary>
    private static GuideGroup RecruitWidget(int id)
    {
        var group = WorksLesson(id, () => Jobs() > 0 || (Outfitting.Order is { } order && CanBuild(order)), typeof(GaragePage));
        return group.With(
        [
            ToThePage<RecruitWidgetPage>(ButtonOpenType.Develop, () => Jobs() == 0),
            ToTheOrders(() => Jobs() == 0),
            ToTheOrder(() => Jobs() == 0),
            new() { direction = Direction.Top, hideInPopup = false, target = () => Order?.btn_QueKaifa.Node },
            ToTheDocks(() => Jobs() > 0),
            .. HurryAndCollect(group, step: 6, () => Works?.GetFirstGirRecruitCell(), Jobs),
        ]);
    }

    /// <summary>It ends as the piece is fetched, like the first, or that would keep the dock for days.</summary>
    private static GuideGroup RecruitWidget2(int id)
    {
        const int ordered = 7;
        GuideGroup? group = null;

        // Who has just ordered may not be able to pay for another.
        group = WorksLesson(id, () => HasCome(ordered - 1) || DatasManager.Gets<RecruitData>().Any(order =>
            order.RecruitSubType == RecruitSubType.DesignatedBuild && CanBuild(order)));
        return group.With(
        [
            ToThePage<RecruitWidgetPage>(ButtonOpenType.Develop, () => !HasOrdered() || DataTools.JudgeBuild()),
            ToTheOrders(() => !HasOrdered()),
            ToTheOrder(() => !HasOrdered()),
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
            },
            new() { preCondition = ordered - 1, condition = () => Jobs() > 0 && Works?.pageType == RecruitWidgetUI.QueuesTab },
            ToTheDocks(HasOrdered),
            .. HurryAndCollect(group, ordered, () => Works?.GetFirstGirRecruitCell(), Jobs, from: ordered),
        ]);

        bool HasOrdered() => HasCome(ordered);

        bool HasCome(int step) => group?.step >= step && Jobs() > 0;
    }

    private static GuideGroup WorksLesson(int id, Func<bool> condition, params Type[] alsoFrom) =>
        PageLesson<RecruitWidgetPage>(id, ButtonOpenType.Develop, condition, [typeof(CharacterPage), .. alsoFrom]);

    private static int Jobs() => DataCenter.Data.protoBuild.Count;

    /// <summary>Whether a dock is free, there is room for the piece, and the player has what the order costs.</summary>
    private static bool CanBuild(RecruitData order) =>
        DataCenter.Data.protoBuild.Count < DataCenter.Data.User.OpenedBuildQueueNum
        && !DataTools.AreStoresFull
        && CanPay([.. Prices.Building(order.RecruitNeed, 1, DataCenter.Data.protoTechTree)]);

    private static GuideCommand ToTheOrders(Func<bool>? condition = null) => new()
    {
        direction = Direction.Top,
        condition = () => condition?.Invoke() != false && Works?.pageType != RecruitWidgetUI.DevelopTab,
        target = () => Works?.toggleTools.btn_typelist[RecruitWidgetUI.DevelopTab].Node,
    };

    private static GuideCommand ToTheDocks(Func<bool> condition) => new()
    {
        direction = Direction.Top,
        condition = () => condition() && Works?.pageType != RecruitWidgetUI.QueuesTab,
        target = () => Works?.toggleTools.btn_typelist[RecruitWidgetUI.QueuesTab].Node,
    };

    private static GuideCommand ToTheOrder(Func<bool>? condition = null) => new()
    {
        direction = Direction.Top,
        condition = condition,
        target = () => Works?.CardOf(Outfitting.Order),
    };
}
