/*
 * Builds a fighting unit from an entity and its managers, and takes it through its start. OnCreate
 * assembles the parts, but without a battle it stops after the skill manager and the equipment.
 * Reset then sets up the collider, raises two protective flags and leaves CheckReady polling the
 * equipment, which in turn resets the managers, sends the start messages, drops the flags and sets
 * initReady. OnStep moves the unit's clock and its components on. Other code follows the unit
 * through its event dispatcher, to which camp changes and the Raise methods report.
 */
using Tideward.Battles.Units.Commands;

namespace Tideward.Battles.Units;

/// <summary>
/// Anything that fights. It builds its managers when it is created, waits invincible from <see cref="Reset"/> until its equipment
/// is there, and then starts them all.
/// </summary>
public abstract partial class BaseUnit : Component, IComponent, IUnitStartListener, IClipUnit
{
    /// <summary>
    /// Reset adds its two flags under this key and StartInitMessage removes them under the same
    /// one, so both sides must change together.
    /// </summary>
    public const string NOT_INIT_KEY = "尚未初始化";
    public const string COMMON_FLAG_KEY = "commonFlagKey";

    /// <summary>
    /// Separate from the keys that death and the entrance use, so that activating a unit withdraws
    /// only this hold on its AI.
    /// </summary>
    private const string InactiveKey = "UnitNotActive";
    private const string TrapKey = "陷阱";
    /// <summary>
    /// Lies 99,999,999 below int.MaxValue and is exact as a float, so a value clamped to it still
    /// fits an int. int.MaxValue itself would round up to 2,147,483,648 as a float, and no longer
    /// fit.
    /// </summary>
    private const float MostHP = 2_047_483_648;

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>A running number; a pilot takes her own id when she starts.</summary>
    public int ID;

    public GirlCreation girlCreation = null!;
    public PlayerManager? playerManager;

    /// <summary>Its age on its own clock, since it was shown.</summary>
    public float time;

    public bool canBeatBack = true;
    public bool layerVisible = true;

    /// <summary>A hit still throws it about.</summary>
    public bool isHurting;
    public FaceDirectionType lastHitDirect;

    /// <summary>Whether its wave still holds it back.</summary>
    public bool isCreating;

    /// <summary>A dragged skill is aimed at it.</summary>
    public bool selected;

    /// <summary>What <see cref="selected"/> was a frame ago, and the real seconds since it changed.</summary>
    public bool preSelected;
    public float lastSelectedTime;

    /// <summary>How far beyond its reach, seen from the leader, a gathered unit still attacks an enemy.</summary>
    public float groupMoveOffset = 24;

    /// <summary>The player's aiming has played the skill's wind-up already.</summary>
    public bool skipSkill1Mode;

    public bool warningFlag;
    public bool skillReadyFlag;

    /// <summary>
    /// One object shared with the entity, as its ICampable, and with BattleTime. It is changed in
    /// place and never replaced, so they read the current camp.
    /// </summary>
    private readonly BattleCamp battleCamp = new();
    private bool _isActive;

    public Entity Entity { get; private set; } = null!;
    public ITimescale BattleTime { get; private set; } = null!;
    public IPosition BattlePosition { get; private set; } = null!;
    public EquipManager equipManager { get; protected set; } = null!;
    public SkillManager skillManager { get; private set; } = null!;
    /// <summary>
    /// From here down to commandManager, the properties are filled by InitBattleManagers and stay
    /// null on a unit created outside a battle.
    /// </summary>
    public SummonsManager SummonManager { get; private set; } = null!;
    public HurtManager hurtManager { get; private set; } = null!;
    public FloatTextManager TextManager { get; private set; } = null!;
    public HpData HPData { get; private set; } = null!;
    public UnitPropertyManager propertys { get; private set; } = null!;
    public UnitStateManager stateManager { get; private set; } = null!;
    public AIManager aiManager { get; private set; } = null!;
    public BuffManager buffManager { get; private set; } = null!;
    public FaceDirectionController faceDirectionManager { get; private set; } = null!;
    public PowerManager powerManager { get; private set; } = null!;
    public RageManager rageManager { get; private set; } = null!;
    public RoleShake shake { get; private set; } = null!;
    public RoleSubCollider mainSubCollider { get; private set; } = null!;
    public UnitMoveManager moveManager { get; private set; } = null!;
    public UnitCommandManager commandManager { get; private set; } = null!;
    public ArmorEnduranceManager armorEnduranceManager { get; protected set; } = null!;

    /// <summary>Whether it has received its start messages. Only then may its AI run.</summary>
    public bool initReady { get; protected set; }

    public UnitModelType UnitModelType { get; private set; }
    public ICampable BattleCamp => battleCamp;

