/*
 * Takes an exam from its start to its end, and a lost one on into a room where others can help.
 * The start records the exam in the ledger and the end clears it; whatever is still recorded when
 * the next exam, help or record page begins was interrupted, and is given back. A loss leaves a
 * room number and the damage done, from which the call for help opens the room.
 * LastChallengeBossConfId tells the two kinds of fight apart: it holds the boss in an exam of
 * one's own and 0 in help.
 */
namespace Tideward.Server;

/// <summary>
/// The licence exams: three subjects in five grades, two minutes against one boss. A player who does not beat it can call for
/// help, and everybody who helps has a share in the awards.
/// </summary>
[Operations]
internal static class ExamOperations
{
    /// <summary>A try of the day is used at the start, since even a lost exam is worth something.</summary>
    public static void ATChallengeBattleStart(Player player, RequestOperation request)
    {
        var subject = DatasManager.TryGet1<AptitudeTestData>(request.I32_1) ?? throw new Refusal(ErrorCode.ATConfigNotFound);
        // The request names the grade by its place in the subject's list, not by its ID, so 0 up
        // to Length - 1 is valid.
        Refusal.If(request.I32_2 < 0 || request.I32_2 >= subject.Bosses.Length, ErrorCode.ATChallengeModeDescLeak);
        var boss = Refusal.UnlessRow<AptitudeTestDescData>(subject.Bosses[request.I32_2]);
        var stage = Refusal.UnlessRow<StageData>(boss.StageID);
        Refusal.If(!boss.IsOpen || !subject.IsHeldOn(player.Now.OfStages.WallClock), ErrorCode.ATChallengeNotOpen);
        Refusal.If(!boss.IsWithinReach(before => HasPassed(player, before)), ErrorCode.PreStageNotComplete);

        // Has to come before the tries are read and OpenExam is overwritten. With DailyChallenge 2
        // and the second try broken off, the count falls from 2 to 1 here, and the player may
        // start again.
        GiveBack(player);
        var exam = player.Only<ProtoATPlayer>();
        var tries = exam.ATBattleCountDic.GetValueOrDefault(subject.ID);
        Refusal.If(tries >= subject.DailyChallenge, ErrorCode.ATChallengeNumIsLeak);
        exam.ATBattleCountDic[subject.ID] = tries + 1;
        if (boss.LimitConditionType == LimitConditionType.ItemTriggered)
            player.Pay(Goods.In(boss.LimitConditionNum));
        // OpenExam lasts only until the end of the battle and lets GiveBack recognise a broken
        // one. LastChallengeBossConfId outlives the battle, because the call for help is checked
        // against it.
        player.Ledger.OpenExam = exam.LastChallengeBossConfId = boss.ID;
        exam.PreBossUuid = 0;
        exam.MonsterDamageInfo.Clear();
        Fight.Begin(player, stage, stage.BattleID[0], Fight.PilotsOf(player, request.I32_3));
    }

    /// <summary>
    /// The room of a lost exam gets its number at once, though no helper can come before the player has called.
    /// </summary>
    public static void ATChallengeBattleEnd(Player player, RequestOperation request)
    {
        var exam = player.Only<ProtoATPlayer>();
        // Help sets LastChallengeBossConfId to 0, so a helper's fight cannot be ended here. The
        // fight's stage is compared with a boss ID: the two numbers have to be equal in the
        // tables.
        Refusal.If(player.Ledger.Fight?.StageId != exam.LastChallengeBossConfId, ErrorCode.NotInBattle);
        var boss = Refusal.UnlessRow<AptitudeTestDescData>(exam.LastChallengeBossConfId);
        // BossHP is a flat list of pairs, a monster and its hit points. With 501, 1000, 502, 400
        // the damage 501: 1000 and 502: 399 is no win, since each monster must reach its own
        // figure. One that is missing from the request counts as 0.
        var isWon = request.Bool_1 || boss.BossHP.Chunk(2).All(monster => request.Int32_Dic.GetValueOrDefault(monster[0]) >= monster[1]);
        Fight.End(player, request, isWon);
        // From here on the try and the ticket are spent for good, as GiveBack finds no open exam.
        player.Ledger.OpenExam = 0;
        player.Count(Deed.ExamTaken);
        if (isWon)
        {
            // Any number that is not positive bars the call for help, so a won exam cannot be
            // turned into a room.
            exam.PreBossUuid = -1;
            player.ReceiveAll(ExamRooms.AwardsFor(boss, rank: 1, boss.Life));
            player.ReceiveAll(Goods.In([.. boss.KillReward, .. boss.LastKillReward]));
            player.ReceiveAll(Pass(player, boss));
        }
        else
        {
            // Number and damage wait here until the player calls. The start of another exam or of
            // help discards them.
            exam.PreBossUuid = ExamRooms.NewNumber(player);
            exam.MonsterDamageInfo = request.Int32_Dic;
        }

        player.Send(exam);
    }

