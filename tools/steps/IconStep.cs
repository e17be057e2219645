using System.Text.Json;

namespace Tideward.Tools;

/// <summary>Draws every glyph of the icon set in white, as sprite "icon_" and its name, to be tinted where it is shown.</summary>
internal sealed class IconStep : ContentStep
{
    private const float Density = 1.5f;

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        if (sources.Find("art/icons/glyphs.json") is { } glyphs)
            yield return new BundleJob("atlas/glyphs", [glyphs], bundle => bundle.AddAtlas("glyphs", Read(glyphs)));
    }

    private static List<Drawing> Read(SourceFile file)
    {
        using var glyphs = JsonDocument.Parse(file.ReadBytes());
        return
        [
            .. glyphs.RootElement.EnumerateObject()
                .Select(glyph => new Drawing("icon_" + glyph.Name, Svg(glyph.Value.GetString()), file.Path, Density)),
        ];
    }

    private static string Svg(string? outline) => $"""
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64" width="64" height="64">
          <path transform="scale(.125)" fill="#FFFFFF" d="{outline}"/>
        </svg>
        """;
}
