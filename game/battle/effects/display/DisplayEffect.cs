/*
 * Runs one effect from Begin to Remove. OnCreate collects the pieces into look; Begin then sets
 * place, size, facing, order and clock for one use, and starts timeLeft. OnStep follows the clock
 * and counts timeLeft down. DestroySelf stops the emission and restarts timeLeft with the drain
 * time, and either countdown ends in Remove, which tells the listeners and despawns or destroys
 * the node. A pooled node comes back with its fields as they were, so what one use changes has to
 * be undone in Begin, OnEnable, OnDisable or Remove.
 */
namespace Tideward.Battles.Effects;

/// <summary>
/// One visible effect: a spark, an explosion, an aura. Any template can be one. It ends when its owner says so, when its
/// life timer runs out, or, without a timer, when all its pieces have played.
/// </summary>
public sealed class DisplayEffect : Component, ISortingOrder, IFacingEffect
{
    /// <summary>Raised once, as the effect goes.</summary>
    public static readonly EventName<DisplayEffect> REMOVED = new(GameEvent.REMOVE);

    /// <summary>Carries <see cref="REMOVED"/>, and forgets its listeners then.</summary>
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher(expectedListeners: 3);

    /// <summary>Always drawn at <see cref="StartSortingOrder"/>, also on a bone.</summary>
    public bool lockSortingOrder;
    public int StartSortingOrder = 1;
    public int ExtraSortingOrder;

    /// <summary>Keeps its own rotation, and follows no bone.</summary>
    public bool randomRotation;
    public ScaleMode scaleMode;
    public FaceDirectionType lockDirection;

    /// <summary>When off, its particles die out even when it is asked to go at once.</summary>
    public bool removeImmediately = true;
    public bool lateUpdate;

    private EffectLook look = null!;
    private DisplayEffectCreateMode createMode = DisplayEffectCreateMode.Despawn;
    /// <summary>
    /// Infinite while only the owner or lifeTimer ends the effect. Infinity less a step is still
    /// infinity, so OnStep needs no special case.
    /// </summary>
    private float timeLeft = float.PositiveInfinity;
    private float extraRota;
    private bool showsFacing = true;
    /// <summary>
    /// What look was last told. It is not reset between uses, so that a pooled effect that went
    /// while hidden is shown again by a later OnStep.
    /// </summary>
    private bool layerVisible = true;
    private bool ignoreFreezing;

    /// <summary>How an effect faces left.</summary>
    public enum ScaleMode
    {
        Flip,
        Rotate,

        /// <summary>By showing its child "L" instead of its child "R".</summary>
        Switch,
    }

    public string path { get; private set; } = "";
    public BaseUnit? unit { get; set; }
    public Camp Camp { get; set; }
    public ITimescale? TimeComponent { get; set; }
    public BulletDamage? BulletDamage { get; set; }
    public bool isDead { get; private set; }
    public SortingOrderGroupUpdate sortingOrderGroup { get; private set; } = null!;
    public SpineBoneFollower? spineBoneFollower { get; private set; }
    public GameObjectFollower? objectFollower { get; private set; }
    public BulletLifeTime? lifeTimer { get; private set; }

    public int sortingOrder
    {
        get => sortingOrderGroup.sortingOrder;
        // Dropped silently while lockSortingOrder is set; LockSortingOrderTo does not pass through
        // this check.
        set
        {
            if (!lockSortingOrder)
                sortingOrderGroup.sortingOrder = value;
        }
    }

    /// <summary>
    /// The angles without the half turn of ScaleMode.Rotate: while extraRota is 180, writing z = 30
    /// puts 210 on the node, and reading takes the 180 off again.
    /// </summary>
    public Vector3 eulerAngles
    {
        get => Node.Angles - new Vector3(0, 0, extraRota);
        set => Node.Angles = value + new Vector3(0, 0, extraRota);
    }

    public FaceDirectionType faceDirection
    {
        get;
        set
        {
            // Stored even while showsFacing is off, because UnitFacing and IFacingEffect read it
            // from here.
            field = lockDirection == FaceDirectionType.None ? value : lockDirection;
            if (showsFacing)
                ShowFacing(field == FaceDirectionType.Left);
        }
    }

