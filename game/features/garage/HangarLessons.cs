using Tideward.Features.Building;
using Tideward.Features.Recruiting;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Garage;

/// <summary>What a pilot wears, how strong that can become, and who is in a team.</summary>
public sealed class HangarLessons : Lessons
{
    private const int SecondTeam = 2;

    public override Dictionary<int, GuideGroup> All => new()
    {
        [10] = ChangeWeapon(1),
        [30] = ChangeSuit(3),
        [50] = AddPlayer(5),
        [60] = ChangeWeapon2(6),
        [100] = AddPlayer2(10),
        [120] = AddPlayer3(12),
        [200] = UpgradeWeapon(20),
        [210] = SecordTeam(21),
        [220] = PutSuitOn(44),
        [380] = UpgradeWeapon2(36),
    };

    internal static readonly Fitting Harpoon = new(Pilot: 12, Place: 0, Piece: 30011, WidgetType.Weapon);
    internal static readonly Fitting Body = new(Pilot: 12, Place: 0, Piece: 30012, WidgetType.Lorica);
    internal static readonly Fitting Rifle = new(Pilot: 13, Place: 1, Piece: 30081, WidgetType.Weapon);

    internal static GarageUI? Hangar => OLUIPage.GetUIPage<GaragePage>()?.ui;
    internal static GarageEquipBar? PieceBar => Hangar?.FindWindow<GarageEquipBar>();

    internal static GarageEquipWin? PieceWindow =>
        Hangar?.FindWindow<GarageEquipWin>() is { IsOpen: true } window ? window : null;

    /// <summary>The list of pilots, while whoever is chosen there takes that place in the team.</summary>
    /// <param name="leaves">Whose place it is; null for a free one.</param>
    internal static GarageWidgetGroupWin? ListFor(int team, ProtoGirl? leaves = null) =>
        Hangar is { } hall && hall.currentActiveTeam == team
            && hall.FindWindow<GarageWidgetGroupWin>() is { IsOpen: true } list && list.roleid == (leaves?.Id ?? 0)
            ? list
            : null;

    private static GarageHeresyWin? GrowthWindow =>
        Hangar?.FindWindow<GarageHeresyWin>() is { IsOpen: true } window ? window : null;

    private static ChoosingState? Choice => GrowthWindow?.loopState as ChoosingState;

    /// <summary>The hall without a window, or no hall at all.</summary>
    internal static bool IsPlainHall => Hangar?.GetCurrentPanelType() is null;

    internal static bool IsBarOut =>
        Hangar is { IsChangingPiece: false } hall && hall.GetCurrentPanelType() == typeof(GarageEquipBar);

    private static GuideGroup ChangeWeapon(int id) => HangarLesson(id, () => Harpoon.IsOffered, typeof(CharacterPage)).With(
    [
        .. StepsInto(Harpoon, back: 9),

        // The machines are at work.
        new() { blackScreen = false, condition = () => Harpoon.IsWorn && Hangar is { IsChangingPiece: true } },
        new()
        {
            line = 8,
            condition = () => Harpoon.IsWorn && IsBarOut,
            target = () => Hangar?.garageRoleInfo.btn_completion.Node,
        },
        new() { condition = () => Harpoon.IsWorn && IsPlainHall },
    ]);

    private static GuideGroup ChangeSuit(int id)
    {
        var group = HangarLesson(id, () => Body.IsOffered);
        return group.With(
        [
            .. StepsInto(Body, back: 8),
            new()
            {
                line = 7,
                direction = Direction.Right,
                condition = () => Body.IsWorn && IsBarOut && HasFree(EquipType.Leg),
                target = () => ButtonOf(WidgetType.Legs),
                click = group.Finish,
                leave = group.Finish,
            },
            new() { condition = () => Body.IsWorn && (IsPlainHall || !HasFree(EquipType.Leg)) },
        ]);
    }

    private static GuideGroup ChangeWeapon2(int id) => HangarLesson(id, () => Rifle.IsOffered, typeof(CharacterPage)).With(
        ToThePage<GaragePage>(ButtonOpenType.Mecha, () => !Rifle.IsWorn),
        ToHer(Rifle, line: 2),
        ToThePieces(Rifle),
        ToTheSlot(Rifle),
        ToAllPieces(Rifle),
        new()
        {
            direction = Direction.Right,
            condition = () => IsChoosing(Rifle) && !LocalUserStorage.showTuijianEquip,
            target = () => PieceWindow?.btn_filter.Node,
        },
        ToThePiece(Rifle, () => LocalUserStorage.showTuijianEquip),
        PutOn(Rifle),
        new() { condition = () => Rifle.IsWorn });

