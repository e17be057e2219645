/*
 * Answers lookups by composite keys, such as pilot and star or sub-type, quality and level, from
 * dictionaries built over the rows in DatasManager.Tables. CacheDatas fills them and must run
 * again after the tables change; DatasManager.Install calls it once the new set is in place. Until
 * then the lookups go on answering from the old rows. Most misses pass through Require or Missing,
 * which log an error and return null, while a few lookups return null silently. The rows handed
 * out are the tables' own, so a caller must clone one before changing it.
 */
namespace Tideward.Data;

/// <summary>Finds rows by the columns that features know them by: pilot and level, sub-type and quality, and so on.</summary>
public sealed partial class MultiLevelDatasUtils
{
    public const int maxStarLevel = 6;
    public const int maxLevel = 100;
    public const int maxGirlLevel = 60;
    public const int MaxSkillLevel = 10;

    /// <summary>
    /// The highest level that GetMCVNatureUnlockSkillDataS looks for. Rows above it are indexed but
    /// not listed, so it must keep up with the table.
    /// </summary>
    private const int MaxNatureLevel = 12;

    // The last level has no end, but its bar needs a length.
    private const int LastLevelExp = 100000;

    private Dictionary<(int Girl, int Star), GirlStarData> stars = [];
    private Dictionary<(int Girl, int Level), GirllevelData> levels = [];
    private Dictionary<int, Dictionary<int, SkillArrayData>> skillArrays = [];
    private Dictionary<int, WidgetSkillData[]> skillLibraries = [];
    private Dictionary<(EquipSubType, WidgetQualityType, int Level), WidgetMainPropertyData> mainProperties = [];
    private Dictionary<(EquipSubType, WidgetQualityType, int Level), WidgetIntensifyData> strengthenings = [];
    private Dictionary<int, Dictionary<int, BattleValueData>> battleValues = [];
    private Dictionary<string, KeyToTextData> keyTexts = [];
    private Dictionary<int, Dictionary<int, MCVTechTreeLevelData>> techLevels = [];
    private Dictionary<(int Girl, int Nature, int Level), MCVNatureUnlockSkillData> natureSkills = [];
    private Dictionary<int, ActivityCriticalPointData> criticalPoints = [];

    /// <summary>
    /// CacheDatas replaces this and the collections below instead of refilling them, so a reader
    /// that keeps a reference goes on seeing the earlier load.
    /// </summary>
    public int[] GirlIDs { get; private set; } = [];
    public Dictionary<string, OpenFunctionData> openFunctionDataCache { get; private set; } = [];
    public ExpTools userLevelExpTool { get; private set; } = new([]);
    public ExpTools randomMissionExpTool { get; private set; } = new([]);
    public Dictionary<int, ExpTools> girlLevelExpTool { get; private set; } = [];

    /// <summary>Builds every index again from the store. A missing table counts as empty.</summary>
    public void CacheDatas()
    {
        GirlIDs = [.. Rows<GirlData>().Select(row => row.ID)];
        stars = Index(Rows<GirlStarData>(), row => (row.GirlId, row.GirlStar));
        levels = Index(Rows<GirllevelData>(), row => (row.GirlId, row.Level));
        skillArrays = Index(Rows<SkillArrayData>(), row => row.ArrayID, row => row.SkillLevel);
        // One library has many rows, so they are grouped rather than indexed by a single key; each
        // array keeps table order.
        skillLibraries = Rows<WidgetSkillData>().GroupBy(row => row.SkillLibraryID)
            .ToDictionary(rows => rows.Key, Enumerable.ToArray);
        mainProperties = Index(Rows<WidgetMainPropertyData>(), row => (row.EquipSubType, row.WidgetQualityType, row.WidgetLevel));
        strengthenings = Index(Rows<WidgetIntensifyData>(), row => (row.EquipSubType, row.WidgetQualityType, row.IntensifyLevel));
        openFunctionDataCache = Index(Rows<OpenFunctionData>(), row => row.Remarks);
        battleValues = Index(Rows<BattleValueData>(), row => row.ValueClassify, row => row.ValueLevel);
        techLevels = Index(Rows<MCVTechTreeLevelData>(), row => row.TechId, row => row.TechLevel);
        criticalPoints = Index(Rows<ActivityCriticalPointData>(), row => row.StageID);
        CacheKeyTexts();
        // Must come after the assignment to levels, whose keys and rows give the pilots' curves.
        CacheExpData();
        CacheGoodwill();
        CacheNatureSkills();
    }

