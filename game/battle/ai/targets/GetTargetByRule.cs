/*
 * Picks a target by running an ordered rule list over the units within the radius. FindTarget
 * gathers the candidates, then gives each rule first to Pick, which returns a unit for rules that
 * have a Cost, and otherwise to Narrow, which keeps those that satisfy Passes. The first rule to
 * pick somebody settles the search, so rules listed after it are not reached. The lists and the
 * range are fields refilled by each search, and Passes reads the range, so it must be set before
 * the rules run.
 */
namespace Tideward.Battles.AI;

/// <summary>Narrows the candidates rule by rule, until a rule picks one or chance does.</summary>
public sealed class GetTargetByRule : TargetFind
{
    public EquipPartType equipType;
    public Shared<int> skillIndex = 0;
    public List<FindTargetRule> rules = [];

    /// <summary>Whether a rule that no unit passes ends the search, instead of being skipped.</summary>
    public Shared<bool> strict = false;

    private readonly List<BaseUnit> passed = [];
    private readonly List<BaseUnit> candidates = [];
    private readonly Camp[] ownCamp = new Camp[1];
    private RangeData? range;

    protected override BaseUnit? FindTarget()
    {
        range = unit.GetRangeData(equipType, skillIndex.Value);
        ownCamp[0] = role.camp;
        // Without range data the search looks for enemies. Any unit type other than Enemies
        // searches the unit's own camp, and there the unit itself is not taken off the list.
        var seeksEnemies = range == null || range.selectUnitType == RangeData.SelectUnitType.Enemies;
        var camps = seeksEnemies ? Battle.instance.campManager.GetOpponentCamps(role.camp) : ownCamp;
        UnitFilterCache.MoveInto(candidates, Battle.Finder.GetUnitsInRange(unit.position, radius.Value, camps));
        if (seeksEnemies)
            candidates.Remove(role);
        if (candidates.Count == 0)
            return null;

        foreach (var rule in rules)
        {
            if (Pick(rule) is { } picked)
                return picked;
            // A rule that nobody passes leaves the candidates as they were, so the list is never
            // empty when the random draw below is reached.
            if (!Narrow(rule) && strict.Value)
                return null;
        }

        return candidates[Rng.Range(0, candidates.Count)];
    }

    private BaseUnit? Pick(FindTargetRule rule)
    {
        BaseUnit? best = null;
        var least = double.MaxValue;
        foreach (var candidate in candidates)
        {
            // The comparison is strict, so on a tie the earlier candidate stays. A rule without a
            // cost leaves best null, which sends the caller on to Narrow.
            if (Cost(rule, candidate) is { } cost && cost < least)
                (best, least) = (candidate, cost);
        }

        return best;
    }

    private bool Narrow(FindTargetRule rule)
    {
        passed.Clear();
        foreach (var candidate in candidates)
        {
            if (Passes(rule, candidate))
                passed.Add(candidate);
        }

        if (passed.Count == 0)
            return false;
        candidates.Clear();
        candidates.AddRange(passed);
        return true;
    }

    /// <summary>
    /// The lowest cost wins, so rules for the highest or farthest negate their value: with 300 and
    /// 500 hit points, PreferHighestHP compares -300 and -500 and picks the unit with 500.
    /// </summary>
    private double? Cost(FindTargetRule rule, BaseUnit other) => rule switch
    {
        FindTargetRule.PreferNearest => unit.DistanceFrom(other.Position),
        FindTargetRule.PreferFarthest => -unit.DistanceFrom(other.Position),
        FindTargetRule.PreferLowestHP => other.HPData.HP,
        FindTargetRule.PreferHighestHP => -(double)other.HPData.HP,
        FindTargetRule.PreferNearestY => MathF.Abs(other.Position.Y - unit.position.Y),
        FindTargetRule.PreferFarthestY => -MathF.Abs(other.Position.Y - unit.position.Y),
        FindTargetRule.PreferLowestHPRatio => other.HPData.HpRatio,
        FindTargetRule.PreferHighestHPRatio => -other.HPData.HpRatio,
        FindTargetRule.PreferMostHarmful => -Battle.instance.battleStatistic.DamageBy(other),
        _ => null,
    };

    /// <summary>
    /// A missing trait is null and equals no row, size or weapon, so the unit fails the Prefer
    /// rules for it. WeaponOf is null for a unit that is no PlayerUnit; ExcludeMelee, being a
    /// negation, lets such a unit through.
    /// </summary>
    private bool Passes(FindTargetRule rule, BaseUnit other) => rule switch
    {
        FindTargetRule.PreferInSkillRange => unit.CheckRange(other, range, useAvoidDistance: true),
        FindTargetRule.PreferLongRange => TargetTraits.RowOf(other) == DistanceType.Back,
        FindTargetRule.PreferMidRange => TargetTraits.RowOf(other) == DistanceType.Middle,
        FindTargetRule.PreferShortRange => TargetTraits.RowOf(other) == DistanceType.Front,
        FindTargetRule.PreferSmallSize => TargetTraits.SizeOf(other) == UnitSizeType.Small,
        FindTargetRule.PreferMediumSize => TargetTraits.SizeOf(other) == UnitSizeType.Medium,
        FindTargetRule.PreferLargeSize => TargetTraits.SizeOf(other) == UnitSizeType.Large,
        FindTargetRule.PreferGuardLongRange => AttacksOur(DistanceType.Back, other),
        FindTargetRule.PreferGuardMidRange => AttacksOur(DistanceType.Middle, other),
        FindTargetRule.PreferGuardShortRange => AttacksOur(DistanceType.Front, other),
        FindTargetRule.PreferGuardStageTarget => other.marks.isProtected,
        FindTargetRule.ExcludeMelee => !Passes(FindTargetRule.PreferMelee, other),
        FindTargetRule.ExcludeAlreadyChosen => other.aiManager.enemys.Count == 0,
        FindTargetRule.PreferSameBattleLine => Battle.IsSameBattleLine(unit.position, other.Position),
        FindTargetRule.PreferBulwark => TargetTraits.WeaponOf(other) is EquipSubType.BulwarkWeapon or EquipSubType.OneHandWeapon,
        FindTargetRule.PreferMelee => TargetTraits.WeaponOf(other) is EquipSubType.AssaultWeapon or EquipSubType.RaidWeapon,
        FindTargetRule.PreferDemolition => TargetTraits.WeaponOf(other) is EquipSubType.ArtilleryWeapon,
        FindTargetRule.PreferShooting =>
            TargetTraits.WeaponOf(other) is EquipSubType.MachineGunWeapon or EquipSubType.ChargeWeapon,
        FindTargetRule.PreferSniper => TargetTraits.WeaponOf(other) is EquipSubType.SniperWeapon,
        FindTargetRule.PreferBombing => TargetTraits.WeaponOf(other) is EquipSubType.LauncherWeapon,
        _ => false,
    };

    /// <summary>
    /// Judged by whom the other unit targets at this moment; one without a target fails.
    /// </summary>
    private bool AttacksOur(DistanceType row, BaseUnit other) =>
        other.aiManager.target is { } victim && victim.camp == role.camp && TargetTraits.RowOf(victim) == row;
}
