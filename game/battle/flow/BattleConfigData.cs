namespace Tideward.Data;

/// <summary>The settings that all battles share. Times are in seconds.</summary>
public sealed class BattleConfigData : BaseData
{
    public Float2 randomDamageRange = new(0.8f, 1.2f);
    public BossFranticData bossFrantic = new();
    public WatchfulnessData watchfulness = new();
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
    public PVPMonsterSceneScoreRatio PVPScoreRatio = new();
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

/// <summary>What a race against a rival team is worth in points. They are stored for it; no battle counts them yet.</summary>
public sealed class PVPMonsterSceneScoreRatio
{
    public float waveIntervalTime = 10;
    public float scorePerDamage = 3, scorePerMaxLife = 0.5f;
    public float scoreReducePerDamage = 1, scoreReducePerMaxLife = 0.25f;
    public float scorePerDamageOpponent = 5, scorePerMaxLifeOpponent = 0.5f;
}

/// <summary>How many damage numbers a unit shows at once. The two stay times are stored, but not applied.</summary>
public sealed class FloatTextStayTimeData
{
    public int maxFloatTextNumber = 3;
    public float mainPlayer = 0.3f;
    public float player = 0.2f;
}

/// <summary>How well pilots who steer themselves look out for marked ground.</summary>
public sealed class WatchfulnessData
{
    /// <summary>From the mark on the ground to the pilot's first step.</summary>
    public float seconds = 0.35f;

    /// <summary>The share of the marks that a pilot notices under each order.</summary>
    public float engage = 0.5f, gather = 0.6f, avoid = 0.65f;

    /// <summary>
    /// While the player steers, the others notice more as they lose life: <see cref="hurt"/> is what all of it would add. At a
    /// share of <see cref="calm"/> they notice as much as in an automatic fight. Above it they notice less, unless they are told to
    /// avoid marked ground. That order adds <see cref="told"/> when the player herself gives it. In an automatic fight
    /// <see cref="alone"/> is the share of what their hurts would add that is left to all, and only where common enemies strike: bosses
    /// and their like want the player.
    /// </summary>
    public float hurt, calm = 1, told, alone;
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
