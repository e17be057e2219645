namespace Tideward.Harness.Balance;

/// <summary>
/// A player who plays well: she leaves marked ground, keeps her distance, changes lanes to hit, shoots at exposed enemies, casts
/// when it counts, and commands the others.
/// </summary>
internal sealed class PlayingHands : Hands
{
    private const float ArmsLength = 19;
    private const float Slack = 4;
    private const float LaneSlack = 1.5f;
    private const float EdgeMargin = 6;
    private const int Crowd = 2;

    /// <summary>How long she waits for the moment that is just right, counted in looks.</summary>
    private const int LooksOfPatience = 8;

    private static readonly int[] OpeningBuffs = [2, 3];

    /// <summary>In the order of the pilots' icons.</summary>
    private static readonly Key[] SkillKeys = [Key.K, Key.U, Key.I, Key.O];

    private readonly int[] looksReady = new int[SkillKeys.Length];

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        var foe = Choose(battle, pilot);
        var onward = battle.levelController.goSign is { Visible: true } ? Vector2.UnitX : default;
        var way = foe is null ? onward : Approach(pilot, foe);
        var escape = Escape(battle, pilot);
        var looksAway = foe is not null && (foe.Position.X - pilot.Position.X) * (int)pilot.Direction < 0;

        // She does not turn while she fires, so she releases the trigger to turn.
        Hold(Key.J, foe is not null && !looksAway);
        if (looksAway)
            way.X = foe!.Position.X - pilot.Position.X;
        Walk(escape == Vector2.Zero ? way : escape);
        Cast(battle, foe);
        Command(battle);
    }

    private static BaseUnit? Choose(Battle battle, PlayerUnit pilot) => battle.unitManager.enemys
        .Where(enemy => enemy is { isDead: false, IsReady: true } && enemy.stateManager[UnitStates.Selectable]
            && !enemy.isInvincible)
        .MinBy(enemy => Cost(enemy, pilot));

    private static float Cost(BaseUnit enemy, PlayerUnit pilot)
    {
        var gap = Vector3.Abs(enemy.Position - pilot.Position);
        return gap.X + 2 * gap.Z - (IsOpen(enemy) ? 20 : 0);
    }

    private static bool IsOpen(BaseUnit enemy) => enemy.buffManager.HoldsAny(OpeningBuffs);

    private static Vector2 Approach(PlayerUnit pilot, BaseUnit foe)
    {
        var reach = pilot.aiManager.unitAction.GetRangeData(EquipPartType.Arm)?.rangeX ?? ArmsLength;
        var near = MathF.Min(ArmsLength, reach * 0.6f);
        var gap = foe.Position - pilot.Position;
        var distance = MathF.Abs(gap.X);
        var x = distance > reach - Slack ? gap.X
            : distance < near && Battle.IsInSceneLimit(pilot.Position.X - MathF.Sign(gap.X) * EdgeMargin) ? -gap.X
            : 0;
        return new(x, MathF.Abs(gap.Z) > LaneSlack ? gap.Z : 0);
    }

    private static Vector2 Escape(Battle battle, PlayerUnit pilot) => battle.levelController.enemySkillAreas
        .Select(area => area.GetAvoidVector(pilot))
        .FirstOrDefault(step => step != Vector3.Zero)
        .XZ();

    /// <summary>Her comrades avoid marked ground while a strong enemy is there to mark it.</summary>
    private void Command(Battle battle)
    {
        var isDangerous = battle.unitManager.enemys.Exists(
            enemy => enemy is MonsterUnit { monsterData.MonsterType: not MonsterType.Normal });
        Hold(Key.Digit3, isDangerous && BattleUI.groupMode != (int)GroupActionMode.Avoid && !IsHeld(Key.Digit3));
        Hold(Key.Digit1, !isDangerous && BattleUI.groupMode != (int)GroupActionMode.Normal && !IsHeld(Key.Digit1));
    }

    private void Cast(Battle battle, BaseUnit? foe)
    {
        var icons = battle.battleUI.changeButtonManage.iconList;
        var isWorthIt = foe is not null
            && (IsOpen(foe) || battle.unitManager.CurrentEnemyCount >= Crowd || battle.unitManager.bosses.Count > 0);
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            looksReady[i] = icons[i].canSkill ? looksReady[i] + 1 : 0;
            var isRight = looksReady[i] > LooksOfPatience || icons[i].girl?.justRight.Target is not null;
            var isTime = isWorthIt && icons[i].canSkill && isRight;
            // A cast is the release of its key.
            Hold(SkillKeys[i], isTime && !IsHeld(SkillKeys[i]));
        }
    }
}
