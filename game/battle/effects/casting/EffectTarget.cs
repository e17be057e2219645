/*
 * Resolves a target kind for one unit in two stages. GetTargets first asks Single, which reads a
 * unit straight from the trigger, the AI manager or the player manager. If that gives nobody,
 * Candidates fills a working list, and Choose cuts it down by lot or by rank; group kinds skip
 * Choose. Filters and sorts change the working list in place, so the roster's boss and player
 * lists and the summon list are copied through Listed first. Listeners on the owner's dispatcher
 * keep Attacker and BeatedEnemy current between calls.
 */
using System.Runtime.InteropServices;

namespace Tideward.Battles.Effects;

/// <summary>Answers, for one unit, which units a <see cref="BattleTargetType"/> means right now.</summary>
public sealed class EffectTarget : IComponent
{
    public EffectTarget(IEntity owner)
    {
        Owner = owner;
        var events = Unit.eventDispatcher;
        events.AddListener(UnitEvent.GET_HURT, NoteAttacker);
        events.AddListener(UnitEvent.GET_ATTACK, NoteAttacker);
        events.AddListener(UnitEvent.HURT_ENEMY, hit => BeatedEnemy = hit.unit?.Entity);
    }

    public IEntity Owner { get; }
    public IEntity? SelectedTarget { get; set; }
    public IEntity? Attacker { get; private set; }
    public IEntity? BeatedEnemy { get; private set; }

    private BaseUnit Unit => Owner.AsUnit();

    private static UnitManager Roster => Battle.instance.unitManager;

    public static bool IsGroupTarget(BattleTargetType targetType) =>
        targetType is BattleTargetType.OwnSide or BattleTargetType.EnemySide or BattleTargetType.AllTeammates;

    /// <summary>The list is valid for the length of a <c>using</c>.</summary>
    /// <param name="param">How many to choose, or the id of the property to sort by.</param>
    public LentList<IEntity> GetTargets(
        BattleTargetType targetType, TriggerInfo? triggerInfo, float param = 1, bool excludeCaster = false)
    {
        var targets = BattleInstancePool.Lend<IEntity>();
        // A single kind whose unit is missing, such as Attacker without a trigger, falls through
        // to an empty candidate list, so the caller gets an empty result and not null.
        if (Single(targetType, triggerInfo) is { } single)
        {
            targets.Items.Add(single);
            return targets;
        }

        using var chosen = Candidates(targetType).Lent();
        if (!IsGroupTarget(targetType))
            Choose(chosen.Items, targetType, (int)param, excludeCaster);
        // Entities are copied out because the working list is given back when this method returns,
        // while the result lives on in the caller's using.
        foreach (var unit in chosen)
            targets.Items.Add(unit.Entity);
        return targets;
    }

    private static bool IsDead(BaseUnit unit, bool dead) => unit.isDead == dead;

    private static bool IsTeammate(BaseUnit unit, BaseUnit self) => unit != self && !unit.isDead && unit.Summoner is null;

    private static bool Qualifies(BaseUnit unit, BaseUnit? excluded) => unit.HPData.HpRatio != 1 && unit != excluded;

    /// <summary>
    /// A protected summon counts as crew and competes on equal terms with units that nobody
    /// summoned.
    /// </summary>
    private static bool IsCrew(BaseUnit unit, bool crew) => (unit.Summoner is null || unit.marks.isProtected) == crew;

    /// <summary>A summon that is there to be struck takes no comrade's heal, unless there are too few of the others.</summary>
    private static void PreferCrew(List<BaseUnit> allies, int wanted)
    {
        // Counting comes before filtering, since Keep drops units from the list. With 2 wanted,
        // two crew and three other summons leave the two crew; one crew and three summons leave
        // all four.
        var crew = 0;
        foreach (var unit in allies)
            crew += IsCrew(unit, true) ? 1 : 0;
        if (crew >= wanted)
            allies.Keep(true, IsCrew);
    }

