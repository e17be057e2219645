namespace Tideward.Battles.Skills;

/// <summary>A cast has ended: any of a pilot's, but of a monster's only that of the trigger's own skill.</summary>
public sealed class CastActiveSkillOverTrigger() : ListeningTrigger<Skill>(UnitEvent.ACTIVE_SKILL_CAST_END)
{
    protected override void Hear(Skill skill)
    {
        if (Unit is PlayerUnit || skill.ID == TriggerCreation.skillID)
            CallOnTrigger();
    }
}

/// <summary>The owner has begun to cast her main skill. No row names this kind; it is built in code.</summary>
public sealed class CastActiveSkillTrigger : AbstractUnitTrigger
{
    public override string ToString() => "释放主动技能触发";

    protected override void OnEnable() => UnitDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, Hear);

    protected override void OnDisable() => UnitDispatcher.RemoveListener(UnitEvent.START_CAST_ACTIVE_SKILL, Hear);

    private void Hear() => CallOnTrigger();
}

/// <summary>A piece of the owner has entered a state: piece, state. No row names this kind; it is built in code.</summary>
public sealed class EquipEnterStateTrigger() : ListeningTrigger<EquipStateEvent>(EquipStateEvent.ENTER_STATE)
{
    protected override IEventDispatcher Source => Unit.equipManager.eventDispatcher;

    private EquipPartType Piece => (EquipPartType)TriggerCreation.conditionParams[0];
    private EquipStates State => (EquipStates)TriggerCreation.conditionParams[1];

    public override string ToString() => $"{Piece}进入状态{State}触发";

    protected override void Hear(EquipStateEvent change)
    {
        if (change.FSM.equip.type == Piece && change.state == State)
            CallOnTrigger();
    }
}

/// <summary>One of the owner's skills has reached its cast event.</summary>
public sealed class SkillAnimationNodeTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.SKILL_ANIMATION_NODE_TRIGGER)
{
    protected override void Hear(UnitEvent reached) => CallOnTrigger();
}

/// <summary>One of the special effects that the parameters name has fired. Its event is taken over.</summary>
public sealed class FollowTargetSpecialEffectTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.TRIGGER_SPECIAL_EFFECT)
{
    public override string ToString() =>
        DataTools.GetLanguageString(10013440) + string.Join(',', TriggerCreation.conditionParams)
        + DataTools.GetLanguageString(10013441);

    protected override void Hear(UnitEvent fired)
    {
        if (fired.triggerInfo is not { } led || !TriggerCreation.conditionParams.Contains(fired.skillSpecialEffectID))
            return;
        TriggerInfo.eventType = EventName;
        TriggerInfo.TakeOver(led);
        CallOnTrigger();
    }
}

/// <summary>The owner has made a bullet.</summary>
public sealed class CreateBulletTrigger : AbstractUnitTrigger
{
    protected override void OnEnable() =>
        UnitDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, Hear);

    protected override void OnDisable() =>
        UnitDispatcher.RemoveListener(UnitEquipEvent.CREATE_BULLET, Hear);

    private void Hear(BulletCreator creator, BaseBullet bullet)
    {
        if (!CompareSourceType(bullet.info?.bulletSourceData))
            return;
        TriggerInfo.Record(UnitEquipEvent.CREATE_BULLET, Unit);
        CallOnTrigger();
    }
}
