namespace Tideward.Battles.ActionTree;

/// <summary>
/// Leaves the player a part of the controls during a cast: the stick turns the pilot, takes her across the lanes, or moves the
/// point of aim. A pilot who fights by herself keeps still.
/// </summary>
public sealed class UnitSteered : UnitAction
{
    public bool turns;

    /// <summary>In units a second; with 0 the pilot stays in her lane.</summary>
    public float laneSpeed;

    /// <summary>In units a second; with 0 the point stays.</summary>
    public float aimSpeed;

    private static Vector2 Stick => Battle.instance.playerInput.Stick;

    public override void OnStart() => status = ActionStatus.Running;

    public override ActionStatus OnUpdate()
    {
        if (actionData.Target is PlayerUnit { IsPlayerControlled: true, IsAutobot: false } pilot && Stick != Vector2.Zero)
            Steer(pilot, pilot.BattleTime.GetDeltaTime(false));
        return ActionStatus.Running;
    }

    public override string ToString() => "施放时可操控";

    private void Steer(PlayerUnit pilot, float seconds)
    {
        if (turns && Stick.X != 0)
            pilot.faceDirectionManager.SetDirection(pilot.Position.X + Stick.X, true);
        if (laneSpeed > 0 && Stick.Y != 0)
            pilot.moveManager.Position = pilot.Position + Vector3.UnitZ * MathF.Sign(Stick.Y) * laneSpeed * seconds;
        if (aimSpeed > 0 && actionData.TargetPosition is { } aim)
            actionData.TargetPosition = Battle.LimitPositionInScene(aim + new Vector3(Stick.X, 0, Stick.Y) * aimSpeed * seconds);
    }
}
