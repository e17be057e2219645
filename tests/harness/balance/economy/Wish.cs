/*
 * Turns the state of a player's game into the next things worth spending on. A wish holds only a
 * function; each call of Next reads the player anew and gives a step, which is a price, a server
 * operation and its request. Nothing is spent until a caller runs that operation, and a step may
 * come back that she cannot pay yet, so MissingOf has to be asked first. The lists rank the wishes
 * by their order, and GrowthOf and ShoppingFor build the same wishes for whichever pilots they are
 * handed. SavedFor walks through both lists and each pilot's growth to learn which goods are
 * short.
 */
using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>One kind of growth: its next step for this player, or null while there is none.</summary>
/// <param name="Name">What the report calls it.</param>
/// <param name="Gate">The feature that has to be open.</param>
internal sealed record Wish(string Name, ButtonOpenType Gate, Func<Player, Step?> Next)
{
    /// <summary>
    /// Ordered is the row that a build asks for. Ports makes the recruits go round the rows 1 to 3:
    /// after 4 recruits, 4 % 3 + 1 gives row 2. OtherTeams is how many groups behind the first team
    /// get wishes of their own in Later.
    /// </summary>
    private const int Ordered = 12, Ports = 3, OtherTeams = 5;

    /// <summary>From which a good piece comes.</summary>
    private const int Crate = 3019, CrateForShells = 407;

    /// <summary>So dear that all else comes first.</summary>
    private const int CoreForShells = 410;

    /// <summary>The shop has some each week, and each is another chance of stubs.</summary>
    private const int TicketForSalt = 202;

    /// <summary>In the order in which the player spends. What makes a pilot better is for the first team.</summary>
    public static IReadOnlyList<Wish> All { get; } =
    [
        new("recruit", ButtonOpenType.Recruit, player =>
            player.All<ProtoRecruit>().Count < player.Profile.OpenedRecruitQueueNum
                && DatasManager.Get<RecruitData>(player.Ledger.Recruits % Ports + 1) is { } port
                ? new(Prices.Recruiting(port.RecruitNeed, 1, null), RecruitOperations.RecruitGirl,
                    new() { I32_1 = port.ID, I32_2 = 1 })
                : null),
        new("letter", ButtonOpenType.Recruit, _ =>
        {
            var offer = DatasManager.Gets<TenRecruitTimeData>().First(each => each.RecruitActivityType == RecruitActivityType.TenRecruit);
            // The offer names its library, and the price stands there; the request below carries
            // the id of the offer, not that of the library.
            var round = DatasManager.Gets<TenRecruitData>().First(each => each.TenRecruitID == offer.LibraryID);
            // Unlike the recruit wish this one is never null, so whatever she lacks for it is
            // among the goods that SavedFor names.
            return new(Goods.In(round.OnceCost), RecruitOperations.TenRecruitAction, new() { I32_1 = offer.ID });
        }),
        new("build", ButtonOpenType.Develop, player =>
            player.All<ProtoBuild>().Count < player.Profile.OpenedBuildQueueNum
            && DatasManager.Get<RecruitData>(Ordered) is { } order
                ? new(Prices.Building(order.RecruitNeed, 1, null), BuildOperations.BuildWidget,
                    new() { I32_1 = order.ID, I32_2 = 1 })
                : null),
        new("dock", ButtonOpenType.Develop, player =>
            DatasManager.Gets<RecruitQueueData>().Where(place => place.QueueType == QueueType.BuildQueue)
                .ElementAtOrDefault(player.Profile.OpenedBuildQueueNum) is { } dock
                ? new([Goods.Diamonds(dock.DiamondsNeed)], (builder, _) => BuildOperations.BuyBuildQueue(builder), new())
                : null),
        new("blueprint", ButtonOpenType.Base, NextBlueprint),
        .. GrowthOf(Team),
    ];

    /// <summary>When the story is over, she buys what her team still lacks, and raises the others, four after four.</summary>
    public static IReadOnlyList<Wish> Later { get; } =
    [
        new("ticket", ButtonOpenType.Shop, player => Offer(player, DatasManager.Get<ShopData>(TicketForSalt)!)),
        ShoppingFor(Team),
        .. Enumerable.Range(0, OtherTeams).SelectMany(team => GrowthOf(player => OtherTeam(player, team))
            .Append(ShoppingFor(player => OtherTeam(player, team))).Select(wish => wish with { Name = "others" })),
        new("crate", ButtonOpenType.Shop, player =>
            Builders.Site(player) is null ? null : Offer(player, DatasManager.Get<ShopData>(CrateForShells)!)),
        new("core", ButtonOpenType.Shop, player => Offer(player, DatasManager.Get<ShopData>(CoreForShells)!)),
    ];

