namespace Tideward.Data;

// What the player owns of items and currencies, and the titles that her bounty has earned.
public static partial class DataTools
{
    /// <summary>The system value that names each currency's item, by <see cref="MoneyType"/>.</summary>
    private static readonly string[] MoneyKeys =
    [
        "", "通用碎片ID", "钻石ID", "金币ID", "贸易券ID", "通用技能道具ID", "挑战币ID", "泳装1期代币ID", "泳装2期代币ID",
        "泳装3期代币ID", "泳装4期代币ID", "泳装特殊代币ID", "周常副本交换所货币ID", "部件兑换商店1代币id", "部件兑换商店2代币id",
        "部件兑换商店3代币id", "部件兑换商店4代币id", "万圣节商店1代币id", "万圣节商店2代币id", "", "活动代币", "奖池黄金券",
        "奖池钻石券", "春节活动积分道具ID", "AptitudeTestShopCoin", "", "周常副本二期交换所货币ID", "初级战斗序列", "中级战斗序列",
        "高级战斗序列", "特级战斗序列", "VestaShopMoney",
    ];

    public static int GetSystemId(string key) => GetSystemData<int>(key);

    public static int GetItemNum(int itemId) => DataCenter.Data.Items.GetValueOrDefault(itemId)?.Num ?? 0;

    public static int GetGold() => GetMoneyValue(MoneyType.Gold);

    public static int GetCrystal() => GetMoneyValue(MoneyType.Diamond);

    public static int GetBountsValue() => GetItemNum(GetSystemId("赏金点数"));

    /// <summary>The item that stands for a currency; 0 for one that is no item.</summary>
    public static int GetMoneyId(MoneyType moneyType) => moneyType == MoneyType.FriendPoint
        ? throw new NotImplementedException("the points earned among friends")
        : MoneyKeys.ElementAtOrDefault((int)moneyType) is { Length: > 0 } key ? GetSystemId(key) : 0;

    public static int GetMoneyValue(MoneyType moneyType) => GetItemNum(GetMoneyId(moneyType));

    /// <summary>The icon of a currency that does not show its item's own; else empty.</summary>
    public static string GetMoneyIcon(MoneyType moneyType) => moneyType switch
    {
        MoneyType.CommonSkillItem => "81000115",
        MoneyType.BattleSequenceJunior => "81000111",
        MoneyType.BattleSequenceMiddle => "81000112",
        MoneyType.BattleSequenceSenior => "81000113",
        MoneyType.BattleSequenceSpecial => "81000114",
        _ => "",
    };

    /// <summary>Whether the equipment bag is full.</summary>
    public static bool JudgeBackPackVolume() =>
        DataCenter.Data.Widgets.Count >= GetSystemId("WidgetBagBaseContent") + DataCenter.Data.User.WidgetPackageCount;

    public static bool HasItem(ItemType type) =>
        DataCenter.Data.Items.Keys.Any(id => DatasManager.Get<ItemData>(id)?.ItemType == type);

    public static bool HasWidgets(WidgetQualityType maxQuality) =>
        DataCenter.Data.Widgets.Values.Any(piece => piece.QualityType <= maxQuality);

    /// <summary>An amount in at most six signs and a letter.</summary>
    public static string GetMoneyValue(long amount) => $"{amount}".Length switch
    {
        <= 6 or > 12 => $"{amount}",
        <= 8 => $"{amount / 1_000}K",
        <= 10 => $"{amount / 1_000_000}M",
        _ => $"{amount / 1_000_000_000}T",
    };

    /// <summary>The ranks that her bounty reaches and the titles she was given, in the table's order.</summary>
    public static List<BountyLevelData> GetCurrentBountyList() =>
    [
        .. DatasManager.Gets<BountyLevelData>().Where(title =>
            (title.TitleType != TitleType.ItemTitle && title.Bouty <= GetBountsValue())
                || DataCenter.Data.User.Titles.Contains(title.ID)),
    ];
}
