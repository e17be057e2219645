namespace Tideward.Harness.Balance;

/// <summary>
/// A player who plays well: she leaves marked ground in time and fires until then, keeps her distance, changes lanes to hit, shoots
/// at exposed enemies, casts when it counts, and commands the others. Where a fight has a rule of its own, she hands over a helm that
/// tires, gathers those whom it makes stronger to stand together, and stands firm with all of them before a line that has to be held.
/// </summary>
internal sealed class PlayingHands : FightingHands
{
    private const int Crowd = 2;
    private const float SecondsToReact = 0.4f;

    /// <summary>How long the player waits for the perfect moment, counted in looks.</summary>
    private const int LooksOfPatience = 8;

    /// <summary>A buff of the whole team: hand in hand everybody is stronger.</summary>
    private const int HandInHand = 917001;

    /// <summary>Buffs of a pilot who has just taken the helm, and of one who has had it for long.</summary>
    private static readonly int[] Fresh = [924003], Tired = [924002];

    private readonly int[] looksReady = new int[SkillKeys.Length];

    private static bool HoldsLine => Battle.StagePartData.defendTargets is not [];

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        var foe = Choose(battle, pilot);
        Fight(battle, pilot, foe, Escape(battle, pilot, static area => area.SecondsShown >= SecondsToReact));
        Cast(battle, foe);
        Command(WantedOrder(battle));
        Hold(Key.H, pilot.buffManager.HoldsAny(Tired) && !pilot.buffManager.HoldsAny(Fresh) && !IsHeld(Key.H));
    }

    /// <summary>Whoever falls back to a line leads the enemies there.</summary>
    protected override float StepBack(PlayerUnit pilot, BaseUnit foe) => HoldsLine ? 0 : base.StepBack(pilot, foe);

    /// <summary>The other pilots avoid marked ground while a strong enemy is there to mark it.</summary>
    private static GroupActionMode WantedOrder(Battle battle)
    {
        var isDangerous = battle.unitManager.enemys.Exists(
            enemy => enemy is MonsterUnit { monsterData.MonsterType: not MonsterType.Normal });
        var keepsTogether = Battle.StagePartData.PlayerBuffs.Contains(HandInHand) || HoldsLine;
        return keepsTogether ? GroupActionMode.Gather
            : isDangerous ? GroupActionMode.Avoid
            : GroupActionMode.Normal;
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
