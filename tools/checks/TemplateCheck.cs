namespace Tideward.Tools;

/// <summary>Builds every template without running it: its component classes, members, assets, references and parts.</summary>
internal sealed class TemplateCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content) =>
        content.Templates.SelectMany(asset => Assets.Load<Template>(asset.Name)?.Check() ?? []);
}