    public static void ATInitiateAssistBattle(Player player, RequestOperation request)
    {
        var exam = player.Only<ProtoATPlayer>();
        // Only the latest lost exam qualifies, and only once: the number is set to 0 below, which
        // makes a second call fail this check.
        Refusal.If(exam.PreBossUuid <= 0 || exam.LastChallengeBossConfId != request.I32_1, ErrorCode.ATCannotInitiateAssistBattle);
        var rules = DatasManager.Gets<AptitudeTestBornData>();
        Refusal.If(request.I32_2 < 0 || request.I32_2 >= rules.Length, ErrorCode.ParamError);
        ExamRooms.Open(
            player, exam.PreBossUuid, player.Id, exam.LastChallengeBossConfId, rules[request.I32_2].ID, exam.MonsterDamageInfo);
        exam.PreBossUuid = 0;
        exam.MonsterDamageInfo.Clear();
    }

    public static void ATAssistBattleStart(Player player, RequestOperation request)
    {
        var room = OpenRoom(player, request.I64_1);
        var boss = ExamRooms.BossOf(room);
        Refusal.If(room.OriginPlayerID == player.Id, ErrorCode.CannotAssistSelf);
        // An entry in the damage table is the mark of having helped, so each player gets one
        // battle per room.
        Refusal.If(room.DamageValueDic.ContainsKey(player.Id), ErrorCode.ATAssistNumLimit);
        // The order matters: energy from a broken help comes back first, then AddEnergy with 0
        // brings the stored value up to the present. Only then does the check below see all that
        // the player has.
        GiveBack(player);
        AddEnergy(player, 0);
        var exam = player.Only<ProtoATPlayer>();
        Refusal.If(exam.AssistEnergy < boss.CombineNum, ErrorCode.PlayerEnergyNotEnough);
        AddEnergy(player, -boss.CombineNum);
        // Noted so that GiveBack can return it if this battle never ends. The end sets it to 0,
        // win or lose.
        player.Ledger.EnergyForHelp = boss.CombineNum;

        // The player can no longer call for help in the last exam that she lost herself.
        (exam.LastChallengeBossConfId, exam.PreBossUuid) = (0, 0);
        var stage = Refusal.UnlessRow<StageData>(boss.StageID);
        Fight.Begin(player, stage, stage.BattleID[0], Fight.PilotsOf(player, request.I32_1));
        // Set after Begin, which puts the fight in place. GiveBack drops a broken help only if its
        // fight has a room number.
        player.Ledger.Fight!.Room = room.Id;
    }

    /// <summary>
    /// While the player fights, no other helper comes in. Only a wrong clock can have closed the room; then she gets the battle's
    /// pay alone.
    /// </summary>
    public static void ATAssistBattleEnd(Player player, RequestOperation request)
    {
        var fight = player.Ledger.Fight;
        var room = player.All<ProtoATBossInfo>().Find(request.I64_1);
        // A room that is gone passes this check, but one that exists must be for the boss being
        // fought.
        Refusal.If(
            fight is null || player.Only<ProtoATPlayer>().LastChallengeBossConfId != 0
                || (room is not null && room.BossConfID != fight.StageId),
            ErrorCode.NotInBattle);
        player.Ledger.EnergyForHelp = 0;
        var wasOver = room is null || ExamRooms.IsOver(player, room);
        // Must precede Fight.End, because the win depends on who is the killer once this damage is
        // in. A helper who hits without being the killer has not won.
        if (!wasOver)
            ExamRooms.Hit(room!, player.Id, request.Int32_Dic);
        Fight.End(player, request, isWon: !wasOver && room!.KillerPlayerID == player.Id);
        player.Count(Deed.ExamTaken);
        player.Send(player.Only<ProtoATPlayer>());
    }

