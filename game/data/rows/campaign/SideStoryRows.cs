namespace Tideward.Data;

/// <summary>A timed event: when and for whom it is open, and how the chapter map announces it.</summary>
public sealed class ActivityListData : BaseData
{
    public const int Current = 1, Past = 2;
    public const int ByLevel = 1, ByStage = 2;

    public ActivityType ActivityType;
    [Localized] public string ActivityName = "";
    public string ActivityEngName = "";
    [Localized] public string ActivityDesc = "";

    /// <summary>What is true once the story is over, where that differs.</summary>
    [Localized] public string LaterDesc = "";

    /// <summary>What it says to a player who is there as it ends.</summary>
    [Localized] public string Farewell = "";

    [AssetName] public string ActivityIcon = "";

    /// <summary><see cref="Current"/> or <see cref="Past"/>; the map lists no other.</summary>
    public int ActivityType2;

    /// <summary>The highest is listed first.</summary>
    public int Sort;

    /// <summary>The large picture, beside which <see cref="ActivityIcon"/> is on its button. Without it the map does not list it.</summary>
    [AssetName] public string ResourcesName = "";

    public string ActivityOpenTime = "";
    public string ActivityCloseTime = "";

    /// <summary>Whether <see cref="ActivityOpenLimitPara"/> is a level or a stage; 0 for neither.</summary>
    public int ActivityOpenLimitType;

    public string ActivityOpenLimitPara = "";

    public int Limit => int.TryParse(ActivityOpenLimitPara, out var number) ? number : 0;

    /// <summary>Whether the player has come far enough for it. Its dates are another matter.</summary>
    public bool LetsIn(int level, Func<int, bool> hasWon) => ActivityOpenLimitType switch
    {
        ByLevel => level >= Limit,
        ByStage => hasWon(Limit),
        _ => true,
    };
}

/// <summary>The personal story of the pilot who has the row's id.</summary>
public sealed class RoleStoryData : BaseData
{
    [Localized] public string RoleStageTypeName = "";
    [Localized] public string RoleStoryTitle = "";
    public string RoleStoryEngTitle = "";
    [Localized] public string RoleStoryDescripte = "";
    [Localized] public string RoleStoryTextTime = "";

    /// <summary>The stage at which the player first sees the pilot's face. Until then her story stays hidden.</summary>
    [RefersTo(typeof(StageData))] public int MetAt;

    /// <summary>The music of the chapter map's panel, of the pilot's own page, and of a part that is chosen there.</summary>
    [RefersTo(typeof(CriTableData))] public int ChoiceGirlBgm, ChoiceChapterBgm, StoryOrQuestBgm;
}

/// <summary>One part of a personal story: as the pilot tells it, or the same place as a fight that counts by the day.</summary>
public sealed class RoleStageData : BaseData
{
    public const int Story = 1, Exploration = 2;

    [RefersTo(typeof(GirlData))] public int RoleStageGirlID;

    /// <summary>Its place in the story. The two kinds of one part share it.</summary>
    public int RoleStageSubID;

    /// <summary><see cref="Story"/> or <see cref="Exploration"/>.</summary>
    public int RoleStageType;

    /// <summary>Won together with the part, whose name, stars and rewards it has. The part's scenario has the same id.</summary>
    [LeadsTo(typeof(StageData))] public int RoleStageID;

    /// <summary>The stage of the campaign after which the pilot tells it.</summary>
    [RefersTo(typeof(StageData))] public int RoleStageUnlock;

    /// <summary>The date and time from which it can be played; empty for always.</summary>
    public string RoleStageOpenTime = "";

    [Localized] public string RoleStageTitleNum = "";
    public string RoleStageEngTitle = "";

    /// <summary>
    /// Where it takes place, in words. Then the scene of that place, and the spot in it that the camera looks at, from 1.
    /// </summary>
    [Localized] public string RoleStageArea = "";
    [AssetName] public string Area = "";
    public int TargetIndex = 1;

    /// <summary>The picture of what the part is about.</summary>
    public string Thing => $"role_story_chapter_{RoleStageGirlID}_{RoleStageSubID}";

    public IEnumerable<int> NeededStages =>
        new[] { RoleStageUnlock, DatasManager.Get<StageData>(RoleStageID)?.PreScene ?? 0 }.Where(stage => stage != 0);
}

/// <summary>What the chapter map says about a mission that prepares the base. Its id is the stage's.</summary>
public sealed class MCVPreTaskStageData : BaseData
{
    public int ActivityID;

    /// <summary>A heading and its text.</summary>
    [Localized] public string[] MissionStar = [];

    /// <summary>Rows of an item and a count.</summary>
    public int[,] ItemReward = { };

    public int[,] FirstFall = { };
}
