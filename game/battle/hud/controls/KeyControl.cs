namespace Tideward.Battles.Hud;

/// <summary>The keyboard in a battle. Every key stands on the HUD beside the control that does the same.</summary>
public sealed class KeyControl : Component
{
    private const float SpeedRatio = 2;

    /// <summary>In the order of the pilots' icons: the controlled pilot first.</summary>
    private static readonly (Key Key, BattleButtonType Button)[] SkillKeys =
    [
        (Key.K, BattleButtonType.RoleSkill1),
        (Key.U, BattleButtonType.Support1),
        (Key.I, BattleButtonType.Support2),
        (Key.O, BattleButtonType.ALL),
    ];

    private static readonly Key[] OrderKeys = [Key.Digit1, Key.Digit2, Key.Digit3];

    [Part(".")] private BattleUI ui = null!;
    private bool isMoving, isFiring;

    protected override void OnStep()
    {
        if (Battle.instance is not { } battle || !ui.currentGirl.IsAlive())
            return;
        Move(battle.playerInput, ui.currentGirl);
        Fire();
        if (!ui.isUIControle || !OLUIRoot.IsEventSventSystemEnabled())
            return;

        // A hint stops time until the very key is struck.
        var isPaused = Clock.Scale == 0 && (GuideManager.instance is not { hasTempGuide: true } || Battle.IsTimePaused);
        if (Input.WentUp(Key.H) && (!isPaused || ui.GetChangeRoleState()))
        {
            ui.UIButtonDownEvent(BattleButtonType.SWITCH_ROLE);
            ui.ChangeToNextRole();
        }
        if (isPaused)
            return;
        CastSkills();
        for (var order = 0; order < OrderKeys.Length; order++)
        {
            if (Input.WentDown(OrderKeys[order]))
                ui.GetGroupButton(order)?.Press();
        }
        if (Input.WentDown(Key.R))
            ui.Reload();
        if (Input.WentDown(Key.P))
            ui.PauseClick();
    }

    private static float Axis(Key lesser, Key greater) => Input.IsHeld(greater) ? 1 : Input.IsHeld(lesser) ? -1 : 0;

    private void Move(PlayerInput input, PlayerUnit player)
    {
        var speed = new Vector2(Axis(Key.A, Key.D), -Axis(Key.W, Key.S)) * SpeedRatio;
        if (speed != Vector2.Zero)
        {
            isMoving = true;
            input.DoSetSpeed(speed.X, speed.Y);
            ui.joyStickCtrl.NoteMove();
        }
        else if (isMoving)
        {
            isMoving = false;
            input.DoSetSpeed(0, 0);
            player.moveManager.StopMove(false);
        }
    }

    /// <summary>Follows the key's state rather than its strokes, so that no stun or pause can swallow one.</summary>
    private void Fire()
    {
        var held = (Input.IsHeld(Key.J) || Input.WentDown(Key.J)) && ui.isUIControle && ui.fireButton.IsRunning;
        if (held && !isFiring)
            ui.fireButton.ButtonDown();
        else if (isFiring && !held)
            ui.fireButton.ButtonUp();
        isFiring = held;
    }

    private void CastSkills()
    {
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            var (key, button) = SkillKeys[i];
            if (Input.WentDown(key))
                ui.UIButtonDownEvent(button);
            if (!Input.WentUp(key))
                continue;
            ui.changeButtonManage.iconList[i].CastAtBestTarget();
            ui.UIButtonUpEvent(button);
        }
    }
}
