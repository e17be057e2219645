using ProtoBuf;

namespace Tideward.Server;

/// <summary>What the server counts for a player without ever sending it as a record.</summary>
[ProtoContract]
internal sealed class Ledger : IStoredRecord
{
    public static string TableName => "ledger";

    /// <summary>The last day that has been begun for the player, as <see cref="Moment.Day"/> counts.</summary>
    [ProtoMember(1)] public int Day { get; set; }

    /// <summary>The same for the weekday stages, whose day changes at another hour.</summary>
    [ProtoMember(2)] public int StageDay { get; set; }

    /// <summary>When the player was last here by her own calendar, in milliseconds.</summary>
    [ProtoMember(13)] public long LastRequest { get; set; }

    /// <summary>What the machine's clock said then, and how many days the player's calendar is ahead of it.</summary>
    [ProtoMember(16)] public long LastOnMachine { get; set; }
    [ProtoMember(15)] public int DaysAhead { get; set; }

    /// <summary>The same two as they were before the clock leapt back, until it has come that far again; then 0.</summary>
    [ProtoMember(17)] public long TrueOnMachine { get; set; }
    [ProtoMember(18)] public int TrueDaysAhead { get; set; }

    /// <summary>What the machine's clock said at the last login.</summary>
    [ProtoMember(19)] public long LoginOnMachine { get; set; }

    [ProtoMember(3)] public int LastSerial { get; set; }

    /// <summary>A battle has been started and not yet reported.</summary>
    [ProtoMember(4)] public bool IsInBattle { get; set; }

    /// <summary>The same for the battle of a mode, which belongs to no stage run.</summary>
    [ProtoMember(12)] public FightRecord? Fight { get; set; }

    [ProtoMember(6)] public Dictionary<DisplayType, int> Statistics { get; set; } = [];
    [ProtoMember(7)] public int DaysPlayed { get; set; }

    /// <summary>
    /// On which of them the player came to the highest level; 0 before that. Whoever had come there when nobody noted it yet has the
    /// day on which that was found out, as a negative number.
    /// </summary>
    [ProtoMember(73)] public int DayOfHighestLevel { get; set; }

    /// <summary>
    /// Stages and battles that have already paid for their first win. Missions and battles have no record that would show it.
    /// </summary>
    [ProtoMember(8)] public HashSet<int> WonStages { get; set; } = [];
    [ProtoMember(9)] public HashSet<int> WonBattles { get; set; } = [];

    [ProtoMember(10)] public int Week { get; set; }

    /// <summary>The daily missions that the running six hours have brought, won since or not.</summary>
    [ProtoMember(11)] public HashSet<int> DailyMissions { get; set; } = [];

    /// <summary>Recruits and builds ordered so far.</summary>
    [ProtoMember(21)] public int Recruits { get; set; }
    [ProtoMember(22)] public int Builds { get; set; }

    /// <summary>Those that the player has used.</summary>
    [ProtoMember(31)] public HashSet<int> GiftCodes { get; set; } = [];

    /// <summary>The templates of the letters that moments of the player's career have brought.</summary>
    [ProtoMember(41)] public HashSet<int> Letters { get; set; } = [];

    /// <summary>The end of the harbour ticket of which a letter has warned the player.</summary>
    [ProtoMember(72)] public long WarnedOfTicket { get; set; }

    /// <summary>People whom the player has asked to be friends, and when each will say yes.</summary>
    [ProtoMember(42)] public Dictionary<int, long> Asked { get; set; } = [];

    /// <summary>
    /// The last things that the harbour has said about the player, over the loudspeaker and from window to window.
    /// </summary>
    [ProtoMember(43)] public List<ProtoChatMessage> Announcements { get; set; } = [];

    /// <summary>
    /// The lamps that the player had put out when the running week began. Null before the first week that was counted.
    /// </summary>
    [ProtoMember(44)] public int? LampsBeforeThisWeek { get; set; }

    /// <summary>The best place at which the player has seen herself on the board of might; 0 before she has looked.</summary>
    [ProtoMember(45)] public int BestRank { get; set; }

    /// <summary>The last day on which a friend has borrowed the player's support team.</summary>
    [ProtoMember(46)] public int LoanDay { get; set; }

    /// <summary>How many posts the player's board has had, which numbers their records.</summary>
    [ProtoMember(49)] public int Posts { get; set; }

