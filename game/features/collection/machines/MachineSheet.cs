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
        : this(suit, suit.SuitName, DataTools.GetLanguageString(SuitText), suit.Disc)
    {
    }

    public MachineSheet(WidgetIntroData line)
        : this(
            line, line.JuniorGroupName, $"{line.SeriesName}・{DataTools.GetLanguageString(WeightText, line.WeightDesc)}", line.SuitDesc)
    {
    }

    private MachineSheet(MachineData machine, string name, string kind, string words)
        : this(
            name, kind, machine.Designer, machine.Manufacturer, words,
            [machine.HpRate, machine.AtkRate, machine.DodgeRate, machine.HitRate, machine.ArmorRate], [.. machine.Pieces])
    {
    }

    /// <summary>How many of its pieces the player has had.</summary>
    public int Got => Pieces.Count(piece => DataTools.JudgeCollect(piece));

    public bool IsComplete => Got >= Pieces.Length;

    public Dictionary<WidgetType, int> Dress =>
        Pieces.ToDictionary(piece => (WidgetType)DatasManager.Get<WidgetData>(piece)!.EquipType);
}