    /// <summary>The player's energy and the grades come along, since the page asks for nothing else when it opens.</summary>
    public static void ATGetAssistRecord(Player player, RequestOperation request)
    {
        GiveBack(player);
        ExamRooms.Listen(player);
        AddEnergy(player, 0);
        Grades.PassOutgrown(player, DatasManager.Gets<AptitudeTestData>()
            .SelectMany(subject => subject.Bosses).Select(boss => Refusal.UnlessRow<StageData>(boss)));
        // Sorted once, newest first, so that all three lists below keep that order. Their
        // conditions exclude each other, and no room shows up twice.
        var rooms = player.All<ProtoATBossInfo>().OrderByDescending(room => room.StartBossBattleTS).ToList();
        player.Send(new ProtoATRecordForView
        {
            IInitiateOthersLst = CardsOf(room => room.OriginPlayerID == player.Id),
            OthersInviteMeLst = CardsOf(room => room.OriginPlayerID != player.Id && !room.DamageValueDic.ContainsKey(player.Id)),
            IHelpedOthersLst = CardsOf(room => room.OriginPlayerID != player.Id && room.DamageValueDic.ContainsKey(player.Id)),
            LastRefreshOthersInviteMeLstTS = player.Only<ProtoATAssistRecord>().LastRefreshOthersInviteMeLstTS,
        });
        player.Send(player.Only<ProtoATPlayer>());

        List<ATBossView> CardsOf(Func<ProtoATBossInfo, bool> which) => [.. rooms.Where(which).Select(room => CardOf(player, room))];
    }

    /// <summary>No room of that number is no mistake: the page has words of its own for it.</summary>
    public static void ATSearchBoss(Player player, RequestOperation request)
    {
        // A room that is over is treated like one that does not exist: nothing is sent.
        if (player.All<ProtoATBossInfo>().Find(request.I64_1) is { } room && !ExamRooms.IsOver(player, room))
            player.Send(CardOf(player, room));
    }

    public static void ATGetRankInfo(Player player, RequestOperation request)
    {
        // Unlike the search, this also shows rooms that are over, since their ranking is still of
        // interest.
        var room = player.All<ProtoATBossInfo>().Find(request.I64_1) ?? throw new Refusal(ErrorCode.ATAssistBossNotExist);
        // Looking at the ranking of the ended call counts as having seen it. Other rooms leave the
        // mark alone.
        if (player.Only<ProtoATPlayer>() is var exam && exam.EndedCall == room.Id)
            exam.EndedCall = 0;
        player.Send(new ProtoATBossRankView
        {
            Id = room.Id,
            OriginPlayerName = NameOf(player, room.OriginPlayerID),
            BossConfID = room.BossConfID,
            KillerId = room.KillerPlayerID,
            RankInfo =
            [
                .. room.DamageValueDic.Select(each => new ATBossRankAwardView
                {
                    PlayerId = each.Key,
                    PlayerName = NameOf(player, each.Key),
                    ViewIcon = SkinOf(player, each.Key),
                    DamageValue = each.Value,
                }),
            ],
        });
    }

    /// <summary>A negative amount is spent.</summary>
    internal static void AddEnergy(Player player, int amount)
    {
        var exam = player.Only<ProtoATPlayer>();
        // The stored value is only right for its own timestamp, so both are computed for now and
        // written back together. An amount of 0 just brings them up to date.
        var energy = Exams.EnergyOf(exam).At(player.Now.Milliseconds);
        // Added as long, so that a large gift cannot overflow, then held between 0 and the largest
        // int. Energy 5 with amount -8 gives 0, not -3: a caller that demands full payment must
        // check first, as the start of help does.
        exam.AssistEnergy = int.CreateSaturating(Math.Max(0, (long)energy.Value + amount));
        exam.LastCalcEnergyTS = energy.Since;
    }

    /// <summary>The next grade is open.</summary>
    /// <returns>What the player gets for having passed the last grade of every subject, the first time.</returns>
    internal static IEnumerable<Goods> Pass(Player player, AptitudeTestDescData boss)
    {
        Occasions.PassExam(player);
        var record = player.All<ProtoStage>().FindOrAdd(new() { Id = boss.StageID });
        // True only when the count was 0 before this pass. The increment has to come before the
        // check of all subjects below, which includes the exam just passed.
        var isNews = record.CompleteCount++ == 0;
        record.IsOutgrown = false;

        // Also when others have helped.
        player.Ledger.WonStages.Add(boss.StageID);
        var subjects = DatasManager.Gets<AptitudeTestData>();
        // HeroMode is the boss of a subject's last grade. Passing any other grade, or the same one
        // again, yields nothing, and so does a last grade while another subject still lacks its
        // own. The goods come from the row of the subject that was completed last.
        return isNews && subjects.FirstOrDefault(subject => subject.HeroMode == boss.ID) is { } last
            && subjects.All(subject => HasPassed(player, subject.HeroMode))
                ? Goods.In(last.AllPassed)
                : [];
    }

