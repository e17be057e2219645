/*
 * Leads a hit from its first announcement to the loss of life. CreateDamage records the hit as the
 * current one and hands it to Take, which works out the figure, raises the events in a fixed order
 * and lets armour and ambush lower it before ReduceHp. A dodge, immunity or a figure of 0 ends the
 * hit early with false. Listeners share the one HurtData and may change it, so Take reads
 * hit.Damage afresh at each step instead of keeping a copy.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// Takes every hit on its unit: works out the damage, tells both sides step by step, takes the life and shows the number.
/// </summary>
public sealed partial class HurtManager : BaseUnitController
{
    private const int CriticalSound = 302000500, MissSound = 302000600, AbsorbedSound = 304000200;
    private const int AbsorbedText = 10010835;

    /// <summary>The hit in progress.</summary>
    public HurtData? HurtData { get; private set; }

    /// <summary>
    /// Written by a dodge, as 0, and by a hit that gets as far as ReduceHp; immune and absorbed
    /// hits leave the earlier figure.
    /// </summary>
    public int LastRealityDamage { get; private set; }
    public UnitHurtState hurtState { get; private set; } = null!;
    public bool IsHurting => hurtState.IsHurting;

    /// <summary>
    /// Has to come before IsHurting or SetHurtProtectData is used, as both go through hurtState.
    /// </summary>
    public void SetHurtStateManager(UnitHurtState state) => hurtState = state;

    public void SetHurtProtectData(HurtProtectData? data) => hurtState.HurtProtect.data = data;

    /// <summary>False when the hit was dodged or came to nothing.</summary>
    public bool CreateDamage(HurtData hit)
    {
        // A listener may hit this unit again in the middle of the hit.
        var outer = HurtData;
        HurtData = hit;
        try
        {
            return Take(hit);
        }
        finally
        {
            // Runs even when a listener throws. After a nested hit the outer one is current again,
            // and after the outermost it is null.
            HurtData = outer;
        }
    }

    /// <summary>
    /// Skills of a unit that is no monster steal nothing, and neither does a hit without source
    /// data, whoever deals it.
    /// </summary>
    private static bool CanStealLife(HurtData hit) =>
        hit.SourceData is { sourceType: var source }
        && (source is SourceType.All or SourceType.Weapon || hit.Attacker is MonsterUnit);

    private static void Tell(BaseUnit? listener, EventName<UnitEvent> type, HurtData hit, BaseUnit? other, int hurtValue)
    {
        // A shooter may have died while its shot was in flight; the dead are told nothing.
        if (!listener.IsAlive())
            return;
        using var raised = UnitEvent.Take(type, listener);
        raised.hurtData = hit;
        raised.unit = other;
        raised.hurtValue = hurtValue;
        raised.attackValue = hit.Damage;
        raised.Send();
    }

    private bool Take(HurtData hit)
    {
        var attacker = hit.Attacker;
        var isAnnounced = hit.DamageData.triggerHurtEvent;
        // Comes before the calculation, because GetDamageRatio reads the damageRatio that these
        // listeners may raise.
        if (isAnnounced)
            TellAttacker(UnitEvent.TO_HURT_ENEMY, hit, 0);
        WorkOutFinalDamage(hit);
        hit.Damage = (int)hit.FinalDamage.Damage;
        unit.HPData.UpdateShieldValue();
        TellAttackerAndSummoner(UnitEvent.CREATE_DAMAGE, hit, hit.Damage);

        var direction = NumberDirection(hit);
        if (hit.FinalDamage.IsDodge)
            return Dodge(hit, direction);
        // Sent before immunity and absorption are checked, so PlayerHurtState can flinch at a hit
        // that takes no life. MonsterHurtState waits for GET_HURT further down.
        if (attacker != unit)
            TellTarget(UnitEvent.GET_ATTACK, hit);
        if (unit.stateManager[UnitStates.DamageImmune])
        {
            hit.FinalDamage.IsCritical = false;
            unit.TextManager.ShowDamageText(0, false, attacker, false, direction);
            return false;
        }

        if (hit.Damage > 0 && isAnnounced && attacker != unit)
            TellTarget(UnitEvent.TO_GET_HURT, hit);
        // Capped at the life that is left: 120 damage against 80 life is reported as 80. Armour
        // and ambush have not lowered it yet.
        if (hit.Damage > 0)
            TellAttackerAndSummoner(UnitEvent.CREATE_REAL_HURT, hit, Math.Min(hit.Damage, unit.HPData.HP));
        CheckArmorLose(hit);
        if (attacker is MonsterUnit { ambush: { } ambush } && unit is PlayerUnit)
            hit.Damage = ambush.Soften(hit.Damage, unit);
        if (hit.FinalDamage.IsCritical)
        {
            Game.Play(CriticalSound, unit.Node);
            TellTarget(UnitEvent.BE_CRITICAL, hit);
            TellAttacker(UnitEvent.CRITICAL, hit, hit.Damage);
        }

        if (hit.Damage == 0)
        {
            Game.Play(AbsorbedSound, unit.Node);
            unit.TextManager.ShowText(DataTools.GetLanguageString(AbsorbedText), attacker, direction);
            return false;
        }

        // These steps come before ReduceHp, because the attacker's event and ExecuteCheck need the
        // life as it was before this hit takes its share.
        if (isAnnounced)
        {
            AttackerDispatchHurtEnemyEvent(hit);
            TellTarget(UnitEvent.GET_HURT, hit);
            unit.RecoverLifeOnHurt(hit.Damage);
            ExecuteCheck(attacker);
        }

        // Set after ExecuteCheck, so that the figure of this hit is the one that stands.
        LastRealityDamage = hit.Damage;
        var shown = unit.HPData.ReduceHp(-hit.Damage, attacker, hit);
        unit.TextManager.ShowDamageText(shown, hit.FinalDamage.IsCritical, attacker, hit.IsBlocked, direction);
        return true;
    }

    private bool Dodge(HurtData hit, Vector3 direction)
    {
        Tell(unit, UnitEvent.DODGE, hit, hit.Attacker, 0);
        // The attacker still hears the damage that was dodged, so this must precede the zeroing
        // below.
        TellAttacker(UnitEvent.BE_DODGE, hit, hit.Damage);
        Game.Play(MissSound, unit.Node);
        unit.TextManager.ShowDodgeText(hit.Attacker, direction);
        LastRealityDamage = hit.Damage = 0;
        // A dodged hit can still wear down the armour, though with no damage.
        CheckArmorLose(hit);

        // Whoever follows the unit's life hears of this hit, too.
        unit.HPData.AddHP(0);
        return false;
    }

    /// <summary>Numbers rise; those of a blast fly outwards, the flatter the nearer its rim.</summary>
    private Vector3 NumberDirection(HurtData hit)
    {
        if (hit.BulletDamage?.physicalController is not { bombMode: true, Bounds: { Extents: { X: > 0, Z: > 0 } } blast })
            return Vector3.UnitY;
        var away = unit.Position - blast.Center;
        // The distance as a share of the blast's half-size: 2 away along X with an extent of 4
        // gives 0.5, a direction halfway between up and outwards. Straight above or below the
        // centre it is 0, and the number just rises.
        var reach = new Vector2(away.X / blast.Extents.X, away.Z / blast.Extents.Z).Length();
        return reach == 0 ? Vector3.UnitY : Vector3.Lerp(Vector3.UnitY, Vector3.Normalize(away), MathF.Min(reach, 1));
    }

    private void CheckArmorLose(HurtData hit)
    {
        var armor = unit.armorEnduranceManager;
        var wasBroken = armor.IsBreaked;
        var armorBreak = hit.Attacker?.propertys.GetFinalArmorBreak(hit.DamageData.armorBreak) ?? hit.DamageData.armorBreak;
        // The armour takes its share here, and what it returns replaces the hit's damage, cut to a
        // whole number.
        hit.Damage = (int)armor.LoseArmorEndurance(armorBreak, hit.Damage);
        // Only the hit that breaks the armour is announced, not those that land on armour already
        // broken.
        if (wasBroken || !armor.IsBreaked)
            return;
        TellTarget(UnitEvent.ARMOR_BREAKED, hit);
        TellAttacker(UnitEvent.BREAK_ENEMY_ARMOR, hit, hit.Damage);
    }

    private void AttackerDispatchHurtEnemyEvent(HurtData hit)
    {
        // A unit that hurts itself raises no HURT_ENEMY and steals no life.
        if (hit.Attacker is not { } attacker || attacker == unit)
            return;
        TellAttacker(UnitEvent.HURT_ENEMY, hit, Math.Min(hit.Damage, unit.HPData.HP));
        if (CanStealLife(hit))
            attacker.StealLife(hit.Damage);
        if (attacker.RootSummoner is not { } summoner)
            return;

        Tell(summoner, UnitEvent.HURT_ENEMY, hit, unit, hit.Damage);
        Tell(summoner, UnitEvent.SUMMOR_HURT_ENEMY, hit, unit, hit.Damage);
        if (CanStealLife(hit))
            summoner.StealLife(hit.Damage);
    }

    /// <summary>Some attackers can finish off a weakened monster, though never a boss.</summary>
    private void ExecuteCheck(BaseUnit? attacker)
    {
        // A threshold of 0.15 lets through life at 15% or less. The chance is capped after the
        // bonus: 0.2 plus 0.15 with a cap of 0.3 rolls at 0.3.
        if (attacker?.propertys is not { } own
            || unit is not MonsterUnit { monsterData.MonsterType: not MonsterType.BOSS }
            || unit.HPData.HpRatio > own.GetProperty("斩杀血线")
            || !GameTools.Probability(MathF.Min(own.GetProperty("斩杀几率") + own.GetProperty("总效果命中"), own.GetProperty("斩杀几率上限"))))
            return;

        // Flat damage of one more than the life left. With triggerHurtEvent off, the new hit skips
        // ExecuteCheck and cannot start another execution.
        DamageEffect.Deal(new()
        {
            directDamage = true,
            triggerHurtEvent = false,
            powerData = new InjuryData { powers = InjuryData.ZeroPowers, extraAttack = unit.HPData.HP + 1 },
            propertys = own,
            sourceData = new SourceData { owner = attacker, sourceType = SourceType.Driver },
            sourceUnit = attacker,
        }, unit);
    }

    private void TellTarget(EventName<UnitEvent> type, HurtData hit) => Tell(unit, type, hit, hit.Attacker, hit.Damage);

    private void TellAttacker(EventName<UnitEvent> type, HurtData hit, int hurtValue) =>
        Tell(hit.Attacker, type, hit, unit, hurtValue);

    /// <summary>
    /// The hurt value is fixed before either is told, but Tell reads hit.Damage anew, so the
    /// summoner's attackValue shows what the attacker's listeners changed.
    /// </summary>
    private void TellAttackerAndSummoner(EventName<UnitEvent> type, HurtData hit, int hurtValue)
    {
        TellAttacker(type, hit, hurtValue);
        Tell(hit.Attacker?.RootSummoner, type, hit, unit, hurtValue);
    }
}
