/*
 * Shows the material of a handover, with one icon for each storey. Show switches between the empty
 * and the filled look, writes the outcome, and colours the icons through HasBegun, once for what
 * the material has and once for what arrives.
 */
namespace Tideward.Features.Garage;

/// <summary>The piece whose storeys move over, and which of them arrive.</summary>
public sealed class HandOverDeed : Component
{
    private const int BuiltToText = 10070115, TooLowText = 10070116, ArrivesText = 10070117;

    private static readonly Color Arrives = Palette.Buoy, Lost = Color.FromHex(0x828282);
    private static readonly Color None = Palette.PanelDark;

    [Part] private GarageEquipWinCell equip_mat = null!;
    [Part] private Node inherit_empty = null!;
    [Part] private Label pieceName = null!, builtTo = null!, outcome = null!;
    [Part] private Node miniIcons3 = null!;
    [Part("miniIcons3")] private Image[] storeys = [];

    /// <param name="material">Null until one is chosen.</param>
    /// <param name="arriving">How many of its storeys are whole when they arrive.</param>
    public void Show(ProtoWidget? material, int arriving)
    {
        equip_mat.Node.Active = miniIcons3.Active = material is not null;
        inherit_empty.Active = material is null;
        pieceName.Text = material is null ? "" : DatasManager.Get<WidgetData>(material.WidgetConfigId)?.Name ?? "";
        builtTo.Text = material is null ? "" : DataTools.GetLanguageString(BuiltToText, material.StoreyIndex() + 1);
        // A negative count means that nothing arrives. Otherwise the storey after the whole ones
        // is counted in, up to the number of icons: with 5 icons, 2 is told as 3, and 5 stays 5.
        outcome.Text = material is null ? ""
            : arriving < 0 ? DataTools.GetLanguageString(TooLowText)
            : DataTools.GetLanguageString(ArrivesText, Math.Min(storeys.Length, arriving + 1));
        if (material is not null)
            equip_mat.Refresh(material);
        foreach (var (index, storey) in storeys.Index())
        {
            // Everything the material has begun is first marked as lost, and what arrives is
            // painted over it below, so the order matters. With 2 whole storeys, icons 0 to 2
            // count as begun; with 0, only icon 0 does, and only if a window is lit.
            storey.Color = HasBegun(material?.HeresyBreakLevel ?? -1, index, material) ? Lost : None;
            if (HasBegun(arriving, index, material))
                storey.Color = Arrives;
        }
    }

    /// <summary>The ground floor counts from its first window on.</summary>
    private static bool HasBegun(int whole, int storey, ProtoWidget? material) => material is not null
        && (whole > 0 ? whole >= storey : whole == 0 && storey == 0 && material.ModuleLevel > 0);
}
