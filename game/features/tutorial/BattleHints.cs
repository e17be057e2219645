using static Tideward.Battles.Flow.StagePartData.BattleGuide;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Tutorial;

/// <summary>The hints that a stage's script asks for.</summary>
public static class BattleHints
{
    /// <summary>How long time stands still for a text that needs no action.</summary>
    private const float AdviceSeconds = 12;

    private const float ReadingSeconds = 3;

    private const float SkillDragLength = 200, TurnDragLength = 100;

    /// <summary>An enemy so near is in the picture, wherever the pilot stands in it.</summary>
    private const float BehindDistance = 24;

    /// <summary>In shares of the picture's width.</summary>
    private const float EdgeOfView = 0.08f;

    /// <summary>
    /// Advice about marked ground waits until there is some to see and the player is the one to walk, advice to cast or to aim
    /// until the pilot could and no blow is about to fall, and advice to turn until somebody comes from behind. None stops a skill.
    /// </summary>
    public static bool IsTimely(StagePartData.BattleGuide node) => node.guideType switch
    {
        GuidepType.Dodge => Battle.instance.levelController.enemySkillAreas.Count > 0
            && Battle.instance.battleUI.joyStickCtrl.Node.ActiveInTree,
        GuidepType.Skill => Battle.instance.battleUI.changeButtonManage.GetByGirlId(NumberOf(node))?.girl is not { } pilot
            || IsFreeToCast(pilot),
        GuidepType.SkillDrag => WhoAims(Battle.instance.battleUI, NumberOf(node)) is not { } pilot
            || (IsFreeToCast(pilot) && IsInView(BestTargetOf(pilot)!) && Battle.instance.levelController.enemySkillAreas.Count == 0),
        GuidepType.MainWeaponDragLeft => HasFoeBehind(FaceDirectionType.Left),
        GuidepType.MainWeaponDragRight => HasFoeBehind(FaceDirectionType.Right),
        _ => true,
    };

    /// <summary>Null when the pilot whom the step names is not in the battle.</summary>
    public static GuideCommand? CreatTempGuide(StagePartData.BattleGuide node)
    {
        var hud = Battle.instance.battleUI;
        var level = Battle.instance.levelController;
        var number = NumberOf(node);
        var cmd = node.guideType switch
        {
            GuidepType.Joystick => ByHand(hud.joyStickCtrl, () => hud.joyStickCtrl.firstMoveTime < 0, Direction.Right),
            GuidepType.MainWeapon => FireHint(hud.fireButton),
            GuidepType.Skill => SkillHint(hud, number),
            GuidepType.SkillDrag => AimHint(hud, number),
            GuidepType.MainWeaponDragLeft => TurnHint(hud.fireButton, -1),
            GuidepType.MainWeaponDragRight => TurnHint(hud.fireButton, 1),
            GuidepType.StartSwitch => SwitchHint(hud),
            GuidepType.ChooseSwitchTarget => Pointing(hud.changeButtonManage.GetByGirlId(number), hud.GetChangeRoleState),
            GuidepType.QueueButton => OrderHint(hud, number),
            GuidepType.Dodge => DodgeHint(hud.joyStickCtrl),
            _ => null,
        };
        if (cmd is null)
            return null;

        var condition = cmd.condition!;
        cmd.condition = () => !level.IsOver && condition();
        (cmd.text, cmd.padText) = (Read(node.text), Read(node.padText));

        // A key hands over the next pilot at once, as a gamepad does, and leaves nobody to choose.
        if (node.guideType == GuidepType.ChooseSwitchTarget && !hud.GetChangeRoleState() && cmd.padText.Length > 0)
            cmd.text = cmd.padText;
        cmd.icon = SpeakerNow();
        cmd.audio = node.audio;
        cmd.stopTime = node.stopTime;
        cmd.readingSeconds = ReadingSeconds;
        return cmd;

        static string Read(string words) =>
            int.TryParse(words, out var id) && LanguageTools.GetTextByID(id) is [_, ..] text ? text : words;
    }

    /// <summary>Somebody else speaks while Mio lies on the ground.</summary>
    private static string SpeakerNow()
    {
        static string? NameOf(PlayerUnit? pilot) => DatasManager.TryGet1<DialogRoleInfoData>(pilot?.GirlID ?? 0)?.latinName;

        var isDown = Battle.instance.unitManager.players.Exists(pilot => pilot.isDead && NameOf(pilot) == GuideCommand.Mio);
        return (isDown ? NameOf(Battle.CurrentPlayer) : null) ?? GuideCommand.Mio;
    }

    private static GuideCommand Pointing(Component? control, Func<bool> condition, Direction side = Direction.Right) =>
        new()
        {
            target = () => control?.Node,
            control = control,
            condition = condition,
            direction = side,
            blockRaycast = true,
        };

    /// <summary>A hint for a control that the automatic fight puts away. Whoever had that on has it again afterwards.</summary>
    private static GuideCommand ByHand(Component control, Func<bool> condition, Direction side = Direction.Top)
    {
        var cmd = Pointing(control, condition, side);
        if (Battle.IsAutoFight)
            cmd.end = () => SetAutoFight(true);
        SetAutoFight(false);
        return cmd;
    }

    private static void SetAutoFight(bool on)
    {
        Battle.IsAutoFight = on;
        Game.battle?.unitManager.SetAutoFight(on);
        Game.battle?.battleUI.SetAutoFigth(on, reset: true);
    }

