namespace Tideward.Data;

/// <summary>
/// What the stubs of a pilot's tickets are good for: her stars and her talents. A pilot who has both brings blank stubs, which are
/// anybody's.
/// </summary>
public static class Stubs
{
    /// <summary>How many of her own she can still use, ever.</summary>
    public static int NeededBy(ProtoGirl pilot)
    {
        var own = OwnOf(pilot);
        return CostsAhead(pilot).Where(cost => cost.Id == own).Sum(cost => cost.Count);
    }

    /// <summary>All that her stars and talents still take.</summary>
    public static IEnumerable<Goods> CostsAhead(ProtoGirl pilot) => StarsAhead(pilot).Concat(TalentsAhead(pilot));

    /// <summary>Whose they are; 0 for anything else.</summary>
    public static int OwnerOf(int item) =>
        DatasManager.Gets<TalentSpecialData>().FirstOrDefault(pilot => pilot.SpecialItem == item)?.ID ?? 0;

    /// <summary>What a pilot brings who is already aboard.</summary>
    public static IEnumerable<Goods> BroughtBy(GirlData row, ProtoGirl? pilot) =>
        Goods.In(pilot is null || NeededBy(pilot) > 0 ? row.RepeatTransform : row.RepeatTransform2);

    /// <summary>The same for the logged-in player.</summary>
    public static IEnumerable<Goods> BroughtBy(GirlData row) => BroughtBy(row, DataCenter.Data.Girls.GetValueOrDefault(row.ID));

    /// <summary>Whether their pilot is aboard and has all that she can ever use.</summary>
    public static bool AreEnough(ItemData item) => NeedOf(item) <= DataTools.GetItemNum(item.ID);

    /// <summary>How many of them their pilot leaves to the others.</summary>
    public static int LeftOver(ItemData item) => Math.Max(DataTools.GetItemNum(item.ID) - (NeedOf(item) ?? int.MaxValue), 0);

    /// <summary>Null for anything but the stubs of a pilot who is aboard.</summary>
    private static int? NeedOf(ItemData item) =>
        DataCenter.Data.Girls.GetValueOrDefault(OwnerOf(item.ID)) is { } pilot ? NeededBy(pilot) : null;

    /// <summary>The item that a pilot's are.</summary>
    public static int OwnOf(ProtoGirl pilot) => DatasManager.TryGet1<TalentSpecialData>(pilot.Id)?.SpecialItem ?? 0;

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
