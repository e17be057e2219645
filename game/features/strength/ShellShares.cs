using Tideward.Features.Garage;

namespace Tideward.Features.Strength;

/// <summary>
/// How far the shells bring each piece of a team if they always go to the level that adds the most power for its price. Each level of
/// a piece costs more than the one before it and adds the same, so whoever gives one piece everything gets a quarter of that.
/// </summary>
public sealed class ShellShares
{
    private readonly Dictionary<string, ProtoWidget> pieces = [];

    public ShellShares(IEnumerable<ProtoGirl> pilots, int shells)
    {
        var offers = new PriorityQueue<(ProtoWidget Piece, int Price, int Gain, int Place), (float PriceOfPower, int Place)>();
        foreach (var pilot in pilots)
        {
            var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
            var power = DataTools.GetPowerWith(pilot, worn.Values);
            foreach (var (slot, piece) in worn)
            {
                pieces[piece.Id] = piece;
                var then = new Dictionary<WidgetType, ProtoWidget>(worn) { [slot] = piece.Strengthened(piece.StrengthLevel + 1) };
                if (shells > 0 && HoldStrengthening.CanGrow(piece))
                    Offer(piece, DataTools.GetPowerWith(pilot, then.Values) - power, pieces.Count);
            }
        }

        while (offers.TryDequeue(out var next, out _))
        {
            if (next.Price > shells)
                continue;
            shells -= next.Price;
            var stronger = pieces[next.Piece.Id] = next.Piece.Strengthened(next.Piece.StrengthLevel + 1);
            if (HoldStrengthening.CanGrow(stronger))
                Offer(stronger, next.Gain, next.Place);
        }

        void Offer(ProtoWidget piece, int gain, int place)
        {
            var price = HoldStrengthening.GoldFor(piece, 1);
            if (gain > 0)
                offers.Enqueue((piece, price, gain, place), ((float)price / gain, place));
        }
    }

    /// <summary>The piece with its share. One that nobody of the team wears has none.</summary>
    public ProtoWidget With(ProtoWidget piece) => pieces.GetValueOrDefault(piece.Id, piece);

    /// <summary>Whether the piece has less than its share.</summary>
    public bool IsOwed(ProtoWidget piece) => With(piece).StrengthLevel > piece.StrengthLevel;
}
