namespace Tideward.Data;

/// <summary>
/// Tries many outfits on one pilot, outside a battle. What she and each piece give by themselves is found once, and so is the power of an
/// outfit to which several ways lead: full stores would otherwise hold up a frame.
/// </summary>
/// <param name="pilot">Who is dressed.</param>
/// <param name="mecha">Hers.</param>
/// <param name="tech">What her base has learnt; null without one.</param>
public sealed class Fitting(ProtoGirl pilot, ProtoWidgetGroup? mecha, ProtoTechTree? tech)
{
    private const int BitsOfNumber = 16;

    private readonly Dictionary<bool, PropertyMap> herself = [];
    private readonly Dictionary<ProtoWidget, (ushort Number, PropertyMap Props)> pieces = [];

    /// <summary>By the numbers of the pieces, slot beside slot.</summary>
    private readonly Dictionary<UInt128, int> powers = [];

    public int PowerIn(Dictionary<WidgetType, ProtoWidget> outfit)
    {
        var key = UInt128.Zero;
        foreach (var (slot, piece) in outfit)
            key |= (UInt128)Know(piece).Number << (BitsOfNumber * (int)slot);
        return powers.TryGetValue(key, out var power) ? power : powers[key] =
            (int)new MechArmorPropertyService(pilot, mecha, [.. outfit.Values], tech, this).GetPropValue("机甲战斗力");
    }

    internal PropertyMap Of(ProtoWidget piece) => Know(piece).Props;

    /// <param name="isExclusive">Her own suit is switched on.</param>
    internal PropertyMap Herself(bool isExclusive) => herself.TryGetValue(isExclusive, out var props)
        ? props : herself[isExclusive] = new GirlPropertyService(pilot, isExclusive).Props;

    private (ushort Number, PropertyMap Props) Know(ProtoWidget piece) => pieces.TryGetValue(piece, out var known)
        ? known : pieces[piece] = ((ushort)(pieces.Count + 1), new WidgetPropertyService(piece).Props);
}
