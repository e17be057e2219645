/*
 * Sells boss tickets for diamonds, up to a limit from the system data that BoughtTicketTimes
 * counts against.
 */
namespace Tideward.Server;

/// <summary>The rules for the visit of the guest harbour.</summary>
[Operations]
internal static class CollaborationOperations
{
    public static void BuyVestaBossTicket(Player player, RequestOperation request)
    {
        var (count, visit) = (request.I32_1, player.Only<ProtoVestaBase>());
        Refusal.If(count < 1, ErrorCode.ParamError);
        // With a limit of 5 and 3 bought, 2 more pass and 3 are refused.
        Refusal.If(
            count > DataTools.GetSystemData<int>("VestaBossTimesBuy") - visit.BoughtTicketTimes, ErrorCode.VestaBuyTimesLeak);
        player.Pay(Goods.Diamonds(count * DataTools.GetSystemData<int>("VestaBossTimesPrice")));
        visit.BoughtTicketTimes += count;
        player.Receive(new(DataTools.GetSystemId("VestaBossTicket"), count));
    }
}