    /// <summary>The row of an exam that was begun and not yet reported; 0 for none.</summary>
    [ProtoMember(257)] public int OpenExam { get; set; }

    /// <summary>The energy that it took to help in somebody else's, until that is reported.</summary>
    [ProtoMember(258)] public int EnergyForHelp { get; set; }

    /// <summary>How often the player has done each deed, by its name.</summary>
    [ProtoMember(51)] public Dictionary<string, int> Deeds { get; set; } = [];

    /// <summary>The tasks of the day before.</summary>
    [ProtoMember(53)] public HashSet<int> LastTasks { get; set; } = [];

    /// <summary>What pilots of the base have wanted today.</summary>
    [ProtoMember(81)] public HashSet<int> MomentsToday { get; set; } = [];

    /// <summary>Stages won since a pilot was last shot down.</summary>
    [ProtoMember(52)] public int WinsUnscathed { get; set; }

    /// <summary>
    /// The opening day of the last season of each event, by its row in the registry; negative once that is over.
    /// </summary>
    [ProtoMember(61)] public Dictionary<int, int> Seasons { get; set; } = [];

    /// <summary>The same for the events of logins, which have no row there. It stays after the end.</summary>
    [ProtoMember(62)] public Dictionary<int, int> LoginEvents { get; set; } = [];

    /// <summary>How many tokens of a season have come to the player by themselves since it began, each by its item.</summary>
    [ProtoMember(63)] public Dictionary<int, int> PostedTokens { get; set; } = [];

    /// <summary>From when on the next cup of the summer's tea is reckoned, in milliseconds.</summary>
    [ProtoMember(71)] public long SummerTeaSince { get; set; }

    /// <summary>
    /// The present moment by the player's own calendar, which never runs back, whatever the machine's clock says. Once that was set
    /// back by more than half a day, she is ahead of it by whole days, so that the day still turns at midnight. Whenever she was
    /// away, it catches up, and a new day begins for her all the same. A clock that is wrong for the first minutes of each evening
    /// adds no days: what held before its leap holds again as soon as it is right.
    /// </summary>
    /// <param name="isLogin">
    /// A clock that says the same evening at each start, and is never put right, counts the days by these.
    /// </param>
    public Moment GoOnTo(Moment machine, bool isLogin = false)
    {
        const long day = 86_400_000, minute = 60_000;
        if (TrueOnMachine > 0 && machine.Milliseconds >= TrueOnMachine
            && machine.Milliseconds + (TrueDaysAhead * day) >= LastRequest - (day / 2))
            (DaysAhead, TrueOnMachine) = (TrueDaysAhead, 0);

        if (isLogin)
        {
            if (TrueOnMachine > 0 && machine.Milliseconds < LastOnMachine && machine.Milliseconds <= LoginOnMachine + (5 * minute))
                DaysAhead++;
            LoginOnMachine = machine.Milliseconds;
        }

        var now = machine.Milliseconds + (DaysAhead * day);
        var missing = LastRequest - (day / 2) - now;
        if (missing > 0)
        {
            if (TrueOnMachine == 0)
                (TrueOnMachine, TrueDaysAhead) = (LastOnMachine, DaysAhead);
            DaysAhead += (int)((missing + day - 1) / day);
        }
        else
        {
            DaysAhead -= (int)Math.Clamp(((now - LastRequest) / day) - 1, 0, DaysAhead);
        }

        // While the machine is some hours behind the player's calendar, time goes on only as long as she plays.
        var played = Math.Clamp(machine.Milliseconds - LastOnMachine, 0, minute);
        LastRequest = Math.Max(LastRequest + played, machine.Milliseconds + (DaysAhead * day));
        LastOnMachine = machine.Milliseconds;
        return machine with { Milliseconds = LastRequest };
    }

    /// <summary>An id for a piece or a mecha that this player has never had.</summary>
    public string NewId(char prefix) => $"{prefix}{++LastSerial}";

    public void Count(DisplayType statistic, int more = 1) =>
        Statistics[statistic] = int.CreateSaturating((long)Statistics.GetValueOrDefault(statistic) + Math.Max(more, 0));

    public void RecordBest(DisplayType statistic, int value) =>
        Statistics[statistic] = Math.Max(Statistics.GetValueOrDefault(statistic), value);
}