    public GirlStarData? GetGirlStarData(int girlID, int girlStar) => Require(stars, (girlID, girlStar));

    public GirllevelData? GetGirlLevelData(int girlId, int girlLevel) => Require(levels, (girlId, girlLevel));

    /// <summary>Null without a word for a level that the array does not have.</summary>
    public SkillArrayData? GetSkillArrayData(int arrayID, int level) =>
        skillArrays.TryGetValue(arrayID, out var rows)
            ? rows.GetValueOrDefault(level)
            : Missing<SkillArrayData>($"SkillArrayData缓存数据中找不到SkillArrayID为{arrayID} 的数据!");

    /// <summary>
    /// An unknown library is logged and gives an empty array, so callers can loop without a null
    /// check.
    /// </summary>
    public WidgetSkillData[] GetWidgetSkillDatas(int widgetSkillID) => Require(skillLibraries, widgetSkillID) ?? [];

    public WidgetMainPropertyData? GetWidgetMainPropertyData(EquipSubType subType, WidgetQualityType quality, int widgetLevel) =>
        Require(mainProperties, (subType, quality, widgetLevel));

    public WidgetIntensifyData? GetWidgetIntensifyData(EquipSubType subType, WidgetQualityType quality, int strengthLevel) =>
        Require(strengthenings, (subType, quality, strengthLevel));

    public BattleValueData? GetBattleValueData(BattleData battleData, int level)
    {
        var valueClass = battleData.ValueClassify;
        if (!battleValues.TryGetValue(valueClass, out var rows))
            return Missing<BattleValueData>($"BattleValueData不包含 ValueClassify为 {valueClass} 的数据！");
        // A fixed value has its row under level 0, whatever level the caller passes: asked for
        // level 7, a Fixed entry still reads key 0, and any other type reads key 7.
        var key = battleData.BattleValueType == BattleValueType.Fixed ? 0 : level;
        return rows.GetValueOrDefault(key) ?? Missing<BattleValueData>($"BattleValueData 组 {valueClass}不包含等级为{key} 的数据！");
    }

    public string? GetEnumString(Enum v) => GetOpenFunctionString(v.GetType().Name, Convert.ToInt32(v));

    /// <summary>
    /// The key is the name directly followed by the number, so an EquipSubType member of value 3 is
    /// looked up as "EquipSubType3". A missing text gives null without a log, which lets
    /// ReplaceEnumString fall back to the member name.
    /// </summary>
    public string? GetOpenFunctionString(string openFuntionName, int openfunctionId) =>
        keyTexts.GetValueOrDefault($"{openFuntionName}{openfunctionId}")?.ChineseShow;

    /// <summary>Puts the shown name of each equipment sub-type in place of its member name.</summary>
    public string? ReplaceEnumString(string? str) =>
        Enum.GetValues<EquipSubType>().Aggregate(str, (text, type) => text?.Replace($"{type}", GetEnumString(type) ?? $"{type}"));

    /// <summary>Null without a word for level 0, which is a node not yet learned.</summary>
    public MCVTechTreeLevelData? GetMCVTechTreeLevelData(int techID, int level)
    {
        if (level == 0)
            return null;
        // An unknown tech and a known tech that lacks the level are reported separately, so the
        // log shows which of the two the table is missing.
        if (!techLevels.TryGetValue(techID, out var rows))
            return Missing<MCVTechTreeLevelData>($"数据中不包含TechId为 {techID} 的MCVTechTreeLevelData");
        return rows.GetValueOrDefault(level)
            ?? Missing<MCVTechTreeLevelData>(
                $"MCVTechTreeLevelData数据TechId: {techID} 中不包含TechLevel为 {level} 的MCVTechTreeLevelData");
    }

    /// <summary>The highest unlock that a nature has reached at this level.</summary>
    public MCVNatureUnlockSkillData? GetMCVNatureUnlockSkillData(int girlId, int natureid, int naturelvl) =>
        GetMCVNatureUnlockSkillDataS(girlId, natureid).FindLast(row => row.NatureLevel > 0 && row.NatureLevel <= naturelvl);