    public float Scale
    {
        get;
        set
        {
            field = value;
            // The sign of x holds the facing of a flipped effect, so it is kept: at x = -1, a
            // Scale of 2 gives (-2, 2, 2).
            Node.LocalScale = new Vector3(Node.LocalScale.X < 0 ? -value : value, value, value);
        }
    } = 1;

    public float TimeScale
    {
        get;
        set
        {
            field = value;
            look.SetSpeed(value);
            lifeTimer?.TimeScale = value;
        }
    } = 1;

    int IFacingEffect.FaceDirection
    {
        get => (int)faceDirection;
        set => faceDirection = (FaceDirectionType)value;
    }

    bool IFacingEffect.TurnsRound => scaleMode == ScaleMode.Rotate;

    /// <summary>It stays until its owner ends it.</summary>
    internal bool Lasts => lifeTimer is null && float.IsInfinity(look.PlayTime);

    /// <summary>
    /// Reads unit at each call, so the one cached delegate also serves later uses with another
    /// unit. Without a living unit it gives the effect's own facing.
    /// </summary>
    internal Func<int> UnitFacing => field ??= () => (int)(unit.IsAlive() ? unit.Direction : faceDirection);

    /// <summary>With <paramref name="disableLife"/>, only its owner ends the effect.</summary>
    public void FollowGameObject(Node target, bool disableLife = false) => FollowGameObject(target, default, disableLife);

    public void FollowGameObject(Node target, Vector3 offset, bool disableLife = false)
    {
        objectFollower ??= Node.GetOrAdd<GameObjectFollower>();
        objectFollower.target = target;
        objectFollower.offset = offset;
        if (!disableLife)
            return;
        // An effect runs on lifeTimer or on timeLeft, so both are switched off. Call this after
        // Begin, which starts timeLeft again.
        lifeTimer?.Stop();
        timeLeft = float.PositiveInfinity;
    }

    public SpineBoneFollower FollowBone(
        Skeleton skeleton, Bone bone, bool followBoneRotation = false, Func<int>? getFaceDirection = null,
        Vector3 offset = default, bool followDirection = false)
    {
        var follower = spineBoneFollower ??= Node.GetOrAdd<SpineBoneFollower>();
        follower.Reset(skeleton, bone, offset);
        follower.extraSortingOrder = ExtraSortingOrder;
        follower.followBoneRotation = followBoneRotation;
        follower.getFaceDirecrtion = getFaceDirection;
        follower.lateUpdate = lateUpdate;
        follower.followFaceDirection = followDirection;
        // A followed rotation already turns the node, so faceDirection is then only stored.
        // OnDisable switches this back on for the next use.
        showsFacing = !followBoneRotation;

        // From here on the follower gives the order, extra included; depth must not write over it.
        LockSortingOrderTo(lockSortingOrder ? StartSortingOrder : sortingOrder + ExtraSortingOrder);
        return follower;
    }

    public void SetUnLockSortingOrder(int extra)
    {
        ExtraSortingOrder = extra;
        sortingOrderGroup.UnLockSortingOrder();
        sortingOrderGroup.SetExtraSortingOrder(extra);
    }

    /// <summary>
    /// The value must already contain any extra, since the group's own is set to 0: Begin locks an
    /// order of 5 with an extra of 2 at 7. StartSortingOrder is overwritten too.
    /// </summary>
    public void LockSortingOrderTo(int value)
    {
        StartSortingOrder = value;
        sortingOrderGroup.ExtraSortingOrder = 0;
        sortingOrderGroup.LockSortingRoderTo(value);
    }

    public void StartPartical() => look.SetEmitting(true);

    public void StopPartical() => look.SetEmitting(false);

    public void Pause() => look.SetPaused(true);

    public void Resume() => look.SetPaused(false);

    /// <summary>Stops the emission, and removes the effect at once or when its particles have died out.</summary>
    public void DestroySelf(bool immediately = false)
    {
        // While the particles die out isDead is already set, so a second call changes nothing
        // then, even with immediately.
        if (isDead || IsGone)
            return;
        isDead = true;
        StopPartical();
        look.StopLoopingSounds();
        // With a longest particle life of 3 seconds, OnStep calls Remove 3 seconds later at normal
        // speed. EffectLook gives 0 for lives above 10, and such an effect goes right here.
        timeLeft = look.DrainTime;
        if ((removeImmediately && immediately) || timeLeft == 0)
            Remove();
    }