    /// <summary>
    /// What she has too little of for the next step of any of her pilots, or of her base; and the stubs that a pilot will need, even
    /// while something else is missing for her next star.
    /// </summary>
    public static IEnumerable<int> SavedFor(Player player) => All.Concat(Later)
        .Concat(player.All<ProtoGirl>().SelectMany(pilot => GrowthOf(_ => [pilot])))
        .Select(wish => wish.Next(player)).OfType<Step>().SelectMany(step => step.MissingOf(player)).Select(lack => lack.Id)
        .Concat(player.All<ProtoGirl>().Select(pilot => (Stubs: Stubs.OwnOf(pilot), Need: Stubs.NeededBy(pilot)))
            .Where(pilot => player.CountOf(pilot.Stubs) <= pilot.Need).Select(pilot => pilot.Stubs));

    /// <summary>The cheapest, and of equal ones what makes her pilots stronger.</summary>
    public static Step? NextBlueprint(Player player)
    {
        // A node that she has not learned counts as level 0, so only its level 1 passes; at level
        // 2 only level 3 does. Without a base the comparison with null is false and nothing is
        // left. A prerequisite with id 0 stands for none. The order goes by tech level, not by the
        // sum of the goods; false sorts before true, so among equals those with pilot properties
        // come first.
        var known = player.Only<ProtoTechTree>().TechDic;
        return DatasManager.Gets<MCVTechTreeLevelData>()
            .Where(level => level.TechLevel == known.GetValueOrDefault(level.TechId) + 1 && level.MCVlevel <= player.Base()?.CurLevel)
            .Where(level => DatasManager.Get<MCVTechTreeData>(level.TechId) is { TechType: not MCVTechTreeData.GuestTalent } node
                && Goods.In(node.PreTech).All(need => need.Id == 0 || known.GetValueOrDefault(need.Id) >= need.Count))
            .OrderBy(level => level.TechLevel)
            .ThenBy(level => DatasManager.Get<MCVGirlSkillEffectData>(level.Effect)!.GirlProperty.propertys.Count == 0)
            .Select(level => new Step(Goods.In(level.ItemCost), HarbourOperations.TechTreeNodeLevelUp, new() { I32_1 = level.TechId }))
            .FirstOrDefault();
    }

    /// <summary>
    /// Takes a function instead of a list, because the wishes are built once while teams change.
    /// When she holds no lunch, Find gives 0 and the price names the first kind, so the step shows
    /// up as lacking instead of vanishing; it must not be run then, as its request carries the 0.
    /// The star goes to the pilot with the least missing, where shells hardly weigh: 20 stubs and
    /// 500000 shells make 20.5. For talents and strengthening, the patterns turn the empty default
    /// of FirstOrDefault into null.
    /// </summary>
    private static IReadOnlyList<Wish> GrowthOf(Func<Player, IEnumerable<ProtoGirl>> whom) =>
    [
        new("lunch", ButtonOpenType.PilotIntensify, player =>
            whom(player).Where(pilot => pilot.Level < player.Profile.Level).MinBy(pilot => pilot.Level) is { } pilot
                && Array.Find(Lunches, lunch => player.CountOf(lunch) > 0) is var food
                ? new(
                    [new(food == 0 ? Lunches[0] : food, 1)], PilotOperations.GirlLevelUp,
                    new() { I32_1 = pilot.Id, I32_2 = food, I32_3 = 1 })
                : null),
        new("skill", ButtonOpenType.PilotSkill, player =>
            whom(player).SelectMany(pilot => pilot.SkillLeveList, (pilot, skill) =>
                    new Step([.. Prices.Skill(skill.Key, skill.Value)], PilotOperations.GirlSkillLevelUp,
                        new() { I32_1 = pilot.Id, I32_2 = skill.Key }))
                .Where(step => step.Price.Any()).MinBy(step => step.Price.Sum(cost => cost.Count))),
        new("star", ButtonOpenType.PilotRemould, player =>
            whom(player).Select(
                pilot => new Step([.. Prices.Star(pilot)], PilotOperations.GirlStarUp, new() { I32_1 = pilot.Id }))
                .Where(step => step.Price.Any()).MinBy(step => step.MissingOf(player).Sum(StubsFirst))),
        new("talent", ButtonOpenType.Pilot, player =>
            player.Profile.Level >= Settings.TalentsFromLevel
                && whom(player).SelectMany(pilot => TalentTools.TalentsOf(TalentTools.ReachedLayer(pilot))
                    .Where(talent => !DataTools.JugeTalentActive(pilot, talent) && TalentTools.IsReady(pilot, talent))
                    .Select(talent => (Pilot: pilot.Id, Talent: talent))).FirstOrDefault() is { Talent: > 0 } next
                ? new(
                    Prices.Talent(next.Talent, next.Pilot), PilotOperations.TalentActivate,
                    new() { I32_1 = next.Pilot, Int32_Array = [next.Talent] })
                : null),
        new("strengthen", ButtonOpenType.EquipIntensify, player =>
            whom(player).SelectMany(pilot => player.MechaOf(pilot).Widgets.Values).Select(player.All<ProtoWidget>().Require)
                .Where(piece => piece.StrengthLevel < (DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0))
                .Select(piece => (Piece: piece, Price: Prices.Strengthening(piece, 1, null)))
                .OrderBy(each => each.Price.Count).FirstOrDefault() is { Piece: { } piece, Price: var price }
                ? new([price], GearOperations.WidgetIntensify, new() { Str_1 = piece.Id, I32_1 = 1 })
                : null),
    ];

