namespace Tideward.Server;

/// <summary>
/// What is said in the harbour when the player does not write: the talk of its people, and the loudspeaker. The talk depends only
/// on the time, so everybody hears the same, and nothing has to be stored.
/// </summary>
[CountsDeeds]
internal static class Gossip
{
    private const int AnnouncementsKept = 10;

    /// <summary>The hour at which the night's talk ends.</summary>
    private const int Dawn = 5;
    private const string AnyTime = "any", Befriended = "friend_accepted", Present = "gift", Thanks = "gift_received";

    /// <summary>Somebody speaks at this interval, and every third time others answer.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromMinutes(4), Answer = TimeSpan.FromSeconds(12);
    private static readonly TimeSpan Memory = TimeSpan.FromMinutes(50);

    /// <summary>What the neighbours call a deed when they hear of it.</summary>
    private static readonly Dictionary<Deed, string> News = new()
    {
        [Deed.BattleLost] = "player_lost",
        [Deed.RareDraw] = "player_rare_draw",
        [Deed.VoyageFinished] = "player_helped",
    };

    /// <summary>The lines of the last hour that came after that moment, oldest first.</summary>
    public static IEnumerable<ProtoChatMessage> Since(Player player, long since)
    {
        var from = Math.Max(since, (player.Now + -Memory).Milliseconds);
        var pause = (long)Pause.TotalMilliseconds;
        return Enumerable.Range(0, Math.Max(0, (int)((player.Now.Milliseconds - from) / pause) + 2))
            .SelectMany(turn => TalkAt(player, (from / pause) + turn))
            .Concat(ToHer(player))
            .Concat(player.Ledger.Announcements)
            .Where(line => line.SendTime > from && line.SendTime <= player.Now.Milliseconds)
            .OrderBy(line => line.SendTime);
    }

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        if (News.TryGetValue(deed, out var moment))
            player.TellNeighbours(moment);
        if (deed == Deed.RareDraw && DatasManager.TryGet1<GirlData>(what) is { } newcomer)
            player.Announce(NoticeTypes.GirlDevelop, (int)newcomer.GirlQualityType, what);
        else if (deed == Deed.PilotStarred && player.All<ProtoGirl>().Find(what)?.StarLevel == MultiLevelDatasUtils.maxStarLevel)
            player.Announce(NoticeTypes.GirlStarLevelUp, what);
    }

    /// <summary>A neighbour comments on it, after as long as it takes to lean out of a window.</summary>
    public static void TellNeighbours(this Player player, string moment)
    {
        var lines = LinesFor(player).Where(line => line.Moment == moment);
        Keep(player, Say(Choose(lines, player.Now, player.Now.Milliseconds / 1000), player.Now + Answer));
    }

    /// <summary>Lets a neighbour say something to the player.</summary>
    public static void Hear(this Player player, long neighbour, string moment)
    {
        if (Guests.Find(neighbour) is { } guest && About(player, guest, moment, player.Now + Answer) is { } line)
            Keep(player, line);
    }

    /// <summary>Speaks over the loudspeaker.</summary>
    public static void Announce(this Player player, NoticeTypes kind, params ReadOnlySpan<int> values)
    {
        Keep(player, new()
        {
            ChatMessageId = player.Ledger.NewId('a'),
            ChatType = ChatChannels.Notice,
            NoticeType = kind,
            SendTime = player.Now.Milliseconds,
            Param1 = player.Profile.Name,
            Param2 = $"{values[0]}",
            Param3 = values.Length > 1 ? $"{values[1]}" : "",
        });
    }

    private static void Keep(Player player, ProtoChatMessage line)
    {
        var said = player.Ledger.Announcements;

        // Two levels at once are a single piece of news, and a line is not repeated so soon.
        if (said.Exists(old => old.ChatMessageId == line.ChatMessageId || (line.Content != "" && old.Content == line.Content)))
            return;
        said.Add(line);
        if (said.Count > AnnouncementsKept)
            said.RemoveAt(0);
    }

    private static IEnumerable<ProtoChatMessage> TalkAt(Player player, long turn)
    {
        // Late in their turn, so that one exchange is over before the next begins.
        var start = player.Now with { Milliseconds = turn * (long)Pause.TotalMilliseconds };
        var moment = start.WallClock.Hour switch
        {
            < Dawn or >= 21 => "night",
            < 11 => "morning",
            < 14 => "noon",
            < 17 => AnyTime,
            _ => "evening",
        };
        var lines = LinesFor(player).Where(line => line.Moment == moment || line.Moment == AnyTime);
        var exchanges = turn / 3;
        if (turn % 3 != 0)
            return [Say(Choose(lines.Where(line => line.Exchange == 0), start, turn - exchanges), start)];

        var exchange = Choose(lines.Where(line => line.Order == 1), start, exchanges).Exchange;
        return DatasManager.Gets<GuestLineData>()
            .Where(line => line.Exchange == exchange)
            .Select(line => Say(line, start + (Answer * (line.Order - 1))));
    }

    private static IEnumerable<GuestLineData> LinesFor(Player player)
    {
        var isOver = player.HasFinishedStory();
        return DatasManager.Gets<GuestLineData>().Where(line => !(isOver && line.EndsWithStory));
    }

    /// <summary>All are heard before one comes again, and each day has an order of its own. A night is one until dawn.</summary>
    private static GuestLineData Choose(IEnumerable<GuestLineData> lines, Moment time, long turn)
    {
        var all = lines.ToArray();
        Dice.Of((time + TimeSpan.FromHours(-Dawn)).Day).Shuffle(all);
        return all[turn % all.Length];
    }

    /// <summary>
    /// New friends introduce themselves, a neighbour who brings a present mentions it, and one who gets a present says thanks.
    /// </summary>
    private static IEnumerable<ProtoChatMessage> ToHer(Player player) => player.All<ProtoFriend>()
        .Where(friend => friend.FriendType == FriendTypes.Friend)
        .Select(friend => (Friend: friend, Guest: Guests.Find(friend.Id)))
        .Where(each => each.Guest is not null)
        .SelectMany(each => (ProtoChatMessage?[])
        [
            About(player, each.Guest!, Befriended, player.Now with { Milliseconds = each.Friend.BecomeFriendTime }),
            each.Friend.FriendGiftState == RewardGetState.Completed
                ? About(player, each.Guest!, Present,
                    player.Now + (player.Now.WallClock.Date.AddHours(each.Guest!.Hour) - player.Now.WallClock))
                : null,
            About(player, each.Guest!, Thanks, player.Now with { Milliseconds = each.Friend.GiveGiftTime }),
        ])
        .OfType<ProtoChatMessage>();

    private static ProtoChatMessage? About(Player player, GuestData guest, string moment, Moment time) =>
        LinesFor(player).FirstOrDefault(line => line.Guest == guest.ID && line.Moment == moment) is { } line
            ? Say(line, time)
            : null;

    private static ProtoChatMessage Say(GuestLineData line, Moment time)
    {
        var guest = DatasManager.Get<GuestData>(line.Guest)!;
        return new()
        {
            ChatMessageId = $"{line.ID}-{time.Milliseconds}",
            ChatType = ChatChannels.World,
            FromId = guest.ID,
            FromName = guest.Name,
            IconID = guest.Pilot,
            Content = line.Text,
            SendTime = time.Milliseconds,
        };
    }
}
