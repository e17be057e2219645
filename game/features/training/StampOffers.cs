using Tideward.Features.Lottery;

namespace Tideward.Features.Training;

/// <summary>
/// What the player gets for the stamps that are left. A gift asks how many she has, so these wait until all gifts are taken.
/// </summary>
public sealed class StampOffers : Component
{
    public Action<PointConversionData>? Chosen;

    [Part] private Button[] buttons = [];

    public void Show(int season)
    {
        Node.Active = DatasManager.Gets<RevozudPointsData>().Where(gift => gift.ActivityID == season).All(gift => gift.IsTaken());
        var goods = DatasManager.Gets<PointConversionData>().Where(good => good.ActivityID == season).ToList();
        foreach (var (place, button) in buttons.Index())
        {
            button.Node.Active = place < goods.Count;
            if (!button.Node.Active)
                continue;
            var good = goods[place];
            button.Node.Require<Label>("Text").Text = good.ExchangeName;
            button.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(DatasManager.GetIcon(good.ContentID[0]) ?? "");
            button.OnClick = _ => Chosen?.Invoke(good);
        }
    }
}
