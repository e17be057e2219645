namespace Tideward.Server;

/// <summary>
/// How a piece grows beyond its strengthening: it is fed other pieces through five storeys, each of which ends with a
/// break-through.
/// </summary>
internal static class Storeys
{
    /// <summary>The module experience that ends the storey.</summary>
    public static int Height(ProtoWidget piece) => Windows(piece).Max(window => window.Exp);

    /// <summary>Refused for a quality that does not grow.</summary>
    public static List<HeresyPropertyData> Windows(ProtoWidget piece) =>
        Windows(piece, Math.Min(PieceGrowth.Storeys, piece.HeresyBreakLevel + 1));

    public static HeresyBreakData End(ProtoWidget piece, int storey) =>
        DataTools.GetHeresyBreakData(piece, storey) ?? throw new Refusal(ErrorCode.QualityLimit);

    public static void Feed(ProtoWidget piece, int experience)
    {
        piece.ModuleExp += experience;
        piece.ModuleLevel = Windows(piece).Count(window => window.Exp <= piece.ModuleExp);
        AddUp(piece);
    }

    /// <summary>Ends the storeys up to this one, each with its reward.</summary>
    public static void Reach(Player player, ProtoWidget piece, int storey)
    {
        while (piece.HeresyBreakLevel < storey)
        {
            var end = End(piece, ++piece.HeresyBreakLevel);
            (piece.ModuleLevel, piece.ModuleExp) = (0, 0);
            if (end.BreakProperty == HeresyType.UnlockSecondary)
                piece.DeputyAttributes.Add(SecondaryAttributes.RollNew(player.Dice, piece));
            if (end.BreakProperty == HeresyType.QualityUp)
            {
                (piece.QualityType, piece.QualityUpTimes) = (piece.QualityType + 1, piece.QualityUpTimes + 1);
                SecondaryAttributes.WidenRanges(piece);
            }
        }

        // If no better quality follows the last storey, it stays full, since feeding it would be pointless.
        if (piece is { HeresyBreakLevel: PieceGrowth.Storeys, QualityUpTimes: 0 })
            (piece.ModuleLevel, piece.ModuleExp) = (Windows(piece).Count, Height(piece));
        AddUp(piece);
    }

    /// <summary>Adds up the bonuses of all its storeys, one attribute for each property.</summary>
    public static void AddUp(ProtoWidget piece)
    {
        var ended = Enumerable.Range(1, piece.HeresyBreakLevel).ToList();
        var windows = ended.SelectMany(storey => Windows(piece, storey)).Select(window => window.ModeProperty);
        var storey = piece.HeresyBreakLevel < PieceGrowth.Storeys ? Windows(piece) : [];
        var open = storey.Take(piece.ModuleLevel).Select(window => window.ModeProperty);
        var ends = ended.Select(storey => End(piece, storey)).Where(end => end.BreakProperty == HeresyType.AddProperty)
            .Select(end => end.BreakPropertyValue);
        piece.ModuleAttributes =
        [
            .. windows.Concat(open).Concat(ends).GroupBy(added => (int)added[0]).Select(same => new ProtoAttribute
            {
                AttributeName = Refusal.UnlessRow<PropertyData>(same.Key).Name,
                AttributeValue = same.Sum(added => added[1]),
            }),
        ];
    }

    private static List<HeresyPropertyData> Windows(ProtoWidget piece, int storey) =>
        DataTools.GetHeresyAllPropertyDataByModeType(piece, storey) is [_, ..] windows
            ? windows
            : throw new Refusal(ErrorCode.QualityLimit);
}
