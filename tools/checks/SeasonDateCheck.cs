using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>The days of an event stand in its row alone: no text tells them, and the goods of its shop close with it.</summary>
internal sealed partial class SeasonDateCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        var days = content.Rows<ActivityListData>().Select(season => (season.ActivityOpenTime, season.ActivityCloseTime)).ToHashSet();
        var texts = content.Assets.FirstOrDefault(asset => asset.Name == DatasManager.TextResource) is { } resource
            ? (Dictionary<int, string>)BinaryObjects.Read(resource.ReadBytes())!
            : [];
        return
        [
            .. from good in content.Rows<ShopData>()
               where good.AndCloseTime != "" && (good.Season != 0 || days.Contains((good.AndOpenTime, good.AndCloseTime)))
               select $"ShopData.table: row {good.ID}: It is sold until its event ends. Season says that, not AndCloseTime.",
            .. from text in texts.Values.Distinct()
               where Day().IsMatch(text)
               select $"\"{text}\" names a day of the calendar. If that is an event's, SeasonDates tells it.",
        ];
    }

    /// <summary>「8/4」 or 「8月4日」, but not a date with its year.</summary>
    [GeneratedRegex(@"(?<![\d/.])(1[0-2]|[1-9])/(3[01]|[12]\d|[1-9])(?![\d/])|\d ?月 ?\d+ ?日")]
    private static partial Regex Day();
}
