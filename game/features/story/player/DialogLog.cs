namespace Tideward.Features.Story;

/// <summary>
/// Everything that has been said in the scene so far, including the reader's answers, and the last lines before it: a story that runs
/// by itself may have told them while she was away.
/// </summary>
public sealed class DialogLog : Component
{
    private const int LinesBefore = 100;

    private static readonly Queue<Entry> Latest = [];

    public Template lineCell = null!, answerCell = null!;

    [Part] private ScrollView lines = null!;
    [Part] private Button closeLog = null!;
    [Part] private Button outside = null!;

    private readonly Queue<Entry> unlisted = new(Latest);

    /// <summary>Another player on the same machine reads her own stories.</summary>
    static DialogLog() => UICommonData.Cleared += Latest.Clear;

    public void AddLine(string speaker, string text) => Add(new(speaker, text));

    public void AddAnswer(string text) => Add(new(Speaker: null, text));

    /// <summary>Opens at the last line.</summary>
    public void Open()
    {
        Node.Active = true;
        closeLog.OnClick = outside.OnClick = _ => Node.Active = false;
        while (unlisted.TryDequeue(out var entry))
        {
            var cell = (entry.Speaker is null ? answerCell : lineCell).Spawn(lines.Content.Node);
            cell.Require<Label>("Words").Text = entry.Text;
            if (entry.Speaker is not null)
                cell.Require<Label>("Speaker").Text = entry.Speaker;
        }

        lines.Content.LayOut();
        lines.Offset = lines.Range;
    }

    private void Add(Entry entry)
    {
        unlisted.Enqueue(entry);
        Latest.Enqueue(entry);
        if (Latest.Count > LinesBefore)
            Latest.Dequeue();
    }

    /// <param name="Speaker">Null for what the reader has answered.</param>
    private readonly record struct Entry(string? Speaker, string Text);
}
