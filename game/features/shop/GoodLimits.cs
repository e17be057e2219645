using static Tideward.Data.DataTools;

namespace Tideward.Features.Shop;

/// <summary>Says on a shelf how often a good can be had, and per what: a day, a week, a month, or once for all.</summary>
public static class GoodLimits
{
    private const int BoughtText = 10050322, UnlimitedText = 10050323;
    private const int DayText = 10055010, DaysText = 10055011, WeekText = 10055012, MonthText = 10055013, EverText = 10055014;
    private const int SoldOutForGoodText = 10011624;

    /// <summary>Stands in place of how often she can have it.</summary>
    public const int UselessText = 10059001;

    /// <summary>By <see cref="RechargeData.ResetType"/>.</summary>
    private static readonly int[] ProductTexts = [EverText, DayText, WeekText];

    extension(ShopData good)
    {
        /// <summary>Whether another one could do nothing for the player any more. She may still buy it, to sell it again.</summary>
        public bool IsUseless => DatasManager.TryGet1<ItemData>(good.ItemID) is { } item && DataTools.IsUseless(item);

        /// <summary>Whether its limit is never renewed while it is sold, as a month's isn't in a season within one.</summary>
        public bool IsSoldOnce => good.BuyLimitType == BuyLimitType.PerAccount
            || (good.BuyLimitType == BuyLimitType.Monthly
                && Purchases.WindowOf(good, DataCenter.Data.UTCServerTime) is var (opens, closes)
                && (opens.Year, opens.Month) == (closes.Year, closes.Month));

        /// <summary>Whether there is more of it each day, week or month.</summary>
        public bool IsRenewed =>
            good.BuyLimitType is BuyLimitType.Periodic or BuyLimitType.Weekly or BuyLimitType.Monthly && !good.IsSoldOnce;

        public string LimitText(int bought) => good.BuyLimitType switch
        {
            _ when good.IsUseless && Purchases.Left(good, bought) > 0 => GetLanguageString(UselessText),
            _ when good.IsSoldOnce => GetLanguageString(EverText, bought, good.BuyLimitNum),
            BuyLimitType.None => GetLanguageString(UnlimitedText),
            BuyLimitType.Periodic when good.BuyLimitPara == "1" => GetLanguageString(DayText, bought, good.BuyLimitNum),
            BuyLimitType.Periodic => GetLanguageString(DaysText, bought, good.BuyLimitNum, good.BuyLimitPara),
            BuyLimitType.Weekly => GetLanguageString(WeekText, bought, good.BuyLimitNum),
            BuyLimitType.Monthly => GetLanguageString(MonthText, bought, good.BuyLimitNum),
            _ => GetLanguageString(BoughtText, bought, good.BuyLimitNum),
        };

        /// <summary>What stands where others say when there is more. Empty if there will be.</summary>
        public string FarewellText => good.IsSoldOnce
            ? GetLanguageString(SoldOutForGoodText, good.BuyLimitNum)
            : "";

        /// <summary>When there is more of it; 0 for never.</summary>
        public long RestockedAt => good.IsSoldOnce ? 0 : DataTools.GetProtoShopItem(good.ID).RefreshTime;
    }

    extension(RechargeData product)
    {
        public string LimitText(int ordered) => product.RechargeTimes <= 0
            ? GetLanguageString(UnlimitedText)
            : GetLanguageString(ProductTexts[product.ResetType], ordered, product.RechargeTimes);

        public string FarewellText => ProductTexts[product.ResetType] == EverText
            ? GetLanguageString(SoldOutForGoodText, product.RechargeTimes)
            : "";
    }
}
