using static Tideward.Data.DataTools;

namespace Tideward.Features.PersonalStory;

/// <summary>Which parts a story shows, and what keeps the player out of each.</summary>
public static class StoryParts
{
    private const int WinFirstStart = 10011975, WinFirstEnd = 10011976;
    private const int OpensStart = 10011977, OpensEnd = 10011978;
    private const int SoldOutText = 10011974;

    /// <summary>A pilot's whole story, in order.</summary>
    public static List<RoleStageData> Stories(int pilot) =>
    [
        .. DatasManager.Gets<RoleStageData>()
            .Where(part => part.RoleStageGirlID == pilot && part.RoleStageType == RoleStageData.Story),
    ];

    /// <summary>Whether the pilot would tell a part now that the player hasn't heard.</summary>
    public static bool HasNews(int pilot) =>
        Stories(pilot).Exists(part => !DataTools.JudgeStageComplate(part.RoleStageID) && part.CheckOpen() == "");

    /// <summary>One part for each place in the story. After the pilot has told it, its exploration replaces it.</summary>
    public static List<RoleStageData> Of(int pilot) => Stories(pilot).ConvertAll(story =>
        story.InType(RoleStageData.Exploration) is { } other && other.CheckOpen(daily: false) == "" ? other : story);

    /// <summary>The same part as a story or as an exploration; null if it does not have that form.</summary>
    public static RoleStageData? InType(this RoleStageData part, int type) => Array.Find(
        DatasManager.Gets<RoleStageData>(),
        other => other.RoleStageType == type
            && (other.RoleStageGirlID, other.RoleStageSubID) == (part.RoleStageGirlID, part.RoleStageSubID));

    /// <summary>Names the first stage that has to be won before; empty when there is none left.</summary>
    public static string CheckOpenByStage(this RoleStageData part) =>
        part.NeededStages.FirstOrDefault(stage => !DataTools.JudgeStageComplate(stage)) is not 0 and var id
        && DatasManager.Get<StageData>(id) is { } missing
            ? $"{GetLanguageString(WinFirstStart)}{missing.Title} {missing.Name}{GetLanguageString(WinFirstEnd)}"
            : "";

    /// <summary>Why it cannot be played now; empty when it can.</summary>
    /// <param name="daily">Also asks for one of the day's fights, which only an exploration takes.</param>
    public static string CheckOpen(this RoleStageData part, bool daily = true)
    {
        if (!Timestamps.IsNow(part.RoleStageOpenTime, ""))
            return GetLanguageString(OpensStart) + part.RoleStageOpenTime + GetLanguageString(OpensEnd);
        if (part.CheckOpenByStage() is { Length: > 0 } missing)
            return missing;
        return daily && part.IsSpentForToday()
            ? $"{GetLanguageString(SoldOutText)}{DataCenter.Data.User.MaxPersonalStoryDailyCount}"
            : "";
    }

    /// <summary>Whether it takes one of the day's fights, and none is left.</summary>
    public static bool IsSpentForToday(this RoleStageData part) => part.RoleStageType == RoleStageData.Exploration
        && DataCenter.Data.User.PersonalStoryDailyCount >= DataCenter.Data.User.MaxPersonalStoryDailyCount;
}
