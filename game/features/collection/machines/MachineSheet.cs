namespace Tideward.Features.Collection;

/// <summary>
/// What the book says of a machine, whether it is a pilot's own suit or belongs to a line that anybody may drive.
/// </summary>
/// <param name="Name">The machine's.</param>
/// <param name="Kind">Its weight, or whose it is.</param>
/// <param name="Rates">Endurance, attack, dodge, hit, armour.</param>
/// <param name="Pieces">One for each main slot.</param>
public sealed record MachineSheet(
    string Name, string Kind, string Designer, string Maker, string Words, int[] Rates, int[] Pieces)
{
    private const int WeightText = 10010167, SuitText = 10021004;

    public MachineSheet(SuitData suit)
        : this(
            suit.SuitName, DataTools.GetLanguageString(SuitText), suit.Designer, suit.Manufacturer, suit.Disc,
            [suit.HpRate, suit.AtkRate, suit.DodgeRate, suit.HitRate, suit.ArmorRate],
            First(suit.SuitWeaponID, suit.SuitChestID, suit.SuitLegID, suit.SuitBackpackID))
    {
    }

    public MachineSheet(WidgetIntroData line)
        : this(
            line.JuniorGroupName,
            $"{line.SeriesName}・{DataTools.GetLanguageString(WeightText, line.WeightDesc)}", line.Designer,
            line.Manufacturer, line.SuitDesc, [line.HpRate, line.AtkRate, line.DodgeRate, line.HitRate, line.ArmorRate],
            First(line.SuitWeaponID, line.SuitChestID, line.SuitLegID, line.SuitBackpackID))
    {
    }

    /// <summary>How many of its pieces the player has had.</summary>
    public int Got => Pieces.Count(piece => DataTools.JudgeCollect(piece));

    public bool IsComplete => Got >= Pieces.Length;

    public Dictionary<WidgetType, int> Dress =>
        Pieces.ToDictionary(piece => (WidgetType)DatasManager.Get<WidgetData>(piece)!.EquipType);

    private static int[] First(params int[][] slots) => [.. slots.Where(slot => slot.Length > 0).Select(slot => slot[0])];
}
