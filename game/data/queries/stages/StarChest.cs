namespace Tideward.Data;

/// <summary>
/// What somebody in an area gives for a number of its stars. It comes by letter, so a new chest is a new letter template.
/// </summary>
public sealed record StarChest(int Stars, MailTemplateData Letter)
{
    /// <summary>By stars, from rows named after the area and the number: <c>Stars_1_12</c>.</summary>
    public static StarChest[] Of(int areaId)
    {
        var area = $"Stars_{areaId}_";
        return
        [
            .. from letter in DatasManager.Gets<MailTemplateData>()
               where letter.Name.StartsWith(area, StringComparison.Ordinal)
               let stars = int.Parse(letter.Name[area.Length..])
               orderby stars
               select new StarChest(stars, letter),
        ];
    }
}