    /// <summary>
    /// The camp it belongs to, while camp is the one it is in now. Setting this writes the default
    /// first and then goes through the camp setter, so listeners to CAMP_CHANGE already find both
    /// updated. Setting camp alone leaves this untouched.
    /// </summary>
    public Camp DefaultCamp
    {
        get => battleCamp.DefaultCamp;
        set => camp = battleCamp.DefaultCamp = value;
    }

    public Camp camp
    {
        get => battleCamp.Camp;
        set
        {
            battleCamp.Camp = value;
            if (Battle.HasInstance)
                Battle.instance.campManager.SetLayerByCamp(Node, value);
            // Sent even if the value is the same as before, and also outside a battle, where the
            // layer is left alone.
            Raise(UnitEvent.CAMP_CHANGE);
        }
    }

    public Vector3 Position
    {
        get => BattlePosition.Position;
        set => BattlePosition.Position = value;
    }

    /// <summary>The point of the floor below it. Setting it keeps the unit's height.</summary>
    public Vector3 GroundPosition
    {
        get => Position with { Y = Battle.groundY };
        // With the floor at 0 and the unit at height 5, assigning (3, 0, 2) puts it at (3, 5, 2).
        set => Position = value with { Y = Position.Y };
    }

    /// <summary>
    /// Reads false while the component is not running, even after it was set to true. The setter
    /// needs aiManager, and so a battle.
    /// </summary>
    public bool isActive
    {
        get => _isActive && IsRunning;
        set
        {
            _isActive = value;
            if (value)
                aiManager.RemoveDisable(InactiveKey);
            else
                aiManager.DisableAI(InactiveKey);
        }
    }

    /// <summary>
    /// An inactive unit counts as invincible without carrying the flag.
    /// </summary>
    public bool isInvincible => !isActive || stateManager[UnitStates.Invincible];
    public bool isInControl => stateManager[UnitStates.Controllable];
    public bool isDead => stateManager.IsDead;
    public bool IsReady => equipManager.IsReady && propertys.IsReady;
    public float hitBackResist => stateManager[UnitStates.Moored] ? 1 : propertys.battleProperty.HitBackResist;
    public int storyGirlIndex => girlCreation?.storyGirlIndex ?? 0;
    public FaceDirectionType Direction => faceDirectionManager.Direction;
    public virtual UnitSizeType UnitSize => UnitSizeType.Medium;
    public float ClipDeltaTime => BattleTime.GetDeltaTime();

    public T? GetBattleComponent<T>() where T : class => Entity.GetComponent<T>();

    /// <summary>Tells this unit's listeners of something that concerns it, and perhaps <paramref name="other"/>.</summary>
    public void Raise(EventName<UnitEvent> type, BaseUnit? other = null)
    {
        // Disposed when the method ends, so a listener should copy what it needs and not keep the
        // event.
        using var raised = UnitEvent.Take(type, this);
        raised.unit = other;
        raised.Send();
    }

    /// <summary>Announces an amount, and returns what the listeners have made of it.</summary>
    public float Raise(EventName<UnitEvent> type, float amount)
    {
        using var raised = UnitEvent.Take(type, this);
        raised.Float = amount;
        raised.Send();
        // Read before the event is disposed. If no listener writes to Float, the amount comes back
        // as it went in.
        return raised.Float;
    }

    /// <summary><paramref name="callBack"/> runs once the unit has started, but never if the battle is over by then.</summary>
    public virtual void Reset(Action? callBack)
    {
        isHurting = false;
        mainSubCollider.Init(this, Node.Get<BoxShape>());
        mainSubCollider.Enabled = true;
        Node.SetParent(Battle.instance.unitManager.Node);
        stateManager.AddStateFlag(UnitStates.Invincible, NOT_INIT_KEY);
        stateManager.AddStateFlag(UnitStates.Selectable, NOT_INIT_KEY);
        // Reset does not wait for this: work that needs a started unit belongs in the callback.
        Run(CheckReady(callBack));
    }

    public virtual void ResetHpData(float maxHPRatio, float currentHPRatio)
    {
        if (Battle.IsPVPStage || Battle.IsCountryWar)
            maxHPRatio *= Battle.configData.PVPBattleData.playerHPRatio;
        // Rounds down twice, before and after the ratio: 1001 HP at 0.5 gives 500. The product is
        // taken in double because a float cannot hold large HP values to the unit.
        var hp = (int)((int)Math.Clamp(propertys.battleProperty.TotalHP, 0, MostHP) * (double)maxHPRatio);
        // The current share is capped at full; it has no lower bound here.
        HPData.InitHP(hp, MathF.Min(currentHPRatio, 1));
    }

    public void SetModelType(UnitModelType type)
    {
        UnitModelType = type;
        if (type == UnitModelType.Trap)
            stateManager.AddStateFlag(UnitStates.Selectable, TrapKey);
    }

    public virtual void OnUnitStart() { }

