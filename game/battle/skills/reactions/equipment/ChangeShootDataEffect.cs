/*
 * Swaps the attack data of a unit's weapons and later puts their defaults back. ShootDataEffect
 * finds the weapons and does both steps, while its subclasses decide in ShotsOf what each weapon
 * gets: data written out in full, or the weapon's own data with another bullet.
 */
namespace Tideward.Battles.Skills;

/// <summary>Gives weapons of a unit other shots until it is reversed.</summary>
public abstract class ShootDataEffect(EquipPartType equipType) : PlainEffect
{
    public override void Cast(Node target)
    {
        var weapons = WeaponsOf(target);
        if (weapons.Count == 0)
            Log.Error($"{this}: {target.Name} has no weapon of the type {equipType}.");
        weapons.ForEach(weapon => weapon.SetShootData(ShotsOf(weapon)));
    }

    /// <summary>
    /// Looks the weapons up again and returns them to their defaults, not to what they had before
    /// the cast. If two such effects overlap on a weapon, reversing one ends the other's shots too.
    /// </summary>
    public override void Reverse(Node target) =>
        WeaponsOf(target).ForEach(static weapon => weapon.SetShootData(weapon.defaultAttackComData!));

    protected abstract AttackComData ShotsOf(BaseShootFSM weapon);

    /// <summary>
    /// Weapons without default data are left out, because Reverse and ChangeBulletTypeEffect both
    /// rely on it.
    /// </summary>
    private List<BaseShootFSM> WeaponsOf(Node target) => target.Get<EquipManager>()!.GetEquipFSMList<BaseShootFSM>()
        .FindAll(weapon => weapon.defaultAttackComData is not null
            && GameTools.CompareEquipType(weapon.equip.type, equipType));
}

/// <summary>Gives them shots that are described in full.</summary>
public sealed class ChangeShootDataEffect(ChangeShootDataEffect.ChangeShootDataEffectData data)
    : ShootDataEffect(data.equipType)
{
    protected override AttackComData ShotsOf(BaseShootFSM weapon) => data.attackData;

    /// <summary>The shots, and whose they are.</summary>
    public sealed class ChangeShootDataEffectData : EffectData
    {
        public AttackComData attackData = new();
        public EquipPartType equipType = EquipPartType.All;

        protected override IEffect CreateEffect(Node owner) => new ChangeShootDataEffect(this);
    }
}

/// <summary>Gives them another bullet. All else stays as the weapon has it.</summary>
public sealed class ChangeBulletTypeEffect(int bulletID, EquipPartType equipType) : ShootDataEffect(equipType)
{
    protected override AttackComData ShotsOf(BaseShootFSM weapon)
    {
        // Works on a copy, since Reverse still needs the weapon's default with its own fireData.
        var shots = weapon.defaultAttackComData!.Copy();
        // Read before fireData is replaced, and needs at least one bullet in the default. A weapon
        // with three bullets ends up with one, which has the new ID and the fire effects of the
        // first.
        var flashes = shots.fireData.bulletDatas[0].fireEffectIDs;
        shots.fireData = new() { bulletDatas = [new() { ID = bulletID, followBone = true, fireEffectIDs = flashes }] };
        return shots;
    }

    /// <summary>The bullet, and who fires it.</summary>
    public sealed class ChangeBulletTypeEffectData : EffectData
    {
        [RefersTo(typeof(BulletData))] public int bulletID;
        public EquipPartType equipType = EquipPartType.All;

        protected override IEffect CreateEffect(Node owner) => new ChangeBulletTypeEffect(bulletID, equipType);
    }
}
