namespace Tideward.Features.Equipment;

/// <summary>One quality of a piece, in a word and five marks.</summary>
public sealed class RatingLine : Component
{
    private const float Marks = 5;

    private static readonly int[] Words = [10011217, 10011218, 10021001, 10011219, 10011220];

    [Part] private Label caption = null!, word = null!;
    [Part] private Image pips = null!;

    /// <param name="text">What is rated.</param>
    /// <param name="rating">1 to 5.</param>
    public void Show(int text, int rating)
    {
        Show(text, DataTools.GetLanguageString(Words[rating - 1]));
        pips.FillAmount = rating / Marks;
    }

    public void Show(int text, string verdict)
    {
        Node.Active = true;
        caption.TextId = text;
        word.Text = verdict;
        pips.FillAmount = 0;
    }

    public void Hide() => Node.Active = false;
}

/// <summary>Where the five ratings of a quality begin, in the numbers that the battle uses.</summary>
public sealed record PieceRatings(float Second, float Third, float Fourth, float Fifth)
{
    public static readonly PieceRatings Resistance = new(0.21f, 0.61f, 1.01f, 1.41f);
    public static readonly PieceRatings Piercing = new(0.6f, 1.1f, 2.1f, 3.1f);
    public static readonly PieceRatings Impact = new(10, 20, 40, 55);
    public static readonly PieceRatings Steadiness = new(15, 25, 35, 45);
    public static readonly PieceRatings Run = new(16, 18, 20, 22);

    public static float ImpactOf(EquipArmData arm) => arm.components is [AttackComData attack, ..] ? attack.PowerLevel : 0;

    public int Of(float value) =>
        value >= Fifth ? 5 : value >= Fourth ? 4 : value >= Third ? 3 : value >= Second ? 2 : 1;
}
