/*
 * Collects the drawers, pieces, clips, state machines and bullet creators below a unit's node and
 * lets the rest of the battle treat them as one figure. UpdateAllChildrenComponents refills the
 * arrays and what is derived from them, so it has to run again whenever pieces come or go.
 * OnUnitInited calls it and then hooks the listeners that raise the pieces' events again on this
 * manager's own dispatcher; death unhooks them and Reset hooks them again. OnStep keeps sorting
 * order, time scale, colour and visibility current, with the colour left to a FigureTint. The unit
 * may be null, so code that reads it has a fallback.
 */
namespace Tideward.Battles.Weapons;

/// <summary>How a unit's figure is put together.</summary>
public enum ArmorFormType
{
    MultiMovie,
    AllInOne,
    SingleMovie,
}

/// <summary>Turns a unit's pieces into one machine: finds them, commands them all at once and joins their events.</summary>
public abstract partial class EquipManager : Component, IClipOwner, IClipUnit, IUnitStartListener
{
    // The events of its pieces, passed on with their manager.
    public static readonly EventName<UnitEquipEvent, EquipManager> PLAY_END = new(UnitEquipEvent.PLAY_END);
    public static readonly EventName<UnitEquipEvent, EquipManager> MOVIE_EVENT = new(UnitEquipEvent.MOVIE_EVENT);
    public static readonly EventName<UnitEquipEvent, EquipManager> ANIMATION_CHANGE = new(UnitEquipEvent.ANIMATION_CHANGE);

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();
    public readonly List<SkillIDData> skillIDs = [];

    /// <summary>The armour's solidness before the unit's bonuses.</summary>
    protected float solidness;

    /// <summary>
    /// Adding and removing listeners both loop over this one list, so a name put here is hooked and
    /// unhooked alike.
    /// </summary>
    private static readonly EventName<UnitEquipEvent>[] PieceEvents =
        [UnitEquipEvent.MOVIE_EVENT, UnitEquipEvent.PLAY_END, UnitEquipEvent.ANIMATION_CHANGE];

    public BaseUnit? unit { get; private set; }
    public UnitBoneManager unitBones { get; private set; } = null!;
    public AnimationEffectManager animationEffectManager { get; private set; } = null!;
    public ArmorFormType formType { get; internal set; }
    public bool IsReady { get; set; }
    public UnitEquip[] equips { get; private set; } = [];

    /// <summary>Ordered by the ids of their rows: a bone is taken from the first clip that has it.</summary>
    public SpineMovieClip[] movies { get; private set; } = [];

    public BaseEquipFSM[] equipFSMs { get; private set; } = [];
    public BulletCreator[] bulletCreators { get; private set; } = [];

    /// <summary>The machines of the weapons in hand; a back mount's is not among them.</summary>
    public List<BaseShootFSM> AttackFSMs { get; } = [];

    public BaseMoveFSM? MoveFSM { get; protected set; }
    public UnitEquip? weapon { get; private set; }
    public UnitEquip? pilot { get; private set; }
    public UnitEquip? bag { get; private set; }

    public float ClipDeltaTime => unit?.BattleTime.GetDeltaTime(false) ?? Clock.Delta;
    /// <summary>
    /// Asks only the first weapon machine; with no weapon in hand the pattern fails and the answer
    /// is false.
    /// </summary>
    public bool IsAttacking => AttackFSMs is [{ IsFiring: true }, ..];

    /// <summary>
    /// The ratio also raises the flat bonus: a solidness of 10 with 2 extra and a ratio of 0.5
    /// gives (10 + 2) * 1.5 = 18. Until the unit's properties are ready, the bare value is
    /// returned.
    /// </summary>
    public float Solidness => unit?.propertys is { IsReady: true, battleProperty: var bonuses }
        ? (solidness + bonuses.extraArmorGrade) * (1 + bonuses.armroGradeIncreaseRatio)
        : solidness;

    public abstract void AddSkills();

    /// <summary>
    /// The arrays must be filled first, because AddEquipEvent hooks only the pieces and machines it
    /// finds in them.
    /// </summary>
    public virtual void OnUnitInited()
    {
        UpdateAllChildrenComponents();
        AddEquipEvent();
    }

