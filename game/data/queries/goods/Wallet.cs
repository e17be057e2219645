namespace Tideward.Data;

/// <summary>What the player owns in items and currencies, and the titles that her bounty has earned.</summary>
public static class Wallet
{
    extension(DataTools)
    {
        public static string GetItemName(int itemId) => DatasManager.Get<ItemData>(itemId)?.Name ?? "";

        public static int GetItemNum(int itemId) => DataCenter.Data.Items.GetValueOrDefault(itemId)?.Num ?? 0;

        public static int GetGold() => GetMoneyValue(MoneyType.Gold);

        public static int GetCrystal() => GetMoneyValue(MoneyType.Diamond);

        public static bool IsItemGold(int itemID) => IsOrGives(itemID, ItemIds.Gold);

        public static bool IsItemCrystal(int itemID) => IsOrGives(itemID, ItemIds.Diamonds);

        public static int GetBountsValue() => GetItemNum(ItemIds.Bounty);

        public static int GetMoneyId(MoneyType moneyType) => Currencies.ItemOf(moneyType);

        public static string GetMoneyIcon(MoneyType moneyType) => Currencies.IconOf(moneyType);

        public static int GetMoneyValue(MoneyType moneyType) => GetItemNum(GetMoneyId(moneyType));

        public static bool HasItem(ItemType type) =>
            DataCenter.Data.Items.Values.Any(item => item.Num > 0 && DatasManager.Get<ItemData>(item.Id)?.ItemType == type);

        public static bool HasWidgets(WidgetQualityType maxQuality) =>
            DataCenter.Data.Widgets.Values.Any(piece => piece.QualityType <= maxQuality);

        /// <summary>Whether the player has ever had this piece.</summary>
        public static bool JudgeCollect(int configId) =>
            DatasManager.Get<WidgetData>(configId) is { } piece
                && DataCenter.Data.ClientData.protoCollects.ContainsKey(piece.WidgetIntroID);

        /// <summary>An amount in at most six signs and a letter.</summary>
        public static string GetMoneyValue(long amount) => $"{amount}".Length switch
        {
            <= 6 or > 12 => $"{amount}",
            <= 8 => $"{amount / 1_000}K",
            <= 10 => $"{amount / 1_000_000}M",
            _ => $"{amount / 1_000_000_000}T",
        };

        /// <summary>The ranks that the player's bounty reaches and the titles she was given, in the table's order.</summary>
        public static List<BountyLevelData> GetCurrentBountyList() =>
        [
            .. DatasManager.Gets<BountyLevelData>().Where(title =>
                (title.TitleType != TitleType.ItemTitle && title.Bouty <= GetBountsValue())
                    || DataCenter.Data.User.Titles.Contains(title.ID)),
        ];
    }

    private static bool IsOrGives(int itemID, int moneyID) => DatasManager.TryGet1<ItemData>(itemID) is { } item
        && (itemID == moneyID
            || (item is { UsedGetType: UsedGetType.GetItem, UsedGetPara: [var given, ..] } && given == moneyID));
}
