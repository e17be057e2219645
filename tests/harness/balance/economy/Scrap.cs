namespace Tideward.Harness.Balance.Economy;

/// <summary>What a player takes apart at the end of a visit.</summary>
internal static class Scrap
{
    private const int MostPieces = 100;

    /// <summary>The ids of those that she can do without.</summary>
    /// <param name="free">Neither worn nor locked.</param>
    /// <param name="all">All that she owns.</param>
    /// <param name="mecha">Hers, one for each pilot.</param>
    /// <param name="level">Hers.</param>
    public static string[] Of(
        IEnumerable<ProtoWidget> free, IReadOnlyCollection<ProtoWidget> all, IReadOnlyCollection<ProtoWidgetGroup> mecha, int level)
    {
        List<ProtoWidget> scrap = [.. free.Take(MostPieces)];
        if (!PieceChoice.LeaveEnough(scrap, all, mecha, level))
        {
            var wanted = scrap;
            scrap = [];
            foreach (var piece in wanted)
            {
                if (PieceChoice.LeaveEnough([.. scrap, piece], all, mecha, level))
                    scrap.Add(piece);
            }
        }

        return [.. scrap.Select(piece => piece.Id)];
    }
}
