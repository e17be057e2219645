namespace Tideward.Battles.ActionTree;

/// <summary>Writes a line to the log, for the developer of a tree.</summary>
public sealed class LogAction : GameAction
{
    /// <summary>0 and 4 write an error, 2 a warning, 3 a plain message.</summary>
    public int logType = 3;
    public string message = "填写消息";

    public override void OnStart()
    {
        if (logType is 0 or 4)
            Log.Error(message);
        else if (logType == 2)
            Log.Warn(message);
        else if (logType == 3)
            Log.Info(message);
    }

    public override string ToString() => "输出消息";
}

/// <summary>Ends the whole run.</summary>
public sealed class StopBehavior : GameAction
{
    public override void OnStart() => owner.Stop();

    public override string ToString() => "终止运行";
}

/// <summary>Succeeds at once.</summary>
public sealed class ReturnSuccess : GameAction
{
    public override void OnStart() => status = ActionStatus.Success;
}

/// <summary>Fails at once.</summary>
public sealed class ReturnFailure : GameAction
{
    public override void OnStart() => status = ActionStatus.Failure;
}

/// <summary>What a tree tells the listeners of its runner.</summary>
public sealed record GameActionEvent(string Type);

/// <summary>Sends a <see cref="GameActionEvent"/> to the listeners of its runner.</summary>
public sealed class DispatchActionEvent : GameAction
{
    public string eventType = "输入事件类型";

    public override void OnStart() => owner.eventProxy.DispatchEvent(new(eventType), new GameActionEvent(eventType));
}
