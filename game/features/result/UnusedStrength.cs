using Tideward.Features.Garage;

namespace Tideward.Features.Result;

/// <summary>
/// By how much the power of these pilots would rise with what the player has and does not use. Less than a hundredth of it counts as
/// nothing.
/// </summary>
internal sealed class UnusedStrength(List<ProtoGirl> pilots)
{
    private const float Least = 0.01f;

    /// <summary>How much stronger than the weakest pilot of the team somebody must be to replace that pilot.</summary>
    private const float ClearlyStronger = 1.05f;

    private readonly List<ProtoWidgetGroup> mecha =
        [.. DataCenter.Data.WidgetGroup.Values.Where(each => pilots.Exists(pilot => pilot.Id == each.GirlId))];

    /// <summary>In pieces that no pilot wears, of the kinds that suit these.</summary>
    public int InPieces
    {
        get
        {
            HashSet<ProtoWidget> taken = [];
            return Worth(pilots.Sum(pilot => GainInPieces(pilot, taken)));
        }
    }

    /// <summary>In shells: the cheapest levels of what they wear, until the purse is empty.</summary>
    public int InShells
    {
        get
        {
            var worn = pilots.SelectMany(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)?.Values.AsEnumerable() ?? [])
                .ToDictionary(piece => piece.Id);
            for (var shells = DataTools.GetGold(); Cheapest() is var (piece, price) && price <= shells; shells -= price)
                worn[piece.Id] = piece.Strengthened(piece.StrengthLevel + 1);
            return Worth(pilots.Sum(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)?.Values is { } pieces
                ? DataTools.GetPowerWith(pilot, pieces.Select(piece => worn[piece.Id])) - DataTools.GetPowerWith(pilot, pieces)
                : 0));

            (ProtoWidget Piece, int Price)? Cheapest() => worn.Values.Where(HoldStrengthening.CanGrow)
                .Select(piece => ((ProtoWidget, int Price)?)(piece, HoldStrengthening.GoldFor(piece, 1))).MinBy(each => each!.Value.Price);
        }
    }

    /// <summary>In somebody who is free, in no team, and clearly stronger than the weakest of these.</summary>
    public int OnTheBench
    {
        get
        {
            if (mecha.MinBy(each => each.BattlePower) is not { } weakest)
                return 0;
            var best = DataCenter.Data.WidgetGroup.Values
                .Where(each => Formations.IsFree(each) && DataCenter.GetGirlPlaceType(each.GirlId) < 0)
                .Select(each => each.BattlePower).DefaultIfEmpty().Max();
            return best > weakest.BattlePower * ClearlyStronger ? Worth(best - weakest.BattlePower) : 0;
        }
    }

    /// <param name="taken">Each piece can help only one of them.</param>
    private static int GainInPieces(ProtoGirl pilot, HashSet<ProtoWidget> taken)
    {
        if (DatasManager.Get<GirlData>(pilot.Id) is not { } row || WidgetGroupTools.GetWidgetDictionary(pilot) is not { } worn)
            return 0;
        var gained = 0;
        foreach (var (slot, piece) in worn.Where(place => place.Key <= WidgetType.Back))
        {
            var recommended = DataTools.GetRecommendEquipType(row, (EquipType)slot);
            var (better, gain) = DataTools.GetWidgetListByEquipType((EquipType)slot, recommended, tab: 0, recommendedOnly: true, piece.Id)
                .Where(other => !taken.Contains(other) && DataTools.CanWear(other))
                .Select(other => (other, Gain: DataTools.GetPowerGain(pilot, slot, other)))
                .DefaultIfEmpty((other: piece, Gain: 0)).MaxBy(other => other.Gain);
            if (gain <= 0)
                continue;
            taken.Add(better);
            gained += gain;
        }

        return gained;
    }

    private int Worth(int gain) => gain >= Least * mecha.Sum(each => each.BattlePower) ? gain : 0;
}
