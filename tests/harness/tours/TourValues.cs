namespace Tideward.Harness.Tours;

/// <summary>
/// The values of one part of the game that a tour can read. A feature adds its own by a class like those in <c>values/</c>, which
/// is found automatically.
/// </summary>
internal abstract class TourValues
{
    private const string PagePrefix = "page.";
    private const string WalletPrefix = "wallet.";

    private static readonly Dictionary<string, Func<double?>> ByName = TypeCatalog.All(typeof(TourValues))
        .SelectMany(type => ((TourValues)Activator.CreateInstance(type)!).Values)
        .ToDictionary();

    /// <summary>
    /// By the name that tours use, such as <c>battle.kills</c>. A value that does not exist at the moment is null.
    /// </summary>
    protected abstract Dictionary<string, Func<double?>> Values { get; }

    public static OLUIPage? PageOf(string name)
    {
        var type = TypeCatalog.Find(name, typeof(OLUIPage)) ?? throw new TourFailure("there is no page class of that name");
        return OLUIPage.allPages.FirstOrDefault(page => page.GetType() == type && page.isActive());
    }

    public static double? Read(string name) =>
        name.StartsWith(PagePrefix) ? Flag(PageOf(name[PagePrefix.Length..]) is not null)
        : name.StartsWith(WalletPrefix) ? Owned(name[WalletPrefix.Length..])
        : ByName.TryGetValue(name, out var read) ? read()
        : throw new TourFailure($"the values are {string.Join(", ", ByName.Keys)}");

    /// <summary>Null when the comparison holds; otherwise the actual value.</summary>
    public static string? Mismatch(string name, string comparison, double wanted)
    {
        var value = Read(name);
        var holds = comparison switch
        {
            "==" => value == wanted,
            "!=" => value != wanted,
            "<" => value < wanted,
            "<=" => value <= wanted,
            ">" => value > wanted,
            ">=" => value >= wanted,
            _ => throw new TourFailure($"\"{comparison}\" compares nothing"),
        };
        return holds && value is not null ? null : $"{name} is {value?.ToString() ?? "missing"}";
    }

    protected static double Flag(bool on) => on ? 1 : 0;

    private static double Owned(string id)
    {
        if (!int.TryParse(id, out var goods))
            throw new TourFailure($"\"{id}\" is no item's id");
        return DatasManager.Has<ItemData>(goods)
            ? DataTools.GetItemNum(goods)
            : DataCenter.Data.Widgets.Values.Count(piece => piece.WidgetConfigId == goods);
    }
}
