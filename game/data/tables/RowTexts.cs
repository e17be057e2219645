using System.Reflection;

namespace Tideward.Data;

/// <summary>Puts texts in place of the text ids in localized columns. It must run exactly once over freshly read rows.</summary>
internal static class RowTexts
{
    public static void Localize(TableSet tables)
    {
        foreach (var (type, rows) in tables.Tables)
        {
            foreach (var column in DataClasses.MembersOf(type).Where(column => IsLocalized(type, column)))
            {
                foreach (var row in rows.Values)
                    column.Set(row, TextsOf(column.Get(row)));
            }
        }
    }

    private static bool IsLocalized(Type table, DataMember column) =>
        column.Name == nameof(BaseData.Name)
            ? table.IsDefined(typeof(LocalizedNameAttribute))
            : column.Info.IsDefined(typeof(LocalizedAttribute));

    private static object TextsOf(object? ids) =>
        ids is string[] many ? Array.ConvertAll(many, LanguageTools.GetTextByID) : LanguageTools.GetTextByID(ids as string);
}
