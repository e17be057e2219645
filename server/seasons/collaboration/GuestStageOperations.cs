/*
 * Starts, settles and sweeps the battles of the guest harbour's stages, and pays the awards for an
 * area's stars. A start and a sweep pass the same checks in Require, while the end of a battle
 * takes its stage from the fight in the player's ledger. Won battles and sweeps both go through
 * Count, which takes the energy and adds to the day's count; a start only checks that there is
 * enough. Marks, daily counts and taken awards lie in the area's record by difficulty, and the
 * lookups at the bottom create what is missing there.
 */
namespace Tideward.Server;

/// <summary>
/// The stages of the guest harbour's areas. A stage that has a mark has been won, even if the mark holds no star, and has opened
/// the next one.
/// </summary>
[Operations]
internal static class GuestStageOperations
{
    private const int StarsToSweep = 3;

    /// <summary>One win in so many brings a letter for the guests, as long as they still have something to say.</summary>
    private const int WinsToALetter = 4;

    public static void GetProtoVestaChapterInfo(Player player, RequestOperation request)
    {
        // Comes first because AreaOf adds a record for a number it does not find, so one out of
        // range would leave a stray area with the player.
        Refusal.If(request.I32_1 is < 1 or > VestaVisit.Areas, ErrorCode.ParamError);
        player.Send(AreaOf(player, request.I32_1));
    }

    public static void VestaBattleStart(Player player, RequestOperation request)
    {
        var stage = Require(player, request.I32_1, request.Byte_1, request.I32_2, times: 1);
        Refusal.If(stage.StageID != request.I32_3, ErrorCode.StageAndBattleNotMatch);
        Fight.Begin(player, Refusal.UnlessRow<StageData>(stage.StageID), request.I32_4, Fight.PilotsOf(player, request.I32_5));
    }

    public static void VestaBattleEnd(Player player, RequestOperation request)
    {
        // Taken from the ledger, so the request has no say in which stage is paid and marked. Null
        // when there is no fight or its stage is not one of the guests'.
        var stage = StageOf(player.Ledger.Fight);
        Refusal.If(stage is null, ErrorCode.NotInBattle);

        // The visit may have ended during the battle. It is paid all the same, but there is nothing left to put it down in.
        if (!Fight.End(player, request) || !Season.IsRunning(player, GuestSeason.Visit))
            return;
        // A battle begun on an earlier day still costs its energy, but is not added to today's
        // battles.
        Count(player, stage, times: 1, isToday: player.FightCountsFor(time => time.Day));
        var marks = DifficultyOf(player, stage).StarInfo;
        // The stars are bits, so a win adds to those of earlier wins: 1 joined with 2 gives 3. A
        // win without a star still writes the entry, and the entry is what makes the stage won.
        marks[stage.Order] = marks.GetValueOrDefault(stage.Order) | StageLimits.StarsOf(request.Byte_1);
        // Winning an earlier stage again does not lower it. Max needs at least one mark, which has
        // just been written.
        DifficultyOf(player, stage).CurOrder = marks.Keys.Max();
    }

    public static void SweepStage(Player player, RequestOperation request)
    {
        Refusal.If(request.I32_4 is < 1 or > VestaVisit.MostSweeps, ErrorCode.ParamError);
        var stage = Require(player, request.I32_1, request.I32_2, request.I32_3, times: request.I32_4);
        var mark = player.All<ProtoVestaChapter>().Find(stage.Chapter).MarkOf(stage.Level, stage.Order);
        Refusal.If(VestaVisit.StarsOf(mark) < StarsToSweep, ErrorCode.StageCannotSweepOut);

        var row = Refusal.UnlessRow<StageData>(stage.StageID);
        Fight.Repeat(player, row, request.I32_4, [.. Fight.PilotsOf(player, team: 1)]);
        // A sweep is over at once, so it falls on today.
        Count(player, stage, request.I32_4, isToday: true);
    }

