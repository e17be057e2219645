namespace Tideward.Battles.ActionTree;

/// <summary>
/// Lets the player lay the shots of the caster's weapon on the ground for as long as she holds the trigger: with the fire pad, by
/// pointing at the field while she holds the key, or with the right stick. What she has chosen holds for the next pulls, too, as
/// long as an enemy stands there. Otherwise the sign stays on the unit that a tap would hit.
/// </summary>
public sealed class DragToBomb : UnitAction
{
    /// <summary>Units of the field for the whole travel of the fire pad, and for a second of a stick's.</summary>
    private const float PadReach = 40, StickSpeed = 45;

    private const float StickDeadZone = 0.3f;

    /// <summary>A mouse that has not moved for this long does not count as pointing.</summary>
    private const float PointingSeconds = 4;

    /// <summary>Pixels that a mouse may be nudged on the desk without pointing.</summary>
    private const float Nudge = 20;

    /// <summary>A blind shot never falls at the caster's feet.</summary>
    private const float NearestBlindShot = 30;

    private const float HangingLine = 9;
    private const float PulseRate = 10;
    private const string LineTemplate = "ParabolaLine2";

    public LineType lifeType = LineType.Parabola;

    private readonly Selection selection = new();
    private BaseShootFSM weapon = null!;
    private RangeData range = null!;
    private BulletVaryingSpeedLockMoveData? lob;
    private DragOnGroundObject? sign;
    private LineDrawer? line;
    private Vector2 pointer, pointerAtRest;
    private Moment? pointed;
    private bool isAimed;

    /// <summary>How the path of the shot is drawn.</summary>
    public enum LineType
    {
        /// <summary>A line that hangs over the point.</summary>
        None,
        Parabola,
        Straight,
    }

    private BaseUnit Caster => actionData.Caster;

    /// <summary>A weapon's own aim must not take the skills from a pilot who fires all the time.</summary>
    private bool ForbidsSkills => actionData.ButtonType != BattleButtonType.Attack;

    private Vector3 CenterPos =>
        Caster.Position + Vector3.UnitX * MathF.Max(NearestBlindShot, range.rangeX / 2) * (int)Caster.Direction;

    private Action<Vector2> Steer => field ??= step => Move(new Vector3(step.X, 0, step.Y) * PadReach);
    private Action<BattleUIEvent> Release => field ??= _ => status = ActionStatus.Success;

    public override void OnStart()
    {
        status = ActionStatus.Failure;
        if (Caster.equipManager.weapon is not { FSM: BaseShootFSM machine, equipInfo.AttackRangeData: { } reach })
        {
            Log.Error($"{Caster} has no weapon that {this} could aim.");
            return;
        }

        status = ActionStatus.Running;
        (weapon, range) = (machine, reach);
        lob = weapon.equip.equipInfo.Arm?.GetBulletData()?.bulletMoveComponentData as BulletVaryingSpeedLockMoveData;
        isAimed = false;
        pointer = pointerAtRest = Input.Pointer;
        pointed = null;
        if (ForbidsSkills)
            Caster.skillManager.EnableToCastSkill = false;
        var hud = Battle.instance.battleUI;
        hud.WeaponDragRole = Caster as PlayerUnit;
        hud.eventDispatcher.AddListener(BattleUIEvent.DRAG_SELECT_POS, Steer);
        hud.eventDispatcher.AddListener(BattleUIEvent.GIRL_SKILL_RELEASE, Release);
        ShowSign();
        Place(Remembered() ?? TapPoint() ?? CenterPos);
        DrawLine();
    }

    public override ActionStatus OnUpdate()
    {
        if (status != ActionStatus.Running)
            return status;

        PointOrPush();
        Place((isAimed ? null : Remembered() ?? TapPoint()) ?? actionData.TargetPosition ?? CenterPos);
        DrawLine();
        Select();
        actionData.Input?.SetFaceDirection(sign!.Position.X - Caster.Position.X, false);
        return status;
    }

    public override void OnEnd()
    {
        if (sign is null)
            return;

        selection.Clear();
        if (ForbidsSkills)
            Caster.skillManager.EnableToCastSkill = true;
        var hud = Battle.instance.battleUI;
        hud.WeaponDragRole = null;
        hud.eventDispatcher.RemoveListener(BattleUIEvent.DRAG_SELECT_POS, Steer);
        hud.eventDispatcher.RemoveListener(BattleUIEvent.GIRL_SKILL_RELEASE, Release);
        if (isAimed)
            actionData.LastTargetPosition = actionData.TargetPosition;
        actionData.TargetPosition = null;
        Game.Despawn(sign.Node);
        line?.Node.Destroy();
        sign = null;
        line = null;
    }

