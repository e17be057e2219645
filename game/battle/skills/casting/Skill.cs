/*
 * Runs one skill of a unit from its power gauge to the end of its cast. Create wires it up; Cast
 * pays the power, sets the row's state flags and hands over to the ActionSkill, whose events lead
 * back here. OnEffect switches the active effects on, and OnCastEnd leads to EndCast, which undoes
 * effects and flags and raises this class's own OnCastEnd. OnStep lifts the flags earlier when the
 * row sets a stateTime. Cast itself checks neither power nor skill type, so that is up to the
 * caller, through IsEnableToCast.
 */
namespace Tideward.Battles.Skills;

/// <summary>
/// A main skill of a pilot or a monster: a power gauge, an action skill to spend it on, and special effects that last
/// either for the unit's life or from the cast event to the end of the cast.
/// </summary>
public sealed class Skill : Component, ISkill
{
    /// <summary>A passive that fires all the time does not call out its name all the time.</summary>
    private const float NamePauseSeconds = 60;

    /// <summary>Much fires as a battle opens, and all those names at once would tell nothing.</summary>
    private const float NamelessSeconds = 2;

    private float time, nextNameTime;
    /// <summary>
    /// True from ApplyFlags to RemoveFlags. Only Cast leads to ApplyFlags, past its null check, so
    /// ActionSkill is not null while this is true.
    /// </summary>
    private bool stateFlag;

    public event Action<Skill>? OnCastEnd;

    public TrunkSkillInfo Info { get; private set; } = null!;

    public ActionSkill? ActionSkill { get; private set; }

    public BaseUnit Caster { get; private set; } = null!;

    /// <summary>
    /// Switched on once by InitTrunkSkill. An effect lands here if it has a trigger of its own, or
    /// if the skill has no cast event.
    /// </summary>
    public List<SkillSpecialEffect> PassiveSkillEffects { get; } = [];

    /// <summary>
    /// Effects without a trigger in a skill with a cast event: off until OnEffect fires, and off
    /// again in EndCast.
    /// </summary>
    public List<SkillSpecialEffect> ActiveSkillEffects { get; } = [];

    public float Power { get; set; }

    /// <summary>A skill that costs nothing is always full.</summary>
    public float PowerRatio
    {
        // Measured against the full PowerNeed, not RealPowerNeeded, so a cost reduction makes a
        // skill ready below 1: with a need of 100 and a reduction ratio of 0.2, it can be cast at
        // 0.8.
        get => Info.PowerNeed > 0 ? Power / Info.PowerNeed : 1;
        set => Power = Info.PowerNeed * value;
    }

    /// <summary>
    /// The flat reduction comes off before the ratio: 100 less 20, times 1 - 0.25, is 60. The floor
    /// of 0 keeps a large reduction from making Cast add power.
    /// </summary>
    public float RealPowerNeeded =>
        MathF.Max(0, (Info.PowerNeed - Property.PowerExpendReduceValue) * (1 - Property.PowerExpendReduceRatio));

    public int ID => Info.ID;

    public IEntity Entity => Caster.Entity;

    public bool IsEnableToCast => Info.TrunkSkillType == TrunkSkillType.Active && Power >= RealPowerNeeded;

    public bool IsCasting => ActionSkill is { IsCasting: true };

    public bool CanMoveWhenCasting => ActionSkill is { Info.CanMoveWhenCasting: true };

    public bool HasCastEvent => ActionSkill is { HasCastEvent: true };

    private UnitProperty Property => Caster.propertys.battleProperty;

    public static Skill Create(TrunkSkillInfo info, Node parent, IEntity entity)
    {
        var skill = new Node($"{info.ID}_{info.Name}", parent).Add<Skill>();
        skill.InitTrunkSkill(info, entity.AsUnit());
        return skill;
    }

    /// <summary>
    /// An increase ratio of 0.5 turns 10 energy into 15; at 90 of 100 the gauge stops at 100.
    /// </summary>
    public void GetPower(float energy) =>
        Power = Math.Clamp(Power + (1 + Property.PowerIncreaseRatio) * energy, 0, Info.PowerNeed);

    public void CoolDownImmediately() => Power = Info.PowerNeed;

    public void Cast()
    {
        if (ActionSkill is null)
        {
            OnCastEnd?.Invoke(this);
            return;
        }

        Power -= RealPowerNeeded;
        time = 0;
        // The flags go on before the cast, so that a cast which ends inside ActionSkill.Cast still
        // has them taken off by EndCast.
        ApplyFlags(ActionSkill.Info.Data);
        ActionSkill.Cast();
    }

    public void Stop() => ActionSkill?.Stop();

    public SkillSpecialEffect? GetSkillSpecialEffect(int id) =>
        PassiveSkillEffects.Concat(ActiveSkillEffects).FirstOrDefault(effect => effect.Info.ID == id);

    public void SetSpeicialSkillEnabled(int id, bool enabled) => GetSkillSpecialEffect(id)?.Enable = enabled;

    public void SetPassiveSkillEffectsEnable(bool enabled) => SetEnable(PassiveSkillEffects, enabled);

    public void SetActiveSkillEffectEnable(bool enabled) => SetEnable(ActiveSkillEffects, enabled);

    public void StopPassiveSkillEfffects()
    {
        foreach (var effect in PassiveSkillEffects)
        {
            if (!effect.NotStopWhenDie)
                effect.Enable = false;
        }
    }

    /// <summary>Effects without a trigger have stayed in force, and would otherwise give their bonus twice.</summary>
    public void ResumePassiveSkillEffects()
    {
        foreach (var effect in PassiveSkillEffects)
        {
            if (effect.HasTrigger)
                effect.Enable = true;
        }
    }

