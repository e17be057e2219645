namespace Tideward.Battles.Skills;

/// <summary>
/// Lets the target's shield burst: what it has taken is shared out among the enemies around it, who also get a buff.
/// Parameters: the range, the buff, and the look of the burst.
/// </summary>
public sealed class CreateDamageOnShieldBreak : SkillScript
{
    private float range;
    private int buffID;
    private ShieldEffect? shield;

    private Action<UnitEvent, ShieldEffect> OnShield => field ??= (_, raised) => Watch(raised);

    protected override void OnRun()
    {
        range = Number<float>(0);
        buffID = Number<int>(1);
        if (Target is not { } unit)
            return;

        // A shield that is the buff's own has just been raised.
        if (unit.HPData.shields is [.., var newest])
            Watch(newest);
        else
            unit.eventDispatcher.AddListener(UnitEvent.ADD_SHIELD, OnShield);
        unit.eventDispatcher.AddListener<UnitEvent>(UnitEvent.DIE, _ => Forget());
    }

    private void Watch(ShieldEffect raised)
    {
        Target!.eventDispatcher.RemoveListener(UnitEvent.ADD_SHIELD, OnShield);
        shield = raised;
        shield.eventDispatcher.AddListener(ShieldEffect.SHIELD_BREAK, Burst);
    }

    private void Forget()
    {
        Target!.eventDispatcher.RemoveListener(UnitEvent.ADD_SHIELD, OnShield);
        shield?.eventDispatcher.RemoveListener(ShieldEffect.SHIELD_BREAK, Burst);
        shield = null;
    }

    // A shield that is taken down untouched, to rise again with another layer of its buff, has nothing to share.
    private void Burst(ShieldEffect broken)
    {
        if (broken.withstoodDamage == 0)
            return;
        var (bearer, caster) = (Target!, Data.caster ?? Target!);
        using var victims = Battle.Finder.GetOpponentUnitsInRange(
            bearer.Position, caster.DefaultCamp, range, UnitFinderOptions.ExcludeInvincible).Lent();
        if (victims.Items.Count == 0)
            return;

        var hit = new DamageEffect.DamageEffectData
        {
            triggerHurtEvent = false,
            sourceUnit = caster,
            sourceData = Data.buff?.Info.SourceData,
        };
        hit.SetPower(caster.propertys, new InjuryData
        {
            powers = InjuryData.ZeroPowers,
            extraAttack = broken.withstoodDamage / victims.Items.Count,
        });
        var source = Data.triggerInfo?.skill?.Info.SourceData
            ?? new SourceData { owner = caster, sourceType = SourceType.Driver };
        foreach (var victim in victims)
        {
            DamageEffect.Deal(hit, victim);
            if (!victim.isDead)
                victim.buffManager.Add(buffID, caster.Entity, source);
        }

        if (Text(2).Length > 0)
            Game.CreateDisplayEffect(new() { path = PrefabData.Create(Text(2)), position = bearer.Position, unit = bearer });
    }
}