    /// <summary>
    /// Whatever these pilots lack and the shop has for shells, blank stubs or books that suit everybody; and crates, for those who wear
    /// the plainest gear.
    /// </summary>
    private static Wish ShoppingFor(Func<Player, IEnumerable<ProtoGirl>> whom) => new("shopping", ButtonOpenType.Shop, player =>
    {
        // Only the very next step of each kind counts here, not what later steps will ask for.
        var lacked = GrowthOf(whom).Select(wish => wish.Next(player)).OfType<Step>()
            .SelectMany(step => step.MissingOf(player)).Select(lack => lack.Id).ToHashSet();
        // The lunch wish names just the first kind when she has none, but any kind will do, so
        // whichever the shop sells may be bought.
        if (lacked.Overlaps(Lunches))
            lacked.UnionWith(Lunches);
        // One plain piece on one of these pilots is enough. Crate is the id of an item, as the set
        // holds items, while CrateForShells is a row of the shop.
        if (whom(player).SelectMany(pilot => player.MechaOf(pilot).Widgets.Values).Select(player.All<ProtoWidget>().Require)
            .Any(piece => piece.QualityType == WidgetQualityType.N))
            lacked.Add(Crate);
        // A good may be short of shells, which she can save up, but of no other currency, or the
        // shopping would wait for the very stubs or books it spends. The core is left out because
        // it has its own wish at the end of Later. With nothing suitable MinBy gives null.
        return DatasManager.Gets<ShopData>()
            .Where(good => lacked.Contains(good.ItemID) && good.ID != CoreForShells && Shops.IsOffered(player, good)
                && good.MoneyType is MoneyType.Gold or MoneyType.CommonFragment or MoneyType.CommonSkillItem)
            .Select(good => Offer(player, good)).OfType<Step>()
            .Where(step => step.MissingOf(player).TrueForAll(lack => lack.Id == ItemIds.Gold))
            .MinBy(step => step.Price.Single().Count);
    });

    /// <summary>
    /// Null once her purchases have used up what the shop allows. The price is for one piece and
    /// depends on how many she has bought already; whether she can pay is left to the caller.
    /// </summary>
    private static Step? Offer(Player player, ShopData good) => Purchases.Left(good, player.Bought(good.ID)) > 0
        ? new(
            [Purchases.PriceOf(good, player.Bought(good.ID), 1)], ShopOperations.BuyShopItem, new() { I32_1 = good.ID, I32_2 = 1 })
        : null;

    /// <summary>
    /// The order matters: the first kind that she holds is eaten first.
    /// </summary>
    private static int[] Lunches => DataTools.GetSystemDatas<int>("机师升级道具ID");

    /// <summary>Shells come by themselves.</summary>
    private static float StubsFirst(Goods lack) => lack.Id == ItemIds.Gold ? lack.Count / 1e6f : lack.Count;

    /// <summary>
    /// The pilots are found through the mecha in battle group 1, so they follow each change of that
    /// group.
    /// </summary>
    public static IEnumerable<ProtoGirl> Team(Player player) =>
        player.MechaOf(player.All<ProtoBattleGroup>().Require(1)).Select(mecha => player.All<ProtoGirl>().Require(mecha.GirlId));

    /// <summary>Those who stay behind, the strongest first.</summary>
    public static IEnumerable<ProtoGirl> Others(Player player) =>
        player.All<ProtoGirl>().Except(Team(player)).OrderByDescending(pilot => player.MechaOf(pilot).BattlePower);

    /// <summary>
    /// Counted from 0: with four places, team 1 is the fifth to the eighth of the others. Past the
    /// last pilot it is empty, and the growth wishes then give null. The groups are formed anew at
    /// each call, so a pilot whose power grows can move to another.
    /// </summary>
    private static IEnumerable<ProtoGirl> OtherTeam(Player player, int team) =>
        Others(player).Skip(team * DataCenter.TeamPlaces).Take(DataCenter.TeamPlaces);
}

/// <summary>The price of a step, and the request that pays it.</summary>
internal sealed record Step(IEnumerable<Goods> Price, Action<Player, RequestOperation> Operation, RequestOperation Request)
{
    /// <summary>
    /// An empty list means that the step can be paid now. Of a cost of 10 with 7 in store, 3 are
    /// missing; with 10 or more the entry drops out.
    /// </summary>
    public List<Goods> MissingOf(Player player) =>
    [
        .. Price.Select(cost => cost with { Count = cost.Count - player.CountOf(cost.Id) }).Where(lack => lack.Count > 0),
    ];
}
