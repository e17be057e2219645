namespace Tideward.Data;

/// <summary>
/// The month's sheet of sign-ins. In a month with more days than rewards, that many sign-ins can be missed for nothing. The
/// server counts by the same rules.
/// </summary>
public static class SignInSheet
{
    /// <summary>The n-th sign-in of a month brings the n-th of them.</summary>
    public static List<MonthlyCheckInData> RewardsOf(int year, int month) =>
    [
        .. DatasManager.Gets<MonthlyCheckInData>().Where(row => row.Month == 0 || row.Month == month)
            .Take(DateTime.DaysInMonth(year, month)),
    ];

    /// <summary>Also after a journey west, where it may be yesterday once more.</summary>
    public static bool IsSigned(this ProtoSignInMonth sheet, DateTime today) =>
        (sheet.Year, sheet.Month, sheet.SignDay).CompareTo((today.Year, today.Month, today.Day)) >= 0;

    /// <summary>Days up to the last sign-in that can still be made up.</summary>
    public static int Missed(this ProtoSignInMonth sheet)
    {
        if (sheet.Month == 0)
            return 0;
        var rewards = RewardsOf(sheet.Year, sheet.Month).Count;
        var grace = DateTime.DaysInMonth(sheet.Year, sheet.Month) - rewards;
        return Math.Clamp(sheet.SignDay - grace - sheet.Count, 0, rewards - sheet.Count);
    }

    /// <summary>The same once the player has signed today, which may begin a new sheet.</summary>
    public static int MissedAfterToday(this ProtoSignInMonth sheet, DateTime today)
    {
        if (sheet.IsSigned(today))
            return sheet.Missed();
        var before = (sheet.Year, sheet.Month) == (today.Year, today.Month) ? sheet.Count : 0;
        return new ProtoSignInMonth { Year = today.Year, Month = today.Month, SignDay = today.Day, Count = before + 1 }.Missed();
    }

    /// <summary>What it costs to make up this many days.</summary>
    public static Goods PriceOf(int days)
    {
        var price = Goods.In(DataTools.GetSystemDatas<int>("MonthlyCheckInSupplementCost")).Single();
        return price with { Count = price.Count * days };
    }
}
