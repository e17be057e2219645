namespace Tideward.Features.Tutorial;

/// <summary>The lessons of the game. Their steps only point: the player's own taps do the work, through the pages.</summary>
public static partial class GuideCommands
{
    public const int FirstSortie = 2, FirstBounty = 17, FirstPersonalStory = 22;

    /// <summary>The first group that may run is the one shown. The ids are the keys of the progress on the server.</summary>
    public static void Create(List<GuideGroup> groups) => groups.AddRange(
        Chapter(FirstSortie), GotoMap(FirstBounty), Chapter3(FirstPersonalStory), Chapter2(25), GotoMap2(26), AutoBattle(27));

    private static string Text(int id) => DataTools.GetLanguageString(id);

    /// <summary>Keeps the group open while its last real step shows, so that only that step's action ends it.</summary>
    private static GuideCommand Never() => new() { condition = () => false };

    private static GuideGroup With(this GuideGroup group, params GuideCommand[] commands)
    {
        Array.ForEach(commands, group.AddCommand);
        return group;
    }
}
