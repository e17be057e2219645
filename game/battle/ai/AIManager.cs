namespace Tideward.Battles.AI;

/// <summary>
/// Owns a unit's behaviour tree and decides when it runs. Any caller may hold the AI off under a key of its own; it runs while
/// none does.
/// </summary>
public sealed partial class AIManager : BaseUnitController
{
    private static readonly object BoxedZero = 0;

    private readonly List<object> disableFlags = [];
    private TreeRunner behavior = null!;
    private bool isReady = true;
    private bool waitsToStart;

    public enum AIState
    {
        NotLoaded,
        NotRunning,
        Running,
    }

    public AIUnitAction unitAction { get; private set; } = null!;

    public FireArea[] fireAreas { get; private set; } = [];

    public bool isAIEnabled => disableFlags.Count == 0;

    public bool hasAI => behavior.Tree != null;

    public bool IsReady => hasAI && isReady;

    public string? currentAIName => behavior.Tree?.Name;

    public AIState BehaviorState => !hasAI ? AIState.NotLoaded : IsTreeRunning ? AIState.Running : AIState.NotRunning;

    private bool IsTreeRunning => behavior.State == TreeState.Running;

    public override void OnUnitStart()
    {
        fireAreas = Node.GetAllBelow<FireArea>();
        waitsToStart = true;
    }

    /// <summary>The first key decides whether the tree later goes on where it was (paused) or starts at its root.</summary>
    public void DisableAI(object key, bool paused = true)
    {
        if (disableFlags.Contains(key))
            return;
        disableFlags.Add(key);
        UpdateDisable(paused);
    }

    public void RemoveDisable(object key)
    {
        disableFlags.Remove(key);
        UpdateDisable(true);
    }

    public void UpdateDisable(bool paused = true)
    {
        if (isAIEnabled && !IsTreeRunning)
            StartAI();
        else if (!isAIEnabled && IsTreeRunning)
            StopAI(paused, clear: false);
    }

    public void StartAI()
    {
        if (unit is { isDead: false, isActive: true, initReady: true } && isAIEnabled && IsReady)
            behavior.Start();
    }

    /// <param name="clear">Also drops the target and stops attacking and moving.</param>
    public void StopAI(bool paused = false, bool clear = true)
    {
        if (!IsReady)
            return;
        if (paused)
            behavior.Pause();
        else
            behavior.Stop();
        if (!clear)
            return;
        ClearTarget();
        unitAction.StopAttack();
        unitAction.StopMove(ignoreLock: true);
    }

    public void PauseAI() => behavior.Pause();

    public void ResumeAI() => StartAI();

    /// <summary>Runs the tree from its root, whatever holds it off.</summary>
    public void Restart()
    {
        behavior.Stop();
        behavior.Start();
    }

    /// <summary>Forgets the unit's last life, before it is used again.</summary>
    public void Reset()
    {
        disableFlags.Clear();
        StopAI(paused: false, clear: true);
        ClearCastSkillValues();
        targetPosition = null;
        mockedTarget = null;
        unitAction.Reset();
    }

    public void ClearAI()
    {
        isReady = false;
        behavior.Stop();
    }

    /// <summary>Gives the unit a tree without starting it.</summary>
    public void SetAIBehavior(BehaviourTree tree)
    {
        if (tree.Name != currentAIName)
            behavior.Tree = tree;
        isReady = true;
    }

    /// <summary>Changes to the tree of that name, if there is one. A unit that was thinking goes on thinking with it.</summary>
    public void SetAIBehavior(string name)
    {
        if (Game.Load<BehaviourTree>(name) is not { } tree)
            return;
        var wasRunning = IsTreeRunning;
        SetAIBehavior(tree);
        if (wasRunning)
            StartAI();
    }

    public void SetVariableValue(string name, object? value) => behavior.SetVariable(name, value);

    /// <summary>At a monster's death: a tree that counts what it has done since its birth starts again from 0.</summary>
    public void ResetBornCount() => SetVariableValue("出生重置0", BoxedZero);

    public void SendAIEvent(string eventName)
    {
        if (IsReady)
            behavior.Send(eventName);
    }

    public FireArea? GetFireAreaByEquipType(EquipPartType type)
    {
        foreach (var area in fireAreas)
        {
            if (GameTools.CompareEquipType(area.equipType, type))
                return area;
        }

        return null;
    }

    public bool HasEquipTarget(EquipPartType type) => GetFireAreaByEquipType(type)?.target != null;

    protected override void OnCreate()
    {
        base.OnCreate();
        fireAreas = Node.GetAllBelow<FireArea>();
        unitAction = Node.GetOrAdd<AIUnitAction>();
        unitAction.Init(this);
        behavior = Node.Add(new TreeRunner { RestartWhenComplete = true });
        DisableAI(this);
    }

    protected override void OnStep()
    {
        if (!waitsToStart || !IsReady || !unit.initReady)
            return;
        waitsToStart = false;
        RemoveDisable(this);
    }
}