    private static GuideCommand Dragging(this GuideCommand cmd, Vector2 way)
    {
        cmd.skinType = SkinType.Drag;
        cmd.dragOffest = way;
        return cmd;
    }

    /// <summary>
    /// A player who is already firing is not stopped to be shown how. She may have run past the enemy of whom it speaks, and can't turn
    /// while time stands still.
    /// </summary>
    private static GuideCommand FireHint(FireButton pad)
    {
        Battle.instance.playerInput.FaceTheFight();
        pad.prevFireTime = -1;
        return ByHand(pad, () => pad.prevFireTime < 0 && !pad.GetButtonDown(), Direction.Left);
    }

    /// <summary>A pilot who does not fire turns as she steers, so keys and stick count too.</summary>
    private static GuideCommand TurnHint(FireButton pad, int side)
    {
        pad.dragDirect = 0;
        var input = Battle.instance.playerInput;
        return ByHand(pad, () => pad.dragDirect != side && (pad.GetButtonDown() || input.Stick.X * side <= 0))
            .Dragging(new Vector2(side * TurnDragLength, 0)).ForAWhile();
    }

    /// <summary>Whoever casts turns to her target.</summary>
    private static bool HasFoeBehind(FaceDirectionType side)
    {
        if (Battle.CurrentPlayer is not { isDead: false } pilot || pilot.Direction == side || SkillManager.staticActiveSkill is not null)
            return false;
        foreach (var foe in Battle.instance.unitManager.enemys)
        {
            if (!foe.isDead && (foe.Position.X - pilot.Position.X) * (int)side is > 0 and < BehindDistance)
                return true;
        }

        return false;
    }

    /// <summary>
    /// It also ends when the pilot cannot cast, or has to walk into range first: while time stands still, that would never change.
    /// </summary>
    private static GuideCommand? SkillHint(BattleUI hud, int pilotId)
    {
        if (hud.changeButtonManage.GetByGirlId(pilotId) is not { girl: { skillManager.ActiveSkill: { } skill } pilot } icon)
            return null;
        skill.PowerRatio = 1;
        hud.ResetShowMainPanelTime();
        return ByHand(icon.skillDisc, side: Direction.Left, condition: () =>
            icon.girl == pilot && icon.canSkill && IsFreeToCast(pilot));
    }

    private static bool IsFreeToCast(PlayerUnit pilot) =>
        pilot.skillManager.EnableToCastSkill && SkillManager.staticActiveSkill is null && !pilot.aiManager.needToCastActiveSkill
        && BestTargetOf(pilot) is not null;

    private static BaseUnit? BestTargetOf(PlayerUnit pilot) =>
        pilot.aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: true);

    private static bool IsInView(BaseUnit unit) =>
        unit.PointOnScreen.X / Screen.Width is > EdgeOfView and < 1 - EdgeOfView;

    private static int NumberOf(StagePartData.BattleGuide node) => int.TryParse(node.param, out var number) ? number : 0;

    /// <summary>The hand leads to the best target, since an aim released anywhere else casts nothing.</summary>
    private static GuideCommand? AimHint(BattleUI hud, int pilotId)
    {
        if (WhoAims(hud, pilotId) is not { } pilot || BestTargetOf(pilot) is not { } foe)
            return null;
        var cmd = SkillHint(hud, pilot.GirlID)?.Dragging(new Vector2(0, SkillDragLength));
        cmd?.dragGoal = () => foe.IsAlive() ? foe.PointOnScreen : null;
        return cmd?.ForAWhile();
    }

    /// <summary>Without a name the first pilot whose skill is meant for one place or one enemy, the steered one before all.</summary>
    private static PlayerUnit? WhoAims(BattleUI hud, int pilotId) => pilotId != 0
        ? hud.changeButtonManage.GetByGirlId(pilotId)?.girl
        : Array.Find(hud.changeButtonManage.iconList, static icon => icon.girl is { isDead: false } pilot
            && pilot.skillManager.ActiveSkill?.ActionSkill?.Info.AttackRangeData?.NeedSelectTarget() == true)?.girl;

    /// <summary>The key switches at once, without the choice that the button opens.</summary>
    private static GuideCommand SwitchHint(BattleUI hud)
    {
        var first = hud.currentGirl;
        var team = Battle.instance.unitManager.playerManager;
        return Pointing(hud.GetChangeRoleButton(), () =>
            hud.currentGirl == first && !hud.GetChangeRoleState() && team.AlivePlayerNum > 1);
    }

    /// <summary>Nobody is asked for an order that stands already. The page of a lost battle may have given it.</summary>
    private static GuideCommand OrderHint(BattleUI hud, int order)
    {
        hud.orders.hasChosen = BattleUI.groupMode == order + 1;
        return Advice(hud.GetGroupButton(order), () => !hud.orders.hasChosen, Direction.Buttom);
    }

    /// <summary>
    /// The ground is marked for less time than its words take to read, so the blow waits for the player's next step.
    /// </summary>
    private static GuideCommand DodgeHint(JoyFollowCtrl stick)
    {
        stick.firstMoveTime = -1;
        var cmd = Advice(stick, () => stick.firstMoveTime < 0, Direction.Right);
        cmd.blackScreen = false;
        return cmd;
    }

    /// <summary>If the player has nothing to do because the fight is automatic, it goes on after some time for reading.</summary>
    private static GuideCommand Advice(Component? control, Func<bool> condition, Direction side) =>
        Pointing(control, condition, side).ForAWhile();

    private static GuideCommand ForAWhile(this GuideCommand cmd)
    {
        cmd.patience = AdviceSeconds;
        return cmd;
    }
}
