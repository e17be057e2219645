namespace Tideward.Battles.Hud;

/// <summary>
/// The keyboard and the gamepad in a battle. Every key stands on the HUD beside the control that does the same.
/// </summary>
public sealed class KeyControl : Component
{
    private const float SpeedRatio = 2;

    /// <summary>A stick never rests exactly in its middle.</summary>
    internal const float StickDeadZone = 0.3f;

    /// <summary>How far the right stick has to be flicked to mark an enemy.</summary>
    private const float FlickDistance = 0.8f;

    /// <summary>A cut-in takes the controls a moment after its skill was asked for.</summary>
    private const float SecondsBetweenSkills = 0.2f;

    /// <summary>Whoever means to leave a pilot who falls has lost her already, and would leave the one who took over.</summary>
    private const float SecondsToSeeWhoTookOver = 0.6f;

    /// <summary>In the order of the pilots' icons: the controlled pilot first.</summary>
    private static readonly (Key Key, Key Pad, BattleButtonType Button)[] SkillKeys =
    [
        (Key.K, Key.PadR1, BattleButtonType.RoleSkill1),
        (Key.U, Key.PadX, BattleButtonType.Support1),
        (Key.I, Key.PadY, BattleButtonType.Support2),
        (Key.O, Key.PadB, BattleButtonType.ALL),
    ];

    private static readonly Key[] OrderKeys = [Key.Digit1, Key.Digit2, Key.Digit3];
    private static readonly Key[] OrderPads = [Key.PadLeft, Key.PadUp, Key.PadRight];

    [Part(".")] private BattleUI ui = null!;

    /// <summary>
    /// The pilots whose key or disc was struck while a cut-in, a talk or a boss's entrance held the controls, or while they were stunned.
    /// They cast one after the other.
    /// </summary>
    private readonly List<PlayerUnit> called = [];

    private readonly StickAim stickAim = new();

    private readonly Stroke[] skillStrokes = [.. SkillKeys.Select(skill => new Stroke(skill.Key, skill.Pad))];
    private readonly Stroke switchStroke = new(Key.H, Key.PadL1);

    private bool isMoving, isFiring, isFlicked, isSteering, hasOfferedHelm;

    /// <summary>The next pilot takes over as soon as a close-up or a boss's entrance gives the controls back.</summary>
    private bool isSwitchCalled;

    private PlayerUnit? steered;
    private Moment? lastCast, takenOver;
    private Component? awaited;

    protected override void OnStep()
    {
        if (TextField.IsTyping || Battle.instance is not { } battle || !ui.currentGirl.IsAlive())
            return;
        NoteTakeover();
        var isStopped = Battle.PauseHolders.Count > 0;
        Move(battle.playerInput, isStopped);
        Fire(isStopped);

        // A hint stops time until the very key is struck.
        awaited = FloorAbove.Instance.AwaitedControl;
        var isPaused = Clock.Scale == 0 && (awaited is null || Battle.IsTimePaused);
        var isHeard = ui.isUIControle && OLUIRoot.IsEventSventSystemEnabled();
        var isTalk = battle.levelController.IsDialog;
        var isEntrance = ui.bossWarning && !isTalk;

        // B leaves the talk.
        var isWayBack = isTalk && Input.WentDown(Key.PadB);
        for (var i = 0; i < skillStrokes.Length; i++)
        {
            skillStrokes[i].Follow(!isWayBack
                && (isTalk || isEntrance || (isHeard && !isPaused && IsFree(ui.changeButtonManage.iconList[i].skillDisc))));
            if (skillStrokes[i].TakeLetGo())
                ui.UIButtonUpEvent(SkillKeys[i].Button);
        }

        var maySwitch = (isHeard || isEntrance) && (!isPaused || ui.GetChangeRoleState())
            && takenOver is not { RealSecondsAgo: < SecondsToSeeWhoTookOver };
        switchStroke.Follow(maySwitch && IsFree(ui.GetChangeRoleButton()));
        isSwitchCalled |= maySwitch && switchStroke.Ends;
        if (isTalk || isEntrance)
            CallSkills();
        if (!isHeard || stickAim.Step())
            return;

        if (isSwitchCalled && ui.GetMainPanelVisible())
        {
            isSwitchCalled = false;
            ui.UIButtonDownEvent(BattleButtonType.SWITCH_ROLE);
            ui.ChangeToNextRole();
        }

        if (isPaused)
            return;
        if (!isStopped && awaited is null)
            OfferHelm(battle.playerInput);
        CastSkills();
        for (var order = 0; order < OrderKeys.Length; order++)
        {
            if ((Input.WentDown(OrderKeys[order]) || Input.WentDown(OrderPads[order])) && IsFree(ui.GetGroupButton(order)))
                ui.GetGroupButton(order)?.Press();
        }

        if (awaited is null)
            TakeOtherKeys();
        if (!Input.WentDown(Key.P) && !Input.WentDown(Key.PadDown))
            return;
        using var deed = Deed.Begin();
        ui.PauseClick();
    }

    private void NoteTakeover()
    {
        if (steered is { isDead: true } && steered != ui.currentGirl)
            (takenOver, isSwitchCalled) = (Moment.Now, false);
        steered = ui.currentGirl;
    }

