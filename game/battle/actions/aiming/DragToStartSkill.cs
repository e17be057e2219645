namespace Tideward.Battles.ActionTree;

/// <summary>
/// Aims a pilot's skill while the player drags from the pilot's icon. The battle stands still and dark from the moment that this
/// is added to the caster until <see cref="End"/>.
/// </summary>
public sealed class DragToStartSkill : Component
{
    private readonly Selection selection = new();
    private BaseUnit caster = null!;
    private RangeData range = null!;
    private Aim? aim;
    private bool playAnimInSelectTarget;
    private bool isCancel;

    /// <summary>
    /// Whoever is under the pointer is meant, wherever on her body it is; else the ground there. Above the ground, where tall
    /// foes reach, it is the closest unit on the screen. A skill for one unit takes the closest within the brackets.
    /// </summary>
    public void ChangePosition(Vector2 touchPosition)
    {
        isCancel = false;
        if (range.attackType == RangeData.AttackType.LockedTarget)
        {
            AimAtUnit(touchPosition);
            return;
        }

        var unit = Battle.Finder
            .GetUnitsOnScreenPosition(touchPosition, out _, caster, range.selectUnitType, true).FirstOrDefault();
        var ground = Battle.GetGroundPositionByScreenPosition(touchPosition);
        if (unit is null && ground == Vector3.Zero)
            unit = Battle.Finder.GetClosestUnitOnScreen(touchPosition, caster, range.selectUnitType);
        if (unit is not null)
            AimAtGround(unit.Position with { Y = Battle.groundY });
        else if (ground != Vector3.Zero)
            AimAtGround(GameTools.GetPositionEnableToMoveInRange(ground, RangeData.AnyHeight));
        else
            isCancel = caster.aiManager.targetPosition is null;
    }

    public void Cancel()
    {
        aim?.Node.Active = false;
        caster.skillArea?.Hide();
        caster.aiManager.targetPosition = caster.aiManager.moveTargetPosition = null;
        selection.Clear();
        isCancel = true;
    }

    /// <summary>Once the battle is bright again, the handler learns whether to cast.</summary>
    public void End(Action<bool>? endHandler)
    {
        aim?.Node.Destroy();
        if (range.IsFullScreen())
            caster.skillArea?.Hide();
        Battle.SetDarkMode(caster, false, default, () => Finish(endHandler), isCancel);
    }

    protected override void OnCreate()
    {
        caster = Node.Get<BaseUnit>()!;
        var skill = caster.skillManager.ActiveSkill!.ActionSkill!.Info;
        range = skill.AttackRangeData!;
        playAnimInSelectTarget = skill.Data.playAnimInSelectTarget;
        Battle.SetDarkMode(
            caster, true, range.selectUnitType, playAnimInSelectTarget ? caster.equipManager.StartSkillSelectMode : null);
        caster.skillArea?.Reset();
    }

    private void AimAtUnit(Vector2 touch)
    {
        aim ??= Game.Load<Template>(BattleCommonResources.Aim.asset)!.Spawn<Aim>();
        aim.Node.Active = true;
        var unit = aim.PointAt(touch, caster, range.selectUnitType);
        selection.Set(unit is null ? [] : [unit]);
        isCancel = unit is null;
        caster.aiManager.skillTargets.Clear();
        selection.CopyTo(caster.aiManager.skillTargets);
    }

    private void AimAtGround(Vector3 point)
    {
        caster.skillArea?.Show();
        var isArea = range.attackType == RangeData.AttackType.ChosenArea;
        var stand = caster.Position;
        if (!isArea && caster.aiManager.isAIEnabled)
        {
            caster.aiManager.moveTargetPosition = stand = StandFor(point);
            caster.skillArea?.SetMoveTarget(stand);
        }

        var bounds = isArea ? range.GetBombBounds(point) : range.GetFaceBounds(stand, point.X - caster.Position.X);
        caster.aiManager.targetPosition = isArea ? point : bounds.Center;
        caster.skillArea?.SetTargetArea(bounds, range);
        using var inside =
            Battle.Finder.GetUnitsOnWorldArea(bounds.Center, bounds.Extents, caster, range.selectUnitType).Lent();
        selection.Set(inside.Items);
    }

    /// <summary>Where a pilot who steers herself walks to have the point in the middle of her range.</summary>
    private Vector3 StandFor(Vector3 point)
    {
        if (range.IsFullScreen())
            return caster.Position;
        if (range.attackType == RangeData.AttackType.LineIgnoringX)
            return point with { X = caster.Position.X };
        var reach = (range.rangeX + range.minRangeX) / 2;
        return point with { X = point.X + (point.X < caster.Position.X ? reach : -reach) };
    }

    private void Finish(Action<bool>? endHandler)
    {
        selection.Clear();
        if (playAnimInSelectTarget)
        {
            var casts = !isCancel && caster.aiManager.moveTargetPosition is null;
            caster.equipManager.EndSkillSelectMode(resetToIdle: !casts);
            caster.skipSkill1Mode = casts;
        }

        Destroy();
        endHandler?.Invoke(!isCancel);
    }
}
