namespace Tideward.Data;

/// <summary>
/// What growth costs. The label, the check before the request and the server's payment all ask here, so that they agree. Where
/// the player's base can lower the gold, its tech is passed in: <see cref="DataCenter_Data.protoTechTree"/>, or the server's
/// record.
/// </summary>
public static class Prices
{
    private const int RecruitingDiscount = 102;
    private const int BuildingDiscount = 127;

    /// <summary>Weapons; the other equipment types follow in their order.</summary>
    private const int FirstStrengtheningDiscount = 128;

    /// <summary>The price of a number of further levels.</summary>
    public static Goods Strengthening(ProtoWidget piece, int levels, ProtoTechTree? tech)
    {
        var row = DatasManager.Get<WidgetData>(piece.WidgetConfigId)
            ?? throw new ArgumentException($"No piece {piece.WidgetConfigId}.", nameof(piece));
        var discount = DiscountsOf(FirstStrengtheningDiscount + (int)row.EquipType, tech).Sum();
        return new(
            ItemIds.Gold, Enumerable.Range(piece.StrengthLevel + 1, levels).Sum(level => Reduced(GoldOf(level), discount)));

        int GoldOf(int level) =>
            DatasManager.DataUtils.GetWidgetIntensifyData(row.EquipSubType, piece.QualityType, level)?.Gold
            ?? throw new ArgumentOutOfRangeException(nameof(levels), $"No piece like {piece.WidgetConfigId} has level {level}.");
    }

    /// <param name="need">What the pool asks for one pilot.</param>
    public static IEnumerable<Goods> Recruiting(int[,] need, int count, ProtoTechTree? tech) =>
        Ordered(need, count, DiscountsOf(RecruitingDiscount, tech).FirstOrDefault());

    /// <param name="need">What the pool asks for one piece.</param>
    public static IEnumerable<Goods> Building(int[,] need, int count, ProtoTechTree? tech) =>
        Ordered(need, count, DiscountsOf(BuildingDiscount, tech).FirstOrDefault());

    /// <summary>The next level of a skill slot; nothing on the last.</summary>
    public static IEnumerable<Goods> Skill(int arrayId, int level) =>
        Goods.In(DatasManager.DataUtils.GetSkillArrayData(arrayId, level)?.UpgradeItem ?? []);

    /// <summary>The pilot's next star; nothing on the last.</summary>
    public static IEnumerable<Goods> Star(ProtoGirl pilot) =>
        Goods.In(DatasManager.DataUtils.GetGirlStarData(pilot.Id, pilot.StarLevel)?.UpStarPieceCost ?? new int[0, 2]);

    /// <summary>Some talents also cost an item that belongs to the pilot.</summary>
    public static IEnumerable<Goods> Talent(int talentId, int pilotId)
    {
        if (DatasManager.TryGet1<TalentUnlockData>(talentId) is not { } row)
            return [];

        var own = DatasManager.TryGet1<TalentSpecialData>(pilotId)?.SpecialItem ?? 0;
        return [.. Goods.In(row.UnlockItem),
            .. row.UnlockItemSpecial > 0 ? [new(own, row.UnlockItemSpecial)] : Array.Empty<Goods>()];
    }

    private static IEnumerable<Goods> Ordered(int[,] need, int count, int discount)
    {
        foreach (var goods in Goods.In(need))
        {
            var total = int.CreateSaturating((long)goods.Count * count);
            yield return new(goods.Id, goods.Id == ItemIds.Gold ? Reduced(total, discount) : total);
        }
    }

    /// <summary>In percent, as the tech that the base has learned gives them.</summary>
    private static IEnumerable<int> DiscountsOf(int effectType, ProtoTechTree? tech) =>
        MCVGrilSkillEffectTools.LearnedEffects(tech)
            .Where(effect => effect.EffectType == effectType).Select(effect => effect.Param1);

    /// <summary>The discount is rounded up, but one of less than a coin is none.</summary>
    private static int Reduced(int gold, int percent)
    {
        var saved = (long)gold * percent;
        return saved < 100 ? gold : (int)(gold - (saved + 99) / 100);
    }
}
