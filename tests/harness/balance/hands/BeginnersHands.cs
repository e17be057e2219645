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
        Fight(battle, pilot, Choose(battle, pilot), Escape(battle, pilot, Sees));
        var icons = battle.battleUI.changeButtonManage.iconList;
        for (var i = 0; i < SkillKeys.Length; i++)
        {
            looksLit[i] = icons[i].canSkill ? looksLit[i] + 1 : 0;
            Hold(SkillKeys[i], looksLit[i] > LooksBeforeCast && !IsHeld(SkillKeys[i]));
        }
    }

    private bool Sees(SkillArea area) =>
        area.SecondsShown >= SecondsToReact && area.IsNoticed(place: 0, ShareOfMarksSeen);
}
