namespace Tideward.Features.Garage;

/// <summary>Proposes teams of the strongest mecha that are free.</summary>
public static class Formations
{
    /// <summary>The formation that asks for no kind of weapon.</summary>
    public const int Strongest = 1;

    /// <summary>The kinds of weapon that a formation asks for.</summary>
    public static EquipSubType[] Asked(FormationData row) =>
        [row.Suggestion1, row.Suggestion2, row.Suggestion3, row.Suggestion4];

    /// <summary>
    /// The strongest for each place, strongest first. Kinds of weapon that the list shows as one profession are one. A place that
    /// no pilot can take is left out.
    /// </summary>
    public static List<ProtoWidgetGroup> Propose(FormationData row, IEnumerable<ProtoWidgetGroup> mecha)
    {
        var candidates = mecha.OrderByDescending(each => each.BattlePower);
        if (row.ID == Strongest)
            return [.. candidates.Take(DataCenter.TeamPlaces)];
        var remaining = Asked(row).Select(DataTools.GetProfessionTypeByWeaponType).ToList();
        return
        [
            .. candidates.Where(each => WeaponOf(each) is { } weapon
                && remaining.Remove(DataTools.GetProfessionTypeByWeaponType(weapon))),
        ];
    }

    /// <summary>Null for a mecha without one.</summary>
    public static EquipSubType? WeaponOf(ProtoWidgetGroup mecha) =>
        WidgetGroupTools.GetWidgetDictionary(mecha).GetValueOrDefault(WidgetType.Weapon) is { } weapon
            ? DatasManager.Get<WidgetData>(weapon.WidgetConfigId)?.EquipSubType
            : null;

    /// <summary>Whether the pilot is on no voyage, works in no room of the base, and lacks no main piece.</summary>
    public static bool IsFree(ProtoWidgetGroup mecha) => !mecha.IsExpedition
        && DataCenter.Data.Girls.GetValueOrDefault(mecha.GirlId) is { RoomPos: < 1 } pilot && !WidgetGroupTools.IsEmptyWidget(pilot);

    /// <summary>Fills the free places of the first <paramref name="count"/> teams, one team after the other.</summary>
    public static void FillTeam(Dictionary<int, ProtoRoleBattleGroup>? teams, int count = DataCenter.FightingTeams)
    {
        if (teams is null)
            return;
        for (var team = 1; team <= count; team++)
            teams.TryAdd(team, new ProtoRoleBattleGroup { BattleGroupId = team });

        var taken = teams.Values.SelectMany(team => team.Girls ??= []).ToHashSet();
        var free = new Queue<int>(DataCenter.Data.WidgetGroup.Values
            .Where(mecha => IsFree(mecha) && !taken.Contains(mecha.GirlId))
            .OrderByDescending(mecha => mecha.BattlePower).Select(mecha => mecha.GirlId));
        foreach (var team in teams.Values)
        {
            team.Girls.RemoveAll(pilot => pilot == 0);
            while (team.Girls.Count < DataCenter.TeamPlaces && free.TryDequeue(out var pilot))
                team.Girls.Add(pilot);
        }
    }
}
