/*
 * Takes orders for equipment, keeps them as timed jobs and hands over the finished pieces. Both
 * order requests pass through the private Order, which checks queue and bag, takes the price,
 * draws the pieces and stores each as a ProtoBuild. Completing one job or all of them goes through
 * Collect, which frees the queue place and gives the piece. WidgetExchange stands apart: it uses
 * no queue and gives its pieces at once. The bar in the profile that IsBarFull moves affects later
 * draws.
 */
namespace Tideward.Server;

/// <summary>Building equipment, which takes time like recruiting.</summary>
[Operations]
internal static class BuildOperations
{
    public static void BuildWidget(Player player, RequestOperation request)
    {
        var order = Refusal.UnlessRow<RecruitData>(request.I32_1);
        // Timed part builds are turned away here, even though they are mecha builds, since this
        // entrance does not look for a running offer as LimitBuildWidget does.
        var isOffered = order is { RecruitType: RecruitType.MechaBuild, RecruitSubType: not RecruitSubType.TimedPartBuild };
        Refusal.If(!isOffered, ErrorCode.ParamError);
        Order(player, order, request.I32_2);
    }

    public static void LimitBuildWidget(Player player, RequestOperation request)
    {
        // For this kind of offer LibraryID is the id of a RecruitData row, which then serves as
        // the order.
        var offer = Offers.Require(player, request.I32_1, RecruitActivityType.LimitedDevelopment);
        Order(player, Refusal.UnlessRow<RecruitData>(offer.LibraryID), request.I32_2);
    }

    /// <summary>The client shows the last piece of the answer, so there is exactly one.</summary>
    public static void CompleteBuildWidget(Player player, RequestOperation request)
    {
        var job = player.All<ProtoBuild>().Require(request.Str_1);
        Refusal.If(job.EndTime > player.Now.Milliseconds, ErrorCode.TimeNotOver);
        Collect(player, job);
    }

    /// <summary>What the bag has no place for stays in its crate.</summary>
    public static void CompleteBuildAllWidget(Player player)
    {
        // The list is copied because Collect removes jobs from the collection that is being
        // searched.
        var done = player.All<ProtoBuild>().Where(job => job.EndTime <= player.Now.Milliseconds).ToList();
        Refusal.If(done.Count == 0, ErrorCode.TimeNotOver);
        Refusal.If(player.FreeBagPlaces() < 1, ErrorCode.PackageNotEnough);
        // The number of free places is read once, before the first piece is collected. With 5 jobs
        // done and 3 places free, 3 are collected and 2 stay in the queue.
        foreach (var job in done.Take(player.FreeBagPlaces()))
            Collect(player, job);
    }

    public static void QuickCompleteBuildWidget(Player player, RequestOperation request) =>
        player.Count(Deed.BuildHurried, Waits.Hurry(player, request, player.All<ProtoBuild>()));

    public static void BuyBuildQueue(Player player)
    {
        Waits.BuyQueue(player, QueueType.BuildQueue, player.Profile.OpenedBuildQueueNum, ErrorCode.BuildQueueLimit);
        player.Profile.OpenedBuildQueueNum++;
    }

    /// <summary>A pilot's own gear, made at once from the drawings that her stories brought.</summary>
    public static void WidgetExchange(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<RoleDevelopData>(request.I32_1);
        var count = request.I32_2;
        // The parent may match either the id or the key of a front row, and the first match
        // counts. If there is none, set is null and the stage condition below does not apply.
        var set = Array.Find(
            DatasManager.Gets<RoleDevelopFrontData>(),
            front => row.RoleDevelopParent == front.RoleDevelopFrontID || row.RoleDevelopParent == front.RoleDevelopKeyID);
        Refusal.If(count is < 1 or > AtOnce.Exchanged, ErrorCode.ParamError);
        // A need of 0 or less means that no stage has to be won. Otherwise the number is the stage
        // that is tested.
        Refusal.If(set is { RoleDevelopNeed: > 0 and var stage } && !player.HasWon(stage), ErrorCode.RoleStageNotOpen);
        Refusal.If(row.RoleDevelopGrade > player.Profile.Level, ErrorCode.PlayerLevelLimit);
        Refusal.If(count > player.FreeBagPlaces(), ErrorCode.PackageNotEnough);
        // The cost in the row is for one piece: 3 drawings each and a count of 4 make 12.
        player.Pay(Goods.In(row.RoleDevelopCost).Select(cost => cost with { Count = cost.Count * count }));
        for (var i = 0; i < count; i++)
        {
            // The first dimension of the table lists the possible results, with the item in column
            // 0 and its quality in column 1. The roll is repeated for each piece, so one request
            // can bring different ones.
            var shown = player.Dice.Next(row.RoleDevelopShow.GetLength(0));
            var quality = (WidgetQualityType)row.RoleDevelopShow[shown, 1];
            player.Receive(new(row.RoleDevelopShow[shown, 0], 1), row.RoleDevelopGrade, quality);
            player.Count(Deed.PieceBuilt, what: row.RoleDevelopShow[shown, 0]);
        }

        player.Count(Deed.OwnGearMade, count);
    }

