namespace Tideward.Features.Items;

/// <summary>Where more of an item or a piece comes from: each open door answers for what lies behind it.</summary>
public static class WaysToGet
{
    private const int SourcesText = 10014012;

    /// <summary>All places in a sentence; empty where there is none.</summary>
    public static string Told(int item) =>
        Of(item) is { Count: > 0 } places ? DataTools.GetLanguageString(SourcesText, string.Join('、', places)) : "";

    /// <summary>The names of the places, the surest first.</summary>
    public static IReadOnlyList<string> Of(int item) => [.. SourcesOf(item).Select(source => source.Name).Distinct()];

    public static bool Any(int item) => SourcesOf(item).Count > 0;

    /// <summary>Whether fights to which the sea chart leads are among the places.</summary>
    public static bool IsWon(int item) => SourcesOf(item).Exists(source => source.Kind is SourceKind.Challenge or SourceKind.Stage);

    public static bool IsInTheShop(int item) => IsSoldAt(ButtonOpenType.Shop, item);

    /// <summary>Whether that feature is open, and sells it at a counter.</summary>
    public static bool IsSoldAt(ButtonOpenType feature, int item) => Doors.Opened.Where(door => door.Feature == feature)
        .SelectMany(door => door.SourcesOf(item)).Any(source => source.Kind is SourceKind.Stall or SourceKind.Shop);

    /// <summary>They come in place of a pilot who is aboard already.</summary>
    public static bool AreStubs(int item) => DatasManager.TryGet1<ItemData>(item)?.ItemType == ItemType.PilotFragment;

    private static List<Source> SourcesOf(int item)
    {
        var sources = Doors.Opened.SelectMany(door => door.SourcesOf(item)).OrderBy(source => source.Kind).ToList();
        return sources.Exists(source => !source.IsLater) ? sources.FindAll(source => !source.IsLater) : sources;
    }
}
