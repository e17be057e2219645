using Tideward.Features.Shop;

namespace Tideward.Features.Lottery;

/// <summary>A fight beyond those that a season's day gives for nothing. The player has to agree to its price.</summary>
/// <param name="PriceKey">The system value with the item and how many of it.</param>
/// <param name="AskText">The question, before the price.</param>
/// <param name="AgreeText">What she agrees with.</param>
public sealed record ExtraFight(string PriceKey, int AskText, int AgreeText)
{
    private const int UsedUpText = 10011548, PriceText = 10011570, PriceStart = 10010532, PriceStartInAlert = 10011572;

    public string Price => DataTools.GetSystemDatas<int>(PriceKey) is [var item, var count]
        ? DataTools.GetLanguageString(PriceText, DatasManager.Get<ItemData>(item)?.Name, count)
        : "";

    /// <summary>Sees to it that she can pay before she chooses her team.</summary>
    public void Offer(Action fight)
    {
        var needs = Goods.In(DataTools.GetSystemDatas<int>(PriceKey)).ToDictionary(goods => goods.Id, goods => goods.Count);
        if (!CurrencyExchangeAlert.ChecCrystal(
            needs.GetValueOrDefault(ItemIds.Diamonds), hint: DataTools.GetLanguageString(UsedUpText)))
            return;

        var price = Price.Replace(
            DataTools.GetLanguageString(PriceStart), DataTools.GetLanguageString(PriceStartInAlert), StringComparison.Ordinal);
        UGUITools.Ask(
            $"{DataTools.GetLanguageString(AskText)}{price}</color>",
            () => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(PriceKey, needs, fight),
            ok: AgreeText);
    }
}