    public override string ToString() => "拖拽选择场景位置";

    private void ShowSign()
    {
        sign = Game.instance.resourcePool.Spawn(BattleCommonResources.AimArea.asset)!.Get<DragOnGroundObject>()!;
        sign.Node.SetParent(EffectManager.Instance.Node, keepWorld: false);
        sign.Node.LocalScale = new Vector3(2 * MathF.Max(1, range.bombX));
        (sign.Visible, sign.IsDrag) = (true, false);
        sign.Node.Get<AccumulateArea>()!.Reset(weapon);
        line = Game.Load<Template>(LineTemplate)!.Spawn<LineDrawer>(EffectManager.Instance.Node);
    }

    private void PointOrPush()
    {
        var points = IsPointing();
        if (points)
            actionData.TargetPosition = sign!.Position;
        else if (GamepadControl.GetrihtAxis() is var stick && stick.Length() > StickDeadZone)
            Move(new Vector3(stick.X, 0, stick.Y) * StickSpeed * Clock.Delta);
        else if (sign!.IsDrag)
            isAimed = false;
        isAimed |= points;
        sign!.IsDrag = points;
    }

    private bool IsPointing()
    {
        if (Input.PointerHeld || pointed is { RealSecondsAgo: >= PointingSeconds })
            (pointed, pointerAtRest) = (null, Input.Pointer);
        else if (Input.Pointer != pointer && (pointed is not null || Vector2.Distance(Input.Pointer, pointerAtRest) > Nudge))
            pointed = Moment.Now;
        pointer = Input.Pointer;
        return pointed is not null;
    }

    private void Move(Vector3 step)
    {
        isAimed = true;
        Place((actionData.TargetPosition ?? CenterPos) + step);
    }

    private void Place(Vector3 point)
    {
        var (stand, reach) = (Caster.Position, new Vector3(range.rangeX, float.MaxValue, range.rangeZ));
        point = Vector3.Clamp(point, stand - reach, stand + reach) with { Y = Battle.groundY };
        point = GameTools.GetPositionEnableToMoveInRange(point, RangeData.AnyHeight);
        actionData.TargetPosition = weapon.PositionLocked = sign!.Position = point;
    }

    private Vector3? TapPoint() => Battle.Finder.GetClosestUnitOnZ(
        Caster, range.rangeX, range.minRangeX, 2 * range.rangeZ, range.selectUnitType, Caster.aiManager.target)?.Position;

    /// <summary>The point chosen by hand. It is forgotten once it is out of the picture, or nobody is left there.</summary>
    private Vector3? Remembered()
    {
        if (actionData.LastTargetPosition is not { } last)
            return null;
        var edge = GameTools.GetCameraEdgeX(Battle.SceneCamera, Caster.Position);
        using var hit = HitAt(last);
        if (last.X < edge.X || last.X > edge.Y || hit.Items.Count == 0)
            actionData.LastTargetPosition = null;
        return actionData.LastTargetPosition;
    }

    private LentList<BaseUnit> HitAt(Vector3 point) => Battle.Finder.GetUnitsOnWorldArea(
        point, new Vector3(range.bombX, 0, range.bombZ), actionData.Target, range.selectUnitType).Lent();

    private void Select()
    {
        using var hit = HitAt(sign!.Position);
        selection.Set(hit.Items);
    }

    private void DrawLine()
    {
        var point = sign!.Position;
        var muzzle = Caster.equipManager.GetBone(BulletCreator.FIRE_NAME + "1", showErrorLog: false)?.WorldPosition
            ?? Caster.Position;
        var waits = weapon.equip.equipInfo.Arm is { releaseToAttack: true };
        var alpha = waits ? 0.75f + 0.25f * MathF.Sin(PulseRate * Clock.TimeWithin(MathF.Tau / PulseRate)) : 1;
        var charge = Maths.Clamp01(weapon.AccumulatingFillRatio);
        if (lifeType == LineType.Parabola && lob is not null)
            GameTools.DrawParabola(muzzle, point, lob.acceleration, lob.FlightSeconds, charge, alpha, line!);
        else
            GameTools.DrawStraightLine(
                lifeType == LineType.None ? point + Vector3.UnitY * HangingLine : muzzle, point, charge, alpha, line!);
    }
}
