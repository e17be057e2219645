namespace Tideward.UI;

/// <summary>
/// One of the notes that her predecessor left, to read while waiting. Each time it is another one, until all have been read.
/// </summary>
public sealed class HandoverNote : Component
{
    private static readonly Stack<HandoverNoteData> unread = [];

    [Part] private Node paper = null!;
    [Part] private Label words = null!;

    public void TurnOver()
    {
        if (unread.Count == 0)
        {
            foreach (var note in DatasManager.Gets<HandoverNoteData>().OrderBy(_ => Whim.Range(0f, 1f)))
                unread.Push(note);
        }

        paper.Active = unread.TryPop(out var next);
        words.Text = next?.Name ?? "";
    }

    protected override void OnEnable() => TurnOver();
}
