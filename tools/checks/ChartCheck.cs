using Tideward.Engine.UI;
using Tideward.Features.Chapters;

namespace Tideward.Tools;

/// <summary>Finds markers of a chart that cover another marker, or the pins that may stand over a stage.</summary>
internal sealed class ChartCheck : ContentCheck
{
    private const int FirstMission = 21;

    /// <summary>How far a marker reaches from its anchor. Its level stands below it, a stage's pins above.</summary>
    private const float Aside = 34, Below = 48, Above = 36, AboveWithPins = 112;

    public override IEnumerable<string> Find(BuiltContent content) =>
        content.Templates.Select(asset => Assets.Load<Template>(asset.Name)!).Where(chart => chart.Has<TargetLevels>())
            .SelectMany(chart => chart
                .Inspect(root => Covered(root.GetAllBelow<TargetLevels>(includeInactive: true).Single().Node.Children).ToList())
                .Select(problem => $"{chart.Name}: {problem}"));

    private static IEnumerable<string> Covered(IEnumerable<Node> anchors)
    {
        var places = anchors.Select(anchor => (anchor.Name, Area: AreaOf(anchor))).ToList();
        return from one in places
               from other in places
               where string.CompareOrdinal(one.Name, other.Name) < 0 && one.Area.Overlaps(other.Area)
               select $"The markers {one.Name} and {other.Name} cover each other, or a pin.";
    }

    private static Rect AreaOf(Node anchor)
    {
        var place = anchor.Get<Box>()!.At;
        var top = int.Parse(anchor.Name) < FirstMission ? AboveWithPins : Above;
        return new Rect(place.X - Aside, place.Y - Below, 2 * Aside, Below + top);
    }
}
