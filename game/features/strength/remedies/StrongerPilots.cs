/*
 * Puts a stronger pilot from the bench into the team, by the first of the proposed changes. Whom
 * names the one who leaves, and the inherited way leads to her; then comes her change button, or
 * the add button of a free place, and last the newcomer in the list.
 */
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>Somebody without a team is stronger than one of these.</summary>
public sealed class StrongerPilots : HangarRemedy
{
    public override string Advice => "bench";

    /// <summary>
    /// A null Whom takes the add step, as IsAtHer is false without a pilot. Changes[0] is the same
    /// change that Whom reads.
    /// </summary>
    public override GuideCommand[] Steps =>
    [
        .. WayToHer,
        new()
        {
            line = 21,
            direction = Direction.Right,
            condition = () => IsAtTeam && Whom(Team) is null,
            target = () => Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.btn_add.Node.Active)?.btn_add.Node,
        },
        new()
        {
            line = 23,
            direction = Direction.Right,
            condition = () => IsAtTeam && IsAtHer,
            target = () => HerPlace?.btn_change.Node,
        },
        new()
        {
            line = 24,
            condition = () => IsNext,
            target = () => ListFor(WayUp.Team, Whom(Team))?.GetCellByGirlId(Team.Changes[0].Comes.Id),
        },
    ];

    /// <summary>
    /// Counts the changes, since Whom is null both for a free place and for no change at all.
    /// </summary>
    public override bool Waits(UnusedStrength team) => IsOpen && team.Changes.Count > 0;

    public override int GainOf(UnusedStrength team) => team.OnTheBench;

    /// <summary>Whose place is taken; null for a free one.</summary>
    public override ProtoGirl? Whom(UnusedStrength team) => team.Changes.Select(change => change.Leaves).FirstOrDefault();
}
