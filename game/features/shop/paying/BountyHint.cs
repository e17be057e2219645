namespace Tideward.Features.Shop;

/// <summary>Tells whoever is about to give salt crystals for shells what a bounty pays.</summary>
public static class BountyHint
{
    private const int PayText = 10073800;

    /// <summary>What a purse for 30 crystals holds.</summary>
    private const int MuchPay = 5000;

    /// <summary>Empty where there are no shells among the goods, and while she earns few.</summary>
    public static string For(IEnumerable<Goods> goods) =>
        goods.Any(each => each.Id == ItemIds.Gold) && DataExt.GetBestBountyPay() is >= MuchPay and var pay
            ? DataTools.GetLanguageString(PayText, $"{pay:N0}")
            : "";
}
