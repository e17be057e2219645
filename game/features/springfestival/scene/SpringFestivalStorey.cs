namespace Tideward.Features.SpringFestival;

/// <summary>One floor of the tower, with its name on a ribbon.</summary>
public sealed class SpringFestivalStorey : Component
{
    private const int NumberStart = 10012003, NumberEnd = 10013568;

    [Part] private Label caption = null!;
    [Part] private Node lit = null!;

    /// <param name="isAhead">The player has not been above it yet, so its windows are still lit.</param>
    public void Show(SpringFestivalTowerData floor, bool isAhead)
    {
        caption.Text = $"{DataTools.GetLanguageString(NumberStart)}{floor.Tier}{DataTools.GetLanguageString(NumberEnd)}　{floor.Name}";
        lit.Active = isAhead;
    }
}
