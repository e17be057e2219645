namespace Tideward.Core;

/// <summary>
/// What this device remembers for the player who is logged in: choices, and the marks on what is new to them. Before
/// <see cref="Init"/> nothing is marked and nothing is written.
/// </summary>
public static class LocalUserStorage
{
    private const int Seen = 0;
    private const int New = 1;

    [Value] public static bool IsAutoFight;
    [Value] public static bool IsAutoSkill = true;

    /// <summary>The garage shows recommended equipment.</summary>
    [Value] public static bool showTuijianEquip;

    [Value] public static bool showLeftPanelTag = true;
    [Value] public static Dictionary<int, bool> IsDisableAutoSkillByGirl = [];
    [Value] public static Dictionary<int, bool> ItemTypeShowed = [];
    [Value] public static List<int> skipStoryDungeon = [];
    [Value] public static int skipStoryBossStageID = int.MinValue;

    /// <summary>The player has signed her name, but not seen how it began.</summary>
    [Value] public static bool isOpeningUnseen;

    /// <summary>The new stage that was started last, and whose end the player has not seen yet.</summary>
    [Value] public static int untoldStageID;

    /// <summary>The player has heard the story's last scenes, but not seen its last page.</summary>
    [Value] public static bool isLastPageUnread;

    /// <summary>Scenes that the player has heard in stages that were not won then.</summary>
    [Value] public static List<int> heardScenes = [];

    /// <summary>The branch on which each part of a pilot's story has ended.</summary>
    [Value] public static Dictionary<int, int> storyWays = [];

    /// <summary>The time scale of the stage map.</summary>
    [Value] public static float accelerate = 1;

    /// <summary>The stage on whose map the player has last put a team ashore, or called one back.</summary>
    [Value] public static int landingStageID;

    [Value] public static bool firstSummerActivity;

    /// <summary>The year in which the player was last at each event.</summary>
    [Value] public static Dictionary<int, int> seenSeasons = [];

    /// <summary>The day on which the gifts for coming back have last opened by themselves, as <see cref="DateOnly"/> counts.</summary>
    [Value] public static int giftsShownOn;

    /// <summary>How many titles the player had when she last looked at them.</summary>
    [Value] public static int seenTitles = 1;

    /// <summary>Pilots whom the player has left at home although they were stronger than somebody of her team.</summary>
    [Value] public static List<int> passedOver = [];

    /// <summary>A recruit who has come aboard, and whom the player has not seen yet; 0 for none.</summary>
    [Value] public static int unseenRecruit;

    /// <summary>The port from which the player has last sent for pilots; 0 before the first time.</summary>
    [Value] public static int recruitingPort;

    [Value] public static int battleGroupMode = 1;
    [Value] public static int lastPersonalRoleID = 1;
    [Value] public static bool christmasPlayAnimation = true;
    [Value] public static int korFirstOpenShop;

    /// <summary>The last step of the tutorial funnel that was reached.</summary>
    [Value] public static int korFunnelID;

    [Value] public static int korFirstBuy;

    // An entry is the mark; its value means nothing. The hangar and the stores each have marks of their own, since the player looks
    // at a new piece there for different reasons.
    [Value] public static Dictionary<string, int> localWidgets = [];
    [Value] public static Dictionary<string, int> storedWidgets = [];
    [Value] public static Dictionary<int, int> localItems = [];

    /// <summary>Pilot, trait and trait level, to whether that base skill is new or seen.</summary>
    [Value] public static Dictionary<int, Dictionary<int, Dictionary<int, int>>> localLogisticsSkill = [];

    // Below the fields, since it takes their first values as the defaults.
    private static readonly StoreFile File = new(typeof(LocalUserStorage));

    static LocalUserStorage() => World.Resetting += () => jsonPath = null;

    public static string? jsonPath { get; private set; }
    public static bool init => jsonPath is not null;

    /// <summary>Opens a player's file. Nothing of the player before carries over.</summary>
    public static void Init(long userID)
    {
        jsonPath = $"{Const.dataPath}{userID}_data.json";
        File.Load(jsonPath);
    }

