namespace Tideward.Tools;

/// <summary>Fills in the columns of equipment that follow from other rows.</summary>
internal sealed class GearFeed : TableFeed
{
    /// <summary>How much of the gold spent on strengthening a piece is returned, so that trying one out costs little.</summary>
    private const double ShareRefunded = 0.8;

    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) => [];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        var suits = tables.Rows<SuitData>().ToDictionary(suit => suit.ID, suit => (int)suit.SuitType);
        foreach (var piece in tables.Rows<WidgetData>())
        {
            piece.SuitType = suits.GetValueOrDefault(piece.SuitID);
            if (piece.WidgetIntroID == 0)
                piece.WidgetIntroID = piece.ID;
        }

        foreach (var levels in tables.Rows<WidgetIntensifyData>().GroupBy(row => (row.EquipSubType, row.WidgetQualityType)))
        {
            var paid = 0;
            foreach (var level in levels.OrderBy(row => row.IntensifyLevel))
                level.ResolveRefund = (int)((paid += level.Gold) * ShareRefunded);
        }
    }
}
