namespace Tideward.Features.Collaboration;

/// <summary>One of the finest things of a batch, and how many of it are still on the beach.</summary>
public sealed class ParcelPrize : Component
{
    private const int LeftText = 10050412;
    private const float StampSeconds = 0.45f;

    [Part] private BackPackCell cell = null!;
    [Part] private Label nameText = null!, numText = null!;
    [Part] private Box get = null!;

    public void Show(int item, int left, bool isTween)
    {
        cell.ShowDropItem(item, taken: left == 0);
        nameText.Text = DatasManager.Get<ItemData>(item)?.Name ?? "";
        numText.Text = left > 0 ? DataTools.GetLanguageString(LeftText, left) : "";
        var isNews = left == 0 && !get.Node.Active;
        get.Node.Active = left == 0;
        if (isNews && isTween)
            Tween.To(2, 1, StampSeconds, swell => get.Swell = swell).Eased(Ease.OutBack).On(get);
    }
}
