/*
 * Goes through the columns marked with AssetNameAttribute, be they one name or several, and
 * reports names without an asset; a table's first row tells its class, so no table may be empty.
 */
using System.Reflection;

namespace Tideward.Tools;

/// <summary>Finds columns that name a picture or a template which the content does not have.</summary>
internal sealed class RowAssetCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        // Names match whatever their case, and a lookup allows several assets of one name.
        var assets = content.Assets.ToLookup(asset => asset.Name, StringComparer.OrdinalIgnoreCase);
        return
            from table in content.Tables
            from column in DataClasses.MembersOf(table[0].GetType())
            where column.Info.IsDefined(typeof(AssetNameAttribute))
            from row in table
            from name in column.Get(row) is string single ? [single] : (IEnumerable<string>)column.Get(row)!
            where !string.IsNullOrEmpty(name) && !assets.Contains(name)
            select $"{row.GetType().Name}.table: row {row.ID}, column {column.Name}: There is no asset \"{name}\".";
    }
}
