namespace Tideward.Battles.Units;

// How a unit ends, and how it comes back.
public abstract partial class BaseUnit
{
    /// <summary>As a delay: in the next frame.</summary>
    public const float NextFrame = -1;

    private const string DeadKey = "Dead";
    private const float BreakEffectScale = 0.25f, LargestBreakEffect = 1.8f;
    private const int BreakEffectOrder = 50;
    private const float SpecialDeathDelay = 0.08f;

    /// <summary>While this is 1 or more, nothing kills the unit.</summary>
    public int enableToDie;

    public LifeTimer? lifeTimer { get; private set; }
    public BaseUnit? Summoner { get; private set; }

    /// <summary>The top of its chain of summoners; null for a unit that nobody summoned.</summary>
    public BaseUnit? RootSummoner => Summoner?.RootSummoner ?? Summoner;

    /// <summary>
    /// Asks the listeners first, who may give it life or forbid its death, unless that is <paramref name="forced"/>.
    /// </summary>
    public void Die(BaseUnit? killer, bool forced = false)
    {
        if (isDead)
            return;

        using var dying = UnitEvent.Take(UnitEvent.GOING_TO_DIE, this);
        dying.unit = killer;
        dying.Send();
        if (dying.HP != HPData.HP)
            HPData.SetCurrentHP(dying.HP);
        if (!forced && (!dying.isDead || HPData.HP > 0))
            return;

        Battle.instance.levelController.lastDiePosition = mainSubCollider.center;
        Battle.instance.levelController.lastDied = this;
        Battle.instance.levelController.lastDieTime = Battle.Time;
        DieCompel(killer, isExplode: true, immediately: false);
    }

    public void Die(float delay, BaseUnit? killer, bool forced) => Run(After(delay, () => Die(killer, forced)));

    public void DieCompel(float delay, BaseUnit? killer, bool isExplode, bool immediately) =>
        Run(After(delay, () => DieCompel(killer, isExplode, immediately)));

    /// <summary>
    /// The death itself, whatever life is left. <paramref name="immediately"/> takes the life bar away without its fade.
    /// </summary>
    public void DieCompel(BaseUnit? killer, bool isExplode, bool immediately)
    {
        if (enableToDie > 0 || isDead)
            return;

        selected = false;
        marks.RemoveHPBar(immediately);
        stateManager.AddStateFlag(UnitStates.Dead, COMMON_FLAG_KEY);
        OnDieComple(isExplode);
        if (killer.IsAlive())
        {
            Credit(killer);
            Credit(killer.RootSummoner);
        }

        Raise(UnitEvent.DIE, killer.IsAlive() ? killer : null);
        mainSubCollider.Enabled = false;
        skillManager.StopCurrentSkills();
        skillManager.StopAllPassiveSkills();
        buffManager.DieProgress();
        aiManager.DisableAI(DeadKey, paused: false);
        aiManager.StopAI();
        skillArea?.Hide();
        moveManager.StopMove(true);
        equipManager.animationEffectManager.ClearAllEffects(true);
        mainSubCollider.Clear();
    }

    /// <summary>False when no piece of the unit has that animation.</summary>
    public bool PlaySpecialDeath(DeathAnimationData deathData)
    {
        if (!equipManager.HasAnimationInEnyEquip(deathData.animation))
            return false;
        equipManager.SetAllEquipFSMEnabled(false);
        Run(DieSpecially(deathData.animation));
        return true;
    }

    /// <summary>Plays the first of them that it has.</summary>
    public DeathAnimationData? PlaySpecialDeath(DeathAnimationData[] choices)
    {
        foreach (var choice in choices)
        {
            if (PlaySpecialDeath(choice))
                return choice;
        }

        return null;
    }

    /// <summary>The burst of a body that has lost one of its bars.</summary>
    public void CreateDeadEffect() => Game.CreateDisplayEffect(new EffectCreation
    {
        path = equipManager.movies.Length > 1 ? BattleCommonResources.BreakAnim2 : BattleCommonResources.BreakAnim,
        position = equipManager.GetBone(UnitBone.BODY, showErrorLog: false)?.WorldPosition ?? Position,
        scale = MathF.Min(BreakEffectScale * GetBounds().Size.X, LargestBreakEffect),
        extraSortingOrder = BreakEffectOrder,
        lockSortingOrder = false,
        faceDirection = Battle.ReverseDirection(lastHitDirect),
        unit = this,
    });

    /// <summary>Makes it a summon. With a time of 0 it lives until it is killed.</summary>
    public void SetLifeTime(float duration, BaseUnit summoner)
    {
        Summoner = summoner;
        summoner.SummonManager.AddSummon(this);
        var total = duration + summoner.propertys.battleProperty.SummonsExtraLifeTime;
        if (total == 0)
            return;

        lifeTimer = Node.GetOrAdd<LifeTimer>();
        lifeTimer.Enabled = true;
        lifeTimer.InitData(total, 0, BattleTime);
        lifeTimer.eventDispatcher.AddListener(LifeTimerEvent.LIFE_TIMER_END, LifeTimerEndHandler);
        lifeTimer.StartTimer();
    }

    /// <summary>The caller gives it life first.</summary>
    public void Revive()
    {
        stateManager.Reset();
        equipManager.Reset();
        equipManager.animationEffectManager.ClearAllEffects(disabled: false);
        equipManager.PlayAnimation(UnitAnimation.IDLE, loop: true);
        equipManager.SetAllEquipFSMEnabled(true);
        equipManager.RefreshBulletNumber();
        equipManager.SetAllEquipFSMSState(EquipStates.Idle);
        moveManager.ClearWalkFlags();
        aiManager.RemoveDisable(DeadKey);
        mainSubCollider.Init(this, null);
        mainSubCollider.Enabled = true;
        skillManager.ResumePassiveSkills();
        buffManager.ReviveProgress();
        CreateHPBar();
        hpBar?.Visible = true;
        OnRevive();
        Raise(UnitEvent.REVIVE);
        BattleEvent.Send(Battle.instance.eventDispatcher, BattleEvent.UNIT_REVIVE, this);
    }

    /// <summary>The kind's own share of a death. The unit counts as dead already, and no event has been raised yet.</summary>
    protected abstract void OnDieComple(bool isExplode);

    protected virtual void OnRevive() { }

    protected virtual void LifeTimerEndHandler() => DieCompel(null, isExplode: true, immediately: false);

    private static IEnumerator<Wait> After(float delay, Action action)
    {
        yield return delay == NextFrame ? Wait.Frame : Wait.Seconds(delay);
        action();
    }

    private IEnumerator<Wait> DieSpecially(string animation)
    {
        yield return Wait.Seconds(SpecialDeathDelay);
        foreach (var piece in isDead ? equipManager.equips : [])
            piece.PlayAnimation(animation, loop: false, restart: true);
    }

    private void Credit(BaseUnit? killer)
    {
        if (!killer.IsAlive())
            return;
        using var kill = UnitEvent.Take(UnitEvent.KILL_UNIT, killer);
        kill.unit = this;
        kill.hurtData = HPData.deadHurtData;
        kill.Send();
    }
}