    /// <summary>The game has ended in the middle of an exam. It costs neither a try nor the ticket, and help in one no energy.</summary>
    private static void GiveBack(Player player)
    {
        // Each mark is cleared as it is settled, so calling this again gives nothing twice.
        if (player.Ledger.EnergyForHelp is > 0 and var energy)
        {
            AddEnergy(player, energy);
            player.Ledger.EnergyForHelp = 0;
            if (player.Ledger.Fight is { Room: not 0 })
                player.Ledger.Fight = null;
        }

        // OpenExam is 0 when no exam was broken off, and this relies on the table having no such
        // row.
        if (DatasManager.TryGet1<AptitudeTestDescData>(player.Ledger.OpenExam) is not { } boss)
            return;
        // A fight that has begun elsewhere in the meantime is left as it is.
        if (player.Ledger.Fight?.StageId == boss.StageID)
            player.Ledger.Fight = null;
        player.Ledger.OpenExam = 0;
        var tries = player.Only<ProtoATPlayer>().ATBattleCountDic;
        var subject = DatasManager.Gets<AptitudeTestData>().First(each => each.Bosses.Contains(boss.ID)).ID;
        // A new day may have emptied the counts since the exam began. Then there is no try to
        // return, and counting down a missing key would throw.
        if (tries.GetValueOrDefault(subject) > 0)
            tries[subject]--;
        // Single demands that the ticket is exactly one kind of goods; a row listing several would
        // throw.
        if (boss.LimitConditionType == LimitConditionType.ItemTriggered)
            player.Stow(Goods.In(boss.LimitConditionNum).Single());
    }

    /// <summary>
    /// A stage without a record counts as not passed, just like a record whose count is still 0.
    /// </summary>
    private static bool HasPassed(Player player, int stage) => player.All<ProtoStage>().Find(stage) is { CompleteCount: > 0 };

    /// <summary>
    /// Throws a different error for an unknown number than for a room that is over, so callers get
    /// only rooms that can still be fought in.
    /// </summary>
    private static ProtoATBossInfo OpenRoom(Player player, long number)
    {
        var room = player.All<ProtoATBossInfo>().Find(number) ?? throw new Refusal(ErrorCode.ATAssistBossNotExist);
        Refusal.If(ExamRooms.IsOver(player, room), ErrorCode.ATAssistBossExpire);
        return room;
    }

    /// <summary>
    /// Being over outranks the number of fighters. Otherwise one entry in the damage table still
    /// means waiting, and the second makes it a battle in progress.
    /// </summary>
    private static ATBossView CardOf(Player player, ProtoATBossInfo room) => new()
    {
        Id = room.Id,
        OriginPlayerId = room.OriginPlayerID,
        OriginPlayerName = NameOf(player, room.OriginPlayerID),
        BossConfID = room.BossConfID,
        BossStatus = ExamRooms.IsOver(player, room) ? ATBossStatus.EXPIRE
            : room.DamageValueDic.Count > 1 ? ATBossStatus.INBATTLE
            : ATBossStatus.WAITING,
        DamageValueDic = room.DamageValueDic,
        MonserDamageInfo = room.MonserDamageInfo,
        StartBossBattleTS = room.StartBossBattleTS,
        BornRuleID = room.BornRuleID,
    };

    /// <summary>
    /// Everybody but the player is looked up among the guests; an unknown ID gives an empty name
    /// instead of an error.
    /// </summary>
    private static string NameOf(Player player, long id) => id == player.Id ? player.Profile.Name : Guests.Find(id)?.Name ?? "";

    /// <summary>
    /// The player shows the skin her background girl wears, a guest the basic skin of his pilot.
    /// Whatever cannot be found ends in 0.
    /// </summary>
    private static int SkinOf(Player player, long id) => id == player.Id
        ? player.All<ProtoGirl>().Find(player.Profile.BgGirlId)?.CurrentSKinId ?? 0
        : DatasManager.TryGet1<GirlData>(Guests.Find(id)?.Pilot ?? 0)?.BasicSkin ?? 0;
}

/// <summary>Each early morning everybody may sit exams again.</summary>
internal sealed class ExamDays : Recurring
{
    /// <summary>
    /// Clears the tries alone. An exam left open overnight stays open, and GiveBack later returns
    /// its ticket but no try.
    /// </summary>
    public override void BeginStageDay(Player player)
    {
        foreach (var exam in player.All<ProtoATPlayer>())
            exam.ATBattleCountDic.Clear();
    }
}