    /// <summary>
    /// Needs OnCreate to have run, for look and sortingOrderGroup, and a path that is not null,
    /// which EffectManager.Create has checked.
    /// </summary>
    internal void Begin(in EffectCreation creation)
    {
        unit = creation.unit;
        createMode = creation.createMode;
        path = creation.path!.asset;
        Camp = creation.camp;
        TimeComponent = creation.TimeComponent ?? creation.unit?.BattleTime;
        ignoreFreezing = creation.ignoreFreezing;
        timeLeft = lifeTimer is null ? look.PlayTime : float.PositiveInfinity;
        // Set through the property, so that the pieces of a pooled effect lose the pace of their
        // last use as well.
        TimeScale = 1;
        Node.Position = creation.position;
        Node.Angles = creation.rotation;
        Scale = creation.path.scale * creation.scale;
        faceDirection = creation.faceDirection;
        if (creation.lockSortingOrder)
            LockSortingOrderTo(creation.sortingOrder + creation.extraSortingOrder);
        else
            SetUnLockSortingOrder(creation.extraSortingOrder);
    }

    protected override void OnCreate()
    {
        look = new EffectLook(Node);
        sortingOrderGroup = Node.GetOrAdd<SortingOrderGroupUpdate>();
        if (lockSortingOrder)
        {
            sortingOrderGroup.ExtraSortingOrder = ExtraSortingOrder;
            sortingOrderGroup.LockSortingRoderTo(StartSortingOrder);
        }

        // Looked up and subscribed here and not in Begin, so that reuse does not add the handler
        // again.
        lifeTimer = Node.Get<BulletLifeTime>();
        lifeTimer?.OnTimeEnd += DestroySelf;
    }

    protected override void OnEnable() => isDead = false;

    protected override void OnStep()
    {
        var visible = !unit.IsAlive() || unit.layerVisible;
        if (visible != layerVisible)
        {
            layerVisible = visible;
            look.SetVisible(visible);
        }

        // In a battle the clock decides, and no clock means 1. Outside one, the TimeScale that was
        // set by hand stays.
        var wanted = Battle.HasInstance ? TimeComponent?.GetTimescale(ignoreFreezing) ?? 1 : TimeScale;
        if (wanted != TimeScale)
            TimeScale = wanted;

        // Scaled like the pieces, so a clock at 0 holds the end back too. Remove is called
        // directly, as the playing or draining is over by then.
        timeLeft -= Clock.Delta * TimeScale;
        if (timeLeft <= 0)
            Remove();
    }

    protected override void OnDisable()
    {
        // Undoes a pause and the stopped emission of DestroySelf, which the node would otherwise
        // carry into its next use.
        Resume();
        StartPartical();
        showsFacing = true;
    }

    private void ShowFacing(bool left)
    {
        switch (scaleMode)
        {
            case ScaleMode.Flip:
                Node.LocalScale = Node.LocalScale with { X = left ? -Scale : Scale };
                break;
            case ScaleMode.Rotate:
                // Only noted here; it reaches the node when eulerAngles is next written.
                extraRota = left ? 180 : 0;
                break;
            case ScaleMode.Switch:
                Node.Find("L")?.Active = left;
                Node.Find("R")?.Active = !left;
                // Comes after the switch, since it also plays systems that are running but not
                // playing, which the child just shown may hold.
                StartPartical();
                break;
        }
    }

    private void Remove()
    {
        // OnStep gets here without DestroySelf, so this is set again: a listener that calls
        // DestroySelf during the event is then turned away.
        isDead = true;
        timeLeft = float.PositiveInfinity;
        spineBoneFollower?.getFaceDirecrtion = null;
        // The follower stays on the pooled node and would otherwise hold on to the old target.
        objectFollower?.target = null;
        // Sent before the fields are cleared, so that listeners can still read unit and
        // BulletDamage.
        eventDispatcher.DispatchEvent(REMOVED, this);
        eventDispatcher.Cleanup();
        unit = null;
        TimeComponent = null;
        BulletDamage = null;
        // Game.Despawn is not tried for a loaded effect; when it returns false for another, the
        // node is destroyed as well.
        if (createMode == DisplayEffectCreateMode.Load || !Game.Despawn(Node))
            Node.Destroy();
    }
}
