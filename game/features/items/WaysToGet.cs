using Tideward.Features.Shop;

namespace Tideward.Features.Items;

/// <summary>Where more of an item or a piece comes from, besides the stages of the chart in which it falls.</summary>
public static class WaysToGet
{
    private const int SourcesText = 10014012, DaysText = 10074601;

    /// <summary>
    /// Fights that are no stages of the story, by the features that they belong to, and the currency that these pay by rules of their
    /// own, which no row of drops tells.
    /// </summary>
    private static readonly (ButtonOpenType Feature, SceneType Fights, MoneyType Pay)[] Challenges =
    [
        (ButtonOpenType.TalentTower, SceneType.TalentTower, MoneyType.None),
        (ButtonOpenType.SupplyPreparation, SceneType.WeekdayDungeon, MoneyType.None),
        (ButtonOpenType.WeeklyDungeon, SceneType.WeeklyDungeon, MoneyType.WeeklyDungeonCoin2),
        (ButtonOpenType.AbilityTest, SceneType.AbilityTest, MoneyType.AptitudeTestToken),
    ];

    /// <summary>Other features that pay a currency.</summary>
    private static readonly (ButtonOpenType Feature, Func<int> Currency)[] Payers =
    [
        (ButtonOpenType.Achievement, () => ItemIds.Knots), (ButtonOpenType.Friend, () => ItemIds.FriendPoint),
        (ButtonOpenType.Shop, () => DataTools.GetMoneyId(MoneyType.TradeCoupon)),
    ];

    /// <summary>Shops that have no counter in the shop, by the features that they belong to.</summary>
    private static readonly (ButtonOpenType Feature, int[] Shops)[] Counters =
    [
        (ButtonOpenType.Develop, [81, 82, 83]), (ButtonOpenType.WeeklyDungeon, [3005, 3006]), (ButtonOpenType.AbilityTest, [3004]),
    ];

    /// <summary>All places in a sentence; empty where there is none.</summary>
    public static string Told(int item)
    {
        var places = string.Join('、', Of(item));
        return places == "" ? "" : DataTools.GetLanguageString(SourcesText, places);
    }

    /// <summary>
    /// The fights that bring it, other features, and the rooms of the base that make it, as far as they are open, the surest first.
    /// Missions that are not on offer and rooms that she has yet to build are named only where there is nothing else.
    /// </summary>
    public static IReadOnlyList<string> Of(int item) => Now(item) is { Count: > 0 } now
        ? now
        : Named(RoomsThatMake(item, DatasManager.Gets<MCVUpgradeData>()).Prepend(ItemTipsUI.SourcesOf(item, isOnChart: false)));

    private static List<string> Now(int item) =>
        Named(ChallengesWith(item).Append(ItemTipsUI.SourcesOf(item)).Concat(WithoutFights(item)));

    private static List<string> Named(IEnumerable<string> places) => [.. places.Where(place => place != "").Distinct()];

    private static IEnumerable<string> WithoutFights(int item)
    {
        foreach (var (feature, _) in Payers.Where(payer => payer.Currency() == item && DataTools.CheckButtonOpen(payer.Feature)))
            yield return NameOf(feature);

        foreach (var room in RoomsThatMake(item, DataCenter.Data.MCVRoomsDic.Values.Select(BaseRules.LevelRow).OfType<MCVUpgradeData>()))
            yield return room;
        if (DataTools.CheckButtonOpen(ButtonOpenType.Expedition) && DatasManager.Gets<ExpeditionMissionData>()
            .Any(post => Brings(post.BasicReward, item) || Brings(post.BigReward, item)))
            yield return NameOf(ButtonOpenType.Expedition);
        if (DataTools.CheckButtonOpen(ButtonOpenType.MechaDecompose)
            && DatasManager.Gets<WidgetResolveData>().Any(row => Goods.In(row.Scrap).Any(scrap => scrap.Id == item)))
            yield return NameOf(ButtonOpenType.MechaDecompose);
        if (DataTools.CheckButtonOpen(ButtonOpenType.Develop) && IsBuilt(item))
            yield return NameOf(ButtonOpenType.Develop);
        if (AreStubs(item) && DataTools.CheckButtonOpen(ButtonOpenType.Recruit))
            yield return NameOf(ButtonOpenType.Recruit);
        foreach (var (feature, _) in Counters)
        {
            if (IsAtTheCounterOf(feature, item))
                yield return NameOf(feature);
        }

        if (IsInTheShop(item))
            yield return NameOf(ButtonOpenType.Shop);
        foreach (var place in Doors.InSeason.SelectMany(door => door.PlacesOf(item)))
            yield return place;
    }

