namespace Tideward.Server;

/// <summary>
/// The neighbours repair the guest harbour as well. Nothing about it is stored: what each has given follows from the moment
/// alone, so it doesn't matter how often the player looks.
/// </summary>
internal static class Donors
{
    /// <summary>What they bring of an area's need by its last hour. The rest is the player's: two days of battles.</summary>
    public const float Share = 0.7f;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>Everybody comes once a day, at an hour of their own.</summary>
    public static int GivenBy(GuestData guest, VestaAreaRepairData area, DateTime utc)
    {
        var (opens, closes) = area.WindowAt(utc);
        var all = VisitsIn(closes - opens);
        return all == 0 ? 0 : (int)((long)PromiseOf(guest, area) * VisitsIn((utc < closes ? utc : closes) - opens) / all);

        int VisitsIn(TimeSpan time) => time <= TimeSpan.Zero ? 0 : (int)((time + Day - TimeSpan.FromHours(guest.Hour)) / Day);
    }

    public static int Total(VestaAreaRepairData area, DateTime utc) =>
        DatasManager.Gets<GuestData>().Sum(guest => GivenBy(guest, area, utc));

    /// <summary>Some care more than others, and for another area each time.</summary>
    private static int PromiseOf(GuestData guest, VestaAreaRepairData area)
    {
        var guests = DatasManager.Gets<GuestData>();
        var place = (Array.IndexOf(guests, guest) + (area.ID * 5)) % guests.Length;
        return (int)MathF.Ceiling(area.MaxDonation * Share * 2 * (place + 1) / (guests.Length * (guests.Length + 1)));
    }
}
