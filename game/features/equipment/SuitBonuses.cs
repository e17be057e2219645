namespace Tideward.Features.Equipment;

/// <summary>What a suit is good for: two pieces of it, all four, and all four on the pilot for whom it was built.</summary>
public sealed class SuitBonuses : Component
{
    public void Show(SuitData suit)
    {
        foreach (var (bonus, words) in Node.Children.Zip([suit.Suit2Desc, suit.Suit4Desc, suit.Suit5Desc]))
        {
            bonus.Active = words.Length > 0;
            bonus.Require<Label>("Words").Text = words;
        }
    }
}
