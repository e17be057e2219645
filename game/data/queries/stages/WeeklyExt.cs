namespace Tideward.Data;

/// <summary>The stages of a weekly map. Its bosses come back stronger each time they are beaten.</summary>
public static class WeeklyExt
{
    /// <summary>What a boss may ask for beyond a team's power. One for which that is enough falls by itself.</summary>
    private const float Challenge = 1.15f;

    /// <summary>In battle, the buffs of this type go to all the player's pilots.</summary>
    private const int ForPilots = 1;

    private static int TopLevel => DatasManager.Gets<WeeklyBossLevelData>().Select(row => row.ID).DefaultIfEmpty(1).Max();

    public static WeeklyMapData? MapOf(int stage) =>
        DatasManager.Gets<WeeklyMapData>().FirstOrDefault(map => map.BattleStageID.Contains(stage));

    /// <summary>What lies on the trolley.</summary>
    public static List<int> Offered(this ProtoWeeklyShop shop) =>
        [.. shop.WeeklyShopList.Split(',').Select(id => int.TryParse(id, out var good) ? good : 0).Where(good => good > 0)];

    /// <summary>Whether new goods would bring the player anything that she can't buy now.</summary>
    public static bool HasOtherGoods(this WeeklyMapData map, ProtoWeeklyShop shop, Func<int, int> bought)
    {
        var there = shop.Offered();
        return DatasManager.Gets<ShopData>()
            .Where(good => good.IfDisplay && (good.ShopID == map.WeeklyShopID || good.ShopID == map.WeeklyHighShopID))
            .Any(good => good.BuyLimitType == BuyLimitType.WeeklyExchange
                ? bought(good.ID) > 0 || !there.Contains(good.ID)
                : Purchases.Left(good, bought(good.ID)) > 0 && !there.Contains(good.ID));
    }

    /// <summary>The stages whose fastest winners are ranked.</summary>
    public static List<WeeklyStageData> GetRankStages(this WeeklyMapData map) => [.. StagesOf(map).Where(stage => stage.KillCount > 0)];

    public static List<WeeklyStageData> GetStages(this WeeklyMapData map, int diff) =>
        [.. StagesOf(map).Where(stage => stage.DifficultyNum == diff)];

    /// <summary>
    /// How often the player has won on the map this week. Warm-ups count too, and so they help against the bosses.
    /// </summary>
    public static int GetWins(this WeeklyMapData map) => map.BattleStageID.Sum(stage => RecordOf(stage)?.CompleteCount ?? 0);

    /// <summary>Each comes with a number of wins, from the first.</summary>
    public static List<WeeklyBuffData> GetBuffs(this WeeklyMapData map) =>
    [
        .. DatasManager.Gets<WeeklyBuffData>().Where(buff => buff.BuffType == ForPilots && buff.AreaMapID == map.ID)
            .OrderBy(buff => buff.ChallengeNum),
    ];

    public static int GetBossLevel(this WeeklyStageData stage) => LevelOf(stage.WeeklyStageID);

    /// <summary>The present level of a boss; 1 for any other stage.</summary>
    public static int LevelOf(int stage) => LevelAfter(RecordOf(stage)?.MaxStartCount ?? 0);

    /// <summary>What its present level makes of a boss; null for any other stage.</summary>
    public static WeeklyBossLevelData? LevelOfBoss(int stage) => DatasManager.TryGet1<WeeklyStageData>(stage) is { DifficultyNum: 1 } boss
        ? DatasManager.Get<WeeklyBossLevelData>(boss.GetBossLevel())
        : null;

    /// <summary>After the highest level it does not grow any more.</summary>
    /// <param name="wins">How often it was beaten, ever.</param>
    public static int LevelAfter(int wins) => Math.Min(wins + 1, TopLevel);

    /// <summary>The level of the player's fastest win. Records of before did not keep it: the last win's is the nearest.</summary>
    public static int FastestLevel(this ProtoWeeklyStage boss) =>
        boss.CompleteLevel > 0 ? boss.CompleteLevel : LevelAfter(boss.Beaten - 1);

