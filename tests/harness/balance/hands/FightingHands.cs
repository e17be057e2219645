namespace Tideward.Harness.Balance;

/// <summary>What all do who have learnt to fight: they face a foe, follow it into reach, and fire.</summary>
internal abstract class FightingHands : Hands
{
    private const float ArmsLength = 19;
    private const float Slack = 4;
    private const float LaneSlack = 1.5f;
    private const float EdgeMargin = 6;

    private static readonly int[] OpeningBuffs = [2, 3];

    private static readonly (Key Key, GroupActionMode Order)[] OrderKeys =
        [(Key.Digit1, GroupActionMode.Normal), (Key.Digit2, GroupActionMode.Gather), (Key.Digit3, GroupActionMode.Avoid)];

    /// <summary>In the order of the pilots' icons.</summary>
    protected static readonly Key[] SkillKeys = [Key.K, Key.U, Key.I, Key.O];

    /// <param name="escape">The way out of marked ground, which comes first; zero when there is none to leave.</param>
    protected void Fight(Battle battle, PlayerUnit pilot, BaseUnit? foe, Vector2 escape)
    {
        var way = Way(battle, pilot, foe);
        var looksAway = foe is not null && (foe.Position.X - pilot.Position.X) * (int)pilot.Direction < 0;

        // A pilot does not turn while she fires, so the trigger is released to turn. Some weapons throw when it is let go.
        var arm = pilot.equipManager.weapon;
        var throws = arm?.equipInfo.Arm?.releaseToAttack == true && arm.FSM is BaseShootFSM { AccumulatingRatio: >= 1 };
        Hold(Key.J, foe is not null && !looksAway && !throws && MayFire(foe));
        if (looksAway)
            way.X = foe!.Position.X - pilot.Position.X;
        Walk(escape == Vector2.Zero ? way : escape);
    }

    /// <summary>Presses the key of that order to the others, unless it is in force.</summary>
    protected void Command(GroupActionMode order)
    {
        foreach (var (key, mode) in OrderKeys)
            Hold(key, order == mode && BattleUI.groupMode != (int)mode && !IsHeld(key));
    }

    protected static Vector2 Escape(Battle battle, PlayerUnit pilot, Predicate<SkillArea> sees) =>
        battle.levelController.enemySkillAreas
            .Where(area => sees(area))
            .Select(area => area.GetAvoidVector(pilot))
            .FirstOrDefault(step => step != Vector3.Zero)
            .XZ();

    protected BaseUnit? Choose(Battle battle, PlayerUnit pilot) => battle.unitManager.enemys
        .Where(enemy => enemy is { isDead: false, IsReady: true } && enemy.stateManager[UnitStates.Selectable]
            && !enemy.isInvincible)
        .MinBy(enemy => Cost(enemy, pilot));

    /// <summary>She goes for the enemy with whom it is lowest.</summary>
    protected virtual float Cost(BaseUnit enemy, PlayerUnit pilot)
    {
        var gap = Vector3.Abs(enemy.Position - pilot.Position);
        return gap.X + 2 * gap.Z - (IsOpen(enemy) ? 20 : 0);
    }

    protected virtual bool MayFire(BaseUnit foe) => true;

    protected static bool IsOpen(BaseUnit enemy) => enemy.buffManager.HoldsAny(OpeningBuffs);

    /// <summary>Where she goes from a foe that is too near: to the right for more than 0, to the left for less.</summary>
    protected virtual float StepBack(PlayerUnit pilot, BaseUnit foe)
    {
        var away = MathF.Sign(pilot.Position.X - foe.Position.X);
        return Battle.IsInSceneLimit(pilot.Position.X + away * EdgeMargin) ? away : 0;
    }

    /// <summary>Where she goes while the ground below her is safe.</summary>
    protected virtual Vector2 Way(Battle battle, PlayerUnit pilot, BaseUnit? foe) =>
        foe is null ? Onward(battle) : Approach(pilot, foe);

    private Vector2 Approach(PlayerUnit pilot, BaseUnit foe)
    {
        var reach = pilot.aiManager.unitAction.GetRangeData(EquipPartType.Arm)?.rangeX ?? ArmsLength;
        var near = MathF.Min(ArmsLength, reach * 0.6f);
        var gap = foe.Position - pilot.Position;
        var distance = MathF.Abs(gap.X);
        var x = distance > reach - Slack ? gap.X
            : distance < near ? StepBack(pilot, foe)
            : 0;
        return new(x, MathF.Abs(gap.Z) > LaneSlack ? gap.Z : 0);
    }
}
