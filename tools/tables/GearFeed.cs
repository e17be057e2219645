namespace Tideward.Tools;

/// <summary>Fills in the columns of equipment that follow from other rows.</summary>
internal sealed class GearFeed : TableFeed
{
    /// <summary>How much of the gold spent on strengthening a piece is returned, so that trying one out costs little.</summary>
    private const double ShareRefunded = 0.8;

    /// <summary>Machines get marks from 1 to 5. What all have alike is in the middle.</summary>
    private const int BestMark = 5, MiddleMark = 3;

    /// <summary>Their pieces are compared at this quality and level. Others would hardly change a mark.</summary>
    private const WidgetQualityType MarkedQuality = WidgetQualityType.SR;
    private const int MarkedLevel = 60;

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

        MarkMachines(tables);
    }

    /// <summary>Each is compared with all others, by what its pieces have together.</summary>
    private static void MarkMachines(TableCompiler tables)
    {
        var kinds = tables.Rows<WidgetData>().ToDictionary(piece => piece.ID, piece => piece.EquipSubType);
        var propertiesOf = tables.Rows<WidgetMainPropertyData>()
            .Where(row => row is { WidgetQualityType: MarkedQuality, WidgetLevel: MarkedLevel })
            .ToDictionary(row => row.EquipSubType, row => row.WidgetBasicProperty);
        List<MachineData> machines = [.. tables.Rows<SuitData>(), .. tables.Rows<WidgetIntroData>()];
        Mark("基础耐久", (machine, mark) => machine.HpRate = mark);
        Mark("基础攻击", (machine, mark) => machine.AtkRate = mark);
        Mark("基础闪避", (machine, mark) => machine.DodgeRate = mark);
        Mark("基础命中", (machine, mark) => machine.HitRate = mark);
        Mark("基础护甲", (machine, mark) => machine.ArmorRate = mark);

        void Mark(string name, Action<MachineData, int> give)
        {
            var property = tables.Rows<PropertyData>().FirstOrDefault(row => row.Name == name)?.ID;
            var values = machines.ConvertAll(machine => machine.Pieces.Sum(piece => ValueOf(piece, property)));
            var (least, most) = (values.DefaultIfEmpty().Min(), values.DefaultIfEmpty().Max());
            foreach (var (machine, value) in machines.Zip(values))
                give(machine, most > least ? 1 + (int)MathF.Round((BestMark - 1) * (value - least) / (most - least)) : MiddleMark);
        }

        float ValueOf(int piece, int? property) =>
            kinds.TryGetValue(piece, out var kind) && propertiesOf.TryGetValue(kind, out var properties)
                ? properties.keys.Zip(properties.values).Where(entry => entry.First == property).Sum(entry => entry.Second)
                : 0;
    }
}
