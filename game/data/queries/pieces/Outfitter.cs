namespace Tideward.Data;

/// <summary>
/// Finds the strongest set for a mecha among the pieces that no other pilot wears. Suits are worth more than the sum of their
/// pieces, so the best piece in each slot is not always the best set.
/// </summary>
public sealed class Outfitter
{
    private readonly Fitting fitting;

    /// <summary>All pieces that she could wear, and one of each make and quality.</summary>
    private readonly Dictionary<WidgetType, List<ProtoWidget>> usable, choices;

    private readonly Dictionary<WidgetType, ProtoWidget> worn;

    /// <param name="pilot">Who is to be dressed.</param>
    /// <param name="mecha">Hers.</param>
    /// <param name="worn">What she wears now.</param>
    /// <param name="free">What no pilot wears.</param>
    /// <param name="level">The player's. Some pieces wait for a higher one.</param>
    /// <param name="tech">What the player's base has learnt; null without one.</param>
    public Outfitter(
        ProtoGirl pilot, ProtoWidgetGroup mecha, Dictionary<WidgetType, ProtoWidget> worn, IEnumerable<ProtoWidget> free, int level,
        ProtoTechTree? tech)
    {
        (fitting, this.worn) = (new Fitting(pilot, mecha, tech), worn);
        var pieces = worn.Values.Concat(free).Where(piece => piece.UseLevel <= level).ToList();
        usable = BySlot(pieces);

        // Of several pieces of the same make and quality, the one that adds most to this mecha is tried in every set.
        choices = BySlot(pieces.GroupBy(piece => (piece.WidgetConfigId, piece.QualityType)).SelectMany(same => same.Count() == 1
            ? same : same.OrderByDescending(PowerWith).ThenByDescending(worn.ContainsValue).Take(1)));
    }

    /// <summary>The pieces that the pilot wears now, unless a stronger set exists.</summary>
    public Dictionary<WidgetType, ProtoWidget> Best()
    {
        var (best, power) = Climb(worn, choices);
        foreach (var suit in WholeSuits())
        {
            if (Climb(suit, choices) is var (other, otherPower) && otherPower > power)
                (best, power) = (other, otherPower);
        }

        // What an attribute adds depends on the rest of the set, so its equals get a second chance.
        (best, power) = Climb(best, usable);
        return power > PowerOf(worn) ? best : worn;
    }

    private static Dictionary<WidgetType, List<ProtoWidget>> BySlot(IEnumerable<ProtoWidget> pieces)
    {
        var kinds = pieces.ToLookup(piece => RowOf(piece).EquipType);
        return Enum.GetValues<WidgetType>().ToDictionary(slot => slot, slot => kinds[PieceKinds.KindOf(slot)].ToList());
    }

    /// <summary>Each suit with a piece for every main slot, together with the accessories that the pilot wears.</summary>
    private IEnumerable<Dictionary<WidgetType, ProtoWidget>> WholeSuits()
    {
        var suits = choices[WidgetType.Weapon].Select(weapon => RowOf(weapon).SuitID).Where(suit => suit != 0).Distinct();
        foreach (var suit in suits)
        {
            var outfit = new Dictionary<WidgetType, ProtoWidget>(worn);
            var isWhole = true;
            for (var slot = WidgetType.Weapon; slot <= WidgetType.Back; slot++)
            {
                var piece = choices[slot].Where(choice => RowOf(choice).SuitID == suit).MaxBy(PowerWith);
                isWhole &= piece is not null;
                if (piece is not null)
                    outfit[slot] = piece;
            }

            if (isWhole)
                yield return outfit;
        }
    }

    /// <summary>Changes one slot after the other until no change makes the pilot stronger.</summary>
    private (Dictionary<WidgetType, ProtoWidget> Outfit, int Power) Climb(
        Dictionary<WidgetType, ProtoWidget> from, Dictionary<WidgetType, List<ProtoWidget>> offered)
    {
        var outfit = new Dictionary<WidgetType, ProtoWidget>(from);
        var power = PowerOf(outfit);
        for (var before = -1; before < power;)
        {
            before = power;
            foreach (var (slot, pieces) in offered)
            {
                foreach (var piece in pieces.Where(piece => !IsTwin(outfit, slot, piece)))
                {
                    var tried = new Dictionary<WidgetType, ProtoWidget>(outfit) { [slot] = piece };
                    if (PowerOf(tried) is var value && value > power)
                        (outfit, power) = (tried, value);
                }
            }
        }

        return (outfit, power);
    }

    /// <summary>The pilot's power with this piece in place of what is there, and without another of its kind.</summary>
    private int PowerWith(ProtoWidget piece)
    {
        var outfit = worn.Where(other => other.Value.WidgetConfigId != piece.WidgetConfigId).ToDictionary();
        outfit[(WidgetType)RowOf(piece).EquipType] = piece;
        return PowerOf(outfit);
    }

    private static WidgetData RowOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId)!;

    private static bool IsTwin(Dictionary<WidgetType, ProtoWidget> outfit, WidgetType slot, ProtoWidget piece) =>
        outfit.Any(other => other.Key != slot && other.Value.WidgetConfigId == piece.WidgetConfigId);

    private int PowerOf(Dictionary<WidgetType, ProtoWidget> outfit) => fitting.PowerIn(outfit);
}
