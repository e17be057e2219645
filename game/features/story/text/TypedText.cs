using System.Text;
using System.Text.RegularExpressions;

namespace Tideward.Features.Story;

/// <summary>
/// A line without its typing marks, and where they stood: {s} stops, {a} signals, {&lt;} slows down and {&gt;} speeds up.
/// Colour and size tags stay in the text for the label, and count as no letters.
/// </summary>
public sealed partial class TypedText
{
    public enum Mark
    {
        Stop,
        Animation,
        SlowDown,
        SpeedUp,
    }

    private const string MarkSigns = "sa<>";

    public TypedText(string line, string playerName)
    {
        var text = new StringBuilder();
        var letters = new StringBuilder();
        foreach (var piece in Pieces().Split(line.Replace("\\n", "\n")).Index())
        {
            var isLetters = piece.Index % 2 == 0;
            if (isLetters || piece.Item == "{name}")
            {
                // A player's name must not be read as a tag.
                var shown = isLetters ? piece.Item : playerName.Replace('<', '＜');
                text.Append(shown);
                letters.Append(shown);
            }
            else if (piece.Item is ['{', var sign, '}'])
            {
                Marks.Add((letters.ToString().EnumerateRunes().Count(), (Mark)MarkSigns.IndexOf(sign)));
            }
            else
            {
                text.Append(piece.Item);
            }
        }

        Text = text.ToString();
        Letters = [.. letters.ToString().EnumerateRunes()];
    }

    public string Text { get; }
    public Rune[] Letters { get; }

    /// <summary>Each mark with the number of letters before it.</summary>
    public List<(int After, Mark Kind)> Marks { get; } = [];

    [GeneratedRegex(@"(\{(?:[sa<>]|name)\}|</?(?:color|size)(?:=[^>]*)?>)")]
    private static partial Regex Pieces();
}
