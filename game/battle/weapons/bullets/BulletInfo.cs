namespace Tideward.Battles.Weapons;

/// <summary>All that one bullet is given when it is fired. The bullet keeps it for its whole life.</summary>
public sealed class BulletInfo(
    BulletData data, float range, BulletStartData startData, BaseUnit owner, SourceData? bulletSourceData, int groupIndex = 0)
{
    /// <summary>As a range: as far as the bullet's row says.</summary>
    public const float RowRange = -1;

    public readonly BulletData data = data;
    public readonly float range = range == RowRange ? data.moveComponent?.range ?? 0 : range;
    public readonly BulletStartData startData = startData;
    public readonly BaseUnit owner = owner;
    public readonly SourceData? bulletSourceData = bulletSourceData;

    /// <summary>Which entry of its fire event it is.</summary>
    public readonly int groupIndex = groupIndex;

    public readonly BulletSoundData bulletSound = BulletSound.Of(data);
    public DamageInfo damageInfo = new() { sourceUnit = owner, sourceData = bulletSourceData };

    /// <summary>The bone that a bullet without a move stays on.</summary>
    public Bone? followedBone;

    public bool isFake;
    public BaseUnit? targetLocked;

    public BulletType type => data.type;

    /// <summary>The record of something that it leaves behind, whose segments share the bullet's power.</summary>
    public BulletInfo InSegments(BulletDamageActionData timing)
    {
        var copy = (BulletInfo)MemberwiseClone();
        var damage = copy.damageInfo = (DamageInfo)damageInfo.Clone();
        damage.segmentNumber = timing.segmentNumber;
        damage.attackInterval = timing.attackInterval;
        damage.attackDuration = timing.attackDuration;
        damage.powerData = damage.powerData?.DividedBy(timing.segmentNumber);
        return copy;
    }
}

/// <summary>Where a bullet starts, and where it points.</summary>
public struct BulletStartData
{
    /// <summary>None when no figure fires it.</summary>
    public Bone? bone;

    public Vector3 position;
    public Vector3 offsetPosition;

    /// <summary>Degrees; only z is used.</summary>
    public Vector3 rotation;

    public bool followBoneRotation;

    /// <summary>What the weapon's drawing order has over that of its depth.</summary>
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