    private static void Order(Player player, RecruitData order, int count)
    {
        var profile = player.Profile;
        // Finished jobs that were not collected still hold their places, as they are still in the
        // list.
        var free = profile.OpenedBuildQueueNum - player.All<ProtoBuild>().Count;
        Refusal.If(count < 1, ErrorCode.ParamError);
        Refusal.If(count > free, ErrorCode.BuildQueueLimit);
        // The bag is tested at ordering although the pieces come later. Collect tests it again,
        // because the bag may have filled in the meantime.
        Refusal.If(count > player.FreeBagPlaces(), ErrorCode.PackageNotEnough);

        player.Pay(Prices.Building(order.RecruitNeed, count, player.Only<ProtoTechTree>()), buyShortfall: true);
        // These extras come with the order and not with the finished piece, once for each piece
        // ordered.
        foreach (var extra in Goods.In(order.RecruitGet))
            player.Receive(extra with { Count = extra.Count * count });
        for (var i = 0; i < count; i++)
        {
            var isFirst = player.Ledger.Builds++ == 0;
            // IsBarFull moves the bar as well as reading it, so it must run exactly once for each
            // piece. In an order of several, one of the later pieces may be the one that fills it.
            var drawn = Draws.Piece(player, order.ID, IsBarFull(profile, order));
            var (start, end) = Waits.Plan(player, drawn, isFirst, i);
            player.All<ProtoBuild>().Add(new()
            {
                Id = player.Ledger.NewId('b'),
                RecruitDataId = order.ID,
                RecruitLibraryId = drawn.ID,
                StartTime = start,
                EndTime = end,
            });
        }
    }

    /// <summary>
    /// Counts the build. A full bar starts again. Orders that never bring the best kind leave it alone: the cheapest would fill it
    /// for the dearest, or empty it for nothing.
    /// </summary>
    private static bool IsBarFull(ProtoPlayer profile, RecruitData order)
    {
        if (!order.HasBar)
            return false;
        var isLimited = order.IsLimitedBuild;
        // This build is already included in the points. If 10 were full, a stored 9 would become
        // 10, reset to 0 and return true, while a stored 3 would become 4 and return false.
        var (points, full) = isLimited
            ? (profile.LimitBuildValue + 1, Settings.LimitedBuildPoints)
            : (profile.BuildValue + 1, Settings.BuildPoints);
        var left = points >= full ? 0 : points;
        (profile.BuildValue, profile.LimitBuildValue) = isLimited ? (profile.BuildValue, left) : (left, profile.LimitBuildValue);
        // Zero can stand for full because the points include this build: a bar that did not fill
        // holds at least 1.
        return left == 0;
    }

    private static void Collect(Player player, ProtoBuild job)
    {
        // The test comes before the job is removed, so a full bag leaves the job in the queue to
        // be collected later.
        Refusal.If(player.FreeBagPlaces() < 1, ErrorCode.PackageNotEnough);
        player.All<ProtoBuild>().Remove(job);
        var made = Refusal.UnlessRow<RecruitLibraryData>(job.RecruitLibraryId);
        // The piece takes the player's level at collection and not at ordering, up to the highest
        // level: with a limit of 80, a player at 90 gets a piece of 80.
        player.Receive(new(made.StuffID, 1), Math.Min(player.Profile.Level, Settings.HighestLevel), made.Quality);
        player.Count(Deed.PieceBuilt, what: made.StuffID);
        if (made.Quality >= WidgetQualityType.SSR)
            player.Announce(NoticeTypes.WidgetDevelop, (int)made.Quality, made.StuffID);
    }
}
