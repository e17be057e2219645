namespace Tideward.Battles.Units;

/// <summary>Holds which way a unit faces, and decides whether it may turn.</summary>
public sealed class FaceDirectionController : BaseUnitController
{
    private FaceDirectionType faceType;
    private float lastChangeTime = float.NegativeInfinity;
    private bool isAnimEnd;

    /// <summary>Left or right, never none.</summary>
    public FaceDirectionType Direction { get; private set; } = FaceDirectionType.Right;

    public int DirectionInt => (int)Direction;

    public void Reset()
    {
        faceType = FaceDirectionType.None;
        isAnimEnd = false;
    }

    public override void OnUnitStart()
    {
        foreach (var weapon in unit.equipManager.AttackFSMs)
        {
            var events = weapon.equip.eventDispatcher;
            if (!events.HasListener(UnitEquipEvent.PLAY_END, NoteAnimationEnd))
                events.AddListener(UnitEquipEvent.PLAY_END, NoteAnimationEnd);
        }
    }

    /// <summary>Turns towards an x coordinate.</summary>
    public bool SetDirection(float x, bool ignoreStateControl = false) =>
        SetFaceDirection((FaceDirectionType)MathF.Sign(x - unit.Position.X), ignoreStateControl);

    /// <summary>None asks for the direction of the move. A unit that is dead or hurting never turns.</summary>
    /// <param name="cdTime">Seconds that must have passed since the last turn.</param>
    public bool SetFaceDirection(FaceDirectionType type, bool ignoreStateControl = false, float cdTime = 0)
    {
        var states = unit.stateManager;
        if (type == faceType || unit.isDead || states[UnitStates.Hurting] || Battle.Time < lastChangeTime + cdTime)
            return false;
        var mayTurn = states[UnitStates.CanTurn] || (states[UnitStates.TurnOnAnimationChange] && isAnimEnd);
        if (!ignoreStateControl && !(mayTurn && states[UnitStates.Controllable]))
            return false;

        faceType = type == FaceDirectionType.None ? (FaceDirectionType)unit.moveManager.moveDirection : type;
        lastChangeTime = Battle.Time;
        isAnimEnd = false;
        if (faceType != FaceDirectionType.None)
        {
            Direction = faceType;
            unit.Node.LocalAngles = new Vector3(0, faceType == FaceDirectionType.Left ? 180 : 0, 0);
        }

        unit.eventDispatcher.DispatchEvent(UnitEvent.TURN_AROUND, unit);
        return true;
    }

    private void NoteAnimationEnd(UnitEquipEvent end) => isAnimEnd = true;
}
