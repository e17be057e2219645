namespace Tideward.Battles.Hud;

/// <summary>
/// The attack pad: holding it fires, and sliding sideways turns the pilot. While her weapon is being aimed, it steers the aim.
/// </summary>
public sealed class FireButton : Button, IGripHandler, IDragHandler
{
    private const float MaxRange = 80;
    private const float DeadZone = 30;
    private const float TurnDistance = 37.5f;

    /// <summary>How much of the pointer's movement the knob follows, so that it stays on its pad.</summary>
    private const float KnobTravel = 0.25f;

    [Part("btn_messFireRect")] public Group canvasGroup = null!;

    /// <summary>The real time of the last press; negative until the first.</summary>
    public float prevFireTime = -1;

    /// <summary>The side to which the present press has turned the pilot, or 0.</summary>
    public int dragDirect;

    [Part] private Box btn_messFireRect = null!;
    [Part] private Node light = null!;
    [Part] private IconSwitcher icon = null!;

    private BattleUI hud = null!;
    private bool isButtonDown, thresholdOff, hasAimed;

    /// <summary>The pointer holds the pad, and a key does. She fires until both have let go.</summary>
    private bool isGripped, isKeyHeld;

    private Vector2 prevPos;

    private bool IsAiming => hud.WeaponDragRole is { } pilot && pilot == hud.currentGirl;

    public void Init(BattleUI battleUI) => hud = battleUI;

    /// <summary>Bears the sign of the weapon that it fires.</summary>
    public void SetPilot(PlayerUnit pilot)
    {
        if (pilot.girlCreation.GetWidgetDataByWidgetType(WidgetType.Weapon) is { } weapon)
            icon.SelectIndex = (int)DataTools.GetProfessionTypeByWeaponType(weapon.EquipSubType);
    }

    public bool GetButtonDown() => isButtonDown;

    public void ButtonDown()
    {
        prevFireTime = Clock.RealTime;
        light.Active = isButtonDown = true;
        if (!IsAiming && hud.isUIControle)
            hud.UIButtonDownEvent(BattleButtonType.Attack);
    }

    public void ButtonUp()
    {
        if (!isButtonDown)
            return;
        if (IsAiming && !hasAimed)
            hud.eventDispatcher.DispatchEvent(BattleUIEvent.AUTO_SELECT_DRAG_POSIITON);
        if (IsAiming)
            hud.Send(BattleUIEvent.GIRL_SKILL_RELEASE, girlId: hud.WeaponDragRole!.GirlID);
        light.Active = isButtonDown = hasAimed = false;
        CentreKnob();
        hud.UIButtonUpEvent(BattleButtonType.Attack);
    }

    /// <summary>The key or the gamepad's button that fires has gone down or up.</summary>
    public void HoldByKey(bool isHeld)
    {
        isKeyHeld = isHeld;
        if (isHeld)
            ButtonDown();
        else if (!isGripped)
            ButtonUp();
    }

    public override void OnPress(PointerEvent pointer)
    {
        isGripped = true;
        prevPos = FromMiddle(pointer);
        ButtonDown();
        if (!WeaponDragHandle(prevPos) && prevPos.Length() > MaxRange)
            Turn(prevPos.X);
    }

    public override void OnRelease(PointerEvent pointer)
    {
        isGripped = false;
        if (isKeyHeld)
            CentreKnob();
        else
            ButtonUp();
    }

    public void OnDrag(PointerEvent pointer)
    {
        var point = FromMiddle(pointer);
        if (!isButtonDown || WeaponDragHandle(point))
            return;
        var slide = Math.Clamp(point.X, -MaxRange, MaxRange);
        thresholdOff |= MathF.Abs(slide) >= DeadZone;
        if (thresholdOff)
            btn_messFireRect.At = new Vector2(slide * KnobTravel, 0);
        if (MathF.Abs(slide) >= TurnDistance && slide * pointer.Delta.X > 0 && !pointer.IsSlip)
            Turn(slide);
    }

    /// <summary>A pad that is switched off or hidden while held never hears the release.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        isGripped = false;
        if (hud.IsAlive())
            ButtonUp();
    }

    private void CentreKnob()
    {
        btn_messFireRect.At = Vector2.Zero;
        thresholdOff = false;
        dragDirect = 0;
    }

    private Vector2 FromMiddle(PointerEvent pointer) => Box.ScreenToLocal(pointer.Position) - Box.Rect.Center;

    private bool WeaponDragHandle(Vector2 pos)
    {
        if (!IsAiming)
            return false;
        btn_messFireRect.At = Vector2.Clamp(pos, new(-MaxRange), new(MaxRange)) * KnobTravel;
        hud.eventDispatcher.DispatchEvent(BattleUIEvent.DRAG_SELECT_POS, (pos - prevPos) * new Vector2(0.5f, 1) / MaxRange);
        hasAimed |= pos != prevPos;
        prevPos = pos;
        return true;
    }

    private void Turn(float side)
    {
        dragDirect = side < 0 ? -1 : 1;
        Battle.instance?.playerInput.SetFaceDirection(side, false);
    }
}
