using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>Better pieces than theirs, which nobody wears.</summary>
public sealed class BetterPieces : HangarRemedy
{
    public override string Advice => "gear";

    public override GuideCommand[] Steps =>
    [
        .. WayToHer,
        ToHerPieces,
        new()
        {
            line = 26,
            direction = Direction.Top,
            condition = () => IsBarOut && IsAtHer,
            target = () => PieceBar?.auotoEquip.Node,
        },
    ];

    public override bool Waits(UnusedStrength team) => IsOpen && team.Underdressed is not null;

    /// <summary>No other door lets the player through while somebody lacks a piece.</summary>
    public override bool IsUrgent(UnusedStrength team) => IsOpen && team.HasBare;

    public override int GainOf(UnusedStrength team) => team.InPieces;

    public override ProtoGirl? Whom(UnusedStrength team) => team.Underdressed;
}
