namespace Tideward.Server;

/// <summary>The time that recruits and builds take, and what shortens it.</summary>
internal static class Waits
{
    private const int MinutesOfTheFirst = 1;

    /// <summary>Orders placed together begin one after another, so that they keep their order.</summary>
    public static (long Start, long End) Plan(Player player, RecruitLibraryData drawn, bool isFirst, int place)
    {
        var start = player.Now.Milliseconds + place;
        return (start, start + (long)TimeSpan.FromMinutes(isFirst ? MinutesOfTheFirst : drawn.Minutes).TotalMilliseconds);
    }

    /// <summary>The one that the request names, or all.</summary>
    public static List<T> Running<T>(Player player, RequestOperation request, Shelf<T> jobs, Func<T, long> end)
        where T : class, IStoredRecord
    {
        List<T> asked = request.Bool_1 ? [.. jobs] : [jobs.Require(request.Str_1)];
        asked.RemoveAll(job => end(job) <= player.Now.Milliseconds);
        Refusal.If(asked.Count == 0, ErrorCode.NotNeedQuick);
        return asked;
    }

    public static void PayToEnd(Player player, IEnumerable<int> libraryRows) => player.Pay(
        libraryRows.SelectMany(row => Goods.In(Refusal.UnlessRow<RecruitLibraryData>(row).Acceleration)), buyShortfall: true);

    public static void BuyQueue(Player player, QueueType kind, int opened, ErrorCode whenAllOpen)
    {
        var next = DatasManager.Gets<RecruitQueueData>().Where(queue => queue.QueueType == kind).ElementAtOrDefault(opened)
            ?? throw new Refusal(whenAllOpen);
        player.Pay(Goods.Diamonds(next.DiamondsNeed));
    }
}
