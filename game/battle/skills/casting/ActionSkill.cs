namespace Tideward.Battles.Skills;

/// <summary>What happens when a skill is cast: runs the row's action tree and reports its moments.</summary>
public sealed class ActionSkill : Component, ISkill
{
    private ActionBehaviorTree actionTree = null!;
    private bool isStopping;

    public event Action<ActionSkill>? OnCast, OnCastComplete, OnCastEnd;

    /// <summary>The tree reached its cast-event node.</summary>
    public event Action<int>? OnEffect, OnAnimationNode;

    public ActionSkillInfo Info { get; private set; } = null!;

    public SkillEffectActionData UnitActionData { get; private set; } = null!;

    public SkillAbort? SkillAbort { get; private set; }

    public bool HasCastEvent { get; private set; }

    public int ID => Info.ID;

    public bool IsEnableToCast => !actionTree.IsRunning;

    /// <summary>A skill that lets its caster move never counts as casting, and cannot be stopped.</summary>
    public bool IsCasting => !Info.CanMoveWhenCasting && actionTree.IsRunning;

    public static ActionSkill Create(ActionSkillInfo info, Node container, IEntity entity)
    {
        var skill = new Node(info.Name, container).Add<ActionSkill>();
        skill.Init(info, entity.AsUnit());
        return skill;
    }

    public void Cast()
    {
        if (actionTree.IsRunning)
            return;
        OnCast?.Invoke(this);
        if (!HasCastEvent)
            OnEffect?.Invoke(0);

        // The watch comes first: a tree can end within Enable, and the end is what takes the watch down.
        SkillAbort?.Start();
        if (actionTree.actionData is null)
            Complete();
        else
            actionTree.Enable();
    }

    public void Stop()
    {
        if (!IsCasting || isStopping)
            return;
        isStopping = true;
        actionTree.Disable();
        isStopping = false;
        End();
    }

    void IDestroy.Destroy() => Node.Destroy();

    protected override void OnStep() => SkillAbort?.Update();

    protected override void OnDisable() => SkillAbort?.Stop();

    private void Init(ActionSkillInfo info, BaseUnit caster)
    {
        Info = info;
        UnitActionData = Node.Add<SkillEffectActionData>();
        UnitActionData.Init(caster, caster, info);
        UnitActionData.ButtonType = caster is PlayerUnit ? BattleButtonType.RoleSkill1 : BattleButtonType.NONE;
        if (info.Data.abortData is { IsBreakable: true } abortData)
            SkillAbort = new SkillAbort(this, abortData);

        actionTree = Node.Add<ActionBehaviorTree>();
        actionTree.OnComplete += Complete;
        actionTree.UnitActionData = UnitActionData;
        actionTree.actionData = info.GameActionData;
        if (GameAction.GetAction<ExcelEffects>(actionTree.actionData) is { } castEvent)
        {
            HasCastEvent = true;
            castEvent.OnEffectStart += ReachCastEvent;
        }
    }

    private void ReachCastEvent()
    {
        OnEffect?.Invoke(0);
        OnAnimationNode?.Invoke(0);
    }

    // The runner reports a run that was cut short as complete too.
    private void Complete()
    {
        if (isStopping || IsGone)
            return;
        SkillAbort?.RunOut();
        OnCastComplete?.Invoke(this);
        End();
    }

    private void End()
    {
        SkillAbort?.Stop();
        OnCastEnd?.Invoke(this);
    }
}
