namespace Tideward.Data;

/// <summary>The item and the icon behind each currency.</summary>
internal static class Currencies
{
    /// <summary>The system value that names each currency's item, by <see cref="MoneyType"/>.</summary>
    private static readonly string[] MoneyKeys =
    [
        "", "通用碎片ID", "钻石ID", "金币ID", "贸易券ID", "通用技能道具ID", "挑战币ID", "泳装1期代币ID", "泳装2期代币ID",
        "泳装3期代币ID", "泳装4期代币ID", "泳装特殊代币ID", "周常副本交换所货币ID", "部件兑换商店1代币id", "部件兑换商店2代币id",
        "部件兑换商店3代币id", "部件兑换商店4代币id", "万圣节商店1代币id", "万圣节商店2代币id", "", "活动代币", "奖池黄金券",
        "奖池钻石券", "春节活动积分道具ID", "AptitudeTestShopCoin", "", "周常副本二期交换所货币ID", "初级战斗序列", "中级战斗序列",
        "高级战斗序列", "特级战斗序列", "VestaShopMoney", "月面活动代币", "圣诞节商店代币id", "模拟训练道具",
    ];

    /// <summary>0 for a currency that is not an item.</summary>
    public static int ItemOf(MoneyType moneyType) => moneyType == MoneyType.FriendPoint
        ? ItemIds.FriendPoint
        : MoneyKeys.ElementAtOrDefault((int)moneyType) is { Length: > 0 } key ? DataTools.GetSystemId(key) : 0;

    /// <summary>The icon of a currency that does not show its item's own; else empty.</summary>
    public static string IconOf(MoneyType moneyType) => moneyType switch
    {
        MoneyType.CommonSkillItem => "81000115",
        MoneyType.BattleSequenceJunior => "81000111",
        MoneyType.BattleSequenceMiddle => "81000112",
        MoneyType.BattleSequenceSenior => "81000113",
        MoneyType.BattleSequenceSpecial => "81000114",
        _ => "",
    };
}
