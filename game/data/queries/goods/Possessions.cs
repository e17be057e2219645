namespace Tideward.Data;

/// <summary>What the player has, as far as it decides whether a thing can still do anything for her.</summary>
/// <param name="HasPicture">By the id of its background.</param>
/// <param name="BagRoom">The places for pieces in the stores.</param>
/// <param name="BaseLevel">0 until the base has opened.</param>
/// <param name="Blueprints">The level to which each is drawn.</param>
public sealed record Possessions(
    IEnumerable<ProtoGirl> Crew, ICollection<int> Titles, Func<int, bool> HasPicture, int BagRoom, int BaseLevel,
    IReadOnlyDictionary<int, int> Blueprints)
{
    /// <summary>
    /// Whether another one of it would be lost on her: she has what it gives, or has grown as far as it can take her.
    /// </summary>
    public bool HaveNoUseFor(ItemData item) => item.UsedGetPara is [var first, ..]
        ? item.UsedGetType switch
        {
            UsedGetType.GetTitle => Titles.Contains(first),
            UsedGetType.ChooseOptionalGift => DatasManager.TryGet1<GetGropData>(first)?.Offered(pilot => Find(pilot) is not null)
                .All(option => option.Pilot != 0 && Find(option.Pilot) is not null) == true,
            UsedGetType.UnlockBackground or UsedGetType.UnlockPilotSkinAndBackground => HasPicture(first),
            UsedGetType.UnlockPilotSkin => Crew.Any(pilot => pilot.Skins.Contains(first)),
            _ when item.ItemType == ItemType.BaseCarSkillBook =>
                GirlTools.Crew.All(pilot => Find(pilot.ID)?.KnowsBaseSkill(first) == true),
            _ => false,
        }
        : IsSpent(item.ID) || (IsForBlueprints(item) && AreAllDrawn);

    private bool AreAllDrawn => DatasManager.Gets<MCVTechTreeLevelData>()
        .Where(level => Goods.In(level.ItemCost).Any(cost => cost.Id == ItemIds.TechPoint))
        .All(level => Blueprints.GetValueOrDefault(level.TechId) >= level.TechLevel);

    /// <summary>They are paid with points, which are made of what one hears.</summary>
    private static bool IsForBlueprints(ItemData item) =>
        item.ID == ItemIds.TechPoint || item.ItemType == ItemType.BaseCarIntelItem;

    private bool IsSpent(int item)
    {
        if (item == DataTools.GetSystemDatas<int>("WidgetBagBuyPrice").FirstOrDefault())
            return BagRoom >= DataTools.GetSystemId("WidgetBagMaxOpenContent");
        if (item == DataTools.GetSystemDatas<int>("契约戒指").FirstOrDefault())
            return DatasManager.Gets<GirlData>().Where(pilot => pilot.Marry > 0).All(pilot => Find(pilot.ID) is { Wedding: true });
        if (item == ItemIds.StarSeal)
        {
            return DatasManager.Gets<GirlStarData>()
                .Where(star => Goods.In(star.UpStarPieceCost).Any(cost => cost.Id == item))
                .All(star => Find(star.GirlId)?.StarLevel > star.GirlStar);
        }

        return item == ItemIds.Fuel && BaseLevel >= DatasManager.Gets<MCVCenterData>().Max(level => level.MCVLevel);
    }

    private ProtoGirl? Find(int pilot) => Crew.FirstOrDefault(each => each.Id == pilot);
}
