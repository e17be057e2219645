namespace Tideward.Battles.ActionTree;

/// <summary>
/// Plays an animation on the unit's pieces in place of their state machines, and waits for it. A stagger makes it fail.
/// On a channel of its own it plays over what the state machines show, and they and it go on whatever happens.
/// </summary>
public sealed class UnitPlayAnimation : UnitAction
{
    private static readonly UnitStates[] Capacities =
    [
        UnitStates.Controllable, UnitStates.CanAttack, UnitStates.CanMove, UnitStates.CanTurn,
        UnitStates.TurnOnAnimationChange, UnitStates.CanCastSkill,
    ];

    /// <summary>None means the whole unit, but a channel of its own plays on named pieces only.</summary>
    public EquipPartType[] equips = [];
    public string animationName = "";
    public bool loop;

    /// <summary>How many rounds of a loop to wait for; below 1, for ever.</summary>
    public int loopTime = 1;

    /// <summary>Above 0, the seconds that it lasts at most.</summary>
    public float lifeTime;
    public float mix;
    public EquipMovieChannel channel = EquipMovieChannel.Default;
    public bool stopMove = true;

    /// <summary>Nobody can steer the unit meanwhile.</summary>
    public bool stopControl = true;
    public bool idleWhenEnd = true;

    /// <summary>Leaves the animation to itself, under the state machines.</summary>
    public bool finishImmediately;

    /// <summary>Turns the first of the pieces to the nearest enemy meanwhile.</summary>
    public bool autoAim;

    /// <summary>Holds the last pose until <see cref="lifeTime"/> or the parent ends the node.</summary>
    public bool waitingWhenPlayEnd;

    /// <summary>The weapons play the motion, but fire nothing.</summary>
    public bool blank;

    private const string WindUp = "skill_1", Aiming = "skill_2";

    private readonly List<BaseEquipFSM> disabledFsms = [];
    private readonly List<UnitEquip> playing = [];
    private readonly List<BulletCreator> silenced = [];
    private float length;
    private float time;
    private bool breaked;
    private EquipAutoAim? aim;

    private bool IsOverlay => channel != EquipMovieChannel.Default;
    private bool IsWholeUnit => !IsOverlay && equips is [] or [EquipPartType.All, ..];
    private BaseUnit Unit => actionData.Target;
    private Action HeavyHurtHandler => field ??= () => breaked = true;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        length = 0;
        breaked = false;
        if (stopMove || equips.Contains(EquipPartType.Leg))
        {
            Unit.equipManager.MoveFSM?.StopMove();
            Unit.moveManager.StopMove();
        }

        foreach (var piece in Unit.equipManager.equips)
        {
            if ((IsWholeUnit || equips.Contains(piece.type)) && piece.HasAnimation(animationName))
                Play(piece);
        }

        silenced.ForEach(static creator => creator.Enabled = false);
        if (autoAim && playing is [var weapon, ..])
            Aim(weapon);
        foreach (var capacity in stopControl ? Capacities : [])
            Unit.stateManager.AddStateFlag(capacity, this);
        if (!IsOverlay)
            Unit.eventDispatcher.AddListener(UnitEvent.BE_HEAVY_HURTED, HeavyHurtHandler);
    }

    // By the clock, since every piece reports an end of its own and one that lacks the animation reports none.
    public override ActionStatus OnUpdate()
    {
        time += Unit.BattleTime.GetDeltaTime(false);
        if (finishImmediately)
            return ActionStatus.Success;
        if (breaked)
            return ActionStatus.Failure;
        var isEndless = waitingWhenPlayEnd || (loop && loopTime < 1);
        var isPlayedOut = !isEndless && time >= length * (loop ? loopTime : 1);
        return isPlayedOut ? ActionStatus.Success : RunsFor(lifeTime, time);
    }

    public override void OnEnd()
    {
        Unit.eventDispatcher.RemoveListener(UnitEvent.BE_HEAVY_HURTED, HeavyHurtHandler);
        aim?.IsForced = false;
        aim = null;
        if (IsOverlay && !finishImmediately)
            playing.ForEach(piece => piece.StopAnimation(channel));
        if (Unit.IsAlive() && !Unit.isDead)
        {
            if (idleWhenEnd && !IsOverlay && !finishImmediately)
                playing.ForEach(piece => piece.PlayAnimation("idle", loop: true, restart: true));
            disabledFsms.ForEach(machine => machine.SetEnabled(true, true));
        }

        silenced.ForEach(static creator => creator.Enabled = true);
        silenced.Clear();
        playing.Clear();
        disabledFsms.Clear();
        foreach (var capacity in stopControl ? Capacities : [])
            Unit.stateManager.RemoveStateFlag(capacity, this);
    }

    public override string ToString() => $"播放动画{animationName}";

    private void Play(UnitEquip piece)
    {
        foreach (var machine in piece.FSMs)
        {
            if (!machine.Enabled || IsOverlay || finishImmediately)
                continue;
            machine.SetEnabled(false, true);
            disabledFsms.Add(machine);
        }

        // Walking and firing leave a pace of their own behind, and this one ends by the clock.
        piece.AnimationTimeScale = 1;
        if (IsWoundUp(piece))
            actionData.Caster.skipSkill1Mode = false;
        else if (IsOverlay)
            piece.PlayAnimation(animationName, loop, restart: true, channel, mix);
        else
            piece.PlayAnimation(animationName, loop, restart: true, mix);
        if (blank)
            silenced.AddRange(piece.Node.GetAllBelow<BulletCreator>().Where(static creator => creator.Enabled));
        playing.Add(piece);
        length = MathF.Max(length, piece.GetAnimationLength(animationName));
    }

    private void Aim(UnitEquip weapon)
    {
        if (weapon.Node.Get<EquipAutoAim>() is not { } aiming)
        {
            aiming = weapon.Node.Add<EquipAutoAim>();
            aiming.Init(weapon);
        }

        aim = aiming;
        aim.IsForced = true;
    }

    /// <summary>The player has aimed until the wind-up was over, and the pilot waits in its last pose.</summary>
    private bool IsWoundUp(UnitEquip piece) =>
        animationName == WindUp && actionData.Caster.skipSkill1Mode && piece.currentAnimationName is WindUp or Aiming;
}
