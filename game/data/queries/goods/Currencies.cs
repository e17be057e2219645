namespace Tideward.Data;

/// <summary>The item and the icon behind each currency.</summary>
internal static class Currencies
{
    /// <summary>The system value that names its item.</summary>
    private static readonly Dictionary<MoneyType, string> MoneyKeys = new()
    {
        [MoneyType.CommonFragment] = "通用碎片ID",
        [MoneyType.Diamond] = "钻石ID",
        [MoneyType.Gold] = "金币ID",
        [MoneyType.TradeCoupon] = "贸易券ID",
        [MoneyType.CommonSkillItem] = "通用技能道具ID",
        [MoneyType.ChallengeCoin] = "挑战币ID",
        [MoneyType.SwimsuitToken1] = "泳装1期代币ID",
        [MoneyType.SwimsuitToken2] = "泳装2期代币ID",
        [MoneyType.SwimsuitToken3] = "泳装3期代币ID",
        [MoneyType.SwimsuitToken4] = "泳装4期代币ID",
        [MoneyType.SwimsuitSpecialToken] = "泳装特殊代币ID",
        [MoneyType.WeeklyDungeonCoin] = "周常副本交换所货币ID",
        [MoneyType.PartExchange1] = "部件兑换商店1代币id",
        [MoneyType.PartExchange2] = "部件兑换商店2代币id",
        [MoneyType.PartExchange3] = "部件兑换商店3代币id",
        [MoneyType.PartExchange4] = "部件兑换商店4代币id",
        [MoneyType.HalloweenToken1] = "万圣节商店1代币id",
        [MoneyType.HalloweenToken2] = "万圣节商店2代币id",
        [MoneyType.RazavivToken] = "活动代币",
        [MoneyType.RazavivGoldTicket] = "奖池黄金券",
        [MoneyType.RazavivDiamondTicket] = "奖池钻石券",
        [MoneyType.SpringFestivalCurrency] = "春节活动积分道具ID",
        [MoneyType.AptitudeTestToken] = "AptitudeTestShopCoin",
        [MoneyType.WeeklyDungeonCoin2] = "周常副本二期交换所货币ID",
        [MoneyType.BattleSequenceJunior] = "初级战斗序列",
        [MoneyType.BattleSequenceMiddle] = "中级战斗序列",
        [MoneyType.BattleSequenceSenior] = "高级战斗序列",
        [MoneyType.BattleSequenceSpecial] = "特级战斗序列",
        [MoneyType.VestaEventToken] = "VestaShopMoney",
        [MoneyType.LunarToken] = "月面活动代币",
        [MoneyType.SolsticeToken] = "圣诞节商店代币id",
        [MoneyType.SchoolToken] = "模拟训练道具",
    };

    /// <summary>0 for a currency that is not an item.</summary>
    public static int ItemOf(MoneyType moneyType) => moneyType == MoneyType.FriendPoint
        ? ItemIds.FriendPoint
        : MoneyKeys.GetValueOrDefault(moneyType) is { } key ? DataTools.GetSystemId(key) : 0;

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
