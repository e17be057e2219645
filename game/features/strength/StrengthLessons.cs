using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Map;
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength;

/// <summary>What the player does with what she has won, before a stage that asks for more power than her team has.</summary>
public sealed class StrengthLessons : Lessons
{
    public const int SpendFirst = 43;

    /// <summary>Where the words don't cover the power of those who go ashore.</summary>
    private static readonly Vector2 BesideTheCrew = new(-480, 0);

    public override Dictionary<int, GuideGroup> All => new()
    {
        [175] = UseWhatIsThere(SpendFirst),
    };

    private static int TeamNumber => IsBeforeTheFight ? WayUp.FirstTeam : WayUp.Team;
    private static UnusedStrength Team => UnusedStrength.Of(TeamNumber);
    private static BackPackPageUI? Stores => OLUIPage.GetUIPage<BackpackPage>()?.ui;
    private static RecruitWidgetUI? Works => OLUIPage.GetUIPage<RecruitWidgetPage>()?.rwu;

    private static (int Frame, Remedy Remedy) seen;

    private static Remedy Next
    {
        get
        {
            if (seen.Frame != Clock.Frame)
                seen = (Clock.Frame, Look());
            return seen.Remedy;
        }
    }

    private static bool IsOnTheMap => OLUIPage.GetUIPage<MapInfoPage>() is not null && MapInfoPage.isBattle;

    private static bool IsOnTheThreshold => OLUIPage.IsUIPageActive([typeof(ReadinessPage), typeof(MapInfoPage)]);

    private static bool IsBeforeTheFight => IsOnTheThreshold || OLUIPage.IsUIPageActive([typeof(ChapterPage)]);

    /// <summary>
    /// On the chart she is called, and from a team that is too weak and about to set out, to the hangar behind it. Elsewhere she is led
    /// on if she has followed.
    /// </summary>
    private static Remedy Look() =>
        IsOnTheMap ? Remedy.None
        : !IsBeforeTheFight ? (WayUp.IsWalked ? WayUp.GoingOn(Team) : Remedy.None)
        : IsOnTheThreshold ? (IsTooWeak ? WayUp.InTheHangar(Team) : Remedy.None)
        : IsTooWeak ? WayUp.NextFor(Team)
        : WayUp.OnTheBench(Team);

    private static bool IsTooWeak => DataTools.GetMaxStage(isComplete: false) is { } next
        && (OLUIPage.GetUIPage<ReadinessPage>() is not { Stage.ID: var shown } || shown == next.ID)
        && DataTools.CombatEffectivenessValue(WayUp.FirstTeam) < next.GetRecommendedPower();

    /// <summary>It comes back as often as it is needed, so it has no end.</summary>
    private static GuideGroup UseWhatIsThere(int id) => new GuideGroup(id)
    {
        conditionWindows =
            [typeof(ReadinessPage), typeof(MapInfoPage), typeof(GaragePage), typeof(BackpackPage), typeof(RecruitWidgetPage)],
        conditionWindowsInReadyStep = [typeof(MainPage), typeof(ChapterPage)],
        readyStep = int.MaxValue,
        isNews = true,
        helpsToWin = true,
        condition = () =>
        {
            if (Next != Remedy.None)
                return true;
            if (!IsBeforeTheFight)
                WayUp.Leave();
            return false;
        },
    }.With([.. StepsThere(), .. StepsInTheStores(), .. StepsAtTheWorks(), .. StepsInTheHangar(), Never()]);