    private static List<BaseUnit> Listed<T>(IReadOnlyList<T> units) where T : BaseUnit
    {
        var listed = UnitFilterCache.GetBaseUnitList();
        for (var i = 0; i < units.Count; i++)
            listed.Add(units[i]);
        return listed;
    }

    // A skill that builds on one of them means the one that was just called.
    private static List<BaseUnit> NewestFirst(List<BaseUnit> summons)
    {
        var listed = Listed(summons);
        listed.Reverse();
        return listed;
    }

    /// <summary>
    /// Draws without repeats: each round picks from the places not yet filled and moves the pick
    /// forward. From A, B, C with count 2, drawing index 2 gives C, A, B; drawing index 2 again
    /// gives C, B, A, and C and B are kept.
    /// </summary>
    private static void KeepDrawn(List<BaseUnit> units, int count)
    {
        for (var place = 0; place < Math.Min(count, units.Count); place++)
            MoveUp(units, Rng.Range(place, units.Count), place);
        KeepFirst(units, count);
    }

    /// <summary>
    /// The destination must not lie behind the source, so that the removal does not shift the
    /// insertion point. Units in between slide back by one and keep their order.
    /// </summary>
    private static void MoveUp(List<BaseUnit> units, int from, int to)
    {
        var unit = units[from];
        units.RemoveAt(from);
        units.Insert(to, unit);
    }

    /// <summary>
    /// The clamp matters at both ends: SetCount throws on a negative count, and a count above the
    /// size would lengthen the list with entries nobody wrote.
    /// </summary>
    private static void KeepFirst(List<BaseUnit> units, int count) =>
        CollectionsMarshal.SetCount(units, Math.Clamp(count, 0, units.Count));

    /// <summary>
    /// Lower ranks come first, so a property that should win when large is negated. For
    /// MostHpLostAlly, 300 HP of 1000 gives -700 and goes ahead of 50 of 100, which gives -50.
    /// </summary>
    private static float RankOf(BaseUnit unit, BattleTargetType targetType, int property) => targetType switch
    {
        BattleTargetType.LowestHpRatioAlly => unit.HPData.HpRatio,
        BattleTargetType.MostHpLostAlly => unit.HPData.HP - unit.HPData.MaxHP,
        BattleTargetType.HighestPropertyAlly => -unit.propertys.GetProperty(property),
        BattleTargetType.LowestPropertyAlly => unit.propertys.GetProperty(property),
        _ => unit.HPData.HP,
    };

    private void NoteAttacker(UnitEvent hit) => Attacker = hit.unit?.Entity;

    private IEntity? Single(BattleTargetType targetType, TriggerInfo? trigger) => targetType switch
    {
        BattleTargetType.BuffTarget => trigger?.buff?.Info.Entity,
        BattleTargetType.Caster => Owner,
        BattleTargetType.CasterTarget => Unit.aiManager.target?.Entity,
        BattleTargetType.SelectedTarget => Unit.aiManager.skillTarget?.Entity,
        BattleTargetType.HitTarget => trigger?.beatedUnit ?? trigger?.beTreatedUnit,
        BattleTargetType.Attacker => trigger?.attackUnit,
        BattleTargetType.MarkedEnemyOrAttacker => Unit.playerManager?.groupTarget?.Entity ?? trigger?.attackUnit,
        BattleTargetType.EventTrigger => trigger?.triggerUnit,
        _ => null,
    };

