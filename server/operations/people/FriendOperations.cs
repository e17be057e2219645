/*
 * Lets a player find, befriend, block and exchange gifts with the guests of the GuestData table.
 * Neighbours keeps one relation per guest, and its FriendType decides which requests are allowed:
 * ByRequest can be agreed to or refused, Friend can exchange gifts, and Shield blocks. Daily
 * counters in the profile limit the gifts in each direction.
 */
namespace Tideward.Server;

/// <summary>Finding friends, making them, and exchanging gifts.</summary>
[Operations]
internal static class FriendOperations
{
    private const int Recommended = 5;

    public static void SearchFriend(Player player, RequestOperation request)
    {
        Refusal.If(request.I64_1 == player.Id, ErrorCode.NotSearchSelf);
        player.Send(Guests.Card(player, Guest(request)));
    }

    public static void RecommendFriend(Player player)
    {
        // The setting is in seconds and the clock in milliseconds: 10 gives a wait of 10000. The L
        // keeps the product from overflowing an int.
        var next = player.Profile.LastGetRecommendFriend + (Neighbours.Limit("FriendCountdown") * 1000L);
        Refusal.If(player.Now.Milliseconds < next, ErrorCode.RecommandFriendListDown);
        player.Profile.LastGetRecommendFriend = player.Now.Milliseconds;
        var strangers = DatasManager.Gets<GuestData>()
            .Where(guest => Neighbours.RelationTo(player, guest.ID) is null && !player.Ledger.Asked.ContainsKey(guest.ID))
            .ToArray();
        player.Dice.Shuffle(strangers);
        // With fewer strangers than wanted, those there are get sent, and with none the list is
        // empty.
        player.Send(strangers.Take(Recommended).Select(guest => Guests.Card(player, guest)));
    }

    public static void RequestAddFriend(Player player, RequestOperation request)
    {
        var guest = Guest(request);
        var relation = Neighbours.RelationTo(player, guest.ID)?.FriendType;
        Refusal.If(relation == FriendTypes.Shield, ErrorCode.PlayerShield);
        RefuseIfFull(player, FriendTypes.Friend, "FriendMaxNum", ErrorCode.FriendMaxCount);
        // Asking somebody who has already asked makes the two friends at once. An existing friend
        // falls through both cases, and nothing changes.
        if (relation == FriendTypes.ByRequest)
            Neighbours.Relate(player, guest, FriendTypes.Friend, player.Now.Milliseconds);
        else if (relation is null)
            Neighbours.Ask(player, guest);
    }

    public static void AgreeAddFriend(Player player, RequestOperation request)
    {
        Require(player, request, FriendTypes.ByRequest);
        RefuseIfFull(player, FriendTypes.Friend, "FriendMaxNum", ErrorCode.FriendMaxCount);
        Neighbours.Relate(player, Guest(request), FriendTypes.Friend, player.Now.Milliseconds);
    }

    public static void RefuseAddFriend(Player player, RequestOperation request)
    {
        Require(player, request, FriendTypes.ByRequest);
        Neighbours.Part(player, request.I64_1);
    }

    public static void ShieldFriend(Player player, RequestOperation request)
    {
        // No earlier relation is needed, so a stranger can be blocked as well as a friend.
        RefuseIfFull(player, FriendTypes.Shield, "BlockMaxNum", ErrorCode.FriendBlackMaxCount);
        Neighbours.Relate(player, Guest(request), FriendTypes.Shield, player.Now.Milliseconds);
    }

    public static void UnShieldFriend(Player player, RequestOperation request)
    {
        Require(player, request, FriendTypes.Shield);
        Neighbours.Part(player, request.I64_1);
    }

    public static void DeleteFriend(Player player, RequestOperation request)
    {
        Require(player, request, FriendTypes.Friend);
        // With the flag set, the friend is blocked instead of just removed. If the block list is
        // full, this is refused and the friendship stands.
        if (request.Bool_1)
            ShieldFriend(player, request);
        else
            Neighbours.Part(player, request.I64_1);
    }

    public static void GiveFriendGift(Player player, RequestOperation request)
    {
        var friend = Require(player, request, FriendTypes.Friend);
        // Days are compared and not hours, so a gift made late yesterday does not stop one early
        // today.
        Refusal.If(!CanGive(player, friend), ErrorCode.DailyAlreadyGiveGift);
        Refusal.If(GiftsLeft(player) < 1, ErrorCode.GiveFriendGiftMaxCount);
        Give(player, friend);
    }

