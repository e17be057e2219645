namespace Tideward.Server;

/// <summary>The orders of a room: which it offers, what they take and what they bring.</summary>
internal static class Orders
{
    private const int OffersOfAKind = 3;

    public static ProtoMCVRoomOrderProcess Require(ProtoMCVRoom room) =>
        room.ProduceOrderInfo ?? throw new Refusal(ErrorCode.MCVRoomIsNotOrderRoom);

    /// <summary>The drawing office has new ideas: some of each kind.</summary>
    public static void Offer(Player player, ProtoMCVRoom room)
    {
        var ideas = GroupOf(room).GroupBy(entry => Refusal.UnlessRow<MCVOrderData>(entry.OrderId).SubType);
        Require(room).OrderConfIds = ideas.ToDictionary(kind => kind.Key, kind =>
        {
            var left = kind.ToList();
            while (left.Count > OffersOfAKind)
                left.Remove(player.Dice.Draw(left, entry => entry.Weight) ?? left[0]);
            return left.ConvertAll(entry => entry.OrderId);
        });
    }

    /// <summary>
    /// These replace the waiting orders and the current one. An order that stays continues and is not paid again; one that is
    /// dropped returns its cost. More can be had of what is under way, even if newer ideas have taken its place.
    /// </summary>
    public static void Replace(Player player, ProtoMCVRoom room, IReadOnlyList<int> wanted)
    {
        var list = Require(room).OrderList;
        var old = list.FindAll(order => order.OrderStatus != (int)OrderStatus.Done);
        var underWay = old.ConvertAll(order => order.OrderID);
        list.RemoveAll(old.Contains);
        Refusal.If(list.Count + wanted.Count > RoomWork.RowOf(room).OrderQueueSize, ErrorCode.MCVOrderIsFull);
        List<int> fresh = [];
        foreach (var id in wanted)
        {
            var kept = old.Find(order => order.OrderID == id);
            if (kept is null)
                fresh.Add(id);
            else
                old.Remove(kept);
            list.Add(kept ?? new() { OrderID = id });
        }

        foreach (var id in fresh.Except(underWay))
            CheckOffered(room, id);
        old.ForEach(order => Refund(player, order));
        player.Pay(fresh.SelectMany(CostOf));
        RoomWork.Settle(player, room);
    }

    public static void Add(Player player, ProtoMCVRoom room, IReadOnlyList<int> wanted)
    {
        var list = Require(room).OrderList;
        Refusal.If(wanted.Count == 0, ErrorCode.ParamError);
        Refusal.If(list.Count + wanted.Count > RoomWork.RowOf(room).OrderQueueSize, ErrorCode.MCVOrderIsFull);
        foreach (var id in wanted)
            CheckOffered(room, id);
        player.Pay(wanted.SelectMany(CostOf));
        list.AddRange(wanted.Select(id => new ProtoMCVRoomOrder { OrderID = id }));
        RoomWork.Settle(player, room);
    }

    /// <summary>
    /// With each finished order the radio tells something that the player has not heard yet, or else what she has heard longest ago.
    /// </summary>
    public static void Finish(Player player, ProtoMCVRoom room, ProtoMCVRoomOrder order)
    {
        order.OrderStatus = (int)OrderStatus.Done;
        var stories = Array.FindAll(DatasManager.Gets<InformationDesData>(), story => story.OrderId == order.OrderID);
        if (stories.Length == 0)
            return;
        var known = player.RequireBase().HeardStories.Concat(Require(room).OrderList.Select(each => each.StoryId)).ToList();
        order.StoryId = stories.MinBy(story => known.LastIndexOf(story.ID))!.ID;
    }

    /// <summary>Hands over what is done, and says how much there was.</summary>
    public static int Collect(Player player, ProtoMCVRoom room, Func<ProtoMCVRoomOrder, bool> which)
    {
        var list = Require(room).OrderList;
        var done = list.FindAll(order => order.OrderStatus == (int)OrderStatus.Done && which(order));
        foreach (var goods in done.SelectMany(order => AwardOf(player, order)).GroupBy(goods => goods.Id))
            player.Receive(new(goods.Key, goods.Sum(each => each.Count)));
        list.RemoveAll(done.Contains);
        var heard = player.RequireBase().HeardStories;
        var told = done.Select(order => order.StoryId).Where(story => story > 0).Distinct().ToList();
        heard.RemoveAll(told.Contains);
        heard.AddRange(told);
        if (done.Count > 0)
            player.Count(Deed.RoomCollected, what: room.RoomID);
        RoomWork.Settle(player, room);
        return done.Count;
    }

    /// <summary>An order is called off.</summary>
    public static void Refund(Player player, ProtoMCVRoomOrder order)
    {
        foreach (var cost in CostOf(order.OrderID))
            player.Stow(cost);
    }

    private static IEnumerable<Goods> CostOf(int id) => Goods.In(Refusal.UnlessRow<MCVOrderData>(id).ItemCost);

    private static void CheckOffered(ProtoMCVRoom room, int id)
    {
        Refusal.UnlessRow<MCVOrderData>(id);
        var offered = Require(room).OrderConfIds is { Count: > 0 } ideas
            ? ideas.Values.SelectMany(kind => kind)
            : GroupOf(room).Select(entry => entry.OrderId);
        Refusal.If(!offered.Contains(id), ErrorCode.MCVOrderIsNotBelong2Group);
    }

    private static IEnumerable<MCVOrderGroupData> GroupOf(ProtoMCVRoom room) =>
        DatasManager.Gets<MCVOrderGroupData>().Where(entry => entry.GroupID == RoomWork.RowOf(room).OrderGroupID);

    private static IEnumerable<Goods> AwardOf(Player player, ProtoMCVRoomOrder order)
    {
        var award = Refusal.UnlessRow<MCVAwardData>(Refusal.UnlessRow<MCVOrderData>(order.OrderID).AwardId);
        foreach (var goods in Goods.In(award.MustAward))
        {
            // A fraction of an item becomes the chance of a whole one.
            var extra = Math.DivRem(goods.Count * order.AddPercent, 100, out var part);
            yield return goods with { Count = goods.Count + extra + (player.Dice.Next(100) < part ? 1 : 0) };
        }

        if (player.Dice.Next(100) >= award.RandomAwardProbability)
            yield break;
        var extras = DatasManager.Gets<MCVAwardGroupData>().Where(entry => entry.GroupId == award.RandomGroupId);
        if (player.Dice.Draw(extras, entry => entry.Weight) is { } found)
            yield return new(found.ItemID, found.ItemNum);
    }
}
