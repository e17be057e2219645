namespace Tideward.Features.Collaboration;

/// <summary>One batch in the list of them: picked up, lying on the beach, or still at sea.</summary>
public sealed class ParcelBatch : Component
{
    private static readonly Color Here = Palette.Text, Elsewhere = Palette.TextOnDarkSoft;

    [Part] private Label number = null!, caption = null!;
    [Part] private Node select = null!, clear = null!;
    [Part("lock")] private Node atSea = null!;

    /// <param name="current">The batch that lies on the beach now.</param>
    public void Show(int batch, int current)
    {
        select.Active = batch == current;
        atSea.Active = batch > current;
        clear.Active = batch < current;
        number.Text = $"{batch}";
        caption.Text = batch > current ? "" : Array.Find(
            DatasManager.Gets<GacyaData>(),
            row => (row.BikiniGacyaType, row.Number) == (BikiniGacyaType.VestaLimitedPool, batch))?.GacyaName ?? "";
        number.Color = caption.Color = batch == current ? Here : Elsewhere;
    }
}
