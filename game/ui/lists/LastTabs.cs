namespace Tideward.UI;

/// <summary>The tabs at which some lists and pages open again, until the game ends.</summary>
public static class LastTabs
{
    private static readonly Dictionary<string, int> ByPlace = [];

    static LastTabs() => World.Resetting += ByPlace.Clear;

    /// <summary>0, the first one, until the player has chosen another.</summary>
    public static int Of(string place) => ByPlace.GetValueOrDefault(place);

    public static void Note(string place, int tab) => ByPlace[place] = tab;
}
