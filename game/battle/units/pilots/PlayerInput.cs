namespace Tideward.Battles.Units;

/// <summary>Turns stick and buttons into the steps and shots of the pilot whom the player steers.</summary>
public sealed class PlayerInput : Component
{
    /// <summary>What <see cref="eventDispatcher"/> sends on: the button alone, under the names of the HUD's own events.</summary>
    public static readonly EventName<BattleButtonType>
        PRESSED = new(BattleUIEvent.PRESS_BUTTON), RELEASED = new(BattleUIEvent.RELEASE_BUTTON);

    /// <summary>A button counts as held this much longer, so that quick taps fire like one long press.</summary>
    private const float ReleaseDelay = 0.1f;

    /// <summary>The presses and releases that reached a pilot are sent on here.</summary>
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    private readonly HashSet<BattleButtonType> held = [];
    private readonly Dictionary<BattleButtonType, Routine> releases = [];
    private JoyFollowCtrl disc = null!;
    private bool isFiring;

    public PlayerUnit? Unit
    {
        get;
        set
        {
            field?.moveManager.faceToMoveTarget = false;
            field = value;
            CheckTurnable();
        }
    }

    /// <summary>The way in which the player holds stick or keys, whether or not the pilot can follow it.</summary>
    public Vector2 Stick { get; private set; }

    public bool isRoleInControl => Unit is { IsAutobot: false, isInControl: true } && BattleUI.IsUIControle() && Clock.Scale != 0;

    public bool IsButtonDown(BattleButtonType button) => held.Contains(button);

    /// <summary>While the pilot fires she walks without turning, so that she can back away from what she shoots at.</summary>
    public void DoSetSpeed(float x, float y)
    {
        Stick = new Vector2(x, y).Normalized();
        if (Unit is not { IsAutobot: false } || !(isRoleInControl || Stick == Vector2.Zero))
            return;
        Unit.moveFSM.speed = new Vector2(x, y);

        // Letting go counts even while time stands, or the pilot would walk off when it goes on.
        if (Stick == Vector2.Zero)
            Unit.moveManager.StopMove();
        if (x != 0 && Unit.moveManager.faceToMoveTarget && !Unit.stateManager[UnitStates.NoTurnOnMove])
            SetFaceDirection(x, ignoreStateControl: false);
    }

    public void SetFaceDirection(FaceDirectionType type, bool ignoreStateControl) =>
        Unit?.faceDirectionManager.SetFaceDirection(type, ignoreStateControl);

    public void SetFaceDirection(float x, bool ignoreStateControl) =>
        SetFaceDirection(x < 0 ? FaceDirectionType.Left : FaceDirectionType.Right, ignoreStateControl);

    /// <summary>
    /// A pilot who walks out of a fight has her back to it. With no enemy in reach before her, she turns to the nearest.
    /// </summary>
    public void FaceTheFight()
    {
        if (Unit?.equipManager.weapon?.equipInfo.AttackRangeData is not { } range)
            return;
        var nearest = float.MaxValue;
        foreach (var enemy in Battle.instance.unitManager.enemys)
        {
            if (enemy.isDead)
                continue;
            var ahead = (enemy.Position.X - Unit.Position.X) * (int)Unit.Direction;
            if (ahead >= 0 && ahead <= range.rangeX)
                return;
            if (MathF.Abs(ahead) < MathF.Abs(nearest))
                nearest = ahead;
        }

        if (nearest < 0)
            SetFaceDirection(-(int)Unit.Direction, ignoreStateControl: false);
    }

    /// <summary>Lets go of everything, when control is taken from the player.</summary>
    public void Reset()
    {
        held.Clear();
        DoSetSpeed(0, 0);
        CheckTurnable();
    }

    protected override void OnStart()
    {
        var page = Battle.instance.battleUI;
        page.eventDispatcher.AddListener(BattleUIEvent.PRESS_BUTTON, PressButtonHandler);
        page.eventDispatcher.AddListener(BattleUIEvent.RELEASE_BUTTON, ReleaseButtonHandler);
        disc = page.joyStickCtrl;
        disc.SetDir += way => DoSetSpeed(way.X, way.Y);
    }

    protected override void OnStep()
    {
        if (Unit is not { IsPlayerControlled: true, IsAutobot: false })
        {
            isFiring = false;
            return;
        }

        // The disc speaks up only when the pointer moves. Meanwhile the pilot may have changed, or her control come back.
        if (disc.Direction != Vector2.Zero)
            DoSetSpeed(disc.Direction.X, disc.Direction.Y);
        // A trigger that was pulled while she could not act counts from now on.
        var fires = isRoleInControl && IsButtonDown(BattleButtonType.Attack);
        if (fires && !isFiring)
            FaceTheFight();
        isFiring = fires;
        foreach (var machine in Unit.equipManager.equipFSMs)
        {
            var isTriggerDown = machine.GetBool(EquipParameterName.Fire);
            if (fires && !isTriggerDown)
                machine.Fire();
            else if (!fires && isTriggerDown)
                machine.StopFire();
        }
    }

    private void CheckTurnable() => Unit?.moveManager.faceToMoveTarget = !IsButtonDown(BattleButtonType.Attack);

    private void PressButtonHandler(BattleUIEvent press)
    {
        releases.GetValueOrDefault(press.buttonType)?.Stop();
        held.Add(press.buttonType);
        CheckTurnable();
        if (isRoleInControl)
            eventDispatcher.DispatchEvent(PRESSED, press.buttonType);
    }

    private void ReleaseButtonHandler(BattleUIEvent release) => releases[release.buttonType] = Run(Release(release.buttonType));

    private IEnumerator<Wait> Release(BattleButtonType button)
    {
        // These weapons shoot when the button is let go, and must not be late.
        if (Unit?.equipManager.weapon?.equipInfo.EquipSubType is not (EquipSubType.SniperWeapon or EquipSubType.LauncherWeapon))
            yield return Wait.Seconds(ReleaseDelay);
        held.Remove(button);
        eventDispatcher.DispatchEvent(RELEASED, button);
        yield return Wait.Frame;
        CheckTurnable();
    }
}
