/*
 * Turns the event history, a list of comma-separated strings, into coloured lines that unfold by
 * their vertical scale. ChristmasUI calls Refresh, which gives each line's ChristmasRecord its
 * string; EventToRecord then parses it into text and colour. Fold changes the view alone, so the
 * lines are refreshed while folded too.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Christmas;

/// <summary>What has happened so far, the latest at the bottom. It unfolds.</summary>
public sealed class ChristmasRecords : Component
{
    private const float FoldSeconds = 0.2f;

    [Part] private Node lines = null!, line = null!;
    [Part] private ScrollView recordScrollRect = null!;

    public bool IsUnfolded { get; private set; }

    public void Refresh()
    {
        var history = DataCenter.Data.protoChristmas!.EventHistory;
        // Lines are cloned up to the length of the history and then reused. With 5 lines and 3
        // entries, the last two are hidden below.
        while (lines.Children.Count < history.Count)
            UGUITools.CloneUIGameObject(line, lines);
        foreach (var (index, shown) in lines.Children.Index())
        {
            shown.Active = index < history.Count;
            if (shown.Active)
                shown.Get<ChristmasRecord>()!.Refresh(history[index]);
        }

        recordScrollRect.Position = Vector2.Zero;
    }

    public void Fold()
    {
        IsUnfolded = !IsUnfolded;
        // Stops a fold still under way, so that two tweens do not pull at one scale. The new one
        // starts from the height reached.
        Tweens.StopAll(this);
        Node.Active = true;
        Tween.To(() => Node.LocalScale.Y, IsUnfolded ? 1 : 0, FoldSeconds, height => Node.LocalScale = new Vector3(1, height, 1))
            .On(this).InRealTime();
    }

    /// <summary>
    /// Height 0 matches IsUnfolded being false at the start, so the first Fold opens the list.
    /// </summary>
    protected override void OnCreate() => Node.LocalScale = new Vector3(1, 0, 1);
}

/// <summary>One line of the history.</summary>
public sealed class ChristmasRecord : Component
{
    private const int ThrowText = 12324, NothingText = 10013506;

    [Part] private Image image = null!;
    [Part] private Label text = null!;

    private string? previousInput;

    /// <param name="input">
    /// The cell's row or -1 for a throw, two numbers, and whether fate has chosen it, with commas between them.
    /// </param>
    public static (string Text, Color Color) EventToRecord(string input)
    {
        var parts = input.Split(',');
        var (id, first, second) = (Number(0), Number(1), Number(2));
        var prefix = bool.TryParse(parts.ElementAtOrDefault(3), out var isFate) && isFate
            ? ChristmasCell.EventOf(ChristmasEventType.FateCell)?.Text ?? ""
            : "";
        if (id == SoupBoard.Throw)
            return (prefix + GetLanguageString(ThrowText, first), new Color(0, 1, 1));
        if (DatasManager.TryGet1<ChristmasCellData>(id) is not { } cell || ChristmasCell.EventOf(cell.ChristmasEventType) is not { } row)
            return ($"{prefix}ID {id}不存在", new Color(1, 0, 1));
        // If row 7 is a Battle cell, "7,20,3" puts the name of item 20 and ×3 into the row's text.
        // A first number of 0, or one that cannot be read, leaves a bare ×.
        var words = cell.ChristmasEventType switch
        {
            ChristmasEventType.MysteryGift or ChristmasEventType.Battle => string.Format(row.Text, Gain()),
            ChristmasEventType.FateCell => first != 0 ? "" : GetLanguageString(NothingText),
            _ => string.Format(row.Text, first, second),
        };
        return (prefix + words, Color.FromHex(Convert.ToInt32(row.Color, 16)));

        string Gain() => first != 0 ? $"{DatasManager.Get<ItemData>(first)?.Name}×{second}" : "×";

        int Number(int place) => int.TryParse(parts.ElementAtOrDefault(place), out var number) ? number : 0;
    }

    public void Refresh(string input)
    {
        if (input == previousInput)
            return;
        previousInput = input;
        (text.Text, image.Color) = EventToRecord(input);
    }
}
