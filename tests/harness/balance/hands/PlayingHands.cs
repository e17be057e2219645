namespace Tideward.Harness.Balance;

/// <summary>
/// A player who plays well: she leaves marked ground in time and fires until then, keeps her distance, changes lanes to hit, shoots
/// at exposed enemies, casts when it counts, and commands the others.
/// </summary>
internal sealed class PlayingHands : FightingHands
{
    private const int Crowd = 2;
    private const float SecondsToReact = 0.4f;

    /// <summary>How long the player waits for the perfect moment, counted in looks.</summary>
    private const int LooksOfPatience = 8;

    private readonly int[] looksReady = new int[SkillKeys.Length];

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        var foe = Choose(battle, pilot);
        Fight(battle, pilot, foe, Escape(battle, pilot, static area => area.SecondsShown >= SecondsToReact));
        Cast(battle, foe);
        Command(battle);
    }

    /// <summary>The other pilots avoid marked ground while a strong enemy is there to mark it.</summary>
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