    public static void GiveAllFriendGift(Player player, RequestOperation request)
    {
        // Those who had their gift today are dropped before the cut, so they use up none of the
        // remaining ones: of 5 named, with 2 served and 2 gifts left, 2 of the other 3 get one.
        // Nothing to give is no error here.
        foreach (var friend in Friends(player, request).Where(friend => CanGive(player, friend)).Take(GiftsLeft(player)).ToList())
            Give(player, friend);
    }

    public static void GetFriendGift(Player player, RequestOperation request)
    {
        var friend = Require(player, request, FriendTypes.Friend);
        Refusal.If(friend.FriendGiftState != RewardGetState.Completed, ErrorCode.FirendGiftNotGet);
        Refusal.If(PresentsLeft(player) < 1, ErrorCode.GetFriendGiftMaxCount);
        Take(player, [friend]);
    }

    /// <summary>
    /// Takes as many as today's limit still allows and ignores the rest. Unlike the single request,
    /// it does not refuse when there is nothing to take.
    /// </summary>
    public static void GetAllFriendGift(Player player, RequestOperation request) => Take(
        player,
        [.. Friends(player, request)
            .Where(friend => friend.FriendGiftState == RewardGetState.Completed)
            .Take(PresentsLeft(player))]);

    public static void GetFriendInfo(Player player, RequestOperation request) =>
        player.Send(Guests.Card(player, Guest(request)));

    private static GuestData Guest(RequestOperation request) =>
        Guests.Find(request.I64_1) ?? throw new Refusal(ErrorCode.NotFoundFriend);

    private static ProtoFriend Require(Player player, RequestOperation request, FriendTypes relation) =>
        Neighbours.RelationTo(player, request.I64_1) is { } friend && friend.FriendType == relation
            ? friend
            : throw new Refusal(ErrorCode.NotFoundFriend);

    /// <summary>
    /// Unknown ids and guests who are not friends are dropped silently, so one stale id does not
    /// spoil the request. OfType removes the nulls.
    /// </summary>
    private static IEnumerable<ProtoFriend> Friends(Player player, RequestOperation request) =>
        (request.Int64_Array ?? []).Distinct()
            .Select(id => Neighbours.RelationTo(player, id))
            .OfType<ProtoFriend>()
            .Where(friend => friend.FriendType == FriendTypes.Friend);

    /// <summary>
    /// Asked before the newcomer is added, so reaching the limit already refuses: with a limit of
    /// 50, 49 pass and 50 do not.
    /// </summary>
    private static void RefuseIfFull(Player player, FriendTypes relation, string limit, ErrorCode verdict) =>
        Refusal.If(Neighbours.Count(player, relation) >= Neighbours.Limit(limit), verdict);

    private static int GiftsLeft(Player player) => Neighbours.Limit("GiftSendMaxTimes") - player.Profile.DailyGiveFriendGiftNum;

    private static int PresentsLeft(Player player) =>
        Neighbours.Limit("GiftReceiveMaxTimes") - player.Profile.DailyGetFriendGiftNum;

    /// <summary>One gift per friend and day.</summary>
    private static bool CanGive(Player player, ProtoFriend friend) =>
        (player.Now with { Milliseconds = friend.GiveGiftTime }).Day < player.Now.Day;

    /// <summary>
    /// The time is what CanGive reads, and the counter is what GiftsLeft reads, so both must change
    /// together. The giver pays nothing.
    /// </summary>
    private static void Give(Player player, ProtoFriend friend)
    {
        friend.GiveGiftTime = player.Now.Milliseconds;
        player.Profile.DailyGiveFriendGiftNum++;
    }

    /// <summary>
    /// Callers have already cut the givers to the daily limit; it is not checked again here. The
    /// view message goes out even when there are none.
    /// </summary>
    private static void Take(Player player, List<ProtoFriend> givers)
    {
        player.Send<ProtoViewItem>();
        if (givers.Count == 0)
            return;
        foreach (var friend in givers)
            Neighbours.TakePresent(player, friend);
        player.Profile.DailyGetFriendGiftNum += givers.Count;
        var present = Settings.FriendPresent;
        // The presents arrive as one sum: 3 givers of 10 each make a single receipt of 30.
        player.Receive(present with { Count = present.Count * givers.Count });
    }
}