    public void OnUnitStart()
    {
    }

    /// <summary>Wakes the equipment of a unit that is revived.</summary>
    public void Reset()
    {
        ResetColor();
        AddEquipEvent();
    }

    /// <summary>
    /// The order matters: later steps read the arrays that earlier ones fill. References taken from
    /// the old arrays are stale afterwards.
    /// </summary>
    public void UpdateAllChildrenComponents()
    {
        renderers = Node.GetAllBelow<Drawer>();
        equips = Node.GetAllBelow<UnitEquip>();
        movies = [.. Node.GetAllBelow<SpineMovieClip>().Where(movie => !movie.IsDestroyed).OrderBy(movie => movie.info.ID)];
        equipFSMs = Node.GetAllBelow<BaseEquipFSM>();
        // Derives AttackFSMs and MoveFSM, so it needs the new equipFSMs.
        OnUpdateEquips();
        bulletCreators = Node.GetAllBelow<BulletCreator>();
        // Reads the bones from the movies sorted above, whose order decides which clip supplies a
        // bone that several have.
        ClearBoneCache();

        animationEffectManager.UpdateEquips(equips);
        foreach (var fsm in equipFSMs)
            animationEffectManager.AddAnimationEffectData(fsm.equip, fsm.animationEffectData);

        foreach (var movie in movies)
            movie.unit = this;

        weapon = GetEquipByType(EquipPartType.Arm);
        pilot = GetEquipByType(EquipPartType.Pilot);
        bag = GetEquipByType(EquipPartType.Bag);
    }

    /// <summary>
    /// The first piece of the type wins; null means that the figure has none.
    /// </summary>
    public UnitEquip? GetEquipByType(EquipPartType type)
    {
        foreach (var equip in equips)
        {
            if (equip.type == type)
                return equip;
        }

        return null;
    }

    /// <summary>The piece that a widget of this slot makes.</summary>
    public UnitEquip? GetEquipByType(EquipType slot) => GetEquipByType(slot switch
    {
        EquipType.Weapon => EquipPartType.Arm,
        EquipType.Chest => EquipPartType.Body,
        EquipType.Leg => EquipPartType.Leg,
        EquipType.Back => EquipPartType.Bag,
        _ => EquipPartType.None,
    });

    /// <summary>
    /// Machines that are no longer alive are passed over, since they can stay in the array until it
    /// is next rebuilt.
    /// </summary>
    public BaseEquipFSM? GetFSMByEquipType(EquipPartType type)
    {
        foreach (var fsm in equipFSMs)
        {
            if (fsm.IsAlive() && fsm.equip.type == type)
                return fsm;
        }

        return null;
    }

    public T? GetEquipFSM<T>() where T : BaseEquipFSM => equipFSMs.OfType<T>().FirstOrDefault();

    public List<T> GetEquipFSMList<T>() where T : BaseEquipFSM => [.. equipFSMs.OfType<T>()];

    /// <summary>
    /// Only the weapon's power can be looked up here. Another source, or a weapon without power
    /// data, logs an error and gets the default, so the caller still has a value to work with.
    /// </summary>
    public InjuryData GetPowerBySkillSourceType(SourceType source)
    {
        if (source == SourceType.Weapon && weapon?.equipInfo.powerData is { } power)
            return power;

        Log.Error($"无法根据指定技能来源获取装备威力：{source}");
        return InjuryData.DefaultPowerData;
    }

    public void SetAllEquipFSMEnabled(bool enabled)
    {
        foreach (var fsm in equipFSMs)
            fsm.SetEnabled(enabled, true);
    }

    /// <summary>A weapon that is reloading is left to finish.</summary>
    public void SetAllEquipFSMSState(EquipStates state)
    {
        foreach (var fsm in equipFSMs)
        {
            if (!fsm.IsAlive() || !fsm.Enabled || fsm is BaseShootFSM { IsInReloadAnim: true })
                continue;

            fsm.PlayState(state);
            // Only Idle also calls StopFire; with another pose nothing here ends the firing.
            if (state == EquipStates.Idle)
                fsm.StopFire();
        }
    }

