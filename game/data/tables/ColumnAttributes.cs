namespace Tideward.Data;

/// <summary>
/// A column of texts that the player reads. Authors write the text in place, the content build stores a text id, and the code
/// that shows the column looks that id up.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class TextIdAttribute : Attribute;

/// <summary>A text column whose ids are replaced by their texts as the tables load, so that it can be shown as it is.</summary>
public sealed class LocalizedAttribute : TextIdAttribute;

/// <summary>The <see cref="BaseData.Name"/> of these rows is a localized column, not a key or a note.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LocalizedNameAttribute : Attribute;

/// <summary>
/// A column of ids, each of which the content build must find in one of these tables. Zero or less means no row.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class RefersToAttribute(params Type[] tables) : Attribute
{
    private readonly string? named;

    /// <summary>For a table whose rows lie in the floor above.</summary>
    public RefersToAttribute(string table) : this([]) => named = table;

    public IReadOnlyList<Type> Tables => named is null
        ? tables
        : [TypeCatalog.Find(named, typeof(BaseData)) ?? throw new InvalidDataException($"There is no table {named}.")];

    /// <summary>
    /// In a flat list, the distance from one id to the next. In a grid, the id is always the first of each row.
    /// </summary>
    public int Every { get; set; } = 1;

    /// <summary>The ids in a column's value.</summary>
    public IEnumerable<int> IdsIn(object? value) => value switch
    {
        int id => [id],
        int[,] grid => grid.Cast<int>().Where((_, index) => index % grid.GetLength(1) == 0),
        IEnumerable<int> list => list.Where((_, index) => index % Every == 0),
        _ => [],
    };
}

/// <summary>
/// A column through which a player comes to what it names. Everything else that rows name must be had in such a way, or the
/// content build reports it.
/// </summary>
public class LeadsToAttribute(params Type[] tables) : RefersToAttribute(tables);

/// <summary>A reward: pairs of an item or equipment id and a count.</summary>
public sealed class GoodsAttribute : LeadsToAttribute
{
    public GoodsAttribute() : base(typeof(ItemData), typeof(WidgetData)) => Every = 2;
}

/// <summary>A cost, written like a reward.</summary>
public sealed class CostAttribute : RefersToAttribute
{
    public CostAttribute() : base(typeof(ItemData), typeof(WidgetData)) => Every = 2;
}

/// <summary>A column that is empty or names an asset, which the content build must find.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AssetNameAttribute : Attribute;
