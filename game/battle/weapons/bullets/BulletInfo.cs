namespace Tideward.Battles.Weapons;

/// <summary>
/// Everything that one bullet is given when it is fired. The bullet and its blasts hold it, and the last of them returns it to
/// the pool. No one else may keep it.
/// </summary>
public sealed class BulletInfo
{
    /// <summary>As a range: as far as the bullet's row says.</summary>
    public const float RowRange = -1;

    public readonly DamageInfo damageInfo = new();

    /// <summary>The bone that a bullet without a move stays on.</summary>
    public Bone? followedBone;

    public bool isFake;
    public BaseUnit? targetLocked;

    /// <summary>The point of the ground that it was aimed at, if it was.</summary>
    public Vector3? positionLocked;

    private readonly InjuryData ownPower = new();
    private int holders;

    private BulletInfo() { }

    public BulletData data { get; private set; } = null!;
    public float range { get; private set; }
    public BulletStartData startData { get; private set; }
    public BaseUnit owner { get; private set; } = null!;
    public SourceData? bulletSourceData { get; private set; }
    public BulletSoundData bulletSound { get; private set; } = null!;

    /// <summary>Which entry of its fire event it is.</summary>
    public int groupIndex { get; private set; }

    public BulletType type => data.type;

    public static BulletInfo Take(
        BulletData data, float range, BulletStartData startData, BaseUnit owner, SourceData? source, int groupIndex = 0)
    {
        var info = BattleInstancePool.Spawn<BulletInfo>();
        info.data = data;
        info.bulletSound = BulletSound.Of(data);
        info.range = range == RowRange ? data.bulletMoveComponentData?.range ?? 0 : range;
        info.startData = startData;
        info.owner = owner;
        info.bulletSourceData = source;
        info.groupIndex = groupIndex;
        info.followedBone = null;
        info.isFake = false;
        info.targetLocked = null;
        info.positionLocked = null;
        info.damageInfo.CopyFrom(DamageInfo.Blank);
        info.damageInfo.sourceUnit = owner;
        info.damageInfo.sourceData = source;
        return info;
    }

    /// <summary>This bullet's own power, as a share of another.</summary>
    public InjuryData ShareOf(InjuryData? whole, float share)
    {
        ownPower.powers = whole?.powers ?? InjuryData.DefaultPowers;
        ownPower.extraAttack = whole?.extraAttack ?? 0;
        ownPower.powerRatio = share;
        return ownPower;
    }

    /// <summary>The record of something that it leaves behind, whose segments share the bullet's power.</summary>
    public BulletInfo InSegments(BulletDamageActionData timing)
    {
        var copy = Take(data, range, startData, owner, bulletSourceData, groupIndex);
        copy.isFake = isFake;
        var damage = copy.damageInfo;
        damage.CopyFrom(damageInfo);
        damage.segmentNumber = timing.segmentNumber;
        damage.attackInterval = timing.attackInterval;
        damage.attackDuration = timing.attackDuration;
        if (damage.powerData is { } whole)
        {
            damage.powerData = copy.ShareOf(whole, whole.powerRatio / timing.segmentNumber);
            damage.powerData.extraAttack /= timing.segmentNumber;
        }

        return copy;
    }

    internal static void ShakeBody(BaseUnit unit, int shakeId)
    {
        if (shakeId != 0 && DatasManager.TryGet<BulletScreenShakeData>(shakeId, out var row))
            UnitShakeEffect.Shake(unit, row.shakeData);
    }

    internal void ShakeScreen(BulletEventType moment)
    {
        foreach (var id in data.screenShakeIDs)
        {
            if (DatasManager.TryGet<BulletScreenShakeData>(id, out var row) && row.type == moment)
                Battle.instance.cameraManager.CameraShake(row.shakeData, owner);
        }
    }

    internal void Hold() => holders++;

    internal void LetGo()
    {
        if (--holders == 0)
            BattleInstancePool.Despawn(this);
    }
}

/// <summary>Where a bullet starts, and where it points.</summary>
public struct BulletStartData
{
    /// <summary>Null when no figure fires it.</summary>
    public Bone? bone;

    public Vector3 position;
    public Vector3 offsetPosition;

    /// <summary>Degrees; only z is used.</summary>
    public Vector3 rotation;

    public bool followBoneRotation;

    /// <summary>What is added to the drawing order that the depth gives.</summary>
    public int extraSortingOrder;
}

/// <summary>What a bullet is and where it comes from. Shields and effects choose bullets by these.</summary>
[Flags]
public enum BulletFilterType
{
    None = 0,
    Normal = 1,
    Laser = 2,
    Cannonball = 4,
    Bomb = 8,
    Melee = 16,
    Sustained = 32,
    WeaponBullet = 64,
    BagBullet = 128,
    SkillBullet = 256,
    HomingMissile = 512,
    GroundLock = 1024,
}
