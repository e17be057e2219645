using Tideward.Features.Garage;

namespace Tideward.Features.Result;

/// <summary>After a lost battle: one thing that she has and has not used, and a button that leads there.</summary>
public sealed class LossAdvice : Component
{
    [Part] private Node usual = null!, order = null!, gear = null!, crates = null!, skills = null!;

    /// <param name="outcome">The battle that was lost.</param>
    /// <param name="again">Fights it once more.</param>
    /// <param name="leaveFor">Leads out of the result, and on through a door.</param>
    public void Show(Outcome outcome, Action again, Action<ButtonOpenType> leaveFor)
    {
        var pilots = outcome.Team.Select(member => DataCenter.Data.Girls.GetValueOrDefault(member.girlID))
            .OfType<ProtoGirl>().ToList();
        (Node Line, ButtonOpenType Door) advice =
            pilots.Count > 1 && BattleUI.groupMode == (int)GroupActionMode.Normal ? (order, default)
            : IsOpen(ButtonOpenType.Mecha) && pilots.Exists(HasBetterGear) ? (gear, ButtonOpenType.Mecha)
            : IsOpen(ButtonOpenType.Warehouse) && DataTools.JudgeBackpackItemsCanUse() ? (crates, ButtonOpenType.Warehouse)
            : IsOpen(ButtonOpenType.PilotSkill) && pilots.Exists(CanLearn) ? (skills, ButtonOpenType.Pilot)
            : (usual, default);
        foreach (var each in new[] { usual, order, gear, crates, skills })
            each.Active = each == advice.Line;
        if (advice.Line == usual)
            return;

        var button = advice.Line.Require<Button>("go");
        var isAgain = advice.Line == order;
        button.Node.Active = isAgain ? outcome.Sortie.IsRepeatable : outcome.Sortie.MayPrepare;
        button.OnClick = _ =>
        {
            if (isAgain)
                again();
            else
                leaveFor(advice.Door);
        };
    }

    private static bool IsOpen(ButtonOpenType feature) => DataTools.CheckButtonOpen(feature);

    private static bool HasBetterGear(ProtoGirl pilot) =>
        DatasManager.Get<GirlData>(pilot.Id) is { } row && WidgetGroupTools.GetWidgetDictionary(pilot) is { } worn
        && worn.Where(slot => slot.Key <= WidgetType.Back).Any(slot => IsOutdone(pilot, row, slot.Key, slot.Value));

    /// <summary>By a piece that nobody wears, of the kind that suits her.</summary>
    private static bool IsOutdone(ProtoGirl pilot, GirlData row, WidgetType slot, ProtoWidget worn) =>
        DataTools.GetRecommendEquipType(row, (EquipType)slot) is var recommended
        && DataTools.GetWidgetListByEquipType((EquipType)slot, recommended, tab: 0, recommendedOnly: true, worn.Id)
            .Exists(piece => DataTools.CanWear(piece) && DataTools.GetPowerGain(pilot, slot, piece) > 0);

    private static bool CanLearn(ProtoGirl pilot) => pilot.SkillLeveList.Any(skill =>
        Prices.Skill(skill.Key, skill.Value).ToList() is { Count: > 0 } price && price.TrueForAll(cost => cost.IsHeld));
}
