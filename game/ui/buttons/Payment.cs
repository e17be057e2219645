namespace Tideward.UI;

/// <summary>
/// What a click on a button takes from the player for good. What can be spent on that one act alone, such as energy, attempts or a
/// season's dice, is none.
/// </summary>
public enum Payment
{
    None,

    /// <summary>Coins, tickets, materials. A key pays it only in a window that says so, and that the player has opened by hand.</summary>
    Goods,

    /// <summary>Salt crystals are spent, or bought. No key does that.</summary>
    Salt,
}

public static class Payments
{
    extension(Payment)
    {
        public static Payment Of(params IEnumerable<Goods> costs) => costs.Where(cost => cost.Count > 0)
            .Select(cost => cost.Id == ItemIds.Diamonds ? Payment.Salt : Payment.Goods).DefaultIfEmpty().Max();
    }

    extension(ShopData good)
    {
        public Payment Payment => good.MovesSalt ? Payment.Salt : good.Price > 0 ? Payment.Goods : Payment.None;
    }
}
