namespace Tideward.Server;

/// <summary>
/// The exams in which somebody has called for help. People of the harbour come one after the other, each at a moment and with a
/// strength that follow from the room's number, so it never matters how often the player looks in. Once the boss is off duty,
/// everybody gets letters.
/// </summary>
internal sealed class ExamRooms : Recurring
{
    public const int HighestNumber = 999_999_999;

    private const int Helpers = 5;
    private const int LeastShare = 15, Shares = 11;
    private const int LeastOwnShare = 25, OwnShares = 16;
    private const int DaysOnRecord = 7;

    private const int MostCalls = 2, CallsADay = 8;

    /// <summary>At this interval another neighbour calls for help.</summary>
    private static readonly TimeSpan BetweenCalls = TimeSpan.FromDays(1) / CallsADay;

    /// <summary>How many minutes ago a call began, by turns, so that some bosses are nearly down and others are fresh.</summary>
    private static readonly int[] Minutes = [45, 25, 0, 65];

    /// <summary>The rule of a room to which the player has called her friends first.</summary>
    private const int FriendsFirst = 2;

    /// <summary>A boss that is a little above the player makes the better story.</summary>
    private const int LevelsAbove = 4;

    public static bool IsDown(ProtoATBossInfo room) => DamageTo(room) >= BossOf(room).Life;

    public static bool IsOver(Player player, ProtoATBossInfo room) =>
        IsDown(room) || (EndOf(room) <= player.Now.Milliseconds && !IsHeld(player, room));

    public static AptitudeTestDescData BossOf(ProtoATBossInfo room) => DatasManager.Get<AptitudeTestDescData>(room.BossConfID)!;

    public static ProtoATBossInfo Open(Player player, long number, long owner, int boss, int rule, Dictionary<int, int> damage)
    {
        var room = player.All<ProtoATBossInfo>().Add(new()
        {
            Id = number,
            OriginPlayerID = owner,
            BossConfID = boss,
            BornRuleID = rule,
            StartBossBattleTS = player.Now.Milliseconds,
        });
        Hit(room, owner, damage);
        return room;
    }

    public static long NewNumber(Player player)
    {
        while (true)
        {
            var number = player.Dice.NextInt64(1, HighestNumber + 1L);
            if (player.All<ProtoATBossInfo>().Find(number) is null)
                return number;
        }
    }

    /// <summary>
    /// Never takes more life than the boss has left. The player or helper who takes the last of it has beaten the boss.
    /// </summary>
    public static void Hit(ProtoATBossInfo room, long who, IReadOnlyDictionary<int, int> damage)
    {
        if (IsDown(room))
            return;
        var dealt = 0;
        foreach (var monster in BossOf(room).BossHP.Chunk(2))
        {
            var before = room.MonserDamageInfo.GetValueOrDefault(monster[0]);
            var more = Math.Clamp(damage.GetValueOrDefault(monster[0]), 0, monster[1] - before);
            room.MonserDamageInfo[monster[0]] = before + more;
            dealt += more;
        }

        room.DamageValueDic[who] = room.DamageValueDic.GetValueOrDefault(who) + dealt;
        if (IsDown(room))
            room.KillerPlayerID = who;
    }

    /// <summary>
    /// All day long neighbours call for help, one after the other, and the player hears the latest calls when she looks. Their
    /// exams can be of any subject, whatever the day.
    /// </summary>
    public static void Listen(Player player)
    {
        var heard = player.Only<ProtoATAssistRecord>();
        var (before, last) = (CallAt(heard.LastRefreshOthersInviteMeLstTS), CallAt(player.Now.Milliseconds));
        if (before >= last)
            return;
        heard.LastRefreshOthersInviteMeLstTS = player.Now.Milliseconds;
        AptitudeTestDescData[] bosses =
        [
            .. DatasManager.Gets<AptitudeTestData>().SelectMany(subject => subject.Bosses)
                .Select(id => DatasManager.Get<AptitudeTestDescData>(id)!)
                .Where(boss => boss.Grade == 0 || LevelOf(boss) <= player.Profile.Level + LevelsAbove)
                .OrderByDescending(LevelOf),
        ];
        var rules = DatasManager.Gets<AptitudeTestBornData>();
        for (var call = Math.Max(before, last - MostCalls) + 1; call <= last; call++)
        {
            // Another turn at the same hour of the next day.
            var turn = (int)((call + (call / CallsADay)) % Minutes.Length);
            var (boss, number) = (BossFor(turn), NewNumber(player));
            var share = LeastOwnShare + (int)(number % OwnShares);
            var room = Open(
                player, number, Crowd(number).First(IsAtEase).ID, boss.ID, rules[number % rules.Length].ID, PartOf(boss, share));
            room.StartBossBattleTS -= 60_000L * Minutes[turn];

            // Nobody calls for a boss that is down: this call has only just begun.
            if (share + Visits(player, room).Where(visit => visit.Time <= player.Now.Milliseconds).Sum(visit => visit.Share) >= 100)
                room.StartBossBattleTS = player.Now.Milliseconds;
            LetIn(player, room);
        }

        // Somebody else's boss only if there is no other.
        AptitudeTestDescData BossFor(int turn)
        {
            var inTurn = bosses.Select((_, place) => bosses[(turn + place) % bosses.Length]).ToList();
            return inTurn.Find(boss => player.All<ProtoATBossInfo>().All(room => room.BossConfID != boss.ID || IsOver(player, room)))
                ?? inTurn[0];
        }

        bool IsAtEase(GuestData guest) => player.All<ProtoATBossInfo>().All(room => room.OriginPlayerID != guest.ID);

        static long CallAt(long moment) => moment / (long)BetweenCalls.TotalMilliseconds;

        static int LevelOf(AptitudeTestDescData boss) => DatasManager.Get<StageData>(boss.StageID)!.SceneLevel;
    }

