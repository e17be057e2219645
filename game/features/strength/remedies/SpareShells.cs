using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>
/// Shells that could strengthen what they wear, of which each piece gets its share. The holds that bring the most for the way
/// come first, and what is left once the rest isn't worth it stays in the purse.
/// </summary>
public sealed class SpareShells : HangarRemedy
{
    /// <summary>Taps from the pieces of one pilot to those of the next, and from one of her pieces to the next.</summary>
    private const int TapsToHer = 5, TapsToAHold = 2;

    /// <summary>A hold that brings less than this share of what is left is passed over.</summary>
    private const float LeastShare = 0.01f;

    public override string Advice => "shells";

    public override GuideCommand[] Steps =>
    [
        .. WayToHer,
        ToHerPieces,
        new() { line = 27, condition = () => IsBarOut && IsAtHer, target = () => ButtonOf(NextHold(Team)!.Value.Slot) },
        new()
        {
            line = 28,
            direction = Direction.Top,
            condition = () => IsAtHer && PieceWindow?.tempWidgetType != NextHold(Team)?.Slot,
            target = () => PieceWindow?.quickWidgetButton[(int)NextHold(Team)!.Value.Slot].Node,
        },
        new()
        {
            line = 29,
            direction = Direction.Top,
            condition = () => IsAtHer && PieceWindow?.tempWidgetType == NextHold(Team)?.Slot,
            target = () => PieceWindow?.upgrade.Node,
        },
    ];

    public override bool Waits(UnusedStrength team) => IsOpen && team.Holds.Count > 0;

    public override int GainOf(UnusedStrength team) => team.InShells;

    public override ProtoGirl? Whom(UnusedStrength team) => NextHold(team)?.Pilot;

    /// <summary>The pilot with whom the next taps bring the most, and the best of her holds.</summary>
    private static (ProtoGirl Pilot, WidgetType Slot, int Gain)? NextHold(UnusedStrength team)
    {
        var least = LeastShare * team.Holds.Sum(hold => hold.Gain);
        return team.Holds.Where(hold => hold.Gain >= least)
            .OrderByDescending(hold => hold.Gain)
            .GroupBy(hold => hold.Pilot)
            .MaxBy(hers => GainPerTap(hers, hers.Key.Id == Hangar?.GetRoleId() ? 0 : TapsToHer))
            ?.First();
    }

    /// <summary>As long as it is worth staying with her.</summary>
    /// <param name="holds">The best first.</param>
    /// <param name="taps">The way to her.</param>
    private static float GainPerTap(IEnumerable<(ProtoGirl Pilot, WidgetType Slot, int Gain)> holds, int taps)
    {
        var (gain, best) = (0, 0f);
        foreach (var hold in holds)
        {
            (gain, taps) = (gain + hold.Gain, taps + TapsToAHold);
            best = MathF.Max(best, (float)gain / taps);
        }

        return best;
    }
}
