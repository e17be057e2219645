namespace Tideward.Features.Chapters;

public sealed partial class ChapterStageLevel
{
    private static readonly string[] levelColor = ["#A0A0A0", "#4CE7FF", "#FF8080"];
    private static readonly string[] darkLevelColor = ["#808080", "#399EAE", "#D07070"];

    /// <summary>Red above the player's level, grey where she has outgrown it, else cyan; as a colour for mark-up.</summary>
    public static string GetLevelColor(int level, bool dark) =>
        (dark ? darkLevelColor : levelColor)[DataCenter.Data.User.Level < level ? 2 : DataTools.GetLowStageLevel() < level ? 1 : 0];
}