    private static GuideCommand[] StepsThere() =>
    [
        ToTheDoor(ButtonOpenType.Home, () => Next == Remedy.Crate && OLUIPage.GetUIPage<MainPage>() is null),
        new()
        {
            direction = Direction.Right,
            condition = () => Next == Remedy.Crate,
            target = () => OLUIPage.GetUIPage<MainPage>()?.gameObject?.GetAllBelow<DoorButton>()
                .FirstOrDefault(door => door.feature == ButtonOpenType.Warehouse)?.Node,
            click = Follow,
        },
        ToTheDoor(ButtonOpenType.Develop, () => Next is Remedy.Dock or Remedy.Order && Works is null),
        ToTheDoor(ButtonOpenType.Develop, () => Next == Remedy.Room && Works is null),
        ToTheDoor(ButtonOpenType.Mecha, () => WayUp.DoorTo(Next) == ButtonOpenType.Mecha && Hangar is null),
        new()
        {
            direction = Direction.Top,
            condition = () => WayUp.DoorTo(Next) == ButtonOpenType.Mecha,
            target = () => OLUIPage.GetUIPage<ReadinessPage>()?.ui.FirstPlace,
            click = Follow,
        },
        new()
        {
            direction = Direction.Top,
            panelOffest = BesideTheCrew,
            condition = () => WayUp.DoorTo(Next) == ButtonOpenType.Mecha,
            target = () => OLUIPage.GetUIPage<MapInfoPage>()?.ui.Crew is { Node.Active: true, LandsOwnTeam: true } crew
                ? crew.HangarButton.Node
                : null,
            click = Follow,
        },
    ];

    private static GuideCommand[] StepsInTheStores() =>
    [
        new()
        {
            direction = Direction.Buttom,
            condition = () => Next == Remedy.Crate,
            target = () => WayUp.CrateFor(Team) is { } crate ? Stores?.WayToUse(crate) : null,
        },
        new()
        {
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => Next == Remedy.Crate,
            target = () => OLUIPage.GetUIPage<UseAlertAlertPage>()?.ui.WayToUseAll,
        },
        new()
        {
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => Next == Remedy.Crate,
            target = () => OLUIPage.GetUIPage<OptionalPage>() is { IsIdle: true, ui: var choice }
                ? choice.WayToChoose(BoxChoice.BestOf(choice.Box, Team))
                : null,
        },
        new() { direction = Direction.Buttom, condition = () => Next != Remedy.Crate, target = () => Stores?.btn_back.Node },
    ];

    private static GuideCommand[] StepsAtTheWorks() =>
    [
        ToTheTab(RecruitWidgetUI.DismantleTab, () => Next == Remedy.Room),
        new()
        {
            direction = Direction.Right,
            condition = () => Next == Remedy.Room && Works?.pageType == RecruitWidgetUI.DismantleTab,
            target = () => Works?.equipDisPanel.CellOf(PieceToSpare),
        },
        new()
        {
            direction = Direction.Top,
            condition = () => Next == Remedy.Room && Works is { pageType: RecruitWidgetUI.DismantleTab, equipDisPanel.Chosen.Count: > 0 }
                && PieceToSpare is null,
            target = () => Works?.equipDisPanel.btn_queDis.Node,
        },
        ToTheTab(RecruitWidgetUI.QueuesTab, () => Next == Remedy.Dock),
        new()
        {
            direction = Direction.Top,
            condition = () => Next == Remedy.Dock && Works?.pageType == RecruitWidgetUI.QueuesTab,
            target = () => Works?.duiliePanel.btn_GetAll.Node,
        },
        ToTheTab(RecruitWidgetUI.DevelopTab, () => Next == Remedy.Order),
        new()
        {
            direction = Direction.Top,
            condition = () => Next == Remedy.Order && Works?.pageType == RecruitWidgetUI.DevelopTab,
            target = () => Works?.CardOf(Outfitting.Order),
        },
        new()
        {
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => Next == Remedy.Order,
            target = () => OLUIPage.GetUIPage<DevelopAlertPage>()?.ui is { } order && order.IsFor(Outfitting.Order)
                ? order.btn_QueKaifa.Node
                : null,
        },
    ];