    /// <summary>What the next win over a boss brings, of each thing the sum.</summary>
    public static Goods[] GetBossAward(this WeeklyStageData stage) =>
    [
        .. (RecordOf(stage.WeeklyStageID) ?? new() { Id = stage.WeeklyStageID }).GiftsDue()
            .SelectMany(static gift => Goods.In(gift.GetReward()))
            .GroupBy(static good => good.Id, static (id, same) => new Goods(id, same.Sum(static good => good.Count))),
    ];

    /// <summary>The gift of the boss's level, after those of the levels that the player has outgrown since her last win.</summary>
    public static IEnumerable<WeeklyBossGiftData> GiftsDue(this ProtoWeeklyStage boss) =>
        Enumerable.Range(boss.Beaten, boss.Outgrown + 1).Select(wins => GiftAfter(boss.Id, wins)).OfType<WeeklyBossGiftData>();

    /// <summary>What a boss of that level asks for; null for any other stage.</summary>
    public static int? PowerOfBoss(int stage, int level) =>
        DatasManager.TryGet1<WeeklyStageData>(stage) is { BossPower: { Length: > 0 } powers }
            ? powers[Math.Min(level, powers.Length) - 1]
            : null;

    /// <summary>How many levels lie below the highest one that good hands can win with a team. They would only bore it.</summary>
    public static int LevelsBelow(int stage, int power) => DatasManager.TryGet1<WeeklyStageData>(stage) is { } boss
        ? Math.Max(0, boss.BossPower.Count(asked => asked <= power * Challenge) - 1)
        : 0;

    public static int[] GetReward(this WeeklyBossGiftData gift) =>
        gift.RewardFor(DataCenter.Data.User.Titles, id => DataTools.GetItemNum(id) > 0);

    /// <summary>All bosses give the same title. A player who has it gets the gift of the level before once more.</summary>
    /// <param name="titles">Those that the player bears.</param>
    /// <param name="holds">Whether she has an item that she has not used.</param>
    public static int[] RewardFor(this WeeklyBossGiftData gift, IEnumerable<int> titles, Func<int, bool> holds) =>
        DatasManager.TryGet1<ItemData>(gift.KillReward[0]) is { ItemType: ItemType.TitleItem } title
            && (holds(title.ID) || title.UsedGetPara.Any(titles.Contains))
            ? GiftAfter(gift.WeeklyStageID, gift.BossLevel - 2)?.KillReward ?? []
            : gift.KillReward;

    /// <summary>The last gift is that of all further wins.</summary>
    public static WeeklyBossGiftData? GiftAfter(int stage, int wins) => DatasManager.Gets<WeeklyBossGiftData>()
        .Where(gift => gift.WeeklyStageID == stage && gift.BossLevel <= wins + 1).MaxBy(gift => gift.BossLevel);

    /// <summary>
    /// Whom the player sends to a stage that takes several teams, to be changed in place; at first her own teams. Null for a stage
    /// that she has no record of.
    /// </summary>
    public static Dictionary<int, ProtoRoleBattleGroup>? GetProtoRoleBattleGroup(this WeeklyStageData stage, int needNumTeam)
    {
        if (RecordOf(stage.ID) is not { } record)
            return null;
        if (record.PersonalStoryBattleGroup.Count == 0)
            record.PersonalStoryBattleGroup = WidgetGroupTools.GetProtoRoleBattleGroup(needNumTeam);
        return record.PersonalStoryBattleGroup;
    }

    public static void SetProtoRoleBattleGroup(this WeeklyStageData stage, Dictionary<int, ProtoRoleBattleGroup> teams)
    {
        if (RecordOf(stage.ID) is { } record)
            record.PersonalStoryBattleGroup = teams;
    }

    private static IEnumerable<WeeklyStageData> StagesOf(WeeklyMapData map) =>
        map.BattleStageID.Select(id => DatasManager.Get<WeeklyStageData>(id)!);

    private static ProtoWeeklyStage? RecordOf(int stage) => DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage);
}
