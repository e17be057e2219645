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

    /// <summary>Pays to end the job that the request names, or all, and says how many there were.</summary>
    public static int Hurry<T>(Player player, RequestOperation request, Shelf<T> jobs)
        where T : class, IStoredRecord, ITimedJob
    {
        List<T> running = request.Bool_1 ? [.. jobs] : [jobs.Require(request.Str_1)];
        running.RemoveAll(job => job.EndTime <= player.Now.Milliseconds);
        Refusal.If(running.Count == 0, ErrorCode.NotNeedQuick);
        player.Pay(
            running.SelectMany(job => Goods.In(Refusal.UnlessRow<RecruitLibraryData>(job.RecruitLibraryId).Acceleration)),
            buyShortfall: true);
        running.ForEach(job => job.EndTime = player.Now.Milliseconds);
        return running.Count;
    }

    public static void BuyQueue(Player player, QueueType kind, int opened, ErrorCode whenAllOpen)
    {
        var next = DatasManager.Gets<RecruitQueueData>().Where(queue => queue.QueueType == kind).ElementAtOrDefault(opened)
            ?? throw new Refusal(whenAllOpen);
        player.Pay(Goods.Diamonds(next.DiamondsNeed));
    }
}
