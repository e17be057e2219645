namespace Tideward.Battles.Units;

/// <summary>
/// The perfect moment or place, at which a pilot's main skill has half as much effect again. The condition is that of the skill's
/// special effect that gives her <see cref="Buff"/>. Here it is asked before the cast, so that the skill's disc can ring and the
/// player can wait for it.
/// </summary>
public sealed class JustRight
{
    /// <summary>Held for the rest of a cast whose hit was just right.</summary>
    public const int Buff = 5;

    public const int HitSound = 304001300;
    private const float SecondsBetweenLooks = 0.1f;

    private readonly PlayerUnit pilot;
    private readonly TriggerInfo asked;
    private readonly ICondition? condition;
    private readonly bool countsTheStruck;

    /// <summary>The first circle that the skill strikes around its aim. What the ground shows is as wide as its last.</summary>
    private readonly DamageEnemysAround? blast;

    private BaseUnit? target;
    private float nextLook;
    private bool isAnnounced;

    public JustRight(PlayerUnit pilot)
    {
        this.pilot = pilot;
        var creation = new TriggerCreation();
        asked = creation.triggerInfo;
        asked.caster = pilot.Entity;
        var effects = pilot.skillManager.ActiveSkill?.Info.SkillEffectIDs ?? [];
        if (Array.Find(Array.ConvertAll(effects, DatasManager.TryGet1<SkillSpecialEffectData>), GivesBuff) is { } row)
        {
            condition = TriggerCondition.Create(creation, row.EffectImpactCondition, row.SkillTriggerrPara);
            countsTheStruck = row.EffectImpactCondition == EffectImpactCondition.HitUnitCount;
            blast = GameAction.GetAction<DamageEnemysAround>(pilot.skillManager.ActiveSkill!.ActionSkill?.Info.GameActionData);
        }

        pilot.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => isAnnounced = false);
        pilot.eventDispatcher.AddListener<IBuff>(UnitEvent.ADD_BUFF, Announce);
    }

    /// <summary>The nearest enemy in reach at whom a cast would be just right now.</summary>
    public BaseUnit? Target
    {
        get
        {
            if (Battle.Time >= nextLook)
            {
                nextLook = Battle.Time + SecondsBetweenLooks;
                target = Look();
            }

            return target is { isDead: false } ? target : null;
        }
    }

    private static bool GivesBuff(SkillSpecialEffectData? row) =>
        row is { AddEffectType: AddEffectType.AddBuff, AddEffectPara: [Buff, ..] };

    private BaseUnit? Look()
    {
        var reach = pilot.skillManager.ActiveSkill?.ActionSkill?.Info.AttackRangeData;
        if (condition is null || reach is null)
            return null;
        BaseUnit? nearest = null;

        // A skill that is aimed goes to the enemy whom the player has pointed out.
        var only = reach.NeedSelectTarget() ? pilot.playerManager?.groupTarget : null;
        foreach (var enemy in Battle.instance.unitManager.enemys)
        {
            if ((only is not null && enemy != only) || enemy.isDead || enemy.isInvincible || !enemy.stateManager[UnitStates.Selectable]
                || !pilot.CheckRange(enemy, reach))
                continue;
            asked.beatedUnit = enemy.Entity;
            asked.lastHit = new(
                null, null, enemy.TurnsItsBackOn(pilot.Position), countsTheStruck ? StruckWith(enemy, reach) : 1);
            var isNearer = nearest is null || Battle.GetGroundDistance(enemy.Position, pilot.Position)
                < Battle.GetGroundDistance(nearest.Position, pilot.Position);
            if (isNearer && condition.IsTrue)
                nearest = enemy;
        }

        return nearest;
    }

    /// <summary>How many enemies a cast at this one would hit.</summary>
    private int StruckWith(BaseUnit enemy, RangeData reach)
    {
        if (blast is not null && reach.NeedSelectTarget())
        {
            using var near = Battle.Finder.GetOpponentUnitsInRange(enemy.Position, pilot.camp, blast.range).Lent();
            return near.Items.Count;
        }

        var area = reach.NeedSelectTarget()
            ? reach.GetBombBounds(enemy.Position)
            : reach.GetFaceBounds(pilot.Position, enemy.Position.X - pilot.Position.X);
        using var struck = Battle.Finder.GetUnitsOnWorldArea(area.Center, area.Extents, pilot, reach.selectUnitType).Lent();
        return struck.Items.Count;
    }

    /// <summary>Once in a cast: each of its hits gives the buff anew.</summary>
    private void Announce(IBuff buff)
    {
        if (buff.ID != Buff || isAnnounced)
            return;
        isAnnounced = true;
        pilot.TextManager.ShowMoment(buff.Info.data.Name);
        BulletSound.Play(HitSound, pilot);
    }
}
