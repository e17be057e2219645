namespace Tideward.Features.Chapters;

public sealed partial class ChapterStageLevel
{
    private static readonly string[] levelColor = ["#A0A0A0", "#4CE7FF", "#FF8080"];
    private static readonly string[] darkLevelColor = ["#5F5F5F", "#216977", "#A63F3F"];

    /// <summary>
    /// Red above the player's level, grey where she has outgrown it, otherwise cyan. Written as a colour for mark-up.
    /// </summary>
    public static string GetLevelColor(int level, bool dark)
    {
        var colors = dark ? darkLevelColor : levelColor;
        if (DataCenter.Data.User.Level < level)
            return colors[2];
        return colors[DataTools.GetLowStageLevel() < level ? 1 : 0];
    }
}
