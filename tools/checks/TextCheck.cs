using System.Reflection;
using Tideward.Engine.UI;

namespace Tideward.Tools;

/// <summary>Every text id that a view sets, or that the game keeps in a constant named "…Text", has a text.</summary>
internal sealed class TextCheck : ContentCheck
{
    private const BindingFlags Constants = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public override IEnumerable<string> Find(BuiltContent content)
    {
        if (content.Assets.FirstOrDefault(asset => asset.Name == DatasManager.TextResource) is not { } resource)
            return [];

        var texts = (Dictionary<int, string>)BinaryObjects.Read(resource.ReadBytes())!;
        var inViews = content.Assets.Where(asset => asset.Kind == typeof(Template)).SelectMany(asset => IdsIn(asset.Outline));
        return
            from use in inViews.Concat(IdsInCode())
            where use.Id != 0 && !texts.ContainsKey(use.Id)
            select $"{use.User}: There is no text {use.Id}.";
    }

    private static IEnumerable<(string User, int Id)> IdsIn(Outline line) => line.Children.SelectMany(IdsIn)
        .Append((line.Origin.ToString(), line.Get(nameof(Label.TextId), 0)));

    private static IEnumerable<(string User, int Id)> IdsInCode() =>
        from type in typeof(DatasManager).Assembly.GetTypes()
        from constant in type.GetFields(Constants)
        where constant.IsLiteral && constant.FieldType == typeof(int) && constant.Name.EndsWith("Text", StringComparison.Ordinal)
        select ($"{type.Name}.{constant.Name}", (int)constant.GetRawConstantValue()!);
}
