namespace Tideward.Battles.Hud;

/// <summary>Shots keep to their lane. A pilot who fires along an empty lane is shown which way the nearest enemies are.</summary>
public sealed class LaneSign : Component
{
    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>Between two targets a lane can be empty for a moment without anything being wrong.</summary>
    private const float Patience = 0.5f;

    private const float NodsPerSecond = 2.5f, NodHeight = 0.25f;

    [Part] private Node mark = null!, lane = null!, way = null!;
    [Part] private WorldText key = null!;

    private Vector3 rest;
    private float untilLook, wastedSeconds;
    private int shownWay;

    protected override void OnCreate() => rest = way.LocalPosition;

    protected override void OnDisable() => Show(0);

    protected override void OnStep()
    {
        untilLook -= Clock.Delta;
        if (untilLook <= 0)
        {
            untilLook = SecondsBetweenLooks;
            var better = Battle.CurrentPlayer is { } pilot ? WayToTargets(pilot) : 0;
            wastedSeconds = better == 0 ? 0 : wastedSeconds + SecondsBetweenLooks;
            Show(wastedSeconds > Patience ? better : 0);
        }

        var nod = MathF.Abs(float.SinPi(NodsPerSecond * Clock.TimeWithin(1 / NodsPerSecond)));
        way.LocalPosition = rest + Vector3.UnitY * (NodHeight * shownWay * nod);
    }

    /// <summary>
    /// 1 up the field, -1 down it; 0 when the pilot does not fire, has an enemy before her, or when there is no enemy at all.
    /// </summary>
    private static int WayToTargets(PlayerUnit pilot)
    {
        // Shots that are laid on the ground keep to no lane.
        if (!pilot.equipManager.IsAttacking || pilot.shootFSM is not { PositionLocked: null } weapon
            || weapon.equip.equipInfo.AttackRangeData is not { } range)
            return 0;
        var nearest = 0f;
        foreach (var enemy in Battle.instance.unitManager.enemys)
        {
            var gap = enemy.Position - pilot.Position;
            var ahead = gap.X * (int)pilot.Direction;
            if (enemy.isDead || enemy.isInvincible || ahead < 0 || ahead > range.rangeX)
                continue;
            if (MathF.Abs(gap.Z) <= range.rangeZ + enemy.GetBounds().Extents.Z)
                return 0;
            if (nearest == 0 || MathF.Abs(gap.Z) < MathF.Abs(nearest))
                nearest = gap.Z;
        }

        return MathF.Sign(nearest);
    }

    private void Show(int newWay)
    {
        if (shownWay == newWay)
            return;
        shownWay = newWay;
        lane.Active = newWay != 0;
        mark.Active = newWay == 0;
        way.LocalAngles = new Vector3(0, 0, 90 * newWay);
        key.Text = Input.IsOnGamepad ? GamepadControl.NameOf("WASD") : newWay > 0 ? "W" : "S";
    }
}
