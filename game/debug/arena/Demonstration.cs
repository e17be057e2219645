namespace Tideward.Debugging;

/// <summary>
/// One thing that a battle can do, shown alone: a weapon, a pilot's main skill, a kind of game effect, or some nodes of an
/// action tree, whose rows lie in <c>content/tables/debug</c>, or an order to a unit.
/// </summary>
internal sealed record Demonstration(string Section, string Name, string About, Action<Arena> Play, int Weapon = 0)
{
    public const string Weapons = "WEAPONS", Skills = "SKILLS", Effects = "EFFECTS", Actions = "ACTIONS", Orders = "ORDERS";

    private const int FirstAction = 990001, FirstEffect = 991001, PastEffects = 992000;

    public static List<Demonstration> All() =>
    [
        .. DatasManager.Gets<WidgetData>().Where(row => row.EquipType == EquipType.Weapon)
            .OrderBy(row => row.EquipSubType).ThenBy(row => row.ID)
            .Select(row => new Demonstration(Weapons, row.Name, $"{row.EquipSubType}", arena => arena.HoldTrigger(), row.ID)),
        .. DatasManager.Gets<TrunkSkillData>()
            .Where(row => row is { TrunkSkillType: TrunkSkillType.Active, TrunkSkillLevel: 1 })
            .Where(row => row is { SkillActionEffect: > 0, PowerNeed: > 0 })
            .Select(row => new Demonstration(Skills, row.TrunkSkillName, $"{row.ID}", arena => arena.CastMainSkill(row.ID))),
        .. DatasManager.Gets<SkillSpecialEffectData>().Where(row => row.ID is >= FirstEffect and < PastEffects)
            .Select(row => new Demonstration(Effects, row.Name, $"{row.AddEffectType}", arena => arena.GiveEffect(row.ID))),
        .. DatasManager.Gets<SkillEffectData>().Where(row => row.ID is >= FirstAction and < FirstEffect)
            .Select(row => new Demonstration(Actions, row.Name, row.Desc, arena => arena.RunTree(row.ID))),
        .. OrderDemonstrations.All(),
    ];
}