    public static void RecieveAreaStarsAward(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var award = Refusal.UnlessRow<VestaAreaStarsData>(request.I32_1);
        var area = AreaOf(player, award.Chapter);
        // Only the stars of the award's own difficulty count, not those of the whole area.
        Refusal.If(area.StarsIn(award.Class) < award.Star, ErrorCode.NoCompleted);
        var taken = DifficultyOf(area, award.Class).RecieveAreaStarAward;
        Refusal.If(taken.Contains(award.ID), ErrorCode.HaveRecievedAward);
        // With the check above, this entry is what keeps an award from being paid twice.
        taken.Add(award.ID);
        player.ReceiveAll(Goods.In(award.Award));
    }

    /// <summary>
    /// Finds a stage by area, difficulty and order, and refuses unless it can be fought this many
    /// times now. It only checks; energy and daily battles are written down in Count.
    /// </summary>
    private static VestaStageData Require(Player player, int chapter, int difficulty, int order, int times)
    {
        GuestSeason.RequireRunning(player);
        var stage = Array.Find(
                DatasManager.Gets<VestaStageData>(), row => (row.Chapter, row.Level, row.Order) == (chapter, difficulty, order))
            ?? throw new Refusal(ErrorCode.NotExists);
        Refusal.If(!GuestSeason.IsAshore(player, chapter), ErrorCode.ActivityNotOpen);
        Refusal.If(!stage.IsOpen(area => player.All<ProtoVestaChapter>().Find(area)), ErrorCode.MissionNotOpen);
        // Widened to long before multiplying, so that a large product can't wrap around and pass
        // as cheap.
        Refusal.If((long)stage.EnergyCost * times > player.Only<ProtoVestaBase>().Phy, ErrorCode.VestaStagePhyLeak);
        // Too many sweeps are refused as a whole, not cut down: 5 with 4 battles left gives none.
        Refusal.If(times > stage.BattlesLeft(player.All<ProtoVestaChapter>().Find(chapter)), ErrorCode.StageChallengeCountLimit);
        return stage;
    }

    /// <param name="isToday">Whether the fight was begun today.</param>
    private static void Count(Player player, VestaStageData stage, int times, bool isToday)
    {
        GuestSeason.Spend(player, stage.EnergyCost * times);
        if (isToday)
        {
            var today = DifficultyOf(player, stage).DailyBattleTimes;
            today[stage.Order] = today.GetValueOrDefault(stage.Order) + times;
        }

        player.Count(Deed.StageWon, times, what: stage.StageID);

        var visit = player.Only<ProtoVestaBase>();
        // One roll for each win, and only a 0 out of 0 to 3 brings a letter, so 10 sweeps can
        // bring anything from none to 10.
        var letters = Enumerable.Range(0, times).Count(_ => player.Dice.Next(WinsToALetter) == 0);
        // Cut to what is left under the limit: with a limit of 30 and 29 already dropped, 3 lucky
        // rolls bring 1 letter.
        letters = Math.Min(letters, DataTools.GetSystemData<int>("VestaPilotItemMax") - visit.StageDropPilotItemNum);
        visit.StageDropPilotItemNum += letters;
        player.Receive(new(DataTools.GetSystemId("VestaPilotItem"), letters));
    }

    /// <summary>
    /// Without a fight the id compared is null, which equals no stage, so the result is null as
    /// well.
    /// </summary>
    private static VestaStageData? StageOf(FightRecord? fight) =>
        Array.Find(DatasManager.Gets<VestaStageData>(), stage => stage.StageID == fight?.StageId);

    private static ProtoVestaChapter AreaOf(Player player, int chapter) =>
        player.All<ProtoVestaChapter>().FindOrAdd(new() { Id = chapter });

    private static ProtoVestaDiffDesc DifficultyOf(Player player, VestaStageData stage) =>
        DifficultyOf(AreaOf(player, stage.Chapter), stage.Level);

    /// <summary>
    /// TryAdd leaves an existing entry alone. Callers change the returned record directly, so it
    /// has to be the one held by the area and not a copy.
    /// </summary>
    private static ProtoVestaDiffDesc DifficultyOf(ProtoVestaChapter area, int difficulty)
    {
        area.StageInfo.TryAdd(difficulty, new() { DiffId = difficulty });
        return area.StageInfo[difficulty];
    }
}
