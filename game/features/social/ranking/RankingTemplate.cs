namespace Tideward.Features.Social;

public sealed class RankingTemplate : Component
{
    private const int NotRankedText = 10010724;

    private static readonly Color[] Podium = [new(1, 0.84f, 0.53f), new(0.86f, 0.9f, 0.95f), new(0.93f, 0.76f, 0.59f)];

    [Part] private Image paper = null!;
    [Part] private Label rankingText = null!, nameText = null!, pointText = null!;

    private bool IsOwnLine => Node.Name == "own";

    public void Refresh(RankingDataView row)
    {
        rankingText.Text = row.index < 0 ? DataTools.GetLanguageString(NotRankedText) : $"No.{row.index}";
        nameText.Text = row.girlName;
        pointText.SetNumber(row.point, "N0");
        if (!IsOwnLine)
            paper.Color = row.index is >= 1 and <= 3 ? Podium[row.index - 1] : Color.White;
        Node.Get<StateMachine>()!.Play("Show");
    }
}
