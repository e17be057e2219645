namespace Tideward.Battles.ActionTree;

/// <summary>What the leaves of a tree know of their run: who casts, on whom, where it is aimed and how hard it hits.</summary>
public abstract class UnitActionData : Component
{
    public readonly List<double[]> summonsPropertyRatioList = [];

    /// <summary>Units that leaves of this run have already chosen, and would rather not choose again.</summary>
    public readonly List<BaseUnit> excludeList = [];

    private IReadOnlyList<float> powerList = [];
    private readonly InjuryData power = new();
    private BaseUnit? fallen, successor;
    private int hits;

    public BaseUnit Caster { get; protected set; } = null!;

    /// <summary>The unit that the tree runs for: a skill's caster, or a buff's holder.</summary>
    public BaseUnit Target { get; protected set; } = null!;

    public SourceData? SourceData { get; protected set; }
    public TriggerInfo? TriggerInfo { get; protected set; }
    public ActionSkillInfo? SkillInfo { get; protected set; }
    public RangeData? AttackRangeData => SkillInfo?.AttackRangeData;

    /// <summary>Among how many hits the skill's power is shared; below 1, each hit has all of it.</summary>
    public int DamageTimes { get; set; } = -1;

    /// <summary>The skill's bullets hit the selected enemy only.</summary>
    public bool singleTarget { get; private set; }

    public Vector3? RecordedPosition { get; set; }

    /// <summary>Where the player has aimed last. It is kept from cast to cast.</summary>
    public Vector3? LastTargetPosition { get; set; }

    /// <summary>The button that casts the skill. The player holds it for as long as the skill should go on.</summary>
    public BattleButtonType ButtonType { get; set; }

    /// <summary>The player's hands, while she steers the caster herself.</summary>
    public PlayerInput? Input =>
        Caster is PlayerUnit { IsPlayerControlled: true, IsAutobot: false } ? Battle.instance.playerInput : null;

    /// <summary>
    /// The enemy that a node chose, else the one that the skill was aimed at, else the caster's own target. Once that one has
    /// fallen, the next beside it takes its place, so that no skill beats a wreck while others stand there.
    /// </summary>
    public BaseUnit? TargetEnemy
    {
        get
        {
            var chosen = field ?? Caster.aiManager.skillTarget ?? Caster.aiManager.target;
            return chosen is { isDead: true } && Caster.IsOpponent(chosen.camp) ? SuccessorOf(chosen) ?? chosen : chosen;
        }
        set;
    }

    public Vector3? TargetPosition
    {
        get => Caster.aiManager.targetPosition;
        set => Caster.aiManager.targetPosition = value;
    }

    private Action<BulletInfo> OnBullet => field ??= LockOnEnemy;

    public void InitAttackData(SkillAttackData? attackData)
    {
        singleTarget = attackData?.singleTarget ?? false;
        DamageTimes = attackData?.attackTimes ?? -1;
        powerList = attackData?.powerList ?? [];
    }

    public LentList<BaseUnit> GetTargets(BattleTargetType targetType) => targetType switch
    {
        BattleTargetType.SelectedTarget => Only(TargetEnemy),
        BattleTargetType.CasterTarget => Only(Target.aiManager.target),
        BattleTargetType.BuffTarget => Only(Target),
        _ => AskCaster(targetType),
    };

    public BaseUnit? GetTarget(BattleTargetType targetType)
    {
        using var targets = GetTargets(targetType);
        return targets.Items.FirstOrDefault();
    }

    /// <summary>The point that a target type names, when it names one.</summary>
    public Vector3? GetSpecPosition(BattleTargetType effectTarget) => effectTarget switch
    {
        BattleTargetType.RecordedPoint => RecordedPosition,
        BattleTargetType.SelectedTarget when AttackRangeData?.attackType == RangeData.AttackType.ChosenArea => TargetPosition,
        BattleTargetType.SelectedTarget => TargetEnemy.IsAlive() ? TargetEnemy.Position : TargetPosition,
        BattleTargetType.AttackTargetPoint => TargetPosition,
        BattleTargetType.MoveTargetPoint => Caster.aiManager.moveTargetPosition,
        _ => null,
    };

    public Vector3 GetTargetPosition(BattleTargetType effectTarget) =>
        GetSpecPosition(effectTarget)
        ?? (effectTarget == BattleTargetType.Caster ? Caster : GetTarget(effectTarget) ?? Caster).Position;

