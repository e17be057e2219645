namespace Tideward.Features.Garage;

/// <summary>One attribute of a piece, or one that could take its place.</summary>
public sealed class RefitLine : Component
{
    private const string Dull = "8A8272";

    private static readonly Color Own = Palette.Text, Added = Color.FromHex(0x255E9E);

    [Part(".")] public Button button = null!;

    [Part] private Label line = null!;
    [Part] private Node bg = null!, circle = null!;
    [Part("bg")] private Image back = null!;

    /// <param name="words">What it says.</param>
    /// <param name="isAdded">Growth has brought it.</param>
    /// <param name="isDull">It can't be chosen.</param>
    /// <param name="holdsPlace">One of the places for refits is its own.</param>
    public void Show(string words, bool isAdded = false, bool isDull = false, bool holdsPlace = false)
    {
        Node.Active = true;
        bg.Active = false;
        circle.Active = holdsPlace;
        line.Color = isAdded ? Added : Own;
        line.Text = isDull ? Game.ToColor(words, Dull) : words;
    }

    /// <summary>Marks it as the one that is chosen.</summary>
    public void Choose(Color mark)
    {
        bg.Active = true;
        back.Color = mark;
    }

    public void Release() => bg.Active = false;
}