    /// <summary>Keeps the machines walking, running or firing, or puts them into a pose, until <see cref="LeaveState"/>.</summary>
    public void KeepState(EquipStates state)
    {
        switch (state)
        {
            // The guard covers all three gaits. A figure without a move machine falls to the
            // default branch, which puts all its machines into that state as a pose.
            case EquipStates.MoveForward or EquipStates.MoveBack or EquipStates.Run when MoveFSM is { } legs:
                legs.PlayState(state);
                // Locked only after the gait is played, and LeaveState unlocks before it plays
                // Idle, so neither call meets the lock.
                legs.isLocked = true;
                break;
            case EquipStates.ShootFire:
                SetAllEquipFSM(static machine => machine.Fire());
                break;
            default:
                SetAllEquipFSMSState(state);
                break;
        }
    }

    public void LeaveState(EquipStates state)
    {
        switch (state)
        {
            case EquipStates.MoveForward or EquipStates.MoveBack or EquipStates.Run when MoveFSM is { } legs:
                legs.isLocked = false;
                legs.StopMove();
                legs.PlayState(EquipStates.Idle);
                break;
            case EquipStates.ShootFire:
                SetAllEquipFSM(static machine => machine.StopFire());
                break;
            default:
                // Whatever pose was kept, the way out is Idle, which also stops the firing. A
                // weapon that is reloading is skipped here too.
                SetAllEquipFSMSState(EquipStates.Idle);
                break;
        }
    }

    /// <summary>
    /// Runs the action on each machine without the checks of SetAllEquipFSMSState, so it also
    /// reaches disabled and reloading ones.
    /// </summary>
    public void SetAllEquipFSM(Action<BaseEquipFSM> action) => Array.ForEach(equipFSMs, action);

    public void RefreshBulletNumber()
    {
        foreach (var fsm in equipFSMs)
            (fsm as BaseShootFSM)?.RefreshBulletNum();
    }

    /// <summary>
    /// Does nothing when the type has no living machine, when that machine does not shoot, or when
    /// it has no bullet creator.
    /// </summary>
    public void AddDebuffIDsToShootEquip(EquipPartType type, IEnumerable<BuffInstanceData> debuffs) =>
        (GetFSMByEquipType(type) as BaseShootFSM)?.bulletCreator?.AddDebuffIDs(debuffs);

    public void RemoveDebuffIDsFromShootEquip(EquipPartType type, IEnumerable<BuffInstanceData> debuffs) =>
        (GetFSMByEquipType(type) as BaseShootFSM)?.bulletCreator?.RemoveDebuffIds(debuffs);

    /// <summary>Its piece stays, and no longer does anything by itself.</summary>
    public void DestroyFSM(BaseEquipFSM fsm)
    {
        // A machine that is not listed is ignored, so a second call for the same one has no
        // effect.
        if (!equipFSMs.Contains(fsm))
            return;

        fsm.SetEnabled(false);
        fsm.Destroy();
        // Makes a new array instead of changing the old one, so a loop already running over it is
        // not disturbed. OnUpdateEquips then drops the machine from AttackFSMs and MoveFSM.
        equipFSMs = [.. equipFSMs.Where(other => other != fsm)];
        OnUpdateEquips();
    }

    public UnitBone? GetBone(string? boneName, bool showErrorLog = true) => unitBones.GetUnitBoneData(boneName, showErrorLog);

    public void ClearBoneCache()
    {
        unitBones.Clear();
        unitBones.UpdateBones(movies);
    }

    /// <summary>
    /// Searches the node afresh instead of using movies, so it also reaches clips that
    /// UpdateAllChildrenComponents has not yet collected. MultiMovieEquipChanger relies on this
    /// when it joins new pieces.
    /// </summary>
    public void UpdateBoneFollowers()
    {
        foreach (var movie in Node.GetAllBelow<SpineMovieClip>())
            movie.RefreshBoneFollower(this);
    }

