namespace Tideward.Features.Recruiting;

/// <summary>
/// Captain's letters: each round of ten brings one of the rarest and an award. Several offers can run side by side.
/// </summary>
public sealed class LimitDevelopUI : OfferPanel
{
    [Part] private Node limitDevelopLoopList = null!;
    [Part] private Button offerItem = null!;

    protected override RecruitActivityType Kind => RecruitActivityType.TenRecruit;

    protected override HttpManager.Operation Request(int configId, bool isTen) => ServerManager.TenRecruit(configId, isTen);

    protected override void Show(ProtoTenRecruitConfig? offer)
    {
        base.Show(offer);
        UGUITools.ClearChild(limitDevelopLoopList);
        var offers = Offers.ToList();
        limitDevelopLoopList.Active = offers.Count > 1;
        foreach (var each in offers.Count > 1 ? offers : [])
        {
            var entry = UGUITools.CloneUIGameObject(offerItem, limitDevelopLoopList);
            entry.Node.Require<Label>("title").Text = each.Name;
            entry.Selected = each == offer;
            entry.OnClick = _ => Show(each);
        }
    }
}
