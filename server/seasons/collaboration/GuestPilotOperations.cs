namespace Tideward.Server;

/// <summary>
/// The visitors warm to the player over the envelopes that she gives them, and leave something for her three times.
/// </summary>
[Operations]
internal static class GuestPilotOperations
{
    public static void GetVestaGirlsInfo(Player player)
    {
        foreach (var pilot in GuestPilots.All)
            player.All<ProtoVestaGirl>().FindOrAdd(new() { Id = pilot });
        player.SendAll<ProtoVestaGirl>();
    }

    /// <summary>The player keeps what would bring a visitor above the highest likeability.</summary>
    public static void GiveGiftsToVestaGirl(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        Refusal.If(GuestPilots.StagesOf(request.I32_1).Length == 0, ErrorCode.NotExists);
        var pilot = player.All<ProtoVestaGirl>().FindOrAdd(new() { Id = request.I32_1 });
        var count = Math.Min(request.I32_2, GuestPilots.MostGifts(pilot.Likeability, player.CountOf(GuestPilots.Gift)));
        Refusal.If(count < 1, ErrorCode.ParamError);
        player.Pay(new Goods(GuestPilots.Gift, count));
        pilot.Likeability += count * TechRoom.WorthOf(GuestPilots.Gift);
        player.Count(Deed.GuestGift, count, pilot.Id);
    }

    public static void RecieveVestaLikeabilityAward(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (pilot, stage) =
            (player.All<ProtoVestaGirl>().Require(request.I32_1), Refusal.UnlessRow<VestaPilotFriendshipData>(request.I32_2));
        Refusal.If(stage.Pilot != pilot.Id || pilot.Likeability < stage.FriendShip, ErrorCode.ParamError);
        Refusal.If(pilot.RecievedAwards.Contains(stage.ID), ErrorCode.HaveRecievedAward);
        pilot.RecievedAwards.Add(stage.ID);
        player.ReceiveAll(Goods.In(stage.Award));
    }

    /// <summary>What visitors have left for the player that she has not taken.</summary>
    internal static IEnumerable<Goods> Unclaimed(Player player) => DatasManager.Gets<VestaPilotFriendshipData>()
        .Where(stage => player.All<ProtoVestaGirl>().Find(stage.Pilot) is { } pilot
            && pilot.Likeability >= stage.FriendShip && !pilot.RecievedAwards.Contains(stage.ID))
        .SelectMany(stage => Goods.In(stage.Award));
}