    protected override void OnCreate()
    {
        marks = new UnitMarks(this);
        Entity = new Entity(this);
        Entity.AddComponent(this);
        Entity.AddComponent(eventDispatcher);
        Entity.AddComponent<ICampable>(battleCamp);
        BattleTime = Entity.AddComponent<ITimescale>(new BattleTime(battleCamp));
        BattlePosition = Entity.AddComponent<IPosition>(new BattlePosition(eventDispatcher));
        skillManager = AddBelow<SkillManager>(nameof(GameObjectName.SkillManager));
        // Runs before the battle managers exist, so an override must not touch them.
        AddSpicalManager();
        if (!Battle.HasInstance)
            return;

        InitBattleManagers();
        // Must follow InitBattleManagers, because the setter calls aiManager.
        isActive = true;
        OnInitManagersEnd();
    }

    protected override void OnStep()
    {
        time += BattleTime.GetDeltaTime();
        FadeOnTheRun();
        Entity.Update();
        // Comes last, so its listeners see this frame's time and updated components.
        eventDispatcher.DispatchEvent(GameEvent.UPDATE);
    }

    protected override void OnDestroy() => marks.RemoveProtectSign();

    /// <summary>Adds the equipment, which is needed outside a battle too.</summary>
    protected abstract void AddSpicalManager();

    /// <summary>Adds the kind's armour and its way to stagger.</summary>
    protected abstract void AddBattleSpicalManager();

    protected virtual void OnInitManagersEnd() { }

    protected virtual void ResetManagers()
    {
        stateManager.Reset();
        moveManager.Reset();
        HPData.Reset();
        powerManager.Reset();
        rageManager.Reset();
        aiManager.Reset();
        // Made after HPData has been reset.
        CreateHPBar();
    }

    /// <summary>
    /// Order matters: an Init called here receives a unit whose later managers are still null.
    /// SummonManager.Init, for one, runs before HPData exists.
    /// </summary>
    private void InitBattleManagers()
    {
        SummonManager = Entity.AddComponent<SummonsManager>();
        SummonManager.Init(this);
        hurtManager = Entity.AddComponent<HurtManager>();
        TextManager = Entity.AddComponent<FloatTextManager>().Init(this);
        HPData = Entity.AddComponent<HpData>();
        propertys = Entity.AddComponent<UnitPropertyManager>();
        stateManager = Entity.AddComponent<UnitStateManager>();
        aiManager = Entity.AddComponent<AIManager>();
        buffManager = AddBelow<BuffManager>(nameof(GameObjectName.BuffManager));
        buffManager.Init(Entity);
        faceDirectionManager = Entity.AddComponent<FaceDirectionController>();
        powerManager = Entity.AddComponent<PowerManager>();
        rageManager = Entity.AddComponent<RageManager>();
        shake = Entity.AddComponent<RoleShake>();
        mainSubCollider = AddBelow<RoleSubCollider>("BodyArea");
        moveManager = AddBelow<UnitMoveManager>("MoveManager");
        moveManager.Init(this);
        commandManager = Entity.AddComponent<UnitCommandManager>();
        // Placed after the shared managers, so an override can use them.
        AddBattleSpicalManager();
        Entity.AddComponent(new EffectTarget(Entity));
    }

    /// <summary>
    /// Puts the component on a new child node of its own, yet registers it with this unit's entity.
    /// </summary>
    private T AddBelow<T>(string name) where T : Component, new() => Entity.AddComponent(new Node(name, Node).Add<T>());

    private IEnumerator<Wait> CheckReady(Action? callBack)
    {
        while (!equipManager.IsReady)
            yield return Wait.Frame;
        // The unit then stays unstarted: its flags remain and initReady stays false.
        if (Battle.instance.levelController.IsOver)
            yield break;

        ResetManagers();
        StartInitMessage();
        callBack?.Invoke();
    }

    private void StartInitMessage()
    {
        // Hidden until Show, which reveals it at once or hands over to the entrance.
        equipManager.Visible = false;
        // Two full passes, so that in OnUnitStart a listener can count on the others found here
        // having had OnUnitInited. Both run while the unit is still flagged invincible and
        // initReady is not yet set by this start.
        TellAll(static listener => listener.OnUnitInited());
        TellAll(static listener => listener.OnUnitStart());
        stateManager.RemoveStateFlag(UnitStates.Invincible, NOT_INIT_KEY);
        stateManager.RemoveStateFlag(UnitStates.Selectable, NOT_INIT_KEY);
        initReady = true;
    }

    private void TellAll(Action<IUnitStartListener> message)
    {
        using var listeners = BattleInstancePool.Lend<IUnitStartListener>();
        // Collected anew for each message, so the second pass also finds listeners that the first
        // has added below the node.
        Node.CollectBelow(listeners.Items);
        listeners.Items.ForEach(message);
    }
}
