namespace Tideward.Data;

/// <summary>An action skill: where it reaches, what it does to its caster, how it is filmed, and its action tree.</summary>
public sealed class SkillEffectData : BaseData
{
    public string Desc = "";

    /// <summary>Whether the AI may break the cast off when it has something else to do.</summary>
    public bool stopImmediately;

    /// <summary>The caster's weapons and legs stand still during the cast.</summary>
    public bool stopAnimatiors;

    public bool playAnimInSelectTarget;
    public bool canMoveWhenCasting;

    /// <summary>Flagged on the caster for <see cref="stateTime"/> seconds; with 0, until the cast ends.</summary>
    public List<UnitStates> states = [];

    public float stateTime;
    public SkillAttackData? attackData;
    public SkillAbortData? abortData;
    public RangeData rangeData = new();
    public bool showSkillArea;
    public CloseupConfigData? closeupData;
    public GameAction? action;

    /// <summary>What the camera follows during a shot.</summary>
    public enum LockEnum
    {
        LockSelf,
        NoLock,
        LockTarget,
    }

    /// <summary>Whom a shot hides or freezes.</summary>
    public enum TargetEnum
    {
        None,
        All,
        AllButSelf,
        AllButSelfAndTargets,
    }

    /// <summary>The camera's close-up on a cast.</summary>
    public sealed class CloseupConfigData
    {
        public float forwardDistance = 30;

        /// <summary>Seconds of the camera's way back.</summary>
        public float cutinEndTime = 1;

        /// <summary>The end of the skill ends the close-up.</summary>
        public bool behaviorControl = true;

        public List<CutinCameraData> cameraDatas = [];
    }

    /// <summary>One shot of a close-up: a move of the camera, then a stay.</summary>
    public sealed class CutinCameraData
    {
        public LockEnum lockType;
        public float tweenTime = 0.5f;
        public float liveTime = 1;
        public Float3 offest;
        public float zoomRate = 1;
        [AssetName] public string cutinName = "";
        public TargetEnum disable = TargetEnum.AllButSelf;
        public TargetEnum stop = TargetEnum.AllButSelf;
        public bool includeCurrentPlayer = true;

        /// <summary>Replaces <see cref="liveTime"/> for a caster whom the player does not steer.</summary>
        public float aiLiveTime = -1;
    }
}

/// <summary>How a skill's power is shared among its hits: evenly, or by the weights of a list.</summary>
public sealed class SkillAttackData
{
    public int attackTimes = 1;
    public List<float> powerList = [];
    public bool singleTarget;
}

/// <summary>The damage that breaks a cast off: a fixed amount and a share of the caster's HP, added together.</summary>
public sealed class SkillAbortData
{
    /// <summary>Seconds in which it must be dealt; 0 for the whole cast.</summary>
    public float duration;

    public int damageRequareValue;
    public float damageRequareHpRatio;
    public bool showAbortBar = true;

    /// <summary>The caster cannot die meanwhile.</summary>
    public bool lockHP;

    public bool IsBreakable => damageRequareValue != 0 || damageRequareHpRatio != 0;
}
