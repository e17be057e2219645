namespace Tideward.Map;

/// <summary>Something that happens on a map. It tells its trigger when it is over.</summary>
public abstract class NavIEvent
{
    /// <summary>Seconds of walking after its trigger has begun.</summary>
    public float laterency;

    protected static NavController Map => NavController.instance!;

    public virtual void Excute(NavEventTrigger trigger)
    {
        Do(trigger);
        trigger.NavEventEnd(this);
    }

    protected virtual void Do(NavEventTrigger trigger) { }
}

/// <summary>A piece comes.</summary>
public sealed class NavEventIAI : NavIEvent
{
    public NavAIInitialData navAIInitialData = new();

    protected override void Do(NavEventTrigger trigger) => Map.InitiateNewAI(navAIInitialData, trigger.Node.Position);
}

/// <summary>An object appears, such as a <see cref="NavBombArea"/> or a <see cref="NavSkill"/>.</summary>
public sealed class NavEventIInstance : NavIEvent
{
    public Template? prefab;
    public PositionIdentifier positionIdentifier = new();

    protected override void Do(NavEventTrigger trigger)
    {
        if (prefab is null || !positionIdentifier.TryGetPoint(trigger.Node, out var place))
            return;
        var thing = prefab.Spawn(Map.Node);
        thing.Position = place;
        thing.Get<NavSkill>()?.DelayRelease();
    }
}

/// <summary>A story is played, while the map stands still.</summary>
public sealed class NavEventIDialog : NavIEvent
{
    public int test;

    /// <summary>Whether it is left out in a stage that has been won, and after the player has come back from a battle.</summary>
    public bool onlyOnce = true;

    public override void Excute(NavEventTrigger trigger)
    {
        if (onlyOnce && HeardScenes.IsOver(Map.stageData, test))
            trigger.NavEventEnd(this);
        else
            Map.Tell(test, then: () => trigger.NavEventEnd(this));
    }
}

/// <summary>Another trigger is set off, ended or muted.</summary>
public sealed class NavEventITriggerOperation : NavIEvent
{
    public string name = "";
    public NavEventOpertion navEventOpertion;

    protected override void Do(NavEventTrigger trigger) => Map.EventTriggerOperatioin(name, navEventOpertion);
}

/// <summary>The camera looks at a place.</summary>
public sealed class NavEventICamera : NavIEvent
{
    public PositionIdentifier positionIdentifier = new();
    public float duration = 0.6f;

    public Ease ease = Ease.InOutSine;

    /// <summary>Half the height of the view; 0 keeps it.</summary>
    public float cameraSize;

    /// <summary>Whether it shows the whole plan with the sea around it.</summary>
    public bool overAll;

    /// <summary>Whether the map stands still while the camera moves.</summary>
    public bool extraPause = true;

    protected override void Do(NavEventTrigger trigger)
    {
        if (Map.stageData.ID != LocalUserStorage.skipStoryBossStageID
            && positionIdentifier.TryGetPoint(trigger.Node, out var place))
            Map.navCameraController.AddCommand(new(place, cameraSize, duration, extraPause, Ease: ease, Overall: overAll));
    }
}

/// <summary>A note for the map's designer.</summary>
public sealed class NavEventIDebug : NavIEvent
{
    public string content = "";

    protected override void Do(NavEventTrigger trigger) => Log.Info(content);
}

/// <summary>A piece goes its round once, while time stands still for everybody else.</summary>
public sealed class NavEventRound : NavIEvent
{
    public string name = "";
    public float seconds = 3;

    protected override void Do(NavEventTrigger trigger) => Map.GetAI(name)?.Rehearse(seconds);
}

/// <summary>The water along an edge of the map rises or falls.</summary>
public sealed class NavEventTide : NavIEvent
{
    public MapEdge edge;

    /// <summary>The share of the map that lies under it then; 0 for none.</summary>
    public float obstacleScale;
    public float duration = 3;

    protected override void Do(NavEventTrigger trigger) =>
        Map.navCameraController.Area.Resize(edge, obstacleScale, duration);
}

/// <summary>Shows an area of a map that has two.</summary>
public sealed class NavEventArea : NavIEvent
{
    /// <summary>0 for the first.</summary>
    public int area;

    protected override void Do(NavEventTrigger trigger)
    {
        if (Map.navCameraController.Area.areaIndex != area)
            Map.navCameraController.ExchangeTotalArea();
    }
}

/// <summary>A squad or a piece is told to do something.</summary>
public sealed class NavEventITargetOperation : NavIEvent
{
    public TargetIdentifier targetIdentifier = new();
    public TargetOperation operation;

