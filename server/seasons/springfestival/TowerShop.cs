namespace Tideward.Server;

/// <summary>The everyday goods of the New Year tower's window. What it sells once a season stays sold.</summary>
internal static class TowerShop
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public static Moment NextRefresh(Moment now)
    {
        var hour = TimeSpan.Parse(FestivalTower.RefreshTime);
        return (now + -hour).Next(Day) + hour;
    }

    public static void Refresh(Player player) => player.All<ProtoShopItem>().RemoveAll(
        bought => DatasManager.TryGet1<ShopData>(bought.Id) is { BuyLimitType: BuyLimitType.SpringFestival });
}