    /// <summary>
    /// Probing the levels from 0 upward yields the rows in ascending order, which
    /// GetMCVNatureUnlockSkillData relies on when it takes the last match. With unlocks at 0, 3 and
    /// 6, nature level 5 gives the row of 3; the row of 0 is listed here but not chosen there.
    /// </summary>
    public List<MCVNatureUnlockSkillData> GetMCVNatureUnlockSkillDataS(int girlId, int natureid) =>
    [
        .. Enumerable.Range(0, MaxNatureLevel + 1)
            .Select(level => natureSkills.GetValueOrDefault((girlId, natureid, level)))
            .OfType<MCVNatureUnlockSkillData>(),
    ];

    public ActivityCriticalPointData? GetActivityCriticalPointDataByStageID(int stageId) =>
        criticalPoints.GetValueOrDefault(stageId);

    private void CacheKeyTexts()
    {
        keyTexts = Index(Rows<KeyToTextData>(), row => row.Name);
        // GetEnumString reads keyTexts, so the index has to be assigned first. With an empty table
        // the check is skipped, or each sub-type would log an error.
        foreach (var type in Enum.GetValues<EquipSubType>().Where(type => keyTexts.Count > 0 && GetEnumString(type) == null))
            Log.Error($"KeyToText(客户端文字枚举对应)表中没有对应枚举文字{nameof(EquipSubType)}{(int)type}");
    }

    private void CacheExpData()
    {
        // Curve finds the end by asking for a level that does not exist, hence TryGet1, which logs
        // nothing.
        userLevelExpTool = Curve(level => DatasManager.TryGet1<UserLevelData>(level)?.UserExp);
        randomMissionExpTool = Curve(level => DatasManager.TryGet1<RandomMissionLevelData>(level)?.UpgradeExp);
        girlLevelExpTool = levels.Keys.Select(key => key.Girl).Distinct()
            .ToDictionary(girl => girl, girl => Curve(level => levels.GetValueOrDefault((girl, level))?.UpgradeExp));
    }

    private void CacheNatureSkills()
    {
        natureSkills = [];
        foreach (var row in Rows<MCVNatureUnlockSkillData>())
        {
            // The first row of a key stays and later ones are reported, whereas Index lets the
            // last one win silently.
            var key = (row.GirlID, row.NatureID, row.NatureLevel);
            if (!natureSkills.TryAdd(key, row))
                Log.Error($"MCVNatureUnlockSkill表重复：{natureSkills[key].ID} 跟 item.ID = {row.ID}  一样");
        }
    }

    /// <summary>
    /// Turns the experience of each level into running totals, from level 1 up to the first level
    /// without a row; rows beyond a gap are ignored. A negative value marks a level without end and
    /// counts as LastLevelExp: 100, 200, -1 becomes 100, 300, 100300.
    /// </summary>
    private static ExpTools Curve(Func<int, int?> expOfLevel)
    {
        var totals = new List<int>();
        while (expOfLevel(totals.Count + 1) is { } exp)
            totals.Add(totals.LastOrDefault() + (exp < 0 ? LastLevelExp : exp));
        return new ExpTools([.. totals]);
    }

    private static IEnumerable<T> Rows<T>() where T : BaseData => DatasManager.Tables.All<T>();

    /// <summary>
    /// Of two rows with the same key the later replaces the earlier, without a log.
    /// </summary>
    private static Dictionary<TKey, T> Index<TKey, T>(IEnumerable<T> rows, Func<T, TKey> key) where TKey : notnull
    {
        var index = new Dictionary<TKey, T>();
        foreach (var row in rows)
            index[key(row)] = row;
        return index;
    }

    private static Dictionary<int, Dictionary<int, T>> Index<T>(IEnumerable<T> rows, Func<T, int> outer, Func<T, int> inner) =>
        rows.GroupBy(outer).ToDictionary(group => group.Key, group => Index(group, inner));

    /// <summary>
    /// An empty index gets its own message, since then no key could match: either CacheDatas has
    /// not run or the table had no rows.
    /// </summary>
    private static T? Require<TKey, T>(Dictionary<TKey, T> index, TKey key) where TKey : notnull where T : class =>
        index.GetValueOrDefault(key) ?? Missing<T>(index.Count == 0 ? "缓存数据没有初始化!" : $"{typeof(T).Name} - {key} 不存在");

    /// <summary>
    /// Returns a typed null so that it can end a ?? chain or a conditional expression.
    /// </summary>
    private static T? Missing<T>(string message) where T : class
    {
        Log.Error(message);
        return null;
    }
}