    private void TakeOtherKeys()
    {
        MarkTarget();
        if (Input.WentDown(Key.Q) || GamepadControl.GetR2down())
            ui.btn_autoAttack.Press();
        if (Input.WentDown(Key.R) || GamepadControl.GetL2down())
            ui.Reload();
    }

    /// <summary>Whether no hint waits for another control.</summary>
    private bool IsFree(Component? control) => awaited is null || awaited == control;

    private static bool IsDown(Key key) => Input.IsHeld(key) || Input.WentDown(key);

    /// <param name="isStopped">
    /// A page or an alert holds the fight, and has the keys. One that is still held afterwards counts from then on.
    /// </param>
    private void Move(PlayerInput input, bool isStopped)
    {
        var speed = isStopped ? Vector2.Zero : new Vector2(Input.Axis(Key.A, Key.D), Input.Axis(Key.S, Key.W)) * SpeedRatio;
        if (!isStopped && speed == Vector2.Zero && GamepadControl.GetleftAxis() is var stick && stick.Length() > StickDeadZone)
            speed = stick.Normalized() * SpeedRatio;
        if (speed != Vector2.Zero)
        {
            isMoving = true;
            input.DoSetSpeed(speed.X, speed.Y);
            ui.joyStickCtrl.NoteMove(speed);
        }
        else if (isMoving)
        {
            isMoving = false;
            ui.joyStickCtrl.NoteMove(Vector2.Zero);
            input.DoSetSpeed(0, 0);
        }
    }

    /// <summary>Follows the key's state rather than its strokes, so that no stun or pause can swallow one.</summary>
    private void Fire(bool isStopped)
    {
        var held = (IsDown(Key.J) || IsDown(Key.PadA)) && ui.isUIControle && ui.fireButton.IsRunning && (isFiring || !isStopped);
        if (held != isFiring)
            ui.fireButton.HoldByKey(held);
        isFiring = held;
    }

    /// <summary>
    /// A fight begins by itself if the last one has ended so, and she may not know it any more. Whoever still holds a key as she lets
    /// her team fight does.
    /// </summary>
    private void OfferHelm(PlayerInput input)
    {
        var wasSteering = isSteering;
        isSteering = input.Stick != Vector2.Zero || IsDown(Key.J) || IsDown(Key.PadA);
        if (hasOfferedHelm || !Battle.IsAutoFight || !isSteering || wasSteering)
            return;
        hasOfferedHelm = true;
        ui.OfferHelm();
    }

    /// <summary>A flick of the right stick, which otherwise belongs to a weapon that is being aimed.</summary>
    private void MarkTarget()
    {
        if (Input.WentDown(Key.Digit4))
            ui.btn_mark.Press();
        var stick = ui.WeaponDragRole is null ? GamepadControl.GetrihtAxis() : Vector2.Zero;
        if (!isFlicked && stick.Length() > FlickDistance)
            ui.btn_mark.MarkTowards(stick);
        isFlicked = stick.Length() > (isFlicked ? StickDeadZone : FlickDistance);
    }

    private void CastSkills()
    {
        if (awaited is null)
            CastCalled();
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            var (_, pad, button) = SkillKeys[i];
            var icon = ui.changeButtonManage.iconList[i];
            if (!IsFree(icon.skillDisc))
                continue;
            if (skillStrokes[i].Begins)
                ui.UIButtonDownEvent(button);
            if (stickAim.Begin(icon, pad))
            {
                // The stick may still be tilted when the skill has gone.
                isFlicked = true;
                return;
            }

            if (!skillStrokes[i].Ends)
                continue;
            if (icon is { girl: not null, IsCasting: false })
                Ask(icon);
        }
    }

    private void CallSkills()
    {
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            if (skillStrokes[i].Ends)
                Call(ui.changeButtonManage.iconList[i]);
        }
    }

    private bool IsSettling => lastCast is { RealSecondsAgo: < SecondsBetweenSkills };

    private bool Cast(BattleGirlIconManage icon)
    {
        if (IsSettling || !icon.CastAtBestTarget())
            return false;
        lastCast = Moment.Now;
        return true;
    }

    /// <summary>Casts a skill now, or as soon as the controls come back, or the pilot comes to. A refusal is heard.</summary>
    public void Ask(BattleGirlIconManage icon)
    {
        if (!Cast(icon) && !Call(icon))
            InterfaceSound.Play(InterfaceSound.Locked);
    }

    private bool Call(BattleGirlIconManage icon)
    {
        if (!icon.isSkillFull || (ui.CanCastSkill() && !IsSettling && !icon.IsHindered))
            return false;
        if (!called.Contains(icon.girl!))
            called.Add(icon.girl!);
        return true;
    }

    private void CastCalled()
    {
        if (called.Count == 0 || IsSettling || !ui.GetMainPanelVisible())
            return;

        for (var next = 0; next < called.Count; next++)
        {
            var icon = ui.changeButtonManage.GetByPlayerUnit(called[next]);

            // A pilot who is stunned holds up nobody else.
            if (icon is { isSkillFull: true, IsHindered: true })
                continue;
            ui.ResetShowMainPanelTime();
            called.RemoveAt(next);

            // The last enemy may have fallen meanwhile.
            if (icon is { isSkillFull: true })
                Ask(icon);
            return;
        }
    }
}
