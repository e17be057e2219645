using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>Shells that could strengthen what they wear, of which each piece gets its share.</summary>
public sealed class SpareShells : HangarRemedy
{
    public override string Advice => "shells";

    public override GuideCommand[] Steps =>
    [
        .. WayToHer,
        ToHerPieces,
        new() { line = 27, condition = () => IsBarOut && IsAtHer, target = () => ButtonOf(Team.Owed!.Value.Slot) },
        new()
        {
            line = 28,
            direction = Direction.Top,
            condition = () => IsAtHer && PieceWindow?.tempWidgetType != Team.Owed?.Slot,
            target = () => PieceWindow?.quickWidgetButton[(int)Team.Owed!.Value.Slot].Node,
        },
        new()
        {
            line = 29,
            direction = Direction.Top,
            condition = () => IsAtHer && PieceWindow?.tempWidgetType == Team.Owed?.Slot,
            target = () => PieceWindow?.upgrade.Node,
        },
    ];

    public override bool Waits(UnusedStrength team) => IsOpen && team.Owed is not null;

    public override int GainOf(UnusedStrength team) => team.InShells;

    public override ProtoGirl? Whom(UnusedStrength team) => team.Owed?.Pilot;
}
