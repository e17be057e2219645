/*
 * Decides whether a skill may be cast, and sees a cast through to its end. CastSkill checks
 * control, power and time pause, then either casts at once or, for a pilot's main skill, goes to
 * CastPilotSkill. That picks targets, claims staticActiveSkill and shows the cut-in, whose
 * callback StartPilotSkill does the real cast. The skill's OnCastEnd arrives at ActiveSkill_OnEnd,
 * where Release undoes what CastPilotSkill claimed. A cast that is dropped after the cut-in has to
 * pass through Release as well.
 */
namespace Tideward.Battles.Skills;

// Casting. A pilot's main skill finds its targets and waits for its cut-in; every other skill goes off at once.
public sealed partial class SkillManager
{
    private const float AreaFadeSeconds = 0.5f;

    /// <summary>The pilot's main skill whose cut-in and cast are under way.</summary>
    public static Skill? staticActiveSkill { get; private set; }

    public bool EnableToCastSkill
    {
        get => field && Skillable;
        set;
    } = true;

    public bool InControl => unit.stateManager[UnitStates.Controllable];

    public bool Skillable => unit.stateManager[UnitStates.CanCastSkill];

    /// <summary>A pilot may cast her main skill while she is out of the player's control.</summary>
    public bool IsIgnoreControl(int index) => unit is PlayerUnit && ActiveSkill is not null && At(index) == ActiveSkill;

    /// <summary>
    /// An unknown id gives index -1, for which At finds nothing, so the result is false.
    /// </summary>
    public bool CastActiveSkillBySkillID(int id) => CastSkill(activeSkills.FindIndex(skill => skill.ID == id));

    /// <summary>
    /// For a pilot's main skill, true means that the cut-in has begun; StartPilotSkill can still
    /// drop the cast.
    /// </summary>
    public bool CastSkill(int index)
    {
        if (!EnableToCastSkill || !(IsIgnoreControl(index) || InControl) || At(index) is not { IsEnableToCast: true } skill)
            return false;
        if (skill is Skill main)
        {
            if (main.ActionSkill is not { IsEnableToCast: true, Info: var info })
                return false;
            // While the level is paused or not running, only a range marked canCastOnTimePaused
            // gets through.
            if (!Battle.instance.levelController.IsLevelRunningAndNoTimePaused && !info.SkillRangeData.canCastOnTimePaused)
                return false;
            if (IsIgnoreControl(index))
                return CastPilotSkill(main, info);
            if (info.Data.showSkillArea)
                unit.marks.ShowSkillArea(info.SkillRangeData);
        }

        // Announced before the cast, since a skill can end inside Cast and SKILL_END must not come
        // first.
        Announce(SkillEvent.SKILL_START, skill);
        skill.Cast();
        return true;
    }

    /// <summary>
    /// In a story nobody is in control: the skill goes off without a cut-in, and costs nothing. False when there is none, or it
    /// is under way.
    /// </summary>
    public bool CastAsTold(int index)
    {
        if (At(index) is not { IsCasting: false } skill)
            return false;
        var main = skill as Skill;
        // Cast deducts the cost unchecked: 30 power with a cost of 60 drops to -30, and is put
        // back to 30 below.
        var power = main?.Power ?? 0;
        Announce(SkillEvent.SKILL_START, skill);
        skill.Cast();
        main?.Power = power;
        return true;
    }

    protected override void OnDestroy()
    {
        // The static field outlives the unit, and would go on naming a skill whose caster is gone.
        if (staticActiveSkill?.Caster == unit)
            staticActiveSkill = null;
    }

    private bool CastPilotSkill(Skill skill, ActionSkillInfo info)
    {
        var hud = Battle.instance.battleUI;
        var range = info.AttackRangeData;
        unit.aiManager.needToCastActiveSkill = false;
        if (!info.Data.showSkillArea)
            unit.skillArea?.Hide(AreaFadeSeconds, 1);
        if (hud.closeupManage.running)
            hud.CloseCutIn(true);
        if (!PickTargets(range))
        {
            unit.skillArea?.Hide(0, 0);
            unit.aiManager.ClearCastSkillValues();
            return false;
        }

        staticActiveSkill = skill;
        // Holds until Release sets it back.
        unit.canBeatBack = false;
        if (info.Data.showSkillArea && range.attackType != RangeData.AttackType.LockedTarget)
        {
            unit.skillArea?.HideMoveTarget();
            unit.skillArea?.FollowTargetArea(range, false, 0);
        }

        hud.ShowCutIn((PlayerUnit)unit, skill, () => StartPilotSkill(skill));
        return true;
    }

