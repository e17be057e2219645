namespace Tideward.Map;

/// <summary>
/// A piece that moves by itself, led by its behaviour tree. The tree may use these variables: "route", the places that it walks
/// along; "home", where it first stood; "facing", where it looked then; and "goal", what it is after.
/// </summary>
public abstract class NavAI : NavAgent
{
    public const string RouteVariable = "route", HomeVariable = "home", FacingVariable = "facing", GoalVariable = "goal";
    public const string ReferenceVariable = "behaviorReferenceName";

    private const float AppearSeconds = 2;

    /// <summary>How fast the eye follows the walk, in degrees of map time: at least, and for each degree that is left.</summary>
    private const float LeastTurn = 50, TurnPerDegree = 5;

    private (Vector3 Place, Vector3 Facing)? rehearsedFrom;
    private NavAgent? prey;
    private float scanGoal, startsAt;
    private bool showsArrow;

    /// <summary>What events and other trees call it.</summary>
    public string agentName = "";

    /// <summary>Its row of <see cref="ChessData"/>.</summary>
    public int index;

    /// <summary>The battle of the stage that it stands for, from 1.</summary>
    public int customIndex;

    public NavOutcomeType navOutcomeType;

    /// <summary>The stop of its route that it walks to.</summary>
    public int nextWayPoint;

    /// <summary>
    /// The moment of map time until which it waits where it is. What has waited clears it, so that only a save hands it on.
    /// </summary>
    public float leavesAt;

    [Part(".")] private TreeRunner behaviorTree = null!;

    public bool IsOnMap => Map.navAIs.Contains(this);

    public float LookRange { get; set; }
    public float LookConeAngle { get; private set; }

    /// <summary>How fast it turns its eye, in degrees of map time; 0 when it has finished turning.</summary>
    public float ScanSpeed { get; private set; }

    public override float CurHP
    {
        get;
        set
        {
            field = Maths.Clamp01(value);
            if (IsFoe)
                Pin.Lamps = field;
            else
                Pin.Life = field;
            if (field == 0 && Map.IsLive)
                BreakDown();
        }
    } = 1;

    /// <summary>The squad or the piece that it follows.</summary>
    public NavAgent? Prey
    {
        get => prey is NavAI { IsOnMap: false } or NavPlayer { Node.Active: false } ? null : prey;
        set => prey = value;
    }

    /// <summary>The post or the event that it walks to when it follows none.</summary>
    public Vector3? Post { get; set; }

    protected override float HiddenAlpha => 0;

    public void Describe(NavAIInitialData data, Vector3 position)
    {
        Node.Position = position;
        Eye.Angles = new Vector3(0, data.eyeRotation, 0);
        (agentName, index, customIndex, navOutcomeType) = (data.Name, data.index, data.customIndex, data.navOutcomeType);
        Init();
        behaviorTree.SetVariable(RouteVariable, string.Join(' ', data.route));
        behaviorTree.SetVariable(HomeVariable, data.positionName);
        behaviorTree.SetVariable(FacingVariable, data.eyeRotation);
        behaviorTree.SetVariable(GoalVariable, data.goal);
    }

    public override void Init()
    {
        base.Init();
        Node.Name = $"{AgentType}-{agentName}";
        if (DatasManager.Get<ChessData>(index) is not { } row)
            return;
        basicSpeed = row.BasicSpeed;
        showsArrow = row.ShowArrow > 0;
        (LookRange, LookConeAngle) = (row.LookRange, row.LookConeAngle);
        behaviorTree.Tree = row.BehaviorTreePath.Length > 0 ? Game.Load<BehaviourTree>(row.BehaviorTreePath) : null;
        InitByData(row);
    }

    /// <summary>One that was still appearing when the map was saved appears to its end first.</summary>
    public override void GameStart()
    {
        if (startsAt > Map.navTime)
        {
            Appear();
            return;
        }

        base.GameStart();
        EnableBehavior();
    }

    /// <summary>For a piece that comes in the middle of play, so that it is seen before it acts.</summary>
    public void FadeInit()
    {
        startsAt = Map.navTime + AppearSeconds;
        Appear();
    }

    public void EnableBehavior() => behaviorTree.Start();

    public void DisableBehavior(bool pause)
    {
        if (pause)
            behaviorTree.Pause();
        else
            behaviorTree.Stop();
    }

    public void Tell(string message) => behaviorTree.Send(message);

    public void Set(string variable, object value) => behaviorTree.SetVariable(variable, value);

    public bool IsRehearsing => rehearsedFrom is not null;

    /// <summary>Goes its route once, and is back where it was.</summary>
    public void Rehearse(float seconds)
    {
        List<Vector3> round = [Node.Position], leg = [];
        var route = behaviorTree.GetVariable(RouteVariable) as string ?? "";
        foreach (var place in route.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Map.TryGetWayPoint(place, out var stop) && Walkable.FindPath(round[^1], stop, leg))
                round.AddRange(leg.Skip(1));
        }

