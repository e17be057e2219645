namespace Tideward.Battles.Units;

// When the field is clear, the squad closes up in a line, and the line then moves on to the next wave.
public partial class PlayerManager
{
    private const float ClosingUpSeconds = 0.3f;

    /// <summary>How far behind a line at which the stage waits the pilots stop, so that nobody stands on it.</summary>
    internal const float PastTheTrigger = 5;

    private const float LineLead = 0.5f;

    /// <summary>On the march they keep this share of the distances they started at.</summary>
    private const float Closeness = 0.6f;

    private PlayerFormationState formationState;
    private float formatX;
    private float formatTime;

    private enum PlayerFormationState
    {
        None,
        Formating,
        GoAhead,
    }

    /// <summary>Where a pilot started, relative to the one whom the player steers.</summary>
    public Vector3 GetGroupOffest(PlayerUnit unit) => StartOf(unit) - StartOf(currentPlayer!);

    /// <summary>Where a pilot started, relative to the rear of the squad.</summary>
    public Vector3 GetSceneEndGroupOffest(PlayerUnit unit) =>
        StartOf(unit) - Vector3.UnitX * positionCreator.GetPositionEdgeX().X;

    /// <summary>A pilot's place in the line. The first pilot who asks makes the squad close up.</summary>
    public Vector3 GetSceneFomationPosition(PlayerUnit unit)
    {
        if (formationState == PlayerFormationState.None)
        {
            formationState = PlayerFormationState.Formating;
            formatX = PlayerList.Where(pilot => !pilot.isDead).Select(pilot => pilot.Position.X).Append(0).Max();
        }

        var offset = GetSceneEndGroupOffest(unit);
        return new(formatX + LineLead + Closeness * offset.X, Battle.groundY, offset.Z);
    }

    private Vector3 StartOf(PlayerUnit unit) => positionCreator.GetStartPositionByGirlID(unit.UniqueIndex);

    private void UpdateFormatX()
    {
        if (currentPlayer is null || !Battle.IsOutBattle)
        {
            formationState = PlayerFormationState.None;
            formatTime = 0;
            return;
        }

        formatTime += Clock.Delta;
        if (formationState == PlayerFormationState.GoAhead)
            formatX = MathF.Max(formatX, MarchGoal(currentPlayer));
        else if (formationState == PlayerFormationState.Formating && HasClosedUp())
            formationState = PlayerFormationState.GoAhead;
    }

    private static bool HasArrived(PlayerUnit pilot) =>
        pilot.isDead || !pilot.IsAutobot || (pilot.stateManager[UnitStates.CanMove] && !pilot.moveManager.IsMoving);

    private static float MarchGoal(PlayerUnit leader) =>
        Level.NextLine + PastTheTrigger ?? MathF.Min(leader.Position.X, Battle.GetSceneLimit(0).Y);

    private bool HasClosedUp() => formatTime > ClosingUpSeconds && PlayerList.TrueForAll(HasArrived);
}