    /// <summary>
    /// Keeps a target or point that was set beforehand and fills in only what is missing. False
    /// means nothing to aim at; an area that covers no unit still counts as true.
    /// </summary>
    private bool PickTargets(RangeData range)
    {
        var ai = unit.aiManager;
        if (range.attackType == RangeData.AttackType.LockedTarget)
        {
            // Without a chosen enemy the caster herself becomes the target, as she does for ranges
            // that do not select enemies.
            ai.skillTarget ??= range.selectUnitType == RangeData.SelectUnitType.Enemies ? ai.target ?? unit : unit;
            return ai.skillTarget.IsAlive();
        }

        // In order: the point already set, the AI target's position, the caster's own position for
        // a full-screen range, else none.
        ai.targetPosition ??= ai.target?.Position ?? (range.IsFullScreen() ? unit.Position : null);
        if (ai.targetPosition is not { } point)
            return false;
        var area = range.attackType == RangeData.AttackType.ChosenArea
            ? range.GetBombBounds(point)
            : range.GetFaceBounds(unit.Position, point.X - unit.Position.X);
        var finder = Battle.Finder;
        var covered = finder.GetUnitsOnWorldArea(area.Center, area.Extents, unit, range.selectUnitType);
        UnitFilterCache.MoveInto(ai.skillTargets, covered);
        return true;
    }

    private void StartPilotSkill(Skill skill)
    {
        // The cut-in may have kept the pilot waiting: she can have fallen since, or have been asked twice.
        if (!skill.IsAlive() || skill.IsCasting)
            return;
        if (unit.isDead || !skill.IsEnableToCast)
        {
            Release(skill);
            return;
        }

        unit.skillReadyFlag = false;
        SkillSound.PlayCast(unit);
        unit.eventDispatcher.DispatchEvent(UnitEvent.START_CAST_ACTIVE_SKILL);
        unit.Raise(UnitEvent.CAST_SKILL);
        Announce(SkillEvent.SKILL_START, skill);
        skill.Cast();
        // A caster who can move during the cast drops her targets now rather than at Release.
        if (skill.CanMoveWhenCasting)
            ForgetTargets();
    }

    private void ActiveSkill_OnEnd(Skill skill)
    {
        unit.eventDispatcher.DispatchEvent(UnitEvent.ACTIVE_SKILL_CAST_END, skill);
        // Released before SKILL_END, so that its listeners find staticActiveSkill already free of
        // this skill.
        Release(skill);
        Announce(SkillEvent.SKILL_END, skill);
    }

    private void ActionSkill_OnEnd(ActionSkill skill) => Announce(SkillEvent.SKILL_END, skill);

    private void Release(Skill skill)
    {
        // Another pilot's skill may have taken the place since; its cut-in must stay open.
        if (skill == staticActiveSkill)
        {
            staticActiveSkill = null;
            Battle.instance.battleUI.CloseCutIn(false);
        }

        unit.canBeatBack = true;
        unit.skillArea?.Hide(AreaFadeSeconds, 0);
        ForgetTargets();
    }

    private void ForgetTargets()
    {
        unit.aiManager.ClearCastSkillValues();
        unit.aiManager.targetPosition = null;
    }

    private void Announce(EventName<SkillEvent> type, ISkill skill)
    {
        var news = BattleInstancePool.Spawn<SkillEvent>().Init(type, UnitEntity, skill);
        news.SkillInfo = InfoOf(skill);
        unit.eventDispatcher.DispatchEvent(type, news);
        // The event returns to the pool right after dispatch, so a listener must copy what it
        // needs and not keep the object.
        BattleInstancePool.Despawn(news);
    }
}