    /// <summary>Also takes back what the special effects gave, so that a rebuilt skill does not give it twice.</summary>
    void IDestroy.Destroy()
    {
        if (IsGone)
            return;
        Stop();
        PassiveSkillEffects.ForEach(static effect => effect.Remove());
        ActiveSkillEffects.ForEach(static effect => effect.Remove());
        Node.Destroy();
    }

    protected override void OnStep()
    {
        // Without a positive stateTime the flags stay on until EndCast.
        if (!stateFlag || ActionSkill!.Info.Data is not { stateTime: > 0 } row)
            return;
        time += Caster.BattleTime.GetDeltaTime();
        if (time >= row.stateTime)
            RemoveFlags(row);
    }

    private static void SetEnable(List<SkillSpecialEffect> effects, bool enabled)
    {
        foreach (var effect in effects)
            effect.Enable = enabled;
    }

    private void InitTrunkSkill(TrunkSkillInfo info, BaseUnit caster)
    {
        (Info, Caster) = (info, caster);
        // Comes first, because the action skill and the special effects are handed this same
        // SourceData object.
        info.SourceData.owner = caster;
        // Must come before the effects: InitGameEffect reads HasCastEvent to choose a list, and
        // adds summon ratios to the action skill.
        if (info.SkillAcitonID > 0)
            InitActionSkill();
        foreach (var id in info.SkillEffectIDs)
            InitGameEffect(id);
        SetPassiveSkillEffectsEnable(true);
        // The with expression copies the script data, so caster and skill are not written into the
        // instance that info holds.
        if (info.scriptData is { } script)
            SkillScriptManager.RunScript(script with { caster = caster, skill = this });
    }

    private void InitActionSkill()
    {
        var info = new ActionSkillInfo(Info.SkillAcitonID, ID)
        {
            SourceData = Info.SourceData,
            InjuryData = Info.InjuryData,
            TriggerInfo = new TriggerInfo { caster = Entity, skill = this },
        };
        ActionSkill = ActionSkill.Create(info, Node, Entity);
        ActionSkill.OnEffect += _ => SetActiveSkillEffectEnable(HasCastEvent);
        ActionSkill.OnAnimationNode += _ => AnnounceAnimationNode();
        ActionSkill.OnCastEnd += EndCast;
    }

    private void InitGameEffect(int id)
    {
        if (SkillSpecialEffectInfo.Of(id, ID, Info.SourceData) is not { } info)
            return;
        // A summon effect hands its parameters to the action skill. In an active skill that is all
        // it does; in any other it is also created as an effect below.
        if (info.AddEffectType == AddEffectType.Summon)
        {
            ActionSkill?.UnitActionData.summonsPropertyRatioList.Add(info.AddEffectParams);
            if (Info.TrunkSkillType == TrunkSkillType.Active)
                return;
        }

        var effect = SkillSpecialEffect.Create(info, Node, Entity);
        // The name hangs on the first listed id alone, so that a skill with several effects does
        // not call it out for each.
        if (id == Info.SkillEffectIDs[0])
            effect.OnCastSucces += ShowName;
        if (HasCastEvent && !effect.HasTrigger)
            ActiveSkillEffects.Add(effect);
        else
            PassiveSkillEffects.Add(effect);
    }

    private void ApplyFlags(SkillEffectData row)
    {
        stateFlag = true;
        if (row.stopAnimatiors)
            Caster.equipManager.SetAllEquipFSM(machine => Switch(machine, false));
        foreach (var state in row.states)
            Caster.stateManager.AddStateFlag(state, this);
    }

    /// <summary>
    /// Can run twice for one cast: from OnStep when stateTime is up, and again from EndCast.
    /// </summary>
    private void RemoveFlags(SkillEffectData row)
    {
        stateFlag = false;

        // Waking the machines would make a fallen caster stand up, or interrupt a main skill that began while this one was
        // running.
        if (!Caster.isDead && (row.stopAnimatiors || !row.canMoveWhenCasting))
            Caster.equipManager.SetAllEquipFSM(machine => Switch(machine, true));
        foreach (var state in row.states)
            Caster.stateManager.RemoveStateFlag(state, this);
    }

    private static void Switch(BaseEquipFSM machine, bool on)
    {
        if (machine.Enabled != on)
            machine.SetEnabled(on, true);
    }

    private void EndCast(ActionSkill action)
    {
        // Effects and flags go before the event, so that listeners of OnCastEnd find the cast
        // already undone.
        SetActiveSkillEffectEnable(false);
        RemoveFlags(action.Info.Data);
        OnCastEnd?.Invoke(this);
    }

    private void AnnounceAnimationNode()
    {
        using var reached = UnitEvent.Take(UnitEvent.SKILL_ANIMATION_NODE_TRIGGER, Caster);
        reached.skillID = ID;
        reached.Send();
    }

    private void ShowName()
    {
        var isOwnPassive = Info is { TrunkSkillType: TrunkSkillType.Passive, SkillSourceType: not SkillSourceType.Widget };
        if (!isOwnPassive || Caster is not PlayerUnit pilot || Battle.Time < nextNameTime)
            return;
        if (Battle.instance.levelController is not { isLevelRunning: true, GameTime: > NamelessSeconds })
            return;
        // Set only when a name is really shown, so a suppressed one starts no pause. Shown at 100,
        // the next can come at 160.
        nextNameTime = Battle.Time + NamePauseSeconds;
        pilot.TextManager.ShowSkillName(Info.Name, pilot.girlCreation.girlSkinData.StageHeadIcon);
    }
}
