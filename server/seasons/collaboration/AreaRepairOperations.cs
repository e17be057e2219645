namespace Tideward.Server;

/// <summary>
/// Repairing the guest harbour, and what donations earn: an award for each area, and one for each step of the shop.
/// </summary>
[Operations]
internal static class AreaRepairOperations
{
    private const int DaysForAwards = 30;
    private const string RankLetter = "SeasonRank_21";

    public static void GetAreaRepairInfo(Player player) => player.Send(new ProtoVestaAreaRepairInfo
    {
        AreaRepairInfo = DatasManager.Gets<VestaAreaRepairData>()
            .Where(area => area.WindowAt(player.Now.Utc).Opens <= player.Now.Utc)
            .ToDictionary(area => area.ID, area => ProgressOf(player, area, player.Now.Utc)),
    });

    /// <summary>The client names every kind of material, also those of which the player gives nothing.</summary>
    public static void DonateAction(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var area = Refusal.UnlessRow<VestaAreaRepairData>(request.I32_1);
        Refusal.If(!area.IsOpenAt(player.Now.Utc), ErrorCode.VestaAreaRepairLeak);
        var material = Goods.In(request.Int32_Dic).Where(goods => goods.Count != 0).ToList();
        var known = DataTools.GetSystemDatas<int>("VestaDonationItem");
        Refusal.If(material.Count == 0 || material.Exists(goods => goods.Count < 0 || !known.Contains(goods.Id)),
            ErrorCode.ParamError);
        player.Pay(material);
        var points = int.CreateSaturating(material.Sum(goods => (long)goods.Count * TechRoom.WorthOf(goods.Id)));
        var given = player.Only<ProtoVestaBase>().AreaDonation;
        given[area.ID] = int.CreateSaturating((long)given.GetValueOrDefault(area.ID) + points);
        player.Count(Deed.AreaDonation, points, area.ID);
        GetAreaRepairInfo(player);
    }

    public static void RecieveAreaRepairAward(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (area, visit) = (Refusal.UnlessRow<VestaAreaRepairData>(request.I32_1), player.Only<ProtoVestaBase>());
        Refusal.If(visit.AreaAwardFlags.Contains(area.ID), ErrorCode.HaveRecievedAward);
        Refusal.If(ProgressOf(player, area, player.Now.Utc) < area.MaxDonation, ErrorCode.VestaAreaRepairLeak);
        visit.AreaAwardFlags.Add(area.ID);
        player.ReceiveAll(Goods.In(area.Reward));
        player.Count(Deed.AreaRepaired, what: area.ID);
    }

    /// <summary>The award of a step of the ladder beside the event's shop.</summary>
    public static void RecieveShopAward(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (step, visit) = (Refusal.UnlessRow<VestaDonationLevelData>(request.I32_1), player.Only<ProtoVestaBase>());
        Refusal.If(visit.ShopAwardFlag.Contains(step.ID), ErrorCode.HaveRecievedShopAward);
        Refusal.If(AreaRepairs.Donated(visit) < step.Point, ErrorCode.DonateValueLeak);
        visit.ShopAwardFlag.Add(step.ID);
        player.ReceiveAll(Goods.In(step.Award));
    }

    /// <summary>
    /// The places among the donors of an area are final when its time is over, and a letter brings what they are worth.
    /// </summary>
    /// <param name="season">Any moment of the season.</param>
    internal static void AwardPlaces(Player player, DateTime season)
    {
        var visit = player.Only<ProtoVestaBase>();
        foreach (var area in DatasManager.Gets<VestaAreaRepairData>().Where(area => visit.AreaDonation.ContainsKey(area.ID)))
        {
            var (last, flag) = (LastMoment(area, season), $"rank_{area.ID}");
            if (last > player.Now.Utc || visit.HaveRecievedAwardFlags.Contains(flag))
                continue;
            visit.HaveRecievedAwardFlags.Add(flag);
            var rank = 0;
            player.At(player.Now + (last - player.Now.Utc), then => rank = RankIn(then, area));
            var band = Array.Find(
                DatasManager.Gets<VestaRankAwardData>(), band => band.RankGreater <= rank && rank <= band.RankLess);
            if (band is not null
                && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == RankLetter) is { } words)
                player.Post(words, Goods.In(band.TaskReward), DaysForAwards, rank);
        }
    }

    /// <summary>What the player has earned here in this season and not taken.</summary>
    /// <param name="season">Any moment of the season.</param>
    internal static IEnumerable<Goods> Unclaimed(Player player, DateTime season)
    {
        var visit = player.Only<ProtoVestaBase>();
        var steps = DatasManager.Gets<VestaDonationLevelData>()
            .Where(step => !visit.ShopAwardFlag.Contains(step.ID) && step.Point <= AreaRepairs.Donated(visit));
        return [.. UnclaimedAreas(player, season).SelectMany(area => Goods.In(area.Reward)),
            .. steps.SelectMany(step => Goods.In(step.Award))];
    }

    /// <summary>An area counts as repaired although the player has left its award to the letter.</summary>
    /// <param name="season">Any moment of the season.</param>
    internal static void CountUnclaimed(Player player, DateTime season)
    {
        foreach (var area in UnclaimedAreas(player, season))
            player.Count(Deed.AreaRepaired, what: area.ID);
    }

    private static IEnumerable<VestaAreaRepairData> UnclaimedAreas(Player player, DateTime season) => AreaRepairs.Unclaimed(
        player.Only<ProtoVestaBase>(), area => ProgressOf(player, area, LastMoment(area, season)));

    private static DateTime LastMoment(VestaAreaRepairData area, DateTime season) =>
        area.WindowAt(season).Closes.AddSeconds(-1);

    private static int ProgressOf(Player player, VestaAreaRepairData area, DateTime utc) => int.CreateSaturating(
        (long)Donors.Total(area, utc) + player.Only<ProtoVestaBase>().AreaDonation.GetValueOrDefault(area.ID));

    private static int RankIn(Player player, VestaAreaRepairData area) =>
        Rankings.Of(player, Rankings.AreaRepair, area.ID).Find(row => row.Id == player.Id)?.Rank ?? 0;
}
