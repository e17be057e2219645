namespace Tideward.Server;

/// <summary>
/// The relations between the player and the people of the harbour, and what these do while she is away: answer, ask, and bring
/// presents.
/// </summary>
internal static class Neighbours
{
    private const int DayOfFirstRequest = 2;
    private const int QuickestAnswer = 2, Thinkers = 6;

    /// <summary>
    /// For the player's team a neighbour leaves up to so many presents: one if it is half as strong as his own.
    /// </summary>
    private const int MostForLoan = 5, ForEqualTeam = 2;

    public static int Limit(string key) => DataTools.GetSystemData<int>(key);

    public static ProtoFriend? RelationTo(Player player, long id) => player.All<ProtoFriend>().Find(id);

    public static int Count(Player player, FriendTypes relation) =>
        player.All<ProtoFriend>().Count(friend => friend.FriendType == relation);

    /// <summary>The guest thinks about it for some minutes.</summary>
    public static void Ask(Player player, GuestData guest) => player.Ledger.Asked.TryAdd(
        guest.ID, (player.Now + TimeSpan.FromMinutes(QuickestAnswer + (guest.ID % Thinkers))).Milliseconds);

    /// <summary>The card is always sent with the relation, since no page can show one without the other.</summary>
    public static void Relate(Player player, GuestData guest, FriendTypes relation, long since)
    {
        player.Ledger.Asked.Remove(guest.ID);
        var friend = player.All<ProtoFriend>().FindOrAdd(new() { Id = guest.ID });
        (friend.FriendType, friend.BecomeFriendTime) = (relation, since);
        player.Send(Guests.Card(player, guest));
        if (relation == FriendTypes.Friend)
            player.Count(Deed.FriendMade, what: guest.ID);
    }

    public static void Part(Player player, long id)
    {
        if (RelationTo(player, id) is { } friend)
            player.All<ProtoFriend>().Remove(friend);
    }

    /// <summary>
    /// A neighbour's present waits until the player takes it. After one that she has taken, there is none before today's.
    /// </summary>
    /// <param name="days">Since the last day that was begun.</param>
    public static void BeginDay(Player player, int days)
    {
        (player.Profile.DailyGetFriendGiftNum, player.Profile.DailyGiveFriendGiftNum) = (0, 0);
        foreach (var friend in player.All<ProtoFriend>().Where(friend => friend.FriendType == FriendTypes.Friend))
        {
            var isOwed = friend.FriendGiftState != RewardGetState.Received || days > 1;
            friend.FriendGiftState = isOwed && HasCalled(player, friend, daysAgo: 1)
                ? RewardGetState.Completed
                : RewardGetState.Uncompleted;
        }
    }

    public static void Visit(Player player)
    {
        if (player.Ledger.DaysPlayed == DayOfFirstRequest
            && Array.Find(DatasManager.Gets<GuestData>(), guest => RelationTo(player, guest.ID) is null) is { } stranger)
        {
            Relate(player, stranger, FriendTypes.ByRequest, player.Now.Milliseconds);
        }
    }

    public static void WorkOff(Player player)
    {
        foreach (var (id, time) in player.Ledger.Asked.Where(asked => asked.Value <= player.Now.Milliseconds).ToList())
        {
            if (Guests.Find(id) is { } guest)
                Relate(player, guest, FriendTypes.Friend, time);
            else
                player.Ledger.Asked.Remove(id);
        }

        foreach (var friend in player.All<ProtoFriend>())
        {
            if (friend is { FriendType: FriendTypes.Friend, FriendGiftState: RewardGetState.Uncompleted }
                && HasCalled(player, friend, daysAgo: 0))
            {
                friend.FriendGiftState = RewardGetState.Completed;
            }
        }

        LendTeam(player);
    }

    /// <summary>Once a day a friend, each in turn, brings back the player's support team, and leaves something for it.</summary>
    private static void LendTeam(Player player)
    {
        var friends = player.All<ProtoFriend>().Where(friend => friend.FriendType == FriendTypes.Friend).ToList();
        var power = player.All<ProtoBattleGroup>().Find(TeamBays.SupportTeam) is { } team
            ? player.MechaOf(team).Sum(mecha => (long)mecha.BattlePower)
            : 0;
        if (power == 0 || player.Ledger.LoanDay >= player.Now.Day)
            return;

        // Whoever calls early in the day must not always come first.
        if (friends.Where(friend => HasCalled(player, friend, daysAgo: 0) || HasCalled(player, friend, daysAgo: 1))
            .MinBy(friend => friend.LoanTime) is not { } borrower)
            return;

        // Those who grow beside her at the highest level are as thankful as before.
        var (present, guest) = (Settings.FriendPresent, Guests.Find(borrower.Id)!);
        var own = Guests.MightOf(player, guest) / Guests.GrowthOf(player, guest);
        var worth = Math.Clamp(ForEqualTeam * power / Math.Max(1, own), 1, MostForLoan);
        player.Ledger.LoanDay = player.Now.Day;
        (borrower.LoanTime, borrower.LoanFavours) = (player.Now.Milliseconds, (int)(present.Count * worth));
        player.Stow(present with { Count = borrower.LoanFavours });
        player.Hear(borrower.Id, "team_borrowed");
    }

    /// <summary>A player who takes yesterday's present before the neighbour's visit of today still gets today's.</summary>
    public static void TakePresent(Player player, ProtoFriend friend) => friend.FriendGiftState =
        HasCalled(player, friend, daysAgo: 0) ? RewardGetState.Received : RewardGetState.Uncompleted;

    private static bool HasCalled(Player player, ProtoFriend friend, int daysAgo) =>
        Guests.Find(friend.Id) is { } guest
        && player.Now.WallClock.Date.AddDays(-daysAgo).AddHours(guest.Hour) is var call
        && call <= player.Now.WallClock
        && (player.Now with { Milliseconds = friend.BecomeFriendTime }).WallClock <= call;
}