        if (Walkable.FindPath(round[^1], Node.Position, leg))
            round.AddRange(leg.Skip(1));
        var length = round.Zip(round.Skip(1)).Sum(each => Vector3.Distance(each.First, each.Second));
        rehearsedFrom = (Node.Position, Eye.Angles);
        Run(Walk());

        IEnumerator<Wait> Walk()
        {
            for (var gone = 0f; gone < seconds && IsRehearsing; gone += App.SeenDelta)
            {
                WalkTo(gone / seconds * length);
                yield return Wait.Frame;
            }

            EndRehearsal();
        }

        void WalkTo(float gone)
        {
            foreach (var (from, to) in round.Zip(round.Skip(1)))
            {
                var distance = Vector3.Distance(from, to);
                if (gone <= distance)
                {
                    Node.Position = Vector3.Lerp(from, to, distance == 0 ? 1 : gone / distance);
                    Turn(to - from);
                    return;
                }

                gone -= distance;
            }
        }
    }

    public void EndRehearsal()
    {
        if (rehearsedFrom is not { } start)
            return;
        rehearsedFrom = null;
        (Node.Position, Eye.Angles) = start;
    }

    // Orders of its tree. They answer whether the order is carried out, is under way, or cannot be.

    public TreeStatus Move() => Prey is { } hunted
        ? MoveTo(hunted.Node.Position, BattleTriggerRadius + hunted.BattleTriggerRadius)
        : Post is { } post ? MoveTo(post, 0)
        : TreeStatus.Failure;

    public TreeStatus Move(string place) =>
        Map.TryGetWayPoint(place, out var point) ? MoveTo(point, 0) : TreeStatus.Failure;

    /// <summary>Walks along its places for ever.</summary>
    public TreeStatus PatrolLoop(string[] places)
    {
        if (places.Length == 0)
            return TreeStatus.Failure;
        nextWayPoint = Math.Clamp(nextWayPoint, 0, places.Length - 1);
        if (Move(places[nextWayPoint]) is not (TreeStatus.Success or TreeStatus.Running) and var failed)
            return failed;
        if (HasArrived)
            nextWayPoint = (nextWayPoint + 1) % places.Length;
        return TreeStatus.Running;
    }

    /// <summary>Walks along its places once, and stays at the last.</summary>
    public TreeStatus PatrolOnce(string[] places)
    {
        if (nextWayPoint >= places.Length)
            return places.Length == 0 ? TreeStatus.Failure : TreeStatus.Success;
        if (Move(places[Math.Max(0, nextWayPoint)]) is not TreeStatus.Success and var answer)
            return answer;
        return ++nextWayPoint == places.Length ? TreeStatus.Success : TreeStatus.Running;
    }

    public void StopNavMove()
    {
        NavMeshAgent.isStopped = true;
        Prey = null;
        Post = null;
    }

    public void SetRotation(float degreesPerSecond, float destination) => (ScanSpeed, scanGoal) = (degreesPerSecond, destination);

    /// <summary>
    /// The first agent that it sees: close by, or in the cone of its eye with no wall between. Hidden ones it sees never.
    /// </summary>
    public T? Look<T>(List<T> others, Func<T, bool> counts)
        where T : NavAgent
    {
        foreach (var other in others)
        {
            if (other != this && !other.OpticInvisible && counts(other) && Sees(other.Node.Position))
                return other;
        }

        return null;
    }

    public bool Sees(Vector3 point)
    {
        var way = point - Node.Position;
        var distance = way.LengthSquared();
        var isInCone = distance < LookRange * LookRange
            && (LookConeAngle >= 360 || Maths.Angle(Eye.Forward, way) < LookConeAngle / 2);
        return (isInCone || distance < BattleTriggerRadius * BattleTriggerRadius) && !Walkable.Raycast(Node.Position, point).Hit;
    }

    /// <summary>To its prey, or else to the place that it walks to. Without a colour there is none.</summary>
    public void ShowLine(Color? color)
    {
        if (color is { } shown && (Prey is not null || !NavMeshAgent.isStopped))
            Pin.Line(Prey?.Node, NavMeshAgent.Destination, shown);
        else
            Pin.HideLine();
    }

    public virtual NavAIProtoBufData Save()
    {
        var record = new NavAIProtoBufData
        {
            navAgentType = (int)AgentType,
            agentName = agentName,
            uniqueIndex = uniqueIndex,
            position = [Position.X, Position.Y, Position.Z],
            eyeRotation = Eye.Angles.Y,
            scanSpeed = ScanSpeed,
            scanGoal = scanGoal,
            leavesAt = leavesAt,
            startsAt = startsAt,
            index = index,
            customIndex = customIndex,
            navOutcomeType = (int)navOutcomeType,
            buffs = BuffContainer.Save(),
            nextWayPoint = nextWayPoint,
            targetIndex = Prey switch { null => 0, NavPlayer squad => squad.uniqueIndex + 1, var piece => ~piece.uniqueIndex },
            sharedVariablesName = [],
            sharedVariablesType = [],
            sharedVariablesInt = [],
            sharedVariablesFloat = [],
            sharedVariablesString = [],
            curHP = CurHP,
        };
        foreach (var (name, value) in behaviorTree.Variables)
        {
            if (value.Boxed is not (int or float or string) and var other && other is not null)
                continue;
            record.sharedVariablesName.Add(name);
            record.sharedVariablesType.Add(value.Boxed?.GetType().Name ?? "");
            record.sharedVariablesInt.Add(value.Boxed as int? ?? 0);
            record.sharedVariablesFloat.Add(value.Boxed as float? ?? 0);
            record.sharedVariablesString.Add(value.Boxed as string ?? "");
        }

        return record;
    }

    public virtual void Load(NavAIProtoBufData record)
    {
        if (record.position is [var x, var y, var z])
            Node.Position = new Vector3(x, y, z);
        Eye.Angles = new Vector3(0, record.eyeRotation, 0);
        (agentName, uniqueIndex, index) = (record.agentName ?? "", record.uniqueIndex, record.index);
        (customIndex, navOutcomeType) = (record.customIndex, (NavOutcomeType)record.navOutcomeType);
        Init();
        (nextWayPoint, CurHP) = (record.nextWayPoint, record.curHP);
        (leavesAt, startsAt) = (record.leavesAt, record.startsAt);
        SetRotation(record.scanSpeed, record.scanGoal);
        foreach (var (place, name) in (record.sharedVariablesName ?? []).Index())
        {
            object value = record.sharedVariablesType![place] switch
            {
                nameof(Int32) => record.sharedVariablesInt![place],
                nameof(Single) => record.sharedVariablesFloat![place],
                _ => record.sharedVariablesString![place],
            };
            behaviorTree.SetVariable(name, value);
        }

        BuffContainer.Load(record.buffs);
    }

    /// <summary>Called once all squads and pieces are there.</summary>
    public void LoadTarget(int target) =>
        Prey = target > 0 ? Map.GetPlayer(target - 1) : target < 0 ? Map.GetAI(~target) : null;

    protected abstract void InitByData(ChessData row);

    /// <summary>Nothing is left of its life.</summary>
    protected virtual void BreakDown() => RemoveMe();

    protected override void DeathSettlement() => Map.SettlePiece(this);

    protected override void OnStep()
    {
        if (!Map.IsLive)
            return;
        BuffContainer.Update();
        if (NavMeshAgent.desiredVelocity != Vector3.Zero)
            TurnSlowly(NavMeshAgent.desiredVelocity);
        else if (ScanSpeed != 0 && !CannotMove)
            Scan();
        if (showsArrow)
            Pin.Heading = OpticInvisible ? null : Eye;
    }

    private void Appear() => Pin.Appear(startsAt - Map.navTime, () =>
    {
        startsAt = 0;
        if (Map.IsLive && IsOnMap)
            GameStart();
    });

    private void TurnSlowly(Vector3 heading)
    {
        var goal = MathF.Atan2(heading.X, heading.Z) * Maths.ToDegrees;
        var left = Maths.Repeat(goal - Eye.Angles.Y + 180, 360) - 180;
        var most = Map.NavDeltaTime * MathF.Max(LeastTurn, TurnPerDegree * MathF.Abs(left));
        Eye.Angles = new Vector3(0, Eye.Angles.Y + Math.Clamp(left, -most, most), 0);
    }

    private bool HasArrived => NavMeshAgent.isStopped || NavMeshAgent.remainingDistance <= 0;

    private TreeStatus MoveTo(Vector3 position, float stopDistance)
    {
        if (NavMeshAgent.Destination != position || (NavMeshAgent.isStopped && NavMeshAgent.remainingDistance > stopDistance))
            NavMeshAgent.SetDestination(position);
        if (NavMeshAgent.remainingDistance > stopDistance && !NavMeshAgent.isStopped)
            return TreeStatus.Running;
        NavMeshAgent.isStopped = true;
        return TreeStatus.Success;
    }

    private void Scan()
    {
        var before = Eye.Angles.Y;
        var after = before + ScanSpeed * Map.NavDeltaTime;
        if (MathF.Floor((before - scanGoal) / 360) != MathF.Floor((after - scanGoal) / 360))
            (after, ScanSpeed) = (scanGoal, 0);
        Eye.Angles = new Vector3(0, after, 0);
    }
}