    private static GuideCommand[] StepsInTheHangar() =>
    [
        new()
        {
            direction = Direction.Buttom,
            condition = () => IsPlainHall && Hangar?.currentActiveTeam != TeamNumber && WayUp.DoorTo(Next) == ButtonOpenType.Mecha,
            target = () => Hangar?.btn_teamList[TeamNumber - 1].button.Node,
        },

        // Somebody stronger comes.
        new()
        {
            direction = Direction.Right,
            condition = () => IsAtTeam && Next == Remedy.Bench && Team.Changes[0].Leaves is null,
            target = () => Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.btn_add.Node.Active)?.btn_add.Node,
        },
        new()
        {
            direction = Direction.Right,
            condition = () => IsAtTeam && Wanted is { } wanted && wanted.Id != Hangar?.GetRoleId(),
            target = () => CellOf(Wanted)?.button.Node,
        },
        new()
        {
            direction = Direction.Right,
            condition = () => IsAtTeam && Next == Remedy.Bench && Wanted is { } wanted && wanted.Id == Hangar?.GetRoleId(),
            target = () => CellOf(Wanted)?.btn_change.Node,
        },
        new()
        {
            condition = () => Next == Remedy.Bench,
            target = () => Hangar?.FindWindow<GarageWidgetGroupWin>() is { IsOpen: true } list
                ? list.GetCellByGirlId(Team.Changes[0].Comes.Id)
                : null,
        },

        // Each pilot is dressed in the best.
        new()
        {
            direction = Direction.Top,
            condition = () => IsAtTeam && Next is Remedy.Gear or Remedy.Shells && Wanted?.Id == Hangar?.GetRoleId(),
            target = () => Hangar?.btn_equipfold.Node,
        },
        new()
        {
            direction = Direction.Top,
            condition = () => IsBarOut && Next == Remedy.Gear && Wanted?.Id == Hangar?.GetRoleId(),
            target = () => PieceBar?.auotoEquip.Node,
        },

        // Each piece gets its share.
        new()
        {
            condition = () => IsBarOut && Next == Remedy.Shells && Wanted?.Id == Hangar?.GetRoleId(),
            target = () => ButtonOf(Team.Owed!.Value.Slot),
        },
        new()
        {
            direction = Direction.Top,
            condition = () => Next == Remedy.Shells && Wanted?.Id == Hangar?.GetRoleId() && PieceWindow?.tempWidgetType != Team.Owed?.Slot,
            target = () => PieceWindow?.quickWidgetButton[(int)Team.Owed!.Value.Slot].Node,
        },
        new()
        {
            direction = Direction.Top,
            condition = () => Next == Remedy.Shells && Wanted?.Id == Hangar?.GetRoleId() && PieceWindow?.tempWidgetType == Team.Owed?.Slot,
            target = () => PieceWindow?.upgrade.Node,
        },

        // The next pilot waits in the hall.
        new()
        {
            direction = Direction.Buttom,
            condition = () => Next != Remedy.Shells || Wanted?.Id != Hangar?.GetRoleId(),
            target = () => PieceWindow?.btn_back.Node,
        },
        new()
        {
            condition = () => IsBarOut && Wanted?.Id != Hangar?.GetRoleId(),
            target = () => Hangar?.garageRoleInfo.btn_completion.Node,
        },
    ];

    private static ProtoWidget? PieceToSpare =>
        Works?.equipDisPanel is { } panel ? RoomToMake.NextOf(panel.Offered, panel.Chosen, Team) : null;

    private static bool IsAtTeam => IsPlainHall && Hangar?.currentActiveTeam == TeamNumber;

    /// <summary>On whom something is to be done in the hangar.</summary>
    private static ProtoGirl? Wanted => Next switch
    {
        Remedy.Bench => Team.Changes[0].Leaves,
        Remedy.Gear => Team.Underdressed,
        Remedy.Shells => Team.Owed?.Pilot,
        _ => null,
    };

    private static GarageRoleCell? CellOf(ProtoGirl? pilot) =>
        Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.Pilot == pilot?.Id);

    private static void Follow() => WayUp.Walk(TeamNumber);

    private static GuideCommand ToTheDoor(ButtonOpenType door, Func<bool> condition) => new()
    {
        hideInEventDisable = false,
        condition = () => MenuBar.enabled && Hangar?.GetCurrentPanelType() is null && condition(),
        target = () => MenuBar.instance?.GetButton(door),
        click = Follow,
    };

    private static GuideCommand ToTheTab(int tab, Func<bool> condition) => new()
    {
        direction = Direction.Top,
        condition = () => Works is { } works && works.pageType != tab && condition(),
        target = () => Works?.toggleTools.btn_typelist[tab].Node,
    };
}