    /// <summary>Whether fights to which the sea chart leads are among the places.</summary>
    public static bool IsWon(int item) => ChallengesWith(item).Any() || ItemTipsUI.SourcesOf(item, isOnChart: Now(item).Count > 0) != "";

    public static bool IsInTheShop(int item) => DataTools.CheckButtonOpen(ButtonOpenType.Shop) && ShopUI.TabWith(item) > 0;

    /// <summary>Whether that feature has a counter of its own that sells it, and is open.</summary>
    public static bool IsAtTheCounterOf(ButtonOpenType feature, int item) =>
        DataTools.CheckButtonOpen(feature) && Counters.Any(counter => counter.Feature == feature && DatasManager.Gets<ShopData>()
            .Any(good => good.ItemID == item && good.IfDisplay && counter.Shops.Contains(good.ShopID)));

    public static bool Any(int item) => Of(item).Count > 0;

    /// <summary>They come in place of a pilot who is aboard already.</summary>
    public static bool AreStubs(int item) => DatasManager.TryGet1<ItemData>(item)?.ItemType == ItemType.PilotFragment;

    /// <summary>Whether an order for equipment can become this piece at any time of the year.</summary>
    private static bool IsBuilt(int piece) => DatasManager.Has<WidgetData>(piece) && DatasManager.Gets<RecruitLibraryData>()
        .Any(entry => entry.StuffID == piece && DatasManager.TryGet1<RecruitData>(entry.Pool) is { IsLimitedBuild: false });

    private static string NameOf(ButtonOpenType feature) => DataTools.GetOpenFunctionString((int)feature) ?? "";

    private static IEnumerable<string> ChallengesWith(int item) => Challenges
        .Where(challenge => DataTools.CheckButtonOpen(challenge.Feature)
            && (item == DataTools.GetMoneyId(challenge.Pay) || DatasManager.Gets<StageData>().Any(stage =>
                stage.SceneType == challenge.Fights && (stage.PreScene == 0 || DataTools.JudgeStageComplate(stage.PreScene))
                && stage.WhatFalls().Contains(item))))
        .Select(challenge => challenge.Feature == ButtonOpenType.SupplyPreparation
            ? DataTools.GetLanguageString(DaysText, NameOf(challenge.Feature), DaysWith(item))
            : NameOf(challenge.Feature));

    /// <summary>The days of the week on which supplies bring it, from Monday on, a sign for each.</summary>
    private static string DaysWith(int item) => string.Join('、', WeekdayStages.Reached
        .Where(line => line.StageID.Any(stage =>
            WeekdayStages.IsStageActive(stage) && DatasManager.Get<StageData>(stage)!.WhatFalls().Contains(item)))
        .SelectMany(line => line.IntoTime).Distinct().OrderBy(day => day == 0)
        .Select(day => WeekActivityUI.GetDayNameChinese(day)[^1]));

    /// <param name="item">What they make.</param>
    /// <param name="levels">Of the rooms that count.</param>
    private static IEnumerable<string> RoomsThatMake(int item, IEnumerable<MCVUpgradeData> levels)
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Base))
            return [];
        var awards = DatasManager.Gets<MCVAwardData>().Where(award => Brings(award.MustAward, item) || MayBring(award, item))
            .Select(award => award.ID).ToHashSet();
        var groups = DatasManager.Gets<MCVOrderGroupData>()
            .Where(entry => awards.Contains(DatasManager.TryGet1<MCVOrderData>(entry.OrderId)?.AwardId ?? 0))
            .Select(entry => entry.GroupID).ToHashSet();
        return levels
            .Where(level => groups.Contains(level.OrderGroupID)
                || DatasManager.TryGet1<MCVRoomFunctionData>(level.ProduceFunction)?.ProduceItemId == item)
            .Select(level => level.RoomID).Distinct().Select(id => DatasManager.TryGet1<MCVRoomData>(id)).OfType<MCVRoomData>()
            .Select(room => room.RoomName);
    }

    private static bool MayBring(MCVAwardData award, int item) => DatasManager.Gets<MCVAwardGroupData>()
        .Any(extra => extra.GroupId == award.RandomGroupId && extra.ItemID == item);

    private static bool Brings(int[,] goods, int item) => Goods.In(goods).Any(each => each.Id == item);
}
