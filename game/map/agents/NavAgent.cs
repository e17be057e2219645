namespace Tideward.Map;

/// <summary>Everything that walks on a map: the player's squads and the pieces that move by themselves.</summary>
public abstract class NavAgent : Component
{
    private const float LeaveSeconds = 2, TeleportSeconds = 0.3f;
    private const float RepairDistance = 10;

    private readonly List<NavAgent> touched = [];

    /// <summary>Names it within its map and its saves. Squads and pieces are counted apart.</summary>
    public int uniqueIndex = -1;

    /// <summary>Cells a second.</summary>
    public float basicSpeed = 1.5f;

    private bool paralysis, disableProtect, inBrushwood, buffInvisible, beDetected, opticInvisible;
    private float speed = 1, speedCoefficient = 1;

    /// <summary>Where it is being carried to.</summary>
    private Vector3? targetPosition;

    [Part] public MapPin Pin { get; private set; } = null!;

    /// <summary>Its turn about the vertical axis is the direction in which the agent looks.</summary>
    [Part] public Node Eye { get; private set; } = null!;

    [Part(".")] public CustomNavMeshAgent NavMeshAgent { get; private set; } = null!;

    public abstract NavAgentType AgentType { get; }
    public bool IsFoe => AgentType >= NavAgentType.Enemy;

    public NavBuffContainer BuffContainer => field ??= new(this);

    public Vector3 Position => targetPosition ?? Node.Position;

    /// <summary>Two agents touch when they are closer than their radii together.</summary>
    public float BattleTriggerRadius { get; set; } = 0.5f;

    /// <summary>The strength that it brings into a battle, as a factor.</summary>
    public float Property { get; set; } = 1;

    /// <summary>The share of its life that is left.</summary>
    public abstract float CurHP { get; set; }

    /// <summary>The factor of its buffs.</summary>
    public float Speed
    {
        get => speed;
        set
        {
            speed = value;
            RefreshSpeed();
        }
    }

    /// <summary>The factor of its present activity.</summary>
    public float SpeedCoefficient
    {
        get => speedCoefficient;
        set
        {
            speedCoefficient = value;
            RefreshSpeed();
        }
    }

    public bool CannotMove => paralysis || disableProtect;

    public bool Paralysis
    {
        get => paralysis;
        set
        {
            if (paralysis == value)
                return;
            paralysis = value;
            Pin.IsStunned = value;
            RefreshSpeed();
        }
    }

    /// <summary>Out of play: it stands still and cannot be touched.</summary>
    public bool DisableProtect
    {
        get => disableProtect;
        set
        {
            disableProtect = value;
            RefreshSpeed();
        }
    }

    public bool InBrushwood
    {
        get => inBrushwood;
        set
        {
            inBrushwood = value;
            RefreshOpticInvisible();
        }
    }

    public bool BuffInvisible
    {
        get => buffInvisible;
        set
        {
            buffInvisible = value;
            RefreshOpticInvisible();
        }
    }

    /// <summary>Whether a tower sees it, wherever it hides.</summary>
    public bool BeDetected
    {
        get => beDetected;
        set
        {
            beDetected = value;
            Pin.IsDetected = value;
            RefreshOpticInvisible();
        }
    }

    public bool OpticInvisible
    {
        get => opticInvisible;
        private set
        {
            if (opticInvisible == value)
                return;
            opticInvisible = value;
            OnHidden(value);
        }
    }

    /// <summary>How visible a hidden agent still is to the player.</summary>
    protected abstract float HiddenAlpha { get; }

    protected static NavController Map => NavController.instance!;

    /// <summary>Called once its data are in place. It stays out of play until <see cref="GameStart"/>.</summary>
    public virtual void Init()
    {
        NavMeshAgent.Enabled = false;
        DisableProtect = true;
    }

    public virtual void GameStart()
    {
        NavMeshAgent.Enabled = true;
        DisableProtect = false;
    }

    public virtual void RefreshSpeed() =>
        NavMeshAgent.speed = CannotMove ? 0 : Speed * SpeedCoefficient * Map.NavTimeScale * basicSpeed;

    /// <summary>Those of the other side whom it touches now. The list is valid until the next call.</summary>
    public List<NavAgent> Collider<T>(List<T> others)
        where T : NavAgent
    {
        touched.Clear();
        if (DisableProtect)
            return touched;
        foreach (var other in others)
        {
            var reach = BattleTriggerRadius + other.BattleTriggerRadius;
            if (!other.DisableProtect && Vector3.DistanceSquared(Node.Position, other.Node.Position) < reach * reach)
                touched.Add(other);
        }

        return touched;
    }

    /// <summary>Carries it to another place, out of play on the way.</summary>
    public void SetTargetPosition(Vector3 destination, Action? landed = null)
    {
        var landing = Walkable.Nearest(destination, RepairDistance) ?? Node.Position;
        DisableProtect = true;
        targetPosition = landing;
        Map.AddScaleTween(Tween.To(Node.Position, landing, TeleportSeconds, at => Node.Position = at).On(this).OnComplete(() =>
        {
            targetPosition = null;
            NavMeshAgent.Reset();
            DisableProtect = false;
            landed?.Invoke();
        }));
    }

    public void PlaceAt(Vector3 position)
    {
        NavMeshAgent.Reset();
        Node.Position = position;
    }

    /// <summary>
    /// Called when the ground has changed. An agent that is off the ground is carried to the nearest ground that is left. Others
    /// look for their way again.
    /// </summary>
    public void ComeAshore()
    {
        if (Walkable.Contains(Node.Position))
            NavMeshAgent.Replan();
        else
            SetTargetPosition(Node.Position);
    }

    /// <summary>Takes it off the map, with all that this means for the outcome.</summary>
    public virtual void RemoveMe()
    {
        DisableProtect = true;
        DeathSettlement();
        Pin.Leave(LeaveSeconds, () => Node.Active = false);
    }

    protected abstract void DeathSettlement();

    protected virtual void OnHidden(bool hidden) => Pin.FadeTo(hidden ? HiddenAlpha : 1);

    protected void Turn(Vector3 heading)
    {
        if (heading != Vector3.Zero)
            Eye.Rotation = Maths.LookRotation(heading);
    }

    private void RefreshOpticInvisible() => OpticInvisible = (inBrushwood || buffInvisible) && !beDetected;
}
