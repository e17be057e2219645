namespace Tideward.Battles.Units;

/// <summary>A monster's body and ways: what shows it, how it enters, moves, attacks and dies.</summary>
public sealed class MonsterModelData : BaseData
{
    /// <summary>Its template: a figure with a state machine.</summary>
    [AssetName] public string prefab = "";

    /// <summary>The plain figure that pages show.</summary>
    [AssetName] public string preview = "";

    public UnitModelType unitModelType;
    public UnitSizeType unitSizeType = UnitSizeType.Medium;
    public UnitType unitType = UnitType.Minion;
    public DistanceType distanceType = DistanceType.Front;
    public MaterialType material;

    /// <summary>Heard when it enters the field.</summary>
    [RefersTo(typeof(CriTableData))] public int cry;

    /// <summary>Its hit box follows the skeleton.</summary>
    public bool useSpineBodyArea;

    public bool useAvoid = true;
    public int lockSortingOrder = EquipManager.Unlocked;
    public float baseMoveSpeed = 5;

    public StartMovieType startType;
    public PrefabData? startMovieFlyEffectID;
    public float startRushSpeed = 40;

    public float bulletResistance = 1;

    /// <summary>From 0 to 1. At 1 nothing knocks it back.</summary>
    public float hitBackResist;

    /// <summary>The power level that a hit needs to stagger it.</summary>
    public float HitGradeResist = 100;

    public bool showHpBar = true, showShadow = true, showArrow = true, showCircle = true;

    /// <summary>The bars of a boss.</summary>
    public int hpCount = 2;

    public HPBarType hpBatType;
    public Float3 hpBarOffset;

    public string ai = "";
    public SpyData? spyData;
    public Dictionary<EquipPartType, EquipComponentData> components = [];
    public EffectDatasByEvent[] eventEffectDatas = [];
    public List<int> skills = [];

    /// <summary>Buffs that it has from the start.</summary>
    [RefersTo(typeof(BuffData))] public List<int> passiveSkillIDs = [];

    /// <summary>Played one after another.</summary>
    public DeadEffectData[] deadEffects = [];

    /// <summary>How long it then sits there with its lamps out before it fades.</summary>
    public float restSeconds;

    /// <summary>Cast in place of dying when its time as a summon is up; -1 for none.</summary>
    public int deadSkillIndex = -1;

    /// <summary>If not, it stays as a corpse.</summary>
    public bool isDispearOnDead;

    public bool hasExplodeScarEffect = true;
}
