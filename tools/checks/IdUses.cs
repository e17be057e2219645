using System.Reflection;

namespace Tideward.Tools;

/// <summary>Finds the ids that stand outside the tables, each with the place that names it.</summary>
internal static class IdUses
{
    private const BindingFlags Constants = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IEnumerable<(string User, int Id)> InTemplates(BuiltContent content, string setting) =>
        content.Templates.SelectMany(asset => In(asset.Outline, setting));

    /// <summary>The game's constants whose names end like this.</summary>
    public static IEnumerable<(string User, int Id)> InCode(string ending) =>
        from floor in TypeCatalog.BuiltOn(typeof(DatasManager).Assembly)
        from type in floor.GetTypes()
        from constant in type.GetFields(Constants)
        where constant.IsLiteral && constant.FieldType == typeof(int) && constant.Name.EndsWith(ending, StringComparison.Ordinal)
        select ($"{type.Name}.{constant.Name}", (int)constant.GetRawConstantValue()!);

    private static IEnumerable<(string User, int Id)> In(Outline line, string setting) =>
        line.Children.SelectMany(child => In(child, setting)).Append((line.Origin.ToString(), line.Get(setting, 0)));
}
