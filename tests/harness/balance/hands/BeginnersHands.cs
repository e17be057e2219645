namespace Tideward.Harness.Balance;

/// <summary>
/// A player in her first hours, by whom the power of a stage is measured: she follows the nearest foe and fires, leaves marked
/// ground late or not at all, casts whatever lights up, and gives no orders.
/// </summary>
internal class BeginnersHands : FightingHands
{
    private const float SecondsToReact = 0.6f;

    private readonly int[] looksLit = new int[SkillKeys.Length];

    protected virtual float ShareOfMarksSeen => 0.7f;

    protected virtual int LooksBeforeCast => 5;

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        Fight(battle, pilot, Choose(battle, pilot), Leave(battle, pilot));
        var icons = battle.battleUI.changeButtonManage.iconList;
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            looksLit[i] = icons[i].canSkill ? looksLit[i] + 1 : 0;
            Hold(SkillKeys[i], looksLit[i] > LooksBeforeCast && MayCast(battle) && !IsHeld(SkillKeys[i]));
        }
    }

    /// <summary>The way out of marked ground; zero while she stays.</summary>
    protected virtual Vector2 Leave(Battle battle, PlayerUnit pilot) => Escape(battle, pilot, Sees);

    /// <summary>Whether she uses a skill that has been ready for long enough.</summary>
    protected virtual bool MayCast(Battle battle) => true;

    private bool Sees(SkillArea area) =>
        area.SecondsShown >= SecondsToReact && area.IsNoticed(place: 0, ShareOfMarksSeen);
}
