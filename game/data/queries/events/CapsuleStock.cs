namespace Tideward.Data;

/// <summary>What a capsule machine holds, and how many capsules one turn of several brings.</summary>
public static class CapsuleStock
{
    private const int MostAtOnce = 10;

    /// <summary>The prizes of a full machine.</summary>
    public static IEnumerable<Goods> Of(GacyaData machine) => DatasManager.Gets<GacyaLibraryData>()
        .Where(prize => prize.GacyaLibraryID == machine.GacyaRandom)
        .GroupBy(prize => prize.ItemID, prize => prize.ItemAmount, (item, amounts) => new Goods(item, amounts.Sum()));

    /// <summary>As many as the coins pay for, up to ten and to what is left; one when they pay for none.</summary>
    public static int CountFor(int coins, int price, int left)
    {
        var most = Math.Min(left, MostAtOnce);
        if (coins < 1)
            return 1;
        return coins >= most * price ? Math.Min(coins, most) : Math.Max(1, coins / price);
    }

    extension(DataTools)
    {
        /// <summary>The capsules of a full machine.</summary>
        public static int GetTotalGachaNum(GacyaData machine) => Of(machine).Sum(prize => prize.Count);
    }
}
