namespace Tideward.Features.Recruiting;

/// <summary>One of several offers that run side by side. A tap shows it.</summary>
public sealed class OfferItem : Component
{
    [Part(".")] private Button button = null!;
    [Part] private Image icon = null!;
    [Part] private Label title = null!;

    /// <summary>Lists them, unless there is only one.</summary>
    public static void List(
        Node list, OfferItem template, List<ProtoTenRecruitConfig> offers, ProtoTenRecruitConfig? shown,
        Action<ProtoTenRecruitConfig> choose)
    {
        UGUITools.ClearChild(list);
        list.Active = offers.Count > 1;
        foreach (var offer in offers.Count > 1 ? offers : [])
            UGUITools.CloneUIGameObject(template, list).Show(offer, offer.ID == shown?.ID, choose);
    }

    /// <summary>Its icon is the last thing that an offer's resources name.</summary>
    private void Show(ProtoTenRecruitConfig offer, bool isShown, Action<ProtoTenRecruitConfig> choose)
    {
        Node.Name = $"Offer{offer.ID}";
        title.Text = offer.Name;
        icon.Sprite = Game.Load<Sprite>(offer.ResourceName.Split(',').ElementAtOrDefault(3) ?? "");
        button.Selected = isShown;
        button.OnClick = _ =>
        {
            if (!isShown)
                choose(offer);
        };
    }
}
