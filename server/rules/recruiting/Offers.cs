/*
 * Selects the offers whose time is running, and publishes them together with the player's record
 * of rounds for each. Require applies the same test of time to a single offer before it is used.
 */
namespace Tideward.Server;

/// <summary>Recruits and builds that are on offer for a time.</summary>
internal static class Offers
{
    /// <summary>Sent with the player's count of rounds, which the pages read without checking whether it exists.</summary>
    public static void Send(Player player)
    {
        var open = DatasManager.Gets<TenRecruitTimeData>().Where(offer => IsOpen(player, offer)).ToList();
        player.Send(new ProtoEffectiveTenRecruitTime { EffectiveCfgs = open.ConvertAll(Publish) });
        // RoundsOf adds a missing record, so each open offer has one to send, even before the
        // first round.
        player.Send<ProtoTenRecruit>(open.Select(offer => RoundsOf(player, offer.ID)).ToList());
    }

    public static TenRecruitTimeData Require(Player player, int id, params RecruitActivityType[] kinds)
    {
        var offer = Refusal.UnlessRow<TenRecruitTimeData>(id);
        // The offer must be of one of the kinds passed in; with none passed, each offer is
        // refused.
        Refusal.If(!kinds.Contains(offer.RecruitActivityType), ErrorCode.ParamError);
        Refusal.If(!IsOpen(player, offer), ErrorCode.NotInActivityTime);
        return offer;
    }

    public static ProtoTenRecruit RoundsOf(Player player, int offer) =>
        player.All<ProtoTenRecruit>().FindOrAdd(new() { Id = offer });

    /// <summary>
    /// The And times alone decide; the Ios times are only published.
    /// </summary>
    private static bool IsOpen(Player player, TenRecruitTimeData offer) =>
        Timestamps.IsOnOffer(player.Now.Utc, offer.AndOpenTime, offer.AndCloseTime);

    private static ProtoTenRecruitConfig Publish(TenRecruitTimeData offer) => new()
    {
        ID = offer.ID,
        Name = offer.Name,
        IosOpenTime = offer.IosOpenTime,
        IosCloseTime = offer.IosCloseTime,
        AndOpenTime = offer.AndOpenTime,
        AndCloseTime = offer.AndCloseTime,
        ResourceName = offer.ResourceName,
        ListOrder = offer.ListOrder,
        RecruitActivityType = offer.RecruitActivityType,
        LibraryID = offer.LibraryID,
    };
}