    public override long NextDue(Player player) => player.All<ProtoATBossInfo>()
        .Where(room => !IsDown(room) && !IsHeld(player, room))
        .SelectMany(room => Visits(player, room).Select(visit => visit.Time))
        .DefaultIfEmpty(long.MaxValue)
        .Min();

    public override void Renew(Player player)
    {
        foreach (var room in player.All<ProtoATBossInfo>())
        {
            LetIn(player, room);
            if (IsDown(room))
                Reward(player, room);
        }

        player.All<ProtoATBossInfo>().RemoveAll(room => IsOver(player, room)
            && (!room.DamageValueDic.ContainsKey(player.Id)
                || player.Now.Milliseconds > EndOf(room) + (long)TimeSpan.FromDays(DaysOnRecord).TotalMilliseconds));
        foreach (var exam in player.All<ProtoATPlayer>().Where(exam => player.All<ProtoATBossInfo>().Find(exam.EndedCall) is null))
            exam.EndedCall = 0;
    }

    public static IEnumerable<Goods> AwardsFor(AptitudeTestDescData boss, int rank, int damage) =>
        Goods.In([.. Exams.AwardForRank(boss.ID, rank)?.Reward ?? [], .. Exams.AwardForDamage(boss, damage)?.Reward ?? []]);

    /// <summary>While the player fights in a room, no other helper comes in, and it stays open.</summary>
    private static bool IsHeld(Player player, ProtoATBossInfo room) => player.Ledger.Fight?.Room == room.Id;

    private static int DamageTo(ProtoATBossInfo room) => room.MonserDamageInfo.Values.Sum();

    private static long EndOf(ProtoATBossInfo room) => room.StartBossBattleTS + (60_000L * MinutesOf(room));

    private static int MinutesOf(ProtoATBossInfo room) => DatasManager.Get<AptitudeTestBornData>(room.BornRuleID)!.ValidTime;

    private static Dictionary<int, int> PartOf(AptitudeTestDescData boss, int percent) =>
        boss.BossHP.Chunk(2).ToDictionary(monster => monster[0], monster => (int)((long)monster[1] * percent / 100));

    /// <summary>The people of the harbour, in an order that belongs to the number.</summary>
    private static IEnumerable<GuestData> Crowd(long number)
    {
        var guests = DatasManager.Gets<GuestData>();
        return guests.Select((_, place) => guests[(number + place) % guests.Length]);
    }

    /// <summary>
    /// The helpers who are still to come, and when. They spread over the time that the room is open. Each kind of call reaches other
    /// people, but as many come and do as much: larger shares would cost the player the first place, and with it the pass.
    /// </summary>
    private static IEnumerable<(long Guest, long Time, int Share)> Visits(Player player, ProtoATBossInfo room)
    {
        var hasFriendsFirst = room.OriginPlayerID == player.Id && room.BornRuleID == FriendsFirst;
        return Crowd(room.Id + Helpers * room.BornRuleID)
            .Where(guest => guest.ID != room.OriginPlayerID)
            .OrderByDescending(guest => hasFriendsFirst && IsFriend(guest))
            .Take(Helpers)
            .Select((guest, place) => (
                (long)guest.ID,
                room.StartBossBattleTS + (60_000L * MinutesOf(room) * (place + 1) / (Helpers + 1)),
                LeastShare + (int)(room.Id / (place + 1) % Shares)))
            .Where(visit => !room.DamageValueDic.ContainsKey(visit.Item1));

        bool IsFriend(GuestData guest) => Neighbours.RelationTo(player, guest.ID)?.FriendType == FriendTypes.Friend;
    }

    /// <summary>Each helper whose time has come fights.</summary>
    private static void LetIn(Player player, ProtoATBossInfo room)
    {
        if (IsHeld(player, room))
            return;
        foreach (var (guest, _, share) in Visits(player, room).Where(visit => visit.Time <= player.Now.Milliseconds).ToList())
            Hit(room, guest, PartOf(BossOf(room), share));
    }

    private static void Reward(Player player, ProtoATBossInfo room)
    {
        var boss = BossOf(room);
        if (!room.IsSendRankAward && room.DamageValueDic.TryGetValue(player.Id, out var damage))
        {
            var rank = Exams.InOrder(room.DamageValueDic, each => (each.Value, each.Key)).ToList()
                .FindIndex(each => each.Key == player.Id) + 1;

            // The player has also passed with help, unless a helper has done more damage.
            var extra = rank == 1 && room.OriginPlayerID == player.Id ? ExamOperations.Pass(player, boss) : [];
            Occasions.EndExam(player, "ExamRank", [.. AwardsFor(boss, rank, damage), .. extra], rank);
        }

        if (!room.IsSendKillAward && room.OriginPlayerID == player.Id)
        {
            Occasions.EndExam(player, "ExamCalled", Goods.In(boss.KillReward));
            player.Only<ProtoATPlayer>().EndedCall = room.Id;
        }

        if (!room.IsSendKillAward && room.KillerPlayerID == player.Id)
            Occasions.EndExam(player, "ExamLast", Goods.In(boss.LastKillReward));
        room.IsSendRankAward = room.IsSendKillAward = true;
    }
}
