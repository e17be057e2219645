/*
 * Collects which special effects each pilot triggers in a fight, and at its end notes for each
 * effect that might have come whether it did. Meet starts the collecting and remembers whether a
 * boss was there; End goes through her passive skills, leaving out those of widgets, and MayCome
 * sorts out what can't fairly be expected.
 */
namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>What a pilot's skills say that she does when something happens can be seen in most of her fights.</summary>
internal sealed class EffectsCome : FightPromise
{
    /// <summary>What waits for these is for the worst, which needn't come.</summary>
    private static readonly EffectTriggerEvent[] LastRescues =
    [
        EffectTriggerEvent.AllyDead, EffectTriggerEvent.AllyGetAttack, EffectTriggerEvent.GetDeadlyAttack, EffectTriggerEvent.HpRatioBelow,
    ];

    private readonly Dictionary<PlayerUnit, HashSet<int>> fired = [];
    private bool hasBoss;

    public override string Words => "each effect of a pilot comes in half of her fights, but for last rescues";

    public override float Least => 0.5f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        // Stands before the return below, since a boss is no pilot; once true, it stays so for the
        // fight.
        hasBoss |= unit is MonsterUnit { monsterData.MonsterType: MonsterType.BOSS };
        if (unit is not PlayerUnit pilot)
            return;
        // A set, as it only matters that an effect came, not how often.
        var own = fired[pilot] = [];
        unit.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => own.Add(news.skillSpecialEffectID));
    }

    public override void End(Battle battle)
    {
        foreach (var (pilot, own) in fired)
        {
            var effects =
                from skill in pilot.skillManager.passiveSkills
                where skill.Info.SkillSourceType != SkillSourceType.Widget
                from id in skill.Info.SkillEffectIDs
                let row = DatasManager.Get<SkillSpecialEffectData>(id)!
                where MayCome(row)
                group id by row.Name;
            // Rows of the same name are one effect: if one of two has fired, that is a single case
            // worth 1.
            foreach (var effect in effects)
                Note(effect.Any(own.Contains) ? 1 : 0, $"{NameOf(pilot)} {effect.Key}");
        }
    }

    /// <summary>
    /// Asked only at the end, when it is known whether a boss has come; without one, effects that
    /// depend on the target's monster type make no case.
    /// </summary>
    private bool MayCome(SkillSpecialEffectData row) =>
        row.EffectTriggerEvent != EffectTriggerEvent.None && !LastRescues.Contains(row.EffectTriggerEvent)
        && (hasBoss || row.EffectImpactCondition != EffectImpactCondition.TargetMonsterType);
}
