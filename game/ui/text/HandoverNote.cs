namespace Tideward.UI;

/// <summary>
/// A note that the player's predecessor left, to read while waiting. Each time it is another one, until all have been read.
/// </summary>
public sealed class HandoverNote : Component
{
    private static readonly Stack<HandoverNoteData> unread = [];

    [Part] private Node paper = null!;
    [Part] private Label words = null!;

    private HandoverNoteData? rule;

    static HandoverNote() => World.Resetting += unread.Clear;

    /// <summary>Before a battle with a rule of its own, the note tells that rule.</summary>
    public void TurnTo(StageData battle)
    {
        var before = rule;
        rule = Array.Find(DatasManager.Gets<HandoverNoteData>(), note => note.IsRuleOf(battle));
        if (rule != before)
            TurnOver();
    }

    public void TurnOver()
    {
        if (unread.Count == 0)
        {
            var tips = DatasManager.Gets<HandoverNoteData>().Where(note => !note.IsRule);
            foreach (var note in tips.OrderBy(_ => Whim.Range(0f, 1f)))
                unread.Push(note);
        }

        var next = rule ?? (unread.TryPop(out var tip) ? tip : null);
        paper.Active = next is not null;
        words.Text = next?.Name ?? "";
    }

    protected override void OnEnable() => TurnOver();
}