    private static GuideGroup UpgradeWeapon(int id)
    {
        var group = HangarLesson(id, () => DataTools.CheckButtonOpen(ButtonOpenType.EquipIntensify) && CanStrengthen(WidgetType.Weapon));
        return group.With(
            ToThePage<GaragePage>(ButtonOpenType.Mecha),
            new()
            {
                direction = Direction.Top,
                condition = () => IsPlainHall && Hangar?.GetRoleId() > 0,
                target = () => Hangar?.btn_equipfold.Node,
            },
            new() { condition = () => IsBarOut, target = () => ButtonOf(WidgetType.Weapon) },

            // She holds it until a request takes the press away, which is no click.
            new() { direction = Direction.Top, target = () => PieceWindow?.upgrade.Node, mouseDown = group.Finish },
            Never());
    }

    private static GuideGroup SecordTeam(int id)
    {
        var group = HangarLesson(
            id, () => DataTools.CheckButtonOpen(ButtonOpenType.SecondTeam) && (HasSecond() || WhoeverWaits is not null),
            typeof(CharacterPage));
        group.helpsToWin = false;
        return group.With(
            ToThePage<GaragePage>(ButtonOpenType.Mecha),
            new()
            {
                direction = Direction.Buttom,
                condition = () => IsPlainHall && Hangar?.currentActiveTeam != SecondTeam,
                target = () => Hangar?.btn_teamList[SecondTeam - 1].button.Node,
            },
            new()
            {
                direction = Direction.Right,
                condition = () => IsPlainHall && Hangar?.currentActiveTeam == SecondTeam,
                target = () => Hangar?.garageRoleManage.Cells[0].Way.Node,
            },
            ToWhoeverWaits(group, SecondTeam),
            new() { condition = HasSecond });

        static bool HasSecond() => UGUITools.GetGirlId(SecondTeam, 0) > 0;
    }

    /// <summary>
    /// As far as a piece that will be worn: the window then says what the way to its first storey costs, and whether to go it is the
    /// player's choice.
    /// </summary>
    private static GuideGroup UpgradeWeapon2(int id)
    {
        return HangarLesson(id, () => GarageUI.CheckRemouldEnable() && Buildable() is not null).With(
            ToThePage<GaragePage>(ButtonOpenType.Mecha),
            new() { direction = Direction.Top, condition = () => IsPlainHall, target = () => Hangar?.btn_remould.Node },
            new()
            {
                direction = Direction.Buttom,
                target = () => Choice is not null && Buildable() is { } piece && GrowthWindow!.PlaceOf(piece) is { IsOn: false } tab
                    ? tab.Node
                    : null,
            },
            new()
            {
                target = () => Choice is not null && Buildable() is { } piece && GrowthWindow!.looplist.GetIndexByData(piece) >= 0
                    ? GrowthWindow.looplist.Seek(piece)
                    : null,
            },
            new() { condition = () => GrowthWindow?.selectWidget is { } piece && piece.Id == Buildable()?.Id });

        // What the first team wears, weapons before all others.
        static ProtoWidget? Buildable()
        {
            var pieces = DataTools.GetAllWidgetList();
            return Enumerable.Range(0, DataCenter.CurrentBattleGroupGirlCount)
                .Select(place => DataCenter.Data.Girls.GetValueOrDefault(UGUITools.GetGirlId(1, place)))
                .SelectMany(pilot => pilot is null ? [] : WidgetGroupTools.GetWidgetDictionary(pilot) ?? [])
                .OrderBy(worn => worn.Key)
                .Select(worn => worn.Value)
                .FirstOrDefault(piece => FeedingState.CanFill(piece, pieces));
        }
    }