    public DisplayEffect? CreateEffectAtBone(BoneEffectCreation creation)
    {
        creation.boneName ??= "root";
        if (GetBone(creation.boneName, showErrorLog: false) is not { } bone)
        {
            Log.Warn($"未在单位{unit}身上找到骨骼:{creation.boneName}");
            return null;
        }

        // Taken by reference, so that the assignments below change the creation itself and not a
        // copy of its effect.
        ref var effect = ref creation.effect;
        // Anything but Left counts as Right, including a figure without a unit.
        effect.faceDirection = unit?.Direction == FaceDirectionType.Left ? FaceDirectionType.Left : FaceDirectionType.Right;
        effect.camp = unit?.camp ?? Camp.Player;
        // An effect that already names a unit keeps it.
        effect.unit ??= unit;
        effect.createMode = unit is null ? DisplayEffectCreateMode.Load : DisplayEffectCreateMode.Despawn;
        // With no unit to belong to, the effect is held under this node; otherwise the caller's
        // container stands.
        if (unit is null)
            effect.container = Node;

        effect.sortingOrder = highestSortingOrder;
        creation.skeletonAnimation = bone.skeletonAnimation;
        return Game.CreateDisplayEffectAtBone(creation);
    }

    protected virtual void OnUpdateEquips()
    {
        AttackFSMs.Clear();
        AttackFSMs.AddRange(equipFSMs.OfType<BaseShootFSM>().Where(fsm => fsm.isWeapon));
        // Null when there is no living leg machine or when it is not a BaseMoveFSM; KeepState and
        // LeaveState then treat walking as an ordinary pose.
        MoveFSM = GetFSMByEquipType(EquipPartType.Leg) as BaseMoveFSM;
    }

    /// <summary>
    /// The unit is looked up once, and stays null on a node without one. The bone and effect
    /// managers must exist before UpdateAllChildrenComponents, which uses both.
    /// </summary>
    protected override void OnCreate()
    {
        unit = Node.Get<BaseUnit>();
        tint = new FigureTint(this);
        unitBones = new UnitBoneManager();
        animationEffectManager = new AnimationEffectManager(this);
    }

    protected override void OnStep()
    {
        // Comes before the tint, which places the selection outline relative to the lowest sorting
        // order.
        UpdateSortingOrder();
        UpdateTimeScale();
        tint.UpdateColor();
        UpdateVisible();
    }

    protected override void OnDestroy() => unitBones.Clear();

    private void AddEquipEvent()
    {
        // Set-up and revival both come here, and a listener that is added twice hears everything twice.
        RemoveEquipEvent();
        foreach (var equip in equips)
        {
            foreach (var name in PieceEvents)
                equip.eventDispatcher.AddListener(name, PassOnMovie);
        }

        foreach (var fsm in equipFSMs)
        {
            fsm.eventDispatcher.AddListener(EquipStateEvent.ENTER_STATE, PassOnState);
            fsm.eventDispatcher.AddListener(EquipStateEvent.EXIT_STATE, PassOnState);
        }

        unit?.eventDispatcher.AddListener(UnitEvent.DIE, OnDie);
    }

    /// <summary>
    /// The first AddEquipEvent calls this before anything is hooked, so it has to work with nothing
    /// to remove. It covers the pieces and machines that are in the arrays now.
    /// </summary>
    private void RemoveEquipEvent()
    {
        foreach (var equip in equips)
        {
            foreach (var name in PieceEvents)
                equip.eventDispatcher.RemoveListener(name, PassOnMovie);
        }

        foreach (var fsm in equipFSMs)
        {
            fsm.eventDispatcher.RemoveListener(EquipStateEvent.ENTER_STATE, PassOnState);
            fsm.eventDispatcher.RemoveListener(EquipStateEvent.EXIT_STATE, PassOnState);
        }

        unit?.eventDispatcher.RemoveListener(UnitEvent.DIE, OnDie);
    }

    /// <summary>
    /// The event goes out under its own type, with this manager as a second argument, so listeners
    /// can tell whose piece raised it. PassOnState sends the event alone.
    /// </summary>
    private void PassOnMovie(UnitEquipEvent raised) => eventDispatcher.DispatchEvent(new(raised.Type!), raised, this);

    private void PassOnState(EquipStateEvent raised) => eventDispatcher.DispatchEvent(new(raised.Type!), raised);

    /// <summary>
    /// A dead unit's pieces are no longer heard through this manager until Reset hooks them again.
    /// </summary>
    private void OnDie(UnitEvent death) => RemoveEquipEvent();
}
