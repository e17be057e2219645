using Tideward.Features.Building;
using Tideward.Features.Garage;

namespace Tideward.Features.Strength;

/// <summary>
/// What the player has and does not use that would make these pilots stronger now, and by how much. Everything that leads her there
/// asks it, and so does everything that happens there, so that she gets what she was promised.
/// </summary>
public sealed class UnusedStrength
{
    /// <summary>Less than this share of their power is worth no walk.</summary>
    private const float Least = 0.01f;

    /// <summary>Better pieces that add less than this share to their power are not worth the taps that put them on.</summary>
    private const float LeastOfAnOutfit = 0.003f;

    /// <summary>How much stronger than the weakest pilot of the team somebody must be to replace that pilot.</summary>
    private const float ClearlyStronger = 1.05f;

    private const float LeastOwnPower = 0.7f;
    private const int MostTried = 6;

    /// <summary>So few free pieces are all tried on. Then the promise is just what she will get.</summary>
    private const int FewPieces = 60;

    private static readonly Dictionary<int, (int Frame, int Records, UnusedStrength Strength)> Known = [];

    private readonly List<ProtoGirl> pilots;
    private readonly int power;
    private int? inShells;
    private readonly HashSet<string> wanted = [];
    private readonly Dictionary<(int Make, WidgetQualityType Quality), int> gainsWith = [];

    static UnusedStrength() => World.Resetting += Known.Clear;

    /// <param name="pilots">Who fights.</param>
    /// <param name="freePlaces">How many more could come along.</param>
    public UnusedStrength(IEnumerable<ProtoGirl> pilots, int freePlaces = 0)
    {
        this.pilots = [.. pilots];
        power = this.pilots.Sum(PowerOf);
        Changes = FindChanges(freePlaces);
    }

    /// <summary>Who comes, and whose place she takes; null for a free one.</summary>
    public IReadOnlyList<(ProtoGirl Comes, ProtoGirl? Leaves)> Changes { get; }

    /// <summary>The same team once those have come.</summary>
    public UnusedStrength AfterChanges => Changes.Count == 0 ? this : field ??= new(
        pilots.Except(Changes.Select(change => change.Leaves).OfType<ProtoGirl>()).Concat(Changes.Select(change => change.Comes)));

    /// <summary>What an order at the works costs stays in the purse.</summary>
    public ShellShares Shares => field ??= new ShellShares(
        pilots, DataTools.CheckButtonOpen(ButtonOpenType.EquipIntensify) ? DataTools.GetGold() - Outfitting.ShellsFor(this) : 0);

    /// <summary>By how much their power would rise by somebody who is free, in no team, and clearly stronger than the weakest.</summary>
    public int OnTheBench => Changes.Sum(change => PowerOf(change.Comes) - (change.Leaves is { } leaves ? PowerOf(leaves) : 0));

    /// <summary>By pieces that nobody wears, and the hands that dress a pilot in the best.</summary>
    public int InPieces => Outfits.Sum(pilot => pilot.Value.Gain);

    /// <summary>How many pieces of the lowest quality they wear, also once they are dressed in the best.</summary>
    public int PlainPieces => CountPlain(pilots.SelectMany(pilot => WidgetGroupTools.GetWidgetDictionary(pilot) ?? [])) == 0
        ? 0
        : Outfits.Sum(pilot => pilot.Value.Plain);

