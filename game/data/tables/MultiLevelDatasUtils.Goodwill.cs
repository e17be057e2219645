namespace Tideward.Data;

public sealed partial class MultiLevelDatasUtils
{
    // A pilot's lines 1 to 9 are general; the six in which she calls the player by a name are 39 to 44.
    private const int GeneralVoices = 9;
    private const int NameVoices = 6;
    private const int NameVoiceBase = 38;

    private Dictionary<int, Dictionary<int, GoodwillData>> goodwill = [];

    public GoodwillData? GetGoodwillData(int girlIndex, int level) => GetGoodwillData(girlIndex).GetValueOrDefault(level);

    /// <summary>A pilot's goodwill rows by level.</summary>
    public Dictionary<int, GoodwillData> GetGoodwillData(int girlIndex) =>
        goodwill.GetValueOrDefault(girlIndex) ?? Missing<Dictionary<int, GoodwillData>>($"{girlIndex}号机娘，没有好感度信息") ?? [];

    public int GetMaxGoodwillLevel(int girlIndex) =>
        GetGoodwillData(girlIndex) is { Count: > 0 } rows ? Math.Max(1, rows.Keys.Max()) : 0;

    /// <summary>
    /// The last name line that is open at this level. Lines below the first one that a level unlocks are always open.
    /// </summary>
    public int GetMaxNameVoiceIndex(int girlIndex, int level)
    {
        var unlocks = VoiceUnlocks(girlIndex);
        return unlocks.Where(unlock => unlock.Level <= level).Max(unlock => (int?)unlock.Voice)
            ?? unlocks.Min(unlock => (int?)unlock.Voice) - 1
            ?? 0;
    }

    /// <summary>The number of any line that the pilot may say at this level.</summary>
    public int RandomVoice(int girlIndex, int level)
    {
        var drawn = Rng.Range(1, GeneralVoices + GetMaxNameVoiceIndex(girlIndex, level) + 1);
        return drawn <= GeneralVoices ? drawn : drawn - GeneralVoices + NameVoiceBase;
    }

    /// <summary>
    /// The level that opens each name line. A line that no level names opens one level before the next that one does.
    /// </summary>
    public int[] GetNameUnlockLevel(int girlIndex)
    {
        var unlocks = VoiceUnlocks(girlIndex);
        return [.. Enumerable.Range(1, NameVoices).Select(LevelOf)];

        int LevelOf(int voice) =>
            unlocks.Find(unlock => unlock.Voice == voice).Level is not 0 and var level
                ? level
                : unlocks.Where(unlock => unlock.Voice > voice).Min(unlock => (int?)unlock.Level) - 1 ?? 0;
    }

    private List<(int Level, int Voice)> VoiceUnlocks(int girlIndex) =>
    [
        .. GetGoodwillData(girlIndex).Values
            .Where(row => row is { GoodwillRewardType: GoodwillRewardType.UnlockVoice, GoodwillRewardPara.Length: > 1 })
            .Select(row => (row.GoodwillLevel, row.GoodwillRewardPara[1])),
    ];

    private void CacheGoodwill()
    {
        goodwill = [];
        foreach (var row in Rows<GoodwillData>())
        {
            goodwill.TryAdd(row.GirlID, []);
            if (!goodwill[row.GirlID].TryAdd(row.GoodwillLevel, row))
                Log.Error($"角色 {row.GirlID} 好感度奖励重复!已经有好感度等级为 {row.GoodwillLevel} 的数据！");
        }
    }
}
