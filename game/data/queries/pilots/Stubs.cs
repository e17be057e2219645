namespace Tideward.Data;

/// <summary>
/// What the stubs of a pilot's tickets are good for: her stars and her talents. A pilot who has both brings blank stubs, which are
/// anybody's.
/// </summary>
public static class Stubs
{
    public static bool AreOfUse(ProtoGirl pilot)
    {
        var own = DatasManager.TryGet1<TalentSpecialData>(pilot.Id)?.SpecialItem;
        return StarsAhead(pilot).Concat(TalentsAhead(pilot)).Any(cost => cost.Id == own);
    }

    /// <summary>Whose they are; 0 for anything else.</summary>
    public static int OwnerOf(int item) =>
        DatasManager.Gets<TalentSpecialData>().FirstOrDefault(pilot => pilot.SpecialItem == item)?.ID ?? 0;

    /// <summary>What a pilot brings who is already aboard.</summary>
    public static IEnumerable<Goods> BroughtBy(GirlData row, ProtoGirl? pilot) =>
        Goods.In(pilot is null || AreOfUse(pilot) ? row.RepeatTransform : row.RepeatTransform2);

    /// <summary>The same for the logged-in player.</summary>
    public static IEnumerable<Goods> BroughtBy(GirlData row) => BroughtBy(row, DataCenter.Data.Girls.GetValueOrDefault(row.ID));

    /// <summary>The stubs of a pilot who is aboard and has no use for them.</summary>
    public static bool AreLeftOver(ItemData item) =>
        DataCenter.Data.Girls.GetValueOrDefault(OwnerOf(item.ID)) is { } pilot && !AreOfUse(pilot);

    private static IEnumerable<Goods> StarsAhead(ProtoGirl pilot)
    {
        // The last star costs nothing, as none follows it.
        for (var star = pilot.StarLevel;
            DatasManager.DataUtils.GetGirlStarData(pilot.Id, star)?.UpStarPieceCost is { Length: > 0 } costs; star++)
        {
            foreach (var cost in Goods.In(costs))
                yield return cost;
        }
    }

    private static IEnumerable<Goods> TalentsAhead(ProtoGirl pilot) =>
        Enumerable.Range(1, TalentTools.Layers * TalentRewardData.PerLayer)
            .Where(talent => !DataTools.JugeTalentActive(pilot, talent))
            .SelectMany(talent => Prices.Talent(talent, pilot.Id));
}
