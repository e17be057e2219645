namespace Tideward.Server;

/// <summary>The energy of the visit: what is left, tea that gives some back, and more of it for diamonds.</summary>
[Operations]
internal static class GuestEnergyOperations
{
    public static void GetProtoVestaBaseInfo(Player player) => player.Send(player.Only<ProtoVestaBase>());

    /// <summary>Tea may fill it above the cap; nobody sells more to a player whose energy is full.</summary>
    public static void PhyExchange(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (visit, count) = (player.Only<ProtoVestaBase>(), request.I32_1);
        Refusal.If(count < 1, ErrorCode.ParamError);
        if (request.Bool_1)
        {
            var tea = Refusal.UnlessRow<ItemData>(DataTools.GetSystemId("VestaEnergyItem"));
            player.Pay(new Goods(tea.ID, count));
            visit.Phy = int.CreateSaturating(visit.Phy + (long)count * tea.UsedGetPara[0]);
            return;
        }

        Refusal.If(count > DatasManager.Gets<VestaBuyEnergyData>().Length - visit.BoughtPhyTimes, ErrorCode.VestaBuyTimesLeak);
        for (var time = 0; time < count; time++)
        {
            Refusal.If(visit.Phy >= DataTools.GetVestaMaxEnergy(), ErrorCode.VestaPhyIsFull);
            var offer = Refusal.UnlessRow<VestaBuyEnergyData>(++visit.BoughtPhyTimes);
            player.Pay(Goods.Diamonds(offer.Price));
            visit.Phy += offer.Energy;
        }
    }
}