    /// <summary>By shells, of which each piece gets its share.</summary>
    public int InShells => inShells ??= pilots.Sum(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)?.Values is { } pieces
        ? DataTools.GetPowerWith(pilot, pieces.Select(Shares.With)) - DataTools.GetPowerWith(pilot, pieces)
        : 0);

    /// <summary>The first pilot who would be stronger in other pieces.</summary>
    public ProtoGirl? Underdressed => InOrder.FirstOrDefault(pilot => Outfits[pilot.Id].Gain > 0);

    /// <summary>Whether somebody can't go out as she is, and could with what lies in the stores.</summary>
    public bool HasBare => pilots.Exists(WidgetGroupTools.IsEmptyWidget)
        && Underdressed is { } first && WidgetGroupTools.IsEmptyWidget(first);

    /// <summary>Who wears a piece that has not had its share of the shells, in which slot, and what a hold would add.</summary>
    public IReadOnlyList<(ProtoGirl Pilot, WidgetType Slot, int Gain)> Holds => field ??= [..
        from pilot in pilots
        let pieces = WidgetGroupTools.GetWidgetDictionary(pilot) ?? []
        from worn in pieces
        where Shares.IsOwed(worn.Value)
        let then = new Dictionary<WidgetType, ProtoWidget>(pieces) { [worn.Key] = Shares.With(worn.Value) }
        select (pilot, worn.Key, DataTools.GetPowerWith(pilot, then.Values) - DataTools.GetPowerWith(pilot, pieces.Values))];

    /// <summary>
    /// What one pilot after the other would gain, and how plain she would still be. A piece can help only one of them, and the next
    /// may want what she leaves.
    /// </summary>
    private Dictionary<int, Outfit> Outfits => field ??= FindOutfits();

    /// <summary>Whoever lacks a main piece chooses first, as no team goes out with her.</summary>
    private IEnumerable<ProtoGirl> InOrder => pilots.OrderByDescending(WidgetGroupTools.IsEmptyWidget);

    /// <summary>For whoever asks in each frame. It is found anew only after something has changed.</summary>
    public static UnusedStrength Of(int team)
    {
        if (Known.TryGetValue(team, out var known) && known.Frame == Clock.Frame)
            return known.Strength;
        var records = Fingerprint();
        var strength = known.Strength is not null && known.Records == records ? known.Strength : OfTeam(team);
        Known[team] = (Clock.Frame, records, strength);
        return strength;
    }

    public static UnusedStrength OfTeam(int team)
    {
        List<ProtoGirl> pilots =
            [.. DataCenter.GetBattleGroupByIndex(team).Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>()];
        return new(pilots, DataCenter.TeamPlaces - pilots.Count);
    }

    /// <summary>
    /// Of those with whom the wearer of the piece shares the shells: her team, if it is whole or is being helped, and otherwise
    /// the first, which fights for the story.
    /// </summary>
    public static UnusedStrength OfTeamOf(ProtoWidget piece)
    {
        if (DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId) is not { } mecha)
            return new([]);
        var team = mecha.BattleGroupId;
        if (team > 0 && (team == WayUp.Team || DataCenter.GetBattleGroupCountByIndex(team) == DataCenter.TeamPlaces))
            return OfTeam(team);
        return new(OfTeam(WayUp.FirstTeam).pilots.Union([DataCenter.Data.Girls[mecha.GirlId]]));
    }

    /// <summary>Whether somebody would wear the piece if all were dressed in the best.</summary>
    public bool Wants(ProtoWidget piece) => Outfits.Count > 0 && wanted.Contains(piece.Id);

    /// <summary>By how much a new piece could raise the power of one of them, once all are dressed in the best that she has.</summary>
    public int GainWith(ProtoWidget piece)
    {
        var make = (piece.WidgetConfigId, piece.QualityType);
        if (!gainsWith.TryGetValue(make, out var gain))
        {
            gainsWith[make] = gain = (
                from pilot in pilots
                let best = Outfits[pilot.Id].Best
                from slot in Enum.GetValues<WidgetType>()
                where PieceKinds.KindOf(slot) == RowOf(piece).EquipType
                select DataTools.GetPowerWith(pilot, DataTools.Exchange(best, slot, piece).Values)
                    - DataTools.GetPowerWith(pilot, best.Values)).DefaultIfEmpty().Max();
        }

        return gain;
    }

    /// <summary>Pieces come last, since many have to be tried on.</summary>
    public bool IsWorthAWalk =>
        OnTheBench + InShells is var gain && (IsMuch(gain) || IsMuch(gain + InPieces));

    public bool IsMuch(int gain) => gain >= Math.Max(1, Least * power);

    /// <summary>Whoever comes from the bench changes places with the weakest, until nobody there is clearly stronger.</summary>
    private List<(ProtoGirl Comes, ProtoGirl? Leaves)> FindChanges(int freePlaces)
    {
        var team = new PriorityQueue<ProtoGirl?, int>(
            pilots.Select(pilot => ((ProtoGirl?)pilot, PowerOf(pilot))).Concat(Enumerable.Repeat(((ProtoGirl?)null, 0), freePlaces)));
        List<(ProtoGirl, ProtoGirl?)> changes = [];
        var bench = DataCenter.Data.WidgetGroup.Values
            .Where(mecha => Formations.IsFree(mecha) && DataCenter.GetGirlPlaceType(mecha.GirlId) < 0
                && pilots.TrueForAll(pilot => pilot.Id != mecha.GirlId))
            .OrderByDescending(mecha => mecha.BattlePower);
        var passedOver = WayUp.PassedOver;
        foreach (var mecha in bench)
        {
            if (!team.TryPeek(out var weakest, out var least) || mecha.BattlePower <= least * ClearlyStronger)
                break;
            if (weakest is not null && passedOver.Contains(mecha.GirlId))
                continue;
            team.Dequeue();
            changes.Add((DataCenter.Data.Girls[mecha.GirlId], weakest));
        }

        return changes;
    }

    private static int CountPlain(IEnumerable<KeyValuePair<WidgetType, ProtoWidget>> pieces) =>
        pieces.Count(worn => worn.Key <= WidgetType.Back && worn.Value.QualityType == WidgetQualityType.N);

    private Dictionary<int, Outfit> FindOutfits()
    {
        var free = DataCenter.Data.Widgets.Values.Where(piece => !DataTools.JudgeWidgetUsed(piece)).ToHashSet();
        var outfits = new Dictionary<int, Outfit>();
        foreach (var pilot in InOrder)
        {
            outfits[pilot.Id] = new(0, 0, []);
            if (WidgetGroupTools.GetWidgetGroup(pilot) is not { } mecha)
                continue;
            var worn = WidgetGroupTools.GetWidgetDictionary(mecha);

            // In the order of the records, in which they will be tried on: another may end with another outfit.
            var tried = free.Count <= FewPieces ? free : [.. WorthATry(pilot, worn, free)];
            var best = new Outfitter(
                pilot, mecha, worn, DataCenter.Data.Widgets.Values.Where(tried.Contains), DataCenter.Data.User.Level,
                DataCenter.Data.protoTechTree).Best();
            var gain = DataTools.GetPowerWith(pilot, best.Values) - DataTools.GetPowerWith(pilot, worn.Values);

            // Whoever isn't led to hers keeps what she wears, so nobody can be promised that.
            if (gain < LeastOfAnOutfit * power)
                (gain, best) = (0, worn);
            outfits[pilot.Id] = new(gain, CountPlain(best), best);
            free.UnionWith(worn.Values);
            free.ExceptWith(best.Values);
            wanted.UnionWith(best.Values.Select(piece => piece.Id));
        }

        return outfits;
    }

    /// <summary>
    /// Full stores would take a second to try on. A piece that has far less power of its own than what she wears is never better, unless
    /// it belongs to a suit that she has begun. The few strongest of her kind, of her suits and of all others are enough: the best of each
    /// make first, or many equal ones would hide the rest.
    /// </summary>
    private static IEnumerable<ProtoWidget> WorthATry(
        ProtoGirl pilot, Dictionary<WidgetType, ProtoWidget> worn, IEnumerable<ProtoWidget> free)
    {
        var suits = worn.Values.Select(piece => RowOf(piece).SuitID).Where(suit => suit != 0).ToHashSet();
        return
            from piece in free
            let row = RowOf(piece)
            let isOfHerSuits = suits.Contains(row.SuitID)
            where piece.UseLevel <= DataCenter.Data.User.Level
                && (isOfHerSuits || piece.BattlePower >= LeastOwnPower * Enum.GetValues<WidgetType>()
                    .Where(slot => PieceKinds.KindOf(slot) == row.EquipType)
                    .Min(slot => worn.GetValueOrDefault(slot)?.BattlePower ?? 0))
            let herKind = DataTools.GetRecommendEquipType(DatasManager.Get<GirlData>(pilot.Id)!, row.EquipType)
            group piece by (row.EquipType, isOfHerSuits, !isOfHerSuits && row.EquipSubType == herKind)
            into kind
            from strong in kind.GroupBy(piece => piece.WidgetConfigId)
                .SelectMany(make => make.OrderByDescending(piece => piece.BattlePower).Index())
                .OrderBy(piece => piece.Index).ThenByDescending(piece => piece.Item.BattlePower).Take(MostTried)
            select strong.Item;
    }

    private static WidgetData RowOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId)!;

    private static int PowerOf(ProtoGirl pilot) => WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0;

    /// <summary>Changes whenever a record does that the answer depends on.</summary>
    private static int Fingerprint()
    {
        var hash = default(HashCode);
        var player = DataCenter.Data;
        hash.Add(player.User.Level);
        foreach (var item in new[] { ItemIds.Gold, ItemIds.Part })
            hash.Add(DataTools.GetItemNum(item));
        hash.Add((player.User.OpenedBuildQueueNum, player.protoBuild.Count));
        foreach (var pilot in WayUp.PassedOver)
            hash.Add(pilot);
        foreach (var piece in player.Widgets.Values)
            hash.Add((piece.Id, piece.StrengthLevel, piece.WidgetGroupId));
        foreach (var mecha in player.WidgetGroup.Values)
            hash.Add((mecha.Id, mecha.BattlePower, mecha.BattleGroupId, Formations.IsFree(mecha)));
        foreach (var mecha in player.BattleGroup.Values.SelectMany(team => team.WidgetGroups))
            hash.Add(mecha);
        return hash.ToHashCode();
    }

    /// <summary>The best that a pilot could wear, what she would gain by it, and how many plain pieces would be left.</summary>
    private sealed record Outfit(int Gain, int Plain, Dictionary<WidgetType, ProtoWidget> Best);
}
