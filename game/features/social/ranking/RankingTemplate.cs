namespace Tideward.Features.Social;

public sealed class RankingTemplate : Component
{
    private const int NotRankedText = 10010724;

    /// <summary>The letters of the first three, and of the others.</summary>
    private static readonly (float Rank, float Name, float Points) Large = (30, 20, 30), Plain = (21, 17, 22);

    private static readonly Color[] Podium = [new(1, 0.87f, 0.56f), new(0.88f, 0.95f, 1), new(0.97f, 0.79f, 0.64f)];
    private static readonly Color Soft = Palette.TextSoft;

    /// <summary>For the numbers of the first three, and of the others.</summary>
    public Font? podiumFont, plainFont;

    [Part] private Image paper = null!;
    [Part] private Node wave = null!;
    [Part] private Label rankingText = null!, nameText = null!, pointText = null!;

    private bool IsOwnLine => Node.Name == "own";

    public void Refresh(RankingDataView row)
    {
        rankingText.Text = row.index < 0 ? DataTools.GetLanguageString(NotRankedText) : $"No.{row.index}";
        nameText.Text = row.girlName;
        pointText.SetNumber(row.point, "N0");
        if (!IsOwnLine)
            Dress(row.index is >= 1 and <= 3 ? row.index - 1 : null);
        Node.Get<StateMachine>()!.Play("Show");
    }

    /// <param name="step">Of the podium, from the top; everybody else stands on plain paper.</param>
    private void Dress(int? step)
    {
        var stands = step is not null;
        (rankingText.Size, nameText.Size, pointText.Size) = stands ? Large : Plain;
        wave.Active = stands;
        paper.Color = step is { } place ? Podium[place] : Color.White;
        rankingText.Font = pointText.Font = stands ? podiumFont : plainFont;
        rankingText.Color = stands ? Palette.Text : Soft;
    }
}
