namespace Tideward.Battles.ActionTree;

/// <summary>
/// Makes the boss of the field react to its losses: with each fifth of its HP it hits the unit harder, and takes less from it.
/// </summary>
public sealed class PVPBossBuff : UnitAction
{
    private const float HpPerLevel = 0.2f;

    /// <summary>For each level, the share that the unit's hits lose on the boss, and that the boss's gain on the unit.</summary>
    public LimitedValueData damageToTargetReduceRatio = new(0.2f, 0, 1), damageFromTargetIncreaseRatio = new(0.2f, 0, 1);

    /// <summary>Shown on the boss. Each replaces the one before when the boss reaches its level.</summary>
    public BoneEffectGroup[] bossEffectsOfLevel = [];

    private readonly List<DisplayEffect> effects = [];
    private BaseUnit? boss;
    private int level;

    private Action<UnitEvent> OnTargetHurt => field ??= hit => Scale(hit, boss, 1 + Share(damageFromTargetIncreaseRatio));
    private Action<UnitEvent> OnBossHurt => field ??= hit => Scale(hit, actionData.Target, 1 - Share(damageToTargetReduceRatio));
    private Action<UnitEvent> OnHpChange => field ??= _ => Rise();

    public override void OnStart()
    {
        status = ActionStatus.Running;
        level = 0;
        actionData.Target.eventDispatcher.AddListener(UnitEvent.TO_GET_HURT, OnTargetHurt);
        FindBoss();
    }

    public override ActionStatus OnUpdate()
    {
        FindBoss();
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        actionData.Target.eventDispatcher.RemoveListener(UnitEvent.TO_GET_HURT, OnTargetHurt);
        Follow(null);
        RemoveEffects();
    }

    public override string ToString() => $"{(boss is null ? "没有Boss_" : "")}PVPBuff:LV{level}";

    private static void Scale(UnitEvent hit, BaseUnit? by, float ratio)
    {
        if (by is not null && hit.unit == by)
            hit.hurtValue = hit.hurtData!.Damage = (int)MathF.Round(MathF.Max(0, ratio) * hit.hurtValue);
    }

    private float Share(LimitedValueData perLevel) => Math.Clamp(perLevel.value * level, perLevel.min, perLevel.max);

    private void FindBoss()
    {
        if (boss is { isDead: false } && boss.IsAlive())
            return;

        Follow(Battle.instance.unitManager.enemys.Find(
            static enemy => enemy is MonsterUnit { propertys.unitType: UnitType.Boss, isDead: false, camp: Camp.Evil }));
    }

    private void Follow(BaseUnit? found)
    {
        boss?.eventDispatcher.RemoveListener(UnitEvent.HP_CHANGE, OnHpChange);
        boss?.eventDispatcher.RemoveListener(UnitEvent.TO_GET_HURT, OnBossHurt);
        boss = found;
        boss?.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, OnHpChange);
        boss?.eventDispatcher.AddListener(UnitEvent.TO_GET_HURT, OnBossHurt);
    }

    /// <summary>A boss that is healed keeps what it has learned.</summary>
    private void Rise()
    {
        var reached = (int)((1 - boss!.HPData.HpRatio) / HpPerLevel);
        if (reached <= level)
            return;

        level = reached;
        if (level > bossEffectsOfLevel.Length)
            return;

        RemoveEffects();
        foreach (var look in bossEffectsOfLevel[level - 1].effects)
        {
            foreach (var path in look.resourceIDs)
                Show(look, path);
        }
    }

    private void Show(EffectsAtBone look, PrefabData path)
    {
        var effect = boss!.equipManager.CreateEffectAtBone(new BoneEffectCreation
        {
            effect = { path = path, extraSortingOrder = look.extraSotingOrder },
            boneName = look.positionBone,
            followBonePosition = true,
            followBoneRotation = look.followBoneRotation,
        });
        if (effect is not null)
            effects.Add(effect);
    }

    private void RemoveEffects()
    {
        effects.ForEach(static effect => effect.DestroySelf(true));
        effects.Clear();
    }
}
