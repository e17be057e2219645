namespace Tideward.Battles.Effects;

/// <summary>Answers, for one unit, which units a <see cref="BattleTargetType"/> means right now.</summary>
public sealed class EffectTarget : IComponent
{
    public EffectTarget(IEntity owner)
    {
        Owner = owner;
        var events = Unit.eventDispatcher;
        events.AddListener<UnitEvent>(UnitEvent.GET_HURT, NoteAttacker);
        events.AddListener<UnitEvent>(UnitEvent.GET_ATTACK, NoteAttacker);
        events.AddListener<UnitEvent>(UnitEvent.HURT_ENEMY, hit => BeatedEnemy = hit.unit?.Entity);
    }

    public IEntity Owner { get; }
    public IEntity? SelectedTarget { get; set; }
    public IEntity? Attacker { get; private set; }
    public IEntity? BeatedEnemy { get; private set; }

    private BaseUnit Unit => Owner.GetComponent<BaseUnit>()!;

    private static UnitManager Roster => Battle.instance.unitManager;

    public static bool IsGroupTarget(BattleTargetType targetType) =>
        targetType is BattleTargetType.OwnSide or BattleTargetType.EnemySide or BattleTargetType.AllTeammates;

    /// <summary>The list is one of the <see cref="BattleInstancePool"/>; the caller gives it back.</summary>
    /// <param name="param">How many to choose, or the id of the property to sort by.</param>
    public List<IEntity> GetTargets(
        BattleTargetType targetType, TriggerInfo? triggerInfo, float param = 1, bool excludeCaster = false)
    {
        var targets = BattleInstancePool.Spawn<List<IEntity>>();
        if (Single(targetType, triggerInfo) is { } single)
        {
            targets.Add(single);
            return targets;
        }
        if (IsGroupTarget(targetType))
        {
            AddGroup(targetType, targets);
            return targets;
        }
        foreach (var unit in Several(targetType, (int)param, excludeCaster))
            targets.Add(unit.Entity);
        return targets;
    }

    private static List<BaseUnit> Draw(IEnumerable<BaseUnit> candidates, int count)
    {
        List<BaseUnit> left = [.. candidates], drawn = [];
        while (drawn.Count < count && left.Count > 0)
        {
            drawn.Add(Rng.Pick(left));
            left.Remove(drawn[^1]);
        }
        return drawn;
    }

    private void NoteAttacker(UnitEvent hit) => Attacker = hit.unit?.Entity;

    // Auras ask for these every other frame.
    private void AddGroup(BattleTargetType targetType, List<IEntity> targets)
    {
        var self = Unit;
        var group = targetType == BattleTargetType.EnemySide
            ? Roster.unitFilter.GetOpponentUnits(self.BattleCamp.DefaultCamp)
            : Roster.unitFilter.GetAllyUnits(self.camp);
        foreach (var unit in group)
        {
            if (targetType != BattleTargetType.AllTeammates || unit != self && !unit.isDead && unit.Summoner is null)
                targets.Add(unit.Entity);
        }
        UnitFilterCache.PushBaseUnitList(group);
    }

    private IEntity? Single(BattleTargetType targetType, TriggerInfo? trigger) => targetType switch
    {
        BattleTargetType.BuffTarget => trigger?.buff?.Info.Entity,
        BattleTargetType.Caster => Owner,
        BattleTargetType.CasterTarget => Unit.aiManager.target?.Entity,
        BattleTargetType.SelectedTarget => Unit.aiManager.skillTarget?.Entity,
        BattleTargetType.HitTarget => trigger?.beatedUnit ?? trigger?.beTreatedUnit,
        BattleTargetType.Attacker => trigger?.attackUnit,
        BattleTargetType.EventTrigger => trigger?.triggerUnit,
        _ => null,
    };

    // A unit that was turned has new allies, but what it draws and sorts still follows the side it came from.
    private IEnumerable<BaseUnit> Several(BattleTargetType targetType, int count, bool excludeCaster)
    {
        var self = Unit;
        IEnumerable<BaseUnit> Side() => Roster.unitFilter.GetAllyUnits(self.camp);
        IEnumerable<BaseUnit> Allies() => Roster.unitFilter.GetAllyUnits(self.BattleCamp.DefaultCamp);
        IEnumerable<BaseUnit> Enemies() => Roster.unitFilter.GetOpponentUnits(self.BattleCamp.DefaultCamp);

        // The damaged always go first; those at full HP are chosen only when nobody else qualifies.
        IEnumerable<BaseUnit> Least(IEnumerable<BaseUnit> candidates, int most, Func<BaseUnit, float> value)
        {
            var sorted = candidates.Where(unit => !unit.isDead).OrderBy(value).ToList();
            var damaged = sorted.FindAll(unit => unit.HPData.HpRatio != 1 && !(excludeCaster && unit == self));
            return (damaged.Count > 0 ? damaged : sorted).Take(most);
        }

        return targetType switch
        {
            BattleTargetType.AllBosses => Roster.bosses.Where(unit => !unit.isDead),
            BattleTargetType.AllSummons => self.SummonManager.Summons,
            BattleTargetType.RandomAlly or BattleTargetType.RandomAllies => Draw(Allies(), count),
            BattleTargetType.RandomDeadAlly => Draw(Roster.players.Where(unit => unit.isDead), 1),
            BattleTargetType.RandomDebuffedAlly => Draw(Side().Where(unit => unit.buffManager.HasNegativeBuff), 1),
            BattleTargetType.RandomEnemy => Draw(Enemies(), 1),
            BattleTargetType.RandomEnemies => Draw(Enemies(), count),
            BattleTargetType.LowestHpAlly => Least(Allies(), count, unit => unit.HPData.HP),
            BattleTargetType.LowestHpEnemy => Least(Enemies(), count, unit => unit.HPData.HP),
            BattleTargetType.LowestHpRatioAlly => Least(Allies(), count, unit => unit.HPData.HpRatio),
            BattleTargetType.MostHpLostAlly => Least(Allies(), count, unit => unit.HPData.HP - unit.HPData.MaxHP),
            BattleTargetType.HighestPropertyAlly => Least(Allies(), 1, unit => -unit.propertys.GetProperty(count)),
            BattleTargetType.LowestPropertyAlly => Least(Allies(), 1, unit => unit.propertys.GetProperty(count)),
            _ => [],
        };
    }
}
