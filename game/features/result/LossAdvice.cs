using Tideward.Features.Garage;

namespace Tideward.Features.Result;

/// <summary>
/// After a lost battle or map: one thing that the player has and has not used, and a button that leads there. An order to the team is
/// named last, and only where it is known to help. Nothing is advised that she can't do then and there.
/// </summary>
public sealed class LossAdvice : Component
{
    /// <summary>How much stronger than the weakest pilot of the team somebody must be to replace that pilot.</summary>
    private const float ClearlyStronger = 1.05f;

    /// <summary>Once it is won the chart offers bounties.</summary>
    private const int LastPrologueStage = 4;

    [Part] private Node usual = null!, dodge = null!, engage = null!, gather = null!, avoid = null!;
    [Part] private Node gear = null!, bench = null!, ports = null!, crates = null!, skills = null!;

    /// <param name="stage">What the player has lost.</param>
    /// <param name="team">Those of her own pilots whom she sent. Nothing that she has would have helped a lent team.</param>
    /// <param name="again">Fights it once more; null where that cannot be.</param>
    /// <param name="leaveFor">Leads out of the result, and on through a door; null if she has to stay.</param>
    public void Show(StageData stage, IEnumerable<int> team, Action? again, Action<ButtonOpenType>? leaveFor)
    {
        var pilots = team.Select(pilot => DataCenter.Data.Girls.GetValueOrDefault(pilot)).OfType<ProtoGirl>().ToList();
        var order = BestOrderOf(stage);
        if (pilots.Count == 0)
            leaveFor = null;
        var (line, door) = leaveFor is null ? default : FindUnused(pilots);
        if (line is null && again is not null && pilots.Count > 1 && BattleUI.groupMode != (int)order)
            line = LineOf(order);
        line ??= leaveFor is not null && DataTools.JudgeStageComplate(LastPrologueStage) ? usual : dodge;
        foreach (var each in new[] { usual, dodge, engage, gather, avoid, gear, bench, ports, crates, skills })
            each.Active = each == line;
        line.Require<Button>("go").OnClick = _ =>
        {
            if (door == default)
            {
                BattleUI.groupMode = (int)order;
                again!();
                return;
            }

            // The hangar shows the team that has lost.
            if (door == ButtonOpenType.Mecha)
                GaragePage.NextTeam = TeamOf(pilots);
            leaveFor!(door);
        };
    }

    /// <summary>Something that would help at once, and the door behind which it lies.</summary>
    private (Node? Line, ButtonOpenType Door) FindUnused(List<ProtoGirl> pilots) =>
        IsOpen(ButtonOpenType.Mecha) && pilots.Exists(HasBetterGear) ? (gear, ButtonOpenType.Mecha)
        : IsOpen(ButtonOpenType.Mecha) && IsOutclassed(pilots) ? (bench, ButtonOpenType.Mecha)
        : IsOpen(ButtonOpenType.Recruit) && DataCenter.Data.Girls.Count <= pilots.Count
            && DataTools.GetItemNum(ItemIds.RecruitTicket) > 0 ? (ports, ButtonOpenType.Recruit)
        : IsOpen(ButtonOpenType.Warehouse) && DataCenter.Data.Items.Keys.Any(HoldsGoods) ? (crates, ButtonOpenType.Warehouse)
        : IsOpen(ButtonOpenType.PilotSkill) && pilots.Exists(CanLearn) ? (skills, ButtonOpenType.Pilot)
        : default;

    private static int TeamOf(List<ProtoGirl> pilots) => Enumerable.Range(1, DataCenter.FightingTeams)
        .FirstOrDefault(team => pilots.Exists(pilot => DataCenter.GetBattleGroupByIndex(team).Contains(pilot.Id)), 1);

    private static GroupActionMode BestOrderOf(StageData stage) => DatasManager.TryGet1<StagePartData>(
        DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault())?.BattleCompileID ?? 0)?.bestOrder ?? default;

    private Node? LineOf(GroupActionMode order) => order switch
    {
        GroupActionMode.Normal => engage,
        GroupActionMode.Gather => gather,
        GroupActionMode.Avoid => avoid,
        _ => null,
    };

    private static bool IsOpen(ButtonOpenType feature) => DataTools.CheckButtonOpen(feature);

    private static bool HasBetterGear(ProtoGirl pilot) =>
        DatasManager.Get<GirlData>(pilot.Id) is { } row && WidgetGroupTools.GetWidgetDictionary(pilot) is { } worn
        && worn.Where(slot => slot.Key <= WidgetType.Back).Any(slot => IsOutdone(pilot, row, slot.Key, slot.Value));

    /// <summary>By a piece that no pilot wears, of the kind that suits this pilot.</summary>
    private static bool IsOutdone(ProtoGirl pilot, GirlData row, WidgetType slot, ProtoWidget worn) =>
        DataTools.GetRecommendEquipType(row, (EquipType)slot) is var recommended
        && DataTools.GetWidgetListByEquipType((EquipType)slot, recommended, tab: 0, recommendedOnly: true, worn.Id)
            .Exists(piece => DataTools.CanWear(piece) && DataTools.GetPowerGain(pilot, slot, piece) > 0);

    /// <summary>Whether a pilot who is free and in no team is clearly stronger than one of these.</summary>
    private static bool IsOutclassed(List<ProtoGirl> pilots)
    {
        var mecha = DataCenter.Data.WidgetGroup.Values;
        var sent = mecha.Where(each => pilots.Exists(pilot => pilot.Id == each.GirlId)).ToList();
        return sent.Count > 0 && mecha.Any(each => Formations.IsFree(each) && DataCenter.GetGirlPlaceType(each.GirlId) < 0
            && each.BattlePower > sent.Min(one => one.BattlePower) * ClearlyStronger);
    }

    /// <summary>A title or a dress would not have won the fight.</summary>
    private static bool HoldsGoods(int item) =>
        DataTools.JudgeBackpackItemCanUse(item) && DatasManager.Get<ItemData>(item)!.UsedGetType
            is UsedGetType.GetItem or UsedGetType.GetPilot or UsedGetType.DropItems or UsedGetType.RandomPropertyWidget
            or UsedGetType.ChooseCustomGift or UsedGetType.ChooseOptionalGift;

    private static bool CanLearn(ProtoGirl pilot) => pilot.SkillLeveList.Any(skill =>
        Prices.Skill(skill.Key, skill.Value).ToList() is { Count: > 0 } price && price.TrueForAll(cost => cost.IsHeld));
}
