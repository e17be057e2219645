namespace Tideward.Data;

/// <summary>An enemy: its properties, its skills and the model that shows it.</summary>
[LocalizedName]
public sealed class MonsterData : BaseData
{
    [AssetName] public string Icon = "";
    [Localized] public string Disc = "";
    public int ModelID;
    public MonsterType MonsterType;
    public PropertyValues MonsterProperty = new();
    [RefersTo(typeof(TrunkSkillData))] public int[] MonsterSkillID = [];
    public int[] ImmuneState = [];
    public string GroupTag = "";
    public int BodySize;
}

/// <summary>A buff: how long it lasts, how it stacks and when it ends.</summary>
[LocalizedName]
public sealed class BuffData : BaseData
{
    public BuffEffectType BuffEffectType;
    public int BuffDuration;

    /// <summary>Empty for no icon.</summary>
    [AssetName] public string BuffIcon = "";

    public string BuffArtEffect = "";

    /// <summary>The BuffEffectData row that acts for it.</summary>
    [RefersTo(typeof(BuffEffectData))] public int BuffArtEffectID;

    public BuffEndType BuffEndType;
    public double[] BuffEndParam = [];
    public int BuffState;
    public int BuffGap;

    /// <summary>The reach of its aura: below 0 for no aura, 0 for any distance.</summary>
    public float HaloRange = -1;

    /// <summary>Whose property scales its value.</summary>
    public BuffPropertySource BuffPropertySource;

    public double[] BuffEffectPara = [];
    public SameBuffType SameBuffType;

    /// <summary>The most stacks.</summary>
    public int OverlayLimit;

    public bool NoResetTimeWhenOverlay;
    public bool IfDispel;
    public bool DisapearByOverlay;
    public int TotalNumberLimit;
    public string Scripts = "";
    public string ScriptParams = "";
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

    /// <summary>Without one it stays where it is made.</summary>
    public BulletMoveComponentData? bulletMoveComponentData;

    public int hitSparkExtraSortingOrder;
    public PrefabData[] hitSpark = [];
    public PrefabData[] hitFleshSpark = [];
    public PrefabData[] hitThoughtSpark = [];
    public PrefabData[] blockEffectIDs = [];
    public PrefabData[] hitGroundEffectIDs = [];
    public PrefabData[] explodeEffect = [];
    public PrefabData[] trailEffects = [];

    /// <summary>How much it can pierce before it is spent.</summary>
    public float hitTimes;

    public BeatMoveBackStruct beatBackData;
    public bool followBulletDirection = true;
    public bool beatEffectFreezing;
    public int beatEffectCountLimit = -1;
    public bool bombMode;
    [RefersTo(typeof(BulletScreenShakeData))] public int[] screenShakeIDs = [];
    public int unitShake;
    public int targetUnitShake;

    /// <summary>The first whose animation the victim has is played.</summary>
    public DeathAnimationData[] deathAnimationDatas = [];
}

/// <summary>A shake that a bullet causes at one of its moments.</summary>
public sealed class BulletScreenShakeData : BaseData
{
    public BulletEventType type;
    public ShakeStruct shakeData;
}

/// <summary>What a buff does, and how often.</summary>
public sealed class BuffEffectData : BaseData
{
    public bool isSingleton;
    public float interval;
    public int maxCastTimes;
    public bool isCastOnStart;
    public int cancelHitBack;
    public string buffIcon = "";
    public bool stopUnitAction;
    public GameAction action = new Sequence();
}

/// <summary>The settings that all battles share. Times are in seconds.</summary>
public sealed class BattleConfigData : BaseData
{
    public Float2 randomDamageRange = new(0.8f, 1.2f);
    public BossFranticData bossFrantic = new();
    public PowerConfigData powerConfig = new();
    public float lifeRegenInterval = 15;
    public float powerRegenInterval = 15;
    public float playerSpeedRatioX = 1;
    public float playerSpeedRatioZ = 1.5f;
    public Quality defaultQuality;
    public float shakeRatio = 10;
    public PrefabData? reviveDisplayEffect;
    public PrefabData? switchRoleDisplayEffect;
    public PrefabData? explodeScarEffect;
    public BattleEnduranceData enduranceData = new();
    public BoxDisplayEffectData boxDisplayData = new();
    public DisplayEffectConfigData? displayEffectConfigData;
    public BuffDisplayEffectConfigData? buffEffectConfigData;
    public PVPBattleConfigData PVPBattleData = new();
    public FloatTextStayTimeData floatTextStayTime = new();

    /// <summary>The energy that fighting earns.</summary>
    public sealed class PowerConfigData
    {
        public float increasePerHit = 0.2f;
        public float increasePerHurt = 30;
        public float getOnKillEnemy;
    }

    /// <summary>How dropped boxes look.</summary>
    public sealed class BoxDisplayEffectData
    {
        public PrefabData? goldBoxEffect;
        public PrefabData? silverBoxEffect;
        public PrefabData? getBoxEffect;
    }

    /// <summary>Limits that keep a crowded battle readable.</summary>
    public sealed class DisplayEffectConfigData
    {
        public int maxHitSparkNum = 5;
        public float deadExplodeIntervalTime = 2;
    }
}

/// <summary>What happens when a unit's armour breaks.</summary>
public sealed class BattleEnduranceData
{
    public PrefabData? armorBreakDisplayEffect;
    public BeatMoveBackStruct armorBreakHitBackData;
    public ArmorEnduranceDataPlayer armorEnduranceDataPlayer = new();
}

/// <summary>How a pilot's armour grows back.</summary>
public sealed class ArmorEnduranceDataPlayer
{
    /// <summary>The share of the whole in a second.</summary>
    public float shieldRecoverRate = 0.2f;
}

/// <summary>What differs when players fight each other.</summary>
public sealed class PVPBattleConfigData
{
    /// <summary>Multiplies the life of every unit.</summary>
    public float playerHPRatio = 20;
}

/// <summary>How many damage numbers a unit shows at once. The two stay times are stored, but not applied.</summary>
public sealed class FloatTextStayTimeData
{
    public int maxFloatTextNumber = 3;
    public float mainPlayer = 0.3f;
    public float player = 0.2f;
}

/// <summary>When a boss that has lived too long begins to hit harder, and in which kinds of stage.</summary>
public sealed class BossFranticData
{
    public float bossFranticStartTime = 120;
    public float damageRatio = 1;
    public float damageIncreaceInterval = 5;

    public List<SceneType> franticSceneTypes =
        [SceneType.PersonalDungeon, SceneType.StoryMission, SceneType.UnlockMission, SceneType.AreaUnlockMission];
}

/// <summary>The looks that all buffs of a kind share.</summary>
public sealed class BuffDisplayEffectConfigData
{
    public EffectsAtBone? stunEffect;
}

/// <summary>A row that carries a list of effect descriptions.</summary>
public abstract class GameEffectData : BaseData
{
    public List<EffectData> effectDatas = [];
}

/// <summary>A box as a row stores it.</summary>
public sealed class BoundsData
{
    public Float3 center;
    public Float3 size;

    public Bounds GetBounds() => new(center, size);
}
