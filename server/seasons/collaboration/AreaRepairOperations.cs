namespace Tideward.Server;

/// <summary>Repairing the guest harbour, and what donations earn: an award for each area, and one for each step of the shop.</summary>
[Operations]
internal static class AreaRepairOperations
{
    private const int DaysForAwards = 30;

    public static void GetAreaRepairInfo(Player player) => player.Send(new ProtoVestaAreaRepairInfo
    {
        AreaRepairInfo = DatasManager.Gets<VestaAreaRepairData>()
            .Where(area => area.WindowAt(player.Now.Utc).Opens <= player.Now.Utc)
            .ToDictionary(area => area.ID, area => ProgressOf(player, area)),
    });

    /// <summary>The client names every kind of material, also those of which she gives nothing.</summary>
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
        Refusal.If(ProgressOf(player, area) < area.MaxDonation, ErrorCode.VestaAreaRepairLeak);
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

    /// <summary>The places on the board of an area are final when its time is over, and a letter brings what they are worth.</summary>
    /// <param name="season">Any moment of the season.</param>
    internal static void AwardPlaces(Player player, DateTime season)
    {
        var visit = player.Only<ProtoVestaBase>();
        foreach (var area in DatasManager.Gets<VestaAreaRepairData>())
        {
            var (closes, flag) = (area.WindowAt(season).Closes, $"rank_{area.ID}");
            if (closes > player.Now.Utc || visit.HaveRecievedAwardFlags.Contains(flag) || !visit.AreaDonation.ContainsKey(area.ID))
                continue;
            visit.HaveRecievedAwardFlags.Add(flag);
            var rank = 0;
            player.At(player.Now + (closes.AddSeconds(-1) - player.Now.Utc), then => rank = RankIn(then, area));
            if (Array.Find(DatasManager.Gets<VestaRankAwardData>(), band => band.RankGreater <= rank && rank <= band.RankLess)
                is { } band && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == "SeasonRank_21") is { } words)
                player.Post(string.Format(words.Title, rank), Goods.In(band.TaskReward), DaysForAwards, words.Content);
        }
    }

    private static int ProgressOf(Player player, VestaAreaRepairData area) => int.CreateSaturating(
        (long)Donors.Total(area, player.Now.Utc) + player.Only<ProtoVestaBase>().AreaDonation.GetValueOrDefault(area.ID));

    private static int RankIn(Player player, VestaAreaRepairData area) =>
        Rankings.Of(player, Rankings.AreaRepair, area.ID).Find(row => row.Id == player.Id)?.Rank ?? 0;
}
