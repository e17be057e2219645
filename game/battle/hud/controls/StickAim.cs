namespace Tideward.Battles.Hud;

/// <summary>
/// Aims a skill with the right stick for as long as its button on the gamepad is held, as a drag out of its disc does. Letting
/// the button go casts, and pressing the cross down calls it off. The battle stands still meanwhile. A thumb hardly ever stops
/// right on a unit, so a skill for one unit takes the one closest to the point.
/// </summary>
internal sealed class StickAim
{
    private const float DeadZone = 0.3f;

    /// <summary>Heights of the picture that the point travels in a second.</summary>
    private const float Speed = 0.9f;

    private BattleGirlIconManage? icon;
    private Key button;
    private Vector2 point;
    private RangeData.SelectUnitType? wantedUnit;

    /// <summary>The aim starts at the unit that a mere press would hit.</summary>
    public bool Begin(BattleGirlIconManage pilot, Key held)
    {
        if (!Input.IsHeld(held) || GamepadControl.GetrihtAxis().Length() < DeadZone || !pilot.CanAim)
            return false;
        var caster = pilot.girl!;
        var first = caster.aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: true) ?? caster;
        var range = caster.skillManager.ActiveSkill?.ActionSkill?.Info.AttackRangeData;
        wantedUnit = range is { attackType: RangeData.AttackType.LockedTarget } ? range.selectUnitType : null;
        (icon, button) = (pilot, held);
        point = wantedUnit is null ? Battle.SceneCamera.WorldToScreen(first.Position).XY() : first.PointOnScreen;
        pilot.AimAt(point);
        return true;
    }

    /// <summary>False once the button is up again, even if the aim has been called off before.</summary>
    public bool Step()
    {
        if (icon is null)
            return false;
        if (!Input.IsHeld(button))
        {
            if (icon.IsAiming)
                icon.CastAsAimed();
            icon = null;
        }
        else if (Input.WentDown(Key.PadDown))
        {
            icon.CancelAim();
        }
        else if (icon.IsAiming)
        {
            point += GamepadControl.GetrihtAxis() * Speed * Screen.Height * Clock.RealDelta;
            point = Vector2.Clamp(point, Vector2.Zero, Screen.Size);
            var closest = wantedUnit is { } type ? Battle.Finder.GetClosestUnitOnScreen(point, icon.girl!, type) : null;
            icon.AimAt(closest?.PointOnScreen ?? point);
        }

        return true;
    }
}