    // A unit that changed sides has new allies, but what it draws and how it is sorted still follow its old side.
    private List<BaseUnit> Candidates(BattleTargetType targetType) => targetType switch
    {
        BattleTargetType.OwnSide => Roster.unitFilter.GetAllyUnits(Unit.camp),
        BattleTargetType.AllTeammates => Roster.unitFilter.GetAllyUnits(Unit.camp).Keep(Unit, IsTeammate),
        BattleTargetType.AllBosses => Listed(Roster.bosses).Keep(false, IsDead),
        BattleTargetType.AllSummons => NewestFirst(Unit.SummonManager.Summons),
        BattleTargetType.RandomDeadAlly => Listed(Roster.players).Keep(true, IsDead),
        BattleTargetType.RandomDebuffedAlly =>
            Roster.unitFilter.GetAllyUnits(Unit.camp).Keep(true, static (unit, has) => unit.buffManager.HasNegativeBuff == has),
        BattleTargetType.EnemySide or BattleTargetType.RandomEnemy or BattleTargetType.RandomEnemies
            or BattleTargetType.LowestHpEnemy =>
            Roster.unitFilter.GetOpponentUnits(Unit.BattleCamp.DefaultCamp),
        BattleTargetType.RandomAlly or BattleTargetType.RandomAllies or BattleTargetType.LowestHpAlly
            or BattleTargetType.LowestHpRatioAlly or BattleTargetType.MostHpLostAlly
            or BattleTargetType.HighestPropertyAlly or BattleTargetType.LowestPropertyAlly =>
            Roster.unitFilter.GetAllyUnits(Unit.BattleCamp.DefaultCamp),
        _ => UnitFilterCache.GetBaseUnitList(),
    };

    /// <summary>
    /// For the property kinds, param is an id and not a number of units, which is why they keep
    /// exactly one. Only the ranked kinds heed excludeCaster; draws by lot ignore it.
    /// </summary>
    private void Choose(List<BaseUnit> units, BattleTargetType targetType, int param, bool excludeCaster)
    {
        switch (targetType)
        {
            case BattleTargetType.RandomAlly or BattleTargetType.RandomAllies:
                PreferCrew(units, param);
                KeepDrawn(units, param);
                break;
            case BattleTargetType.RandomEnemies:
                KeepDrawn(units, param);
                break;
            case BattleTargetType.RandomDebuffedAlly:
                PreferCrew(units, 1);
                KeepDrawn(units, 1);
                break;
            case BattleTargetType.RandomDeadAlly or BattleTargetType.RandomEnemy:
                KeepDrawn(units, 1);
                break;
            case BattleTargetType.HighestPropertyAlly or BattleTargetType.LowestPropertyAlly:
                Rank(units, targetType, param, excludeCaster);
                KeepFirst(units, 1);
                break;
            // Takes the remaining kinds, which are sorted by life, and also kinds without
            // candidates, whose list is empty. Bosses and summons match no case and stay complete.
            case not (BattleTargetType.AllBosses or BattleTargetType.AllSummons):
                Rank(units, targetType, param, excludeCaster);
                KeepFirst(units, param);
                break;
        }
    }

    // The damaged always go first; those at full HP are chosen only when nobody else qualifies.
    private void Rank(List<BaseUnit> units, BattleTargetType targetType, int property, bool excludeCaster)
    {
        var excluded = excludeCaster ? Unit : null;
        var anyQualifies = false;
        // Keep removes the dead in place before the loop runs, so the list holds only living units
        // even when nobody qualifies.
        foreach (var unit in units.Keep(false, IsDead))
            anyQualifies |= Qualifies(unit, excluded);
        if (anyQualifies)
            units.Keep(excluded, Qualifies);
        // This runs after the filter on damage, so a hurt summon can go before crew at full HP:
        // those have already dropped out, the crew count is 0, and the summon stays. Enemies are
        // ranked without regard to who summoned them.
        if (targetType != BattleTargetType.LowestHpEnemy)
            PreferCrew(units, 1);

        // By insertion, which keeps equals in their order.
        for (var next = 1; next < units.Count; next++)
        {
            var place = next;
            var rank = RankOf(units[next], targetType, property);
            while (place > 0 && RankOf(units[place - 1], targetType, property) > rank)
                place--;
            MoveUp(units, next, place);
        }
    }
}
