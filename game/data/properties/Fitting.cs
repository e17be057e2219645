namespace Tideward.Data;

/// <summary>
/// Tries many outfits on one pilot, outside a battle. What she and each piece give by themselves is found once, which takes longer than
/// all the rest.
/// </summary>
/// <param name="pilot">Who is dressed.</param>
/// <param name="mecha">Hers.</param>
/// <param name="tech">What her base has learnt; null without one.</param>
public sealed class Fitting(ProtoGirl pilot, ProtoWidgetGroup? mecha, ProtoTechTree? tech)
{
    private readonly Dictionary<ProtoWidget, PropertyMap> pieces = [];
    private readonly Dictionary<bool, PropertyMap> herself = [];

    public int PowerIn(IEnumerable<ProtoWidget> outfit) =>
        (int)new MechArmorPropertyService(pilot, mecha, [.. outfit], tech, this).GetPropValue("机甲战斗力");

    internal PropertyMap Of(ProtoWidget piece) => pieces.TryGetValue(piece, out var props)
        ? props : pieces[piece] = new WidgetPropertyService(piece).Props;

    /// <param name="isExclusive">Her own suit is switched on.</param>
    internal PropertyMap Herself(bool isExclusive) => herself.TryGetValue(isExclusive, out var props)
        ? props : herself[isExclusive] = new GirlPropertyService(pilot, isExclusive).Props;
}