    /// <summary>The agent to follow.</summary>
    public TargetIdentifier targetTargetIdentifier = new();

    /// <summary>The place to go to.</summary>
    public PositionIdentifier positionIdentifier = new();

    /// <summary>On or off.</summary>
    public bool b0 = true;

    /// <summary>A row of <see cref="NavBuffData"/>, or the number for its tree.</summary>
    public int i0;

    /// <summary>The message for its tree.</summary>
    public string s0 = "";

    protected override void Do(NavEventTrigger trigger)
    {
        if (!targetIdentifier.TryGetTarget(out var agent))
            return;
        var place = Vector3.Zero;
        if (operation is TargetOperation.MoveToPoint or TargetOperation.ChangePosition
            && !positionIdentifier.TryGetPoint(trigger.Node, out place))
            return;
        switch (operation)
        {
            case TargetOperation.ChangePosition:
                (agent as NavPlayer)?.Stop();
                (agent as NavAI)?.StopNavMove();
                agent.PlaceAt(place);
                break;
            case TargetOperation.AddRemoveBuff when b0:
                agent.BuffContainer.AddNavBuff(i0);
                break;
            case TargetOperation.AddRemoveBuff:
                agent.BuffContainer.RemoveBuff(i0);
                break;
            case TargetOperation.Remove:
                (agent as NavAI)?.navOutcomeType = NavOutcomeType.Invalid;
                agent.RemoveMe();
                break;
            default:
                if (agent is NavPlayer squad)
                    Lead(squad, place);
                else
                    Lead((NavAI)agent);
                break;
        }
    }

    private void Lead(NavPlayer squad, Vector3 place)
    {
        if (operation == TargetOperation.MoveToPoint)
            squad.AddNavTarget(NavTarget.At(place), procedureMove: true);
        else if (operation == TargetOperation.MoveToTarget && targetTargetIdentifier.GetTarget() is NavAI prey)
            squad.AddNavTarget(new(prey.Node.Position, prey), procedureMove: true);
        else if (operation == TargetOperation.BlockInput)
            squad.ProcedureMove = b0;
    }

    private void Lead(NavAI piece)
    {
        if (operation == TargetOperation.MoveToTarget)
            piece.Prey = targetTargetIdentifier.GetTarget();
        else if (operation == TargetOperation.BehaviourTreeOnOff && b0)
            piece.EnableBehavior();
        else if (operation == TargetOperation.BehaviourTreeOnOff)
            piece.DisableBehavior(pause: true);
        else if (operation == TargetOperation.BehaviourTreeIntVariable)
            piece.Set(NavAI.ReferenceVariable, i0);
        else if (operation == TargetOperation.BehaviourTreeMessage)
            piece.Tell(s0);
    }
}

public enum TargetOperation
{
    MoveToPoint,
    MoveToTarget,
    ChangePosition,
    Remove,
    AddRemoveBuff,

    /// <summary>Only for squads: events control it, and the player does not.</summary>
    BlockInput,
    BehaviourTreeOnOff,
    BehaviourTreeIntVariable,
    BehaviourTreeMessage,
}

/// <summary>The map is won or lost.</summary>
public sealed class NavEventFinish : NavIEvent
{
    public bool win = true;

    // The action that waits for the trigger may end the map.
    public override void Excute(NavEventTrigger trigger)
    {
        trigger.NavEventEnd(this);
        if (win)
            Map.Win(MapWinCondition.None);
        else
            Map.Lose(MapFailCondition.None);
    }
}

/// <summary>Time stands still, or continues after a while.</summary>
public sealed class NavEventPause : NavIEvent
{
    public bool pause = true;
    public float delay;

    protected override void Do(NavEventTrigger trigger)
    {
        if (pause)
            Map.SystemPause(nameof(NavEventPause));
        else
            trigger.Run(Resume());
    }

    private IEnumerator<Wait> Resume()
    {
        yield return Wait.Seconds(delay);
        Map.SystemResume(nameof(NavEventPause));
    }
}

/// <summary>The map ignores touches until another event of this kind ends that.</summary>
public sealed class NavEventMuteInput : NavIEvent
{
    public bool mute = true;

    protected override void Do(NavEventTrigger trigger) => Map.muteOperation = mute;
}

/// <summary>Somebody says a few words, and the map does not wait for them.</summary>
public sealed class NavEventWords : NavIEvent
{
    /// <summary>The text's id.</summary>
    public int text;

    protected override void Do(NavEventTrigger trigger) => UGUITools.ShowFloatWords(DataTools.GetLanguageString(text));
}