    /// <summary>The record is good until the next call.</summary>
    public InjuryData GetPower(SkillPowerData? powerData) => powerData?.powerType switch
    {
        null or PowerDataType.SkillTablePower => GetPowerRatio(),
        PowerDataType.FixedValue => Power(powerData.powerValue, powerData.extraAttack),
        PowerDataType.WeaponPower => Caster.equipManager.GetPowerBySkillSourceType(SourceType.Weapon),
        _ => InjuryData.DefaultPowerData,
    };

    /// <summary>Hands out the next hit's share of the skill's power. Hits beyond those planned get none.</summary>
    public InjuryData GetPowerRatio()
    {
        var hit = hits++;
        if (powerList.Count > 0)
            return Power(hit < powerList.Count ? powerList[hit] / powerList.Sum() : 0);
        if (DamageTimes < 1)
            return Power(1);
        return Power(hit < DamageTimes ? 1f / DamageTimes : 0);
    }

    internal void StartAction()
    {
        hits = 0;
        TargetEnemy = null;
        excludeList.Clear();
        if (singleTarget)
            Target.eventDispatcher.AddListener(UnitEquipEvent.TO_CREATE_BULLET, OnBullet);
    }

    internal void StopAction()
    {
        if (singleTarget)
            Target.eventDispatcher.RemoveListener(UnitEquipEvent.TO_CREATE_BULLET, OnBullet);
    }

    private static LentList<BaseUnit> Only(BaseUnit? unit)
    {
        var units = BattleInstancePool.Lend<BaseUnit>();
        if (unit.IsAlive())
            units.Items.Add(unit);
        return units;
    }

    /// <summary>Stays the same until that one has fallen, too.</summary>
    private BaseUnit? SuccessorOf(BaseUnit chosen)
    {
        if (fallen == chosen && successor is { isDead: false })
            return successor;

        var place = (fallen == chosen && successor is not null ? successor : chosen).Position;
        fallen = chosen;
        return successor = Battle.Finder.GetClosestOpponentUnitInRange(
            place, Caster.camp, AttackRangeData?.rangeX ?? 0, UnitFinderOptions.ExcludeInvincible);
    }

    private LentList<BaseUnit> AskCaster(BattleTargetType targetType)
    {
        using var entities = Caster.Entity.GetComponent<EffectTarget>()!.GetTargets(targetType, TriggerInfo);
        var units = BattleInstancePool.Lend<BaseUnit>();
        foreach (var entity in entities)
            units.Items.Add(entity.AsUnit());
        return units;
    }

    private InjuryData Power(float ratio, int extraAttack = 0)
    {
        power.powers = SkillInfo?.InjuryData?.powers ?? InjuryData.ZeroPowers;
        power.powerRatio = ratio;
        power.extraAttack = extraAttack;
        return power;
    }

    private void LockOnEnemy(BulletInfo bullet) => bullet.targetLocked = TargetEnemy;
}

/// <summary>The context of a skill's tree.</summary>
public class SkillEffectActionData : UnitActionData
{
    public void Init(BaseUnit caster, BaseUnit target, ActionSkillInfo skillEffectInfo)
    {
        Caster = caster;
        Target = target;
        SkillInfo = skillEffectInfo;
        SourceData = skillEffectInfo.SourceData;
        TriggerInfo = skillEffectInfo.TriggerInfo;
        InitAttackData(skillEffectInfo.SkillAttackData);
    }
}

/// <summary>The context of a tree that a piece of equipment runs.</summary>
public sealed class WidgetActionData : SkillEffectActionData
{
    public UnitEquip? equip;
    public BaseShootFSM? shootFSM;
}

/// <summary>The context of a buff's trees.</summary>
public sealed class BuffActionData : UnitActionData
{
    public BuffInfo BuffInfo { get; private set; } = null!;

    public int BuffID { get; private set; }

    public void Init(BaseUnit caster, BaseUnit target, BuffInfo buffInfo)
    {
        Caster = caster;
        Target = target;
        BuffInfo = buffInfo;
        BuffID = buffInfo.ID;
        SourceData = buffInfo.SourceData;
        TriggerInfo = buffInfo.TriggerInfo;
    }
}
