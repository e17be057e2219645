using Tideward.Engine.UI;

namespace Tideward.Tools;

/// <summary>Every text id that a view sets, or that the game keeps in a constant named "…Text", has a text.</summary>
internal sealed class TextCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        if (content.Assets.FirstOrDefault(asset => asset.Name == DatasManager.TextResource) is not { } resource)
            return [];

        var texts = (Dictionary<int, string>)BinaryObjects.Read(resource.ReadBytes())!;
        return
            from use in IdUses.InTemplates(content, nameof(Label.TextId)).Concat(IdUses.InCode("Text"))
            where use.Id != 0 && !texts.ContainsKey(use.Id)
            select $"{use.User}: There is no text {use.Id}.";
    }
}
