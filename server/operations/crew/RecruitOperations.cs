/*
 * Brings pilots to the player in two ways. RecruitGirl pays, draws and queues jobs, which
 * CompleteRecruitGirl later turns into pilots; the ten-recruit offers draw and deliver at once
 * through Draw. Both ways end in Welcome, which hands over the drawn item and counts the deed. The
 * queue is limited by OpenedRecruitQueueNum, and the offers keep their progress in the rounds that
 * Offers.RoundsOf returns.
 */
namespace Tideward.Server;

/// <summary>Recruiting pilots: who comes is drawn when the order is placed, and the pilot arrives when the wait is over.</summary>
[Operations]
internal static class RecruitOperations
{
    private const int Ten = 10;

    public static void RecruitGirl(Player player, RequestOperation request)
    {
        var port = Refusal.UnlessRow<RecruitData>(request.I32_1);
        Refusal.If(port.RecruitType != RecruitType.PilotRecruit || request.I32_2 < 1, ErrorCode.ParamError);
        // A job holds its place until it is collected, even when its time is over. With 4 places
        // opened and 3 jobs in the list, one more may be ordered and two are refused.
        var free = player.Profile.OpenedRecruitQueueNum - player.All<ProtoRecruit>().Count;
        Refusal.If(request.I32_2 > free, ErrorCode.RecruitQueueLimit);

        player.Pay(Prices.Recruiting(port.RecruitNeed, request.I32_2, player.Only<ProtoTechTree>()), buyShortfall: true);
        for (var i = 0; i < request.I32_2; i++)
        {
            var drawn = Draws.Pilot(player, port.ID);
            // The counter is compared before it rises, so isFirst is true for the player's first
            // recruit and false for the rest of the same order. The index i lets Plan tell the
            // jobs of one order apart.
            var (start, end) = Waits.Plan(player, drawn, isFirst: player.Ledger.Recruits++ == 0, i);
            player.All<ProtoRecruit>().Add(new()
            {
                Id = player.Ledger.NewId('r'),
                RecruitDataId = port.ID,
                RecruitLibraryId = drawn.ID,
                StartTime = start,
                EndTime = end,
            });
        }
    }

    public static void CompleteRecruitGirl(Player player, RequestOperation request)
    {
        var job = player.All<ProtoRecruit>().Require(request.Str_1);
        // A job whose end equals the present moment is ready.
        Refusal.If(job.EndTime > player.Now.Milliseconds, ErrorCode.TimeNotOver);
        player.All<ProtoRecruit>().Remove(job);
        // The row drawn at ordering was stored with the job, so nothing is drawn again here and
        // waiting cannot change who comes.
        Welcome(player, Refusal.UnlessRow<RecruitLibraryData>(job.RecruitLibraryId));
    }

    public static void QuickCompleteRecruitGirl(Player player, RequestOperation request) =>
        player.Count(Deed.RecruitHurried, Waits.Hurry(player, request, player.All<ProtoRecruit>()));

    public static void BuyRecruitQueue(Player player)
    {
        // BuyQueue is given the number of places opened so far, so the increase must come after
        // it. If it refuses, the number stays as it was.
        Waits.BuyQueue(player, QueueType.RecruitQueue, player.Profile.OpenedRecruitQueueNum, ErrorCode.RecruitQueueLimit);
        player.Profile.OpenedRecruitQueueNum++;
    }

    public static void TenRecruitAction(Player player, RequestOperation request)
    {
        var offer = Offers.Require(player, request.I32_1, RecruitActivityType.TenRecruit);
        Draw(player, offer, isTen: request.Bool_1, isFree: false);
    }

    /// <summary>Offers without a promised pilot. One kind of them is free once a day.</summary>
    public static void NoTurnTenRecruit(Player player, RequestOperation request)
    {
        // Bool_2 asks for the free kind, and Offers.Require is given that kind, so the flag and
        // the offer have to agree.
        var kind = request.Bool_2 ? RecruitActivityType.FreeTenRecruit : RecruitActivityType.TenRecruitWithoutPity;
        var offer = Offers.Require(player, request.I32_1, kind);
        if (request.Bool_2)
        {
            var today = player.Only<ProtoDailyFlag>();
            // The free draw is recorded before Draw runs. One earlier use in the daily flag is
            // enough to refuse another.
            Refusal.If(today.FreeTenRecruitTimes > 0, ErrorCode.TimesLeak);
            today.FreeTenRecruitTimes++;
        }

        // A free request is a round of ten whatever Bool_1 says, while a paid one may be a single
        // draw.
        Draw(player, offer, isTen: request.Bool_1 || request.Bool_2, isFree: request.Bool_2);
    }

    private static void Welcome(Player player, RecruitLibraryData drawn)
    {
        var pilot = Refusal.UnlessRow<ItemData>(drawn.StuffID).UsedGetPara[0];
        // This must be asked before Receive, which hands over the pilot and would make her look
        // already known.
        var isNew = player.All<ProtoGirl>().Find(pilot) is null;
        player.Receive(new(drawn.StuffID, 1));
        player.Count(Deed.PilotRecruited, what: pilot);
        // A rare draw counts when the pilot is both new and at least SSR. A second copy of an SSR
        // pilot is counted as recruited only, and a pilot without a GirlData row is passed over.
        if (isNew && DatasManager.Get<GirlData>(pilot) is { GirlQualityType: >= GirlQualityType.SSR })
            player.Count(Deed.RareDraw, what: pilot);
    }

    /// <summary>
    /// Pilots who come by letter arrive at once. A round of ten ends with one of the rarest, and has an award of its own.
    /// </summary>
    private static void Draw(Player player, TenRecruitTimeData offer, bool isTen, bool isFree)
    {
        var rounds = Offers.RoundsOf(player, offer.ID);
        // Rounds beyond the last configured one repeat it: if the last is 5 and the player stands
        // at 8, row 5 sets the price, the libraries and the award.
        var present = Math.Min(rounds.Num, Settings.LastTenRecruitRound);
        var round = Array.Find(
                DatasManager.Gets<TenRecruitData>(), row => row.TenRecruitID == offer.LibraryID && row.TenRecruitTime == present)
            ?? throw new Refusal(ErrorCode.ConfigError);
        if (!isFree)
            player.Pay(Goods.In(isTen ? round.TenRecruitNeed : round.OnceCost), buyShortfall: true);

        var count = isTen ? Ten : 1;
        for (var i = 1; i <= count; i++)
        {
            // The special library serves the tenth draw alone, and 0 means that the round has
            // none. A single draw stops at i = 1 and so does not reach it.
            var library = i == Ten && round.TenRandomLibraryID != 0 ? round.TenRandomLibraryID : round.RandomLibraryID;
            Welcome(player, Draws.Any(player, library));
        }

        // Single draws add to the total but return before Num rises, so they do not move the
        // player on to the next round's row.
        rounds.TotalNum += count;
        if (!isTen)
            return;

        rounds.Num++;
        player.Count(Deed.TenDrawn);
        // The award is text with commas between whole numbers, so "1001,5" reaches Goods.In as
        // 1001 and 5. Empty text is skipped because int.Parse would fail on it.
        if (round.Award != "")
        {
            foreach (var award in Goods.In([.. round.Award.Split(',').Select(int.Parse)]))
                player.Receive(award);
        }
    }
}
