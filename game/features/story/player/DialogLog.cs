namespace Tideward.Features.Story;

/// <summary>Everything that has been said in the scene so far, including the reader's answers.</summary>
public sealed class DialogLog : Component
{
    public Template lineCell = null!, answerCell = null!;

    [Part] private ScrollView lines = null!;
    [Part] private Button closeLog = null!;
    [Part] private Button outside = null!;

    private readonly Queue<(Template Cell, string? Speaker, string Text)> unlisted = [];

    public void AddLine(string speaker, string text) => unlisted.Enqueue((lineCell, speaker, text));

    public void AddAnswer(string text) => unlisted.Enqueue((answerCell, null, text));

    /// <summary>Opens at the last line.</summary>
    public void Open()
    {
        Node.Active = true;
        closeLog.OnClick = outside.OnClick = _ => Node.Active = false;
        while (unlisted.TryDequeue(out var entry))
        {
            var cell = entry.Cell.Spawn(lines.Content.Node);
            cell.Require<Label>("Words").Text = entry.Text;
            if (entry.Speaker is not null)
                cell.Require<Label>("Speaker").Text = entry.Speaker;
        }

        lines.Content.LayOut();
        lines.Offset = lines.Range;
    }
}