    public static void Flush()
    {
        if (jsonPath is not null)
            File.Save(jsonPath);
    }

    public static void AddNewProtoWidget(ProtoWidget pw) =>
        FlushIf(init && IsLoose(pw) && (localWidgets.TryAdd(pw.Id, 0) | storedWidgets.TryAdd(pw.Id, 0)));

    public static bool ContainsNewProtoWidget(ProtoWidget pw) => init && IsLoose(pw) && localWidgets.ContainsKey(pw.Id);

    public static void RemoveProtoWidget(ProtoWidget pw) => FlushIf(init && localWidgets.Remove(pw.Id));

    public static bool IsNewInStores(ProtoWidget pw) => init && storedWidgets.ContainsKey(pw.Id);

    public static void SeeInStores(ProtoWidget pw) => FlushIf(init && storedWidgets.Remove(pw.Id));

    public static void AddNewProtoItem(ProtoItem item) => FlushIf(init && localItems.TryAdd(item.Id, 0));

    public static bool ContainsNewProtoItem(ProtoItem item) => init && localItems.ContainsKey(item.Id);

    public static void RemoveProtoItem(ProtoItem item) => FlushIf(init && localItems.Remove(item.Id));

    public static void AddNewLogisticsSkill(int girlid, int natureid, int skillid)
    {
        if (!init)
            return;
        var traits = TraitsOf(girlid) ?? (localLogisticsSkill[girlid] = []);
        var marks = MarksOf(girlid, natureid) ?? (traits[natureid] = []);
        marks[skillid] = New;
        Flush();
    }

    public static bool IsNewLogisticsSkill(int girlid, int natureid, int skillid) =>
        MarksOf(girlid, natureid)?.GetValueOrDefault(skillid) == New;

    /// <summary>Whether the skill was ever marked, seen since or not.</summary>
    public static bool HasNewLogisticsSkill(int girlid, int natureid, int skillid) =>
        MarksOf(girlid, natureid)?.ContainsKey(skillid) == true;

    public static bool ContainsNewLogisticsSkill(int girlid) =>
        TraitsOf(girlid)?.Keys.Any(natureid => ContainsNewLogisticsSkillNature(girlid, natureid)) == true;

    public static bool ContainsNewLogisticsSkillNature(int girlid, int natureid) =>
        MarksOf(girlid, natureid)?.ContainsValue(New) == true;

    /// <summary>The entries stay, so that the same skills are not marked again.</summary>
    public static void ClearNewLogisticsSkill(int girlid)
    {
        if (TraitsOf(girlid) is not { } traits)
            return;
        foreach (var marks in traits.Values)
        {
            foreach (var skillid in marks.Keys)
                marks[skillid] = Seen;
        }

        Flush();
    }

    public static void RemoveLogisticsSkill(int girlid) => FlushIf(init && localLogisticsSkill.Remove(girlid));

    /// <summary>Marks the base skill of each of the pilot's traits that has reached a level not seen before.</summary>
    public static void RefreshNewLogisticsSkill(ProtoGirl pg)
    {
        foreach (var trait in pg.NatureDic.Values)
        {
            if (DatasManager.DataUtils.GetMCVNatureUnlockSkillData(pg.Id, trait.AttrId, trait.AttrLvl) is not null
                && !HasNewLogisticsSkill(pg.Id, trait.AttrId, trait.AttrLvl))
                AddNewLogisticsSkill(pg.Id, trait.AttrId, trait.AttrLvl);
        }
    }

    private static bool IsLoose(ProtoWidget pw) => string.IsNullOrEmpty(pw.WidgetGroupId);

    private static Dictionary<int, Dictionary<int, int>>? TraitsOf(int girlid) =>
        init ? localLogisticsSkill.GetValueOrDefault(girlid) : null;

    private static Dictionary<int, int>? MarksOf(int girlid, int natureid) => TraitsOf(girlid)?.GetValueOrDefault(natureid);

    private static void FlushIf(bool changed)
    {
        if (changed)
            Flush();
    }
}
