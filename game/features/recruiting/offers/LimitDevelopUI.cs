namespace Tideward.Features.Recruiting;

/// <summary>
/// Captain's letters: each round of ten brings one of the rarest and an award. Several offers can run side by side.
/// </summary>
public sealed class LimitDevelopUI : OfferPanel
{
    [Part] private Node limitDevelopLoopList = null!;
    [Part] private OfferItem offerItem = null!;

    protected override RecruitActivityType Kind => RecruitActivityType.TenRecruit;

    protected override HttpManager.Operation Request(int configId, bool isTen) => ServerManager.TenRecruit(configId, isTen);

    protected override void Show(ProtoTenRecruitConfig? offer)
    {
        base.Show(offer);
        OfferItem.List(limitDevelopLoopList, offerItem, [.. Offers], offer, Show);
    }
}
