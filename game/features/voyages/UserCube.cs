namespace Tideward.Features.Voyages;

/// <summary>The square that stands for a person on the board: the first character of the name, on a colour of its own.</summary>
public sealed class UserCube : Component
{
    private const string Fallback = "#828b53";

    /// <summary>By the remainder of the character's number.</summary>
    private static readonly string[] Colours =
    [
        "", "#6e93c3", "#9d9681", "#94693b", "#b14bd2", "#4a9259", "#1e6fd9", "#6ec3be", "#c36eb4", "#c36e6e", "#c3ae6e",
        "#766ec3",
        "#aec36e", "#856a80", "#56b461", "#828b53", "#1a7c7d", "#a97dc0", "#707ba1", "#4d809b", "#87744c", "#955e7e", "#c3778e",
        "#7696BF", "#885454", "#766ec3",
    ];

    [Part] private Image cube = null!;
    [Part] private Label surname = null!;
    [Part(Optional = true)] private Label? userName = null, time = null;

    public static string ColourOf(string name)
    {
        var remainder = unchecked((177573 ^ name[0]) + 371851769) % Colours.Length;
        return remainder > 0 ? Colours[remainder] : Fallback;
    }

    /// <summary>An empty name changes nothing.</summary>
    public void SetName(string name, string when = "")
    {
        if (name == "")
            return;
        if (Color.TryParse(ColourOf(name), out var colour))
            cube.Color = colour;
        surname.Text = name[..1];
        userName?.Text = name;
        time?.Text = when;
    }
}
