namespace Tideward.Tests.Support;

/// <summary>What lies over a fight, a map or a chart, which the player works with the pointer too.</summary>
public static class Overlay
{
    private const float MostOfTheScreen = 0.1f;

    /// <summary>
    /// Whatever is only seen, but would take presses from a large part of what lies behind it. Parts that wait for their moment are
    /// looked at as if it had come. A control takes presses, and so does whatever stands on a <see cref="Catcher"/>, as panels do.
    /// </summary>
    public static IEnumerable<string> Blinds() => World.Roots
        .SelectMany(root => root.GetAllBelow<Graphic>(includeInactive: true))
        .Where(graphic => graphic is { Hittable: true, Hidden: false } && Share(graphic) > MostOfTheScreen
            && !Ancestry(graphic.Node).Any(TakesPresses))
        .Select(graphic => $"{graphic.Node.Path} ({graphic.GetType().Name})");

    private static float Share(Graphic graphic)
    {
        var seen = graphic.Box.ScreenRect.Intersect(new Rect(0, 0, Screen.Width, Screen.Height)).Size;
        return seen.X * seen.Y / (Screen.Width * Screen.Height);
    }

    private static bool TakesPresses(Node node) => node.Get<Group>() is { Hittable: false } || node.Get<Catcher>() is not null
        || node.Get<IPressHandler>() is not null || node.Get<IClickHandler>() is not null || node.Get<IDragHandler>() is not null;

    private static IEnumerable<Node> Ancestry(Node? node)
    {
        for (; node is not null; node = node.Parent)
            yield return node;
    }
}
