/*
 * Drives the state graph of one piece and keeps a copy of its state in current. InitEvents must
 * run first, as it sets equip and unitThis and hooks Enter and Exit to the graph's controller.
 * Commands then either write parameters, such as the fire and move flags, or ask for a state
 * through the state setter, which may refuse; PlayState forces one. When the graph enters or
 * leaves a state, Enter and Exit announce it on the piece's dispatcher and call OnEnterState or
 * OnExitState for subclasses.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// The machine of one piece of equipment. The piece's graph decides what follows what; this turns commands into the graph's
/// parameters, and its changes of state into events.
/// </summary>
public class BaseEquipFSM : BaseFSM, IUnitStartListener
{
    private const float HurtSeconds = 100;

    /// <summary>
    /// Indexed by the enum's value, and searched to get back from name to value. This holds as long
    /// as the values of EquipStates run from 0 without gaps and the graph's states bear the same
    /// names.
    /// </summary>
    private static readonly string[] StateNames = Enum.GetNames<EquipStates>();

    /// <summary>
    /// At most one of these flags is true at a time; WriteMoveFlags sees to that.
    /// </summary>
    private static readonly string[] MovingTrigger =
    [
        EquipParameterName.Moving, EquipParameterName.MovingBack, EquipParameterName.FiringMove,
        EquipParameterName.FiringMoveBack, EquipParameterName.Running,
    ];

    /// <summary>Keeps the piece in its present state: it ignores commands to stand or to move.</summary>
    public bool isLocked;

    public float solidness;

    /// <summary>Not 0 on a weapon: the pilot braces herself while it shoots.</summary>
    public int expressionType;

    public string deadAnimation = "dead";

    /// <summary>
    /// Speeds for single states; a state without an entry plays at 1.
    /// </summary>
    protected readonly Dictionary<EquipStates, float> animTimeScales = [];

    private readonly StateAnimationManager stateAnimationManager = new();
    private EquipStates current = EquipStates.Idle;
    /// <summary>
    /// The move flag last written, so that a repeated command costs nothing. Null when the piece
    /// stands still or is switched off.
    /// </summary>
    private string? moveTrigger;

    public UnitEquip equip { get; private set; } = null!;
    public BaseUnit unitThis { get; private set; } = null!;
    public AnimationEffectData? animationEffectData { get; protected set; }

    /// <summary>Setting it is a request: a piece that is hurt, or in a state of higher rank, refuses.</summary>
    public EquipStates state
    {
        get => current;
        set
        {
            var isHurt = value != EquipStates.Hurt && GetBool(EquipParameterName.Hurting);
            // Equal rank is enough to take over, but asking for the present state does not restart
            // it. Use PlayState for that.
            if (value != current && !isHurt && PriorityOf(value) >= PriorityOf(current))
                PlayState(value);
        }
    }

    public EquipManager equipManager => equip.equipManager;
    public ITimescale BattleTime => unitThis.BattleTime;
    public bool moveable => unitThis.stateManager[UnitStates.CanMove];
    public bool inControl => unitThis.stateManager[UnitStates.Controllable];
    public bool attackable => IsActiveAndEnabled && unitThis.stateManager[UnitStates.CanAttack];
    public bool EnableToFire => attackable && inControl;
    public virtual bool enableToHurt => true;
    public virtual int BulletNumber => 0;
    public virtual int MaxBulletNumber => 0;
    public float cooldownRatio => unitThis.propertys.IsReady ? unitThis.propertys.battleProperty.relaodTimeReduceRatio : 0;
    public float StateDurationRatio => stateAnimationManager.DurationRatio;
    public bool IsInReloadAnim => state is EquipStates.Misfire or EquipStates.UnloadMagazine or EquipStates.LoadMagazine;

    /// <summary>
    /// Stays true after StopFire until the graph has left the shooting states.
    /// </summary>
    public bool IsFiring => GetBool(EquipParameterName.Fire)
        || state is EquipStates.ShootWindUp or EquipStates.ShootCharge or EquipStates.ShootFire or EquipStates.ShootIdle;

    protected float ClipLength => stateAnimationManager.ClipLength;

    /// <summary>The animation's share of the unit's move speed.</summary>
    protected float MoveSpeedRatio => unitThis.moveManager.DataSpeedRatio is > 0 and var ratio ? ratio : 1;

    /// <summary>
    /// Joins the machine to its piece. One that came with the template is older than the piece, so creation is too soon.
    /// </summary>
    public void InitEvents(UnitEquip piece)
    {
        // OnCreate and the owner of the piece may both call this. Only the first call counts, or
        // every handler would be added twice.
        if (equip is not null)
            return;

        equip = piece;
        unitThis = piece.unit!;
        if (!Battle.HasInstance || piece.unit is null)
            return;

        if (animator is not null)
        {
            var controller = animator.Node.GetOrAdd<AnimatorController>();
            controller.Initialize(animator);
            controller.OnStateEnter += Enter;
            controller.OnStateExit += Exit;
            stateAnimationManager.Init(piece, controller);
        }

        // Comes last, so that overrides find equip, unitThis and the controller in place.
        InitBattleEvents();
    }

    public void OnUnitInited()
    {
        if (Battle.HasInstance && IsActiveWhenStarted)
            SetEnabled(true);
    }

    public void OnUnitStart()
    {
    }

    public override void SetEnabled(bool value, bool resetToIdle = true)
    {
        // Read before base.SetEnabled changes the answer. A waking piece is forced into Idle, or
        // gets PlayEnd if it is not to be reset; one that was already awake is merely asked to go
        // idle.
        var wakes = value && !IsActiveAndEnabled;
        if (!value)
        {
            SetMoveTriggerFalse();
            SetBool(EquipParameterName.Fire, false);
        }

        // Cleared first, because the request for Idle at the end would be refused while the piece
        // counts as hurt.
        SetBool(EquipParameterName.Hurting, false);
        base.SetEnabled(value, resetToIdle);
        if (wakes && resetToIdle)
            PlayState(EquipStates.Idle);
        else if (wakes)
            SetTrigger(EquipParameterName.PlayEnd);
        else if (value && resetToIdle)
            state = EquipStates.Idle;
    }

    /// <summary>Enters the state, whatever the piece is doing.</summary>
    public void PlayState(EquipStates target)
    {
        // Recorded even when there is no graph or the graph lacks the state, so the state property
        // still answers with the target.
        current = target;
        if (animator?.HasState(StateNames[(int)target]) == true)
            animator.Play(StateNames[(int)target]);
    }

    public virtual void Idle()
    {
        if (!isLocked)
            state = EquipStates.Idle;
    }

    public virtual void Fire()
    {
        if (EnableToFire)
            SetBool(EquipParameterName.Fire, true);
    }

    /// <summary>
    /// Needs no permission, unlike Fire, so a unit that has lost control can still cease fire.
    /// </summary>
    public virtual void StopFire() => SetBool(EquipParameterName.Fire, false);

    public virtual void StartMove()
    {
        if (!isLocked && moveable)
            StartMoveTrigger(EquipParameterName.Moving);
    }

    public void StartMoveBack()
    {
        if (!isLocked && inControl && moveable)
            StartMoveTrigger(EquipParameterName.MovingBack);
    }

    /// <summary>
    /// Sets the flag on all the unit's pieces, not just this one, so that they walk in step.
    /// </summary>
    public void StartFiringMove() => WalkAll(EquipParameterName.FiringMove);

    public void StartFiringMoveBack() => WalkAll(EquipParameterName.FiringMoveBack);

    public virtual void StopMove()
    {
        if (!isLocked)
            SetMoveTriggerFalse();
    }

    public void StartMoveTrigger(string triggerName)
    {
        // A command given during a flinch is dropped, not stored; the caller has to give it again
        // afterwards.
        if (triggerName != moveTrigger && !GetBool(EquipParameterName.Hurting))
            WriteMoveFlags(triggerName);
    }

    public void SetMoveTriggerFalse()
    {
        if (moveTrigger is not null)
            WriteMoveFlags(null);
    }

    /// <summary>
    /// Reached through the unit's DIE event. The death itself plays a frame later, in PlayDeath.
    /// </summary>
    public void Die()
    {
        ResetTrigger(EquipParameterName.PlayEnd);
        Run(PlayDeath());
    }

    public float GetTimeScaleByEquipState(EquipStates of) => animTimeScales.TryGetValue(of, out var speed) ? speed : 1;

    public float GetStateLength(EquipStates of) => stateAnimationManager.GetStateDuration(StateNames[(int)of]);

    public void SetLoopStateTime(EquipStates of, float time) => stateAnimationManager.SetStateDuration(StateNames[(int)of], time);

    protected virtual void OnEnterState(EquipStates entered)
    {
    }

    protected virtual void OnExitState(EquipStates left)
    {
    }

    protected virtual void InitBattleEvents() => unitThis.eventDispatcher.AddListener(UnitEvent.DIE, OnDie);

    protected override void OnCreate()
    {
        base.OnCreate();
        // The graph stays off until the piece is enabled, which OnUnitInited does once the unit is
        // ready.
        animator?.Enabled = false;
        SetLoopStateTime(EquipStates.Hurt, HurtSeconds);
        if (Node.Get<UnitEquip>() is { } piece)
            InitEvents(piece);
    }

    /// <summary>A graph that is switched off never leaves its state, so what that state forbade is given back here.</summary>
    protected override void OnDisable() => stateAnimationManager.Release();

    /// <summary>
    /// unitThis is null if InitEvents never ran or the piece had no unit.
    /// </summary>
    protected override void OnDestroy() => unitThis?.eventDispatcher.RemoveListener(UnitEvent.DIE, OnDie);

    /// <summary>
    /// A state without data ranks 0.
    /// </summary>
    private static float PriorityOf(EquipStates of) => Game.GetEquipStateData(of)?.priority ?? 0;

    private void WalkAll(string triggerName)
    {
        if (isLocked || !inControl || !moveable)
            return;

        foreach (var fsm in equipManager.equipFSMs)
            fsm.StartMoveTrigger(triggerName);
    }

    private void WriteMoveFlags(string? triggerName)
    {
        // While the piece is off, null is recorded although the flags are written. The same
        // command after waking then does not pass for a repeat and goes through.
        moveTrigger = IsActiveAndEnabled ? triggerName : null;
        foreach (var flag in MovingTrigger)
            SetBool(flag, flag == triggerName);
    }

    private void Enter(IAnimator controller)
    {
        // A name that EquipStates does not know would come out as -1.
        current = (EquipStates)Array.IndexOf(StateNames, controller.State);
        Announce(EquipStateEvent.ENTER_STATE);
        OnEnterState(current);
        // A SkillEnd left over from before must not end the state that has just begun.
        ResetTrigger(EquipParameterName.SkillEnd);
    }

    private void Exit(IAnimator controller)
    {
        // PlayState has already recorded the next state; the controller still knows the one that ends.
        var left = (EquipStates)Array.IndexOf(StateNames, controller.State);
        Announce(EquipStateEvent.EXIT_STATE, left);
        OnExitState(left);
    }

    /// <summary>
    /// The event goes back to the pool right after the dispatch, so listeners must copy what they
    /// need from it.
    /// </summary>
    private void Announce(EventName<EquipStateEvent> type, EquipStates? about = null)
    {
        var change = BattleInstancePool.Spawn<EquipStateEvent>().Init(type, this, about ?? current);
        eventDispatcher.DispatchEvent(type, change);
        BattleInstancePool.Despawn(change);
    }

    private void OnDie(UnitEvent death) => Die();

    private IEnumerator<Wait> PlayDeath()
    {
        yield return Wait.Frame;
        // The unit may have been revived during the frame of waiting.
        if (!unitThis.isDead)
            yield break;

        // Switches the graph off first, then plays the death on the piece directly, at normal
        // speed, so that no state can replace the animation.
        SetEnabled(false);
        equip.AnimationTimeScale = 1;
        equip.PlayAnimation(deadAnimation, loop: false, restart: true);
    }
}
