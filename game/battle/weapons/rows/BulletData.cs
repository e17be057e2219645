namespace Tideward.Data;

/// <summary>A bullet: how it looks, how it flies and what its hit does.</summary>
public sealed class BulletData : BaseData
{
    public BulletType type;
    public BulletAttackType attackType;
    public PrefabData? prefab;
    public int damage;
    public float hurtEffectLevel = 1;
    public float hurtEffectTime = 0.3f;
    public float delayTriggerTime;

    /// <summary>Without this it stays where it is made.</summary>
    public BulletMoveComponentData? bulletMoveComponentData;

    public int hitSparkExtraSortingOrder;
    public PrefabData[] hitSpark = [];
    public PrefabData[] hitFleshSpark = [];
    public PrefabData[] hitThoughtSpark = [];
    public PrefabData[] blockEffectIDs = [];
    public PrefabData[] hitGroundEffectIDs = [];
    public PrefabData[] explodeEffect = [];
    public PrefabData[] trailEffects = [];

    /// <summary>How much it can pierce before it is used up.</summary>
    public float hitTimes;

    public BeatMoveBackStruct beatBackData;
    public bool followBulletDirection = true;
    public bool beatEffectFreezing;
    public int beatEffectCountLimit = -1;
    public bool bombMode;
    [RefersTo(typeof(BulletScreenShakeData))] public int[] screenShakeIDs = [];
    public int unitShake;
    public int targetUnitShake;

    /// <summary>The first one whose animation the victim has is played.</summary>
    public DeathAnimationData[] deathAnimationDatas = [];
}

/// <summary>A shake that a bullet causes at one of its moments.</summary>
public sealed class BulletScreenShakeData : BaseData
{
    public BulletEventType type;
    public ShakeStruct shakeData;
}

/// <summary>The sound ids of a bullet's moments; 0 is silence.</summary>
public sealed class BulletSoundData : BaseData
{
    [RefersTo(typeof(CriTableData))] public int Create;
    [RefersTo(typeof(CriTableData))] public int Duration;
    [RefersTo(typeof(CriTableData))] public int Hit;
    [RefersTo(typeof(CriTableData))] public int HitMeat;
    [RefersTo(typeof(CriTableData))] public int HitBlock;
    [RefersTo(typeof(CriTableData))] public int HitGround;
    [RefersTo(typeof(CriTableData))] public int Explode;
}