    /// <summary>Somebody of the first team wears all pieces of her own suit, and has never been told that they can be more.</summary>
    private static GuideGroup PutSuitOn(int id)
    {
        var group = HangarLesson(id, () => Whole() is not null);
        return group.With(
            ToThePage<GaragePage>(ButtonOpenType.Mecha),
            new()
            {
                direction = Direction.Right,
                condition = () => Hangar?.GetRoleId() != Whole()?.Id,
                target = () => WayTo(Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.Pilot == Whole()?.Id)),
            },
            new()
            {
                direction = Direction.Top,
                condition = () => IsPlainHall && Hangar?.GetRoleId() == Whole()?.Id,
                target = () => Hangar?.btn_equipfold.Node,
            },
            new()
            {
                direction = Direction.Top,
                condition = () => IsBarOut && Hangar?.GetRoleId() == Whole()?.Id,
                target = () => PieceBar?.btn_suitActive.Node,
                click = group.Finish,
            },
            Never());

        static ProtoGirl? Whole() => DataCenter.GetBattleGroupByIndex(1).Select(DataCenter.Data.Girls.GetValueOrDefault).FirstOrDefault(
            pilot => pilot is not null && WidgetGroupTools.GetWidgetSuit(pilot) > 0
                && WidgetGroupTools.GetWidgetGroup(pilot) is { IsActivated: false });
    }

    private static GuideGroup AddPlayer(int id)
    {
        var group = TeamLesson(id, size: 2);
        return group.With(ToThePage<GaragePage>(ButtonOpenType.Mecha), ToAFreeBay(), ToWhoeverWaits(group, WayUp.FirstTeam), Never());
    }

    private static GuideGroup AddPlayer2(int id)
    {
        var group = TeamLesson(id, size: 3, typeof(RecruitWidgetPage));
        return group.With(ToThePage<GaragePage>(ButtonOpenType.Mecha), ToAFreeBay(), ToWhoeverWaits(group, WayUp.FirstTeam), Never());
    }

    /// <summary>By now the player knows how to choose.</summary>
    private static GuideGroup AddPlayer3(int id)
    {
        var group = TeamLesson(id, size: 4, typeof(RecruitCharapterPage));
        return group.With(ToThePage<GaragePage>(ButtonOpenType.Mecha), ToAFreeBay(group.Finish), Never());
    }

    internal static GuideGroup HangarLesson(int id, Func<bool> condition, params Type[] alsoFrom) =>
        PageLesson<GaragePage>(id, ButtonOpenType.Mecha, condition, alsoFrom);

    /// <summary>Until the team has this size. If it already has, there is nothing to learn.</summary>
    private static GuideGroup TeamLesson(int id, int size, params Type[] alsoFrom)
    {
        var group = HangarLesson(id, () => true, [typeof(CharacterPage), .. alsoFrom]);
        var isOpen = group.condition!;
        group.condition = () =>
        {
            if (DataCenter.CurrentBattleGroupGirlCount < size)
                return isOpen() && DataCenter.Data.Girls.Count >= size;
            group.Finish();
            return false;
        };
        return group;
    }

    private static GuideCommand ToAFreeBay(Action? click = null) => new()
    {
        direction = Direction.Right,
        condition = () => IsPlainHall && Hangar?.currentActiveTeam == WayUp.FirstTeam,
        target = () => Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.btn_add.Node.Active)?.btn_add.Node,
        click = click,
    };

    private static GuideCommand ToWhoeverWaits(GuideGroup group, int team) => new()
    {
        direction = Direction.Left,
        target = () => WhoeverWaits is { } pilot ? ListFor(team)?.GetCellByGirlId(pilot.Id) : null,
        click = group.Finish,
    };

    private static ProtoGirl? WhoeverWaits =>
        DataCenter.Data.Girls.Values.FirstOrDefault(pilot => WidgetGroupTools.BattleGroupID(pilot) == 0);

    /// <summary>What the pilot whom the lesson finds in the hangar wears there, by one level.</summary>
    private static bool CanStrengthen(WidgetType slot) => ShownPilot is { } pilot
        && WidgetGroupTools.GetWidgetDictionary(pilot)?.GetValueOrDefault(slot) is { } piece && CanPayFor(piece);

    /// <summary>One more level.</summary>
    private static bool CanPayFor(ProtoWidget piece) =>
        HoldStrengthening.CanGrow(piece) && HoldStrengthening.GoldFor(piece, 1) <= DataTools.GetGold();

    /// <summary>Whom the hangar shows; elsewhere the leader of the first team.</summary>
    private static ProtoGirl? ShownPilot =>
        DataCenter.Data.Girls.GetValueOrDefault(Hangar?.GetRoleId() is > 0 and var shown ? shown : UGUITools.GetGirlId(1, 0));

    private static bool HasFree(EquipType kind) => DataCenter.Data.Widgets.Values.Any(piece =>
        !DataTools.JudgeWidgetUsed(piece) && DatasManager.Get<WidgetData>(piece.WidgetConfigId)!.EquipType == kind);

    internal static Node? ButtonOf(WidgetType slot) => PieceBar?.btn_equipList[(int)slot].cell.button.Node;

    /// <summary>The steps that put a piece on a pilot, from wherever the player is.</summary>
    /// <param name="back">The line that calls her back from another pilot.</param>
    private static GuideCommand[] StepsInto(Fitting fitting, int back) =>
    [
        ToThePage<GaragePage>(ButtonOpenType.Mecha, () => !fitting.IsWorn),
        ToThePieces(fitting), ToTheSlot(fitting), ToAllPieces(fitting), ToThePiece(fitting), PutOn(fitting),
        ToHer(fitting, back),
    ];

    private static GuideCommand ToHer(Fitting fitting, int line) => new()
    {
        line = line,
        direction = Direction.Right,
        condition = () => !fitting.IsWorn && !fitting.IsLookedAt,
        target = () => WayTo(Hangar?.garageRoleManage.Cells[fitting.Place]),
    };

    /// <summary>To a pilot in the hall. From the pieces of another one, the way leads back there first.</summary>
    private static Node? WayTo(GarageRoleCell? pilot) =>
        IsPlainHall ? pilot?.button.Node : IsBarOut ? Hangar?.garageRoleInfo.btn_completion.Node : null;

    private static GuideCommand ToThePieces(Fitting fitting) => new()
    {
        direction = Direction.Top,
        condition = () => !fitting.IsWorn && IsPlainHall && fitting.IsLookedAt,
        target = () => Hangar?.btn_equipfold.Node,
    };

    private static GuideCommand ToTheSlot(Fitting fitting) => new()
    {
        direction = fitting.Slot == WidgetType.Weapon ? Direction.Left : Direction.Right,
        condition = () => !fitting.IsWorn && IsBarOut && fitting.IsLookedAt,
        target = () => ButtonOf(fitting.Slot),
    };

    private static GuideCommand ToAllPieces(Fitting fitting) => new()
    {
        direction = Direction.Right,
        condition = () => IsChoosing(fitting) && PieceWindow?.head.Tab != 0,
        target = () => PieceWindow?.head.AllTab,
    };

    private static GuideCommand ToThePiece(Fitting fitting, Func<bool>? condition = null) => new()
    {
        direction = Direction.Right,
        condition = () => IsChoosing(fitting) && PieceWindow?.head.Tab == 0 && condition?.Invoke() != false,
        target = () => PieceWindow?.GetCellByWidgetId(fitting.Piece),
    };

    private static GuideCommand PutOn(Fitting fitting) => new()
    {
        direction = Direction.Top,
        condition = () => IsChoosing(fitting) && PieceWindow?.selectWidget is { } piece && piece.WidgetConfigId == fitting.Piece
            && !DataTools.JudgeWidgetUsed(piece),
        target = () => PieceWindow?.btn_changeWidget.Node,
    };

    private static bool IsChoosing(Fitting fitting) =>
        !fitting.IsWorn && fitting.IsLookedAt && PieceWindow?.tempWidgetType == fitting.Slot;

    /// <summary>A piece that a lesson puts on a pilot of the first team, whose place is counted from 0.</summary>
    internal sealed record Fitting(int Pilot, int Place, int Piece, WidgetType Slot)
    {
        public bool IsWorn => DataCenter.Data.Girls.GetValueOrDefault(Pilot) is { } pilot
            && WidgetGroupTools.GetWidgetDictionary(pilot)?.GetValueOrDefault(Slot)?.WidgetConfigId == Piece;

        /// <summary>
        /// Whether the pilot wears it, or would be stronger with it and takes it from nobody: a lesson must not take a better piece off.
        /// </summary>
        public bool IsOffered => UGUITools.GetGirlId(1, Place) == Pilot && DataCenter.Data.Widgets.Values.Any(piece =>
            piece.WidgetConfigId == Piece && piece.UseLevel <= DataCenter.Data.User.Level
            && (piece.GirlId == Pilot || (!DataTools.JudgeWidgetUsed(piece)
                && DataTools.GetPowerGain(DataCenter.Data.Girls[Pilot], Slot, piece) > 0)));

        public bool IsLookedAt => Hangar?.GetRoleId() == Pilot;
    }
}
