using Tideward.Features.Garage;

namespace Tideward.Features.Strength;

/// <summary>
/// How far the shells bring each piece of a team if they always go to the cheapest level of all. Each level of a piece costs more
/// than the one before it and adds the same, so whoever gives one piece everything gets a quarter of that.
/// </summary>
public sealed class ShellShares
{
    private readonly Dictionary<string, ProtoWidget> pieces;

    public ShellShares(IEnumerable<ProtoGirl> pilots, int shells)
    {
        pieces = pilots.SelectMany(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)?.Values.AsEnumerable() ?? [])
            .ToDictionary(piece => piece.Id);
        var prices = new PriorityQueue<ProtoWidget, (int Price, int Place)>();
        foreach (var (place, piece) in pieces.Values.Index())
            Offer(piece, place);
        while (prices.TryDequeue(out var piece, out var next) && next.Price <= shells)
        {
            shells -= next.Price;
            Offer(pieces[piece.Id] = piece.Strengthened(piece.StrengthLevel + 1), next.Place);
        }

        void Offer(ProtoWidget piece, int place)
        {
            if (HoldStrengthening.CanGrow(piece))
                prices.Enqueue(piece, (HoldStrengthening.GoldFor(piece, 1), place));
        }
    }

    /// <summary>The piece with its share. One that nobody of the team wears has none.</summary>
    public ProtoWidget With(ProtoWidget piece) => pieces.GetValueOrDefault(piece.Id, piece);

    /// <summary>Whether the piece has less than its share.</summary>
    public bool IsOwed(ProtoWidget piece) => With(piece).StrengthLevel > piece.StrengthLevel;
}
