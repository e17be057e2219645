/*
 * Walks the canvases from front to back, and each tree from the last child to the first, with
 * children ahead of their parent's own graphics. Both public methods share this walk: without a
 * list it ends at the first hit, while with one it notes each hit and returns null, so that
 * nothing cuts it short. A group that is not hittable closes its whole branch.
 */
namespace Tideward.Engine.UI;

/// <summary>Finds the graphics that take the pointer at a window pixel.</summary>
public static class HitTest
{
    /// <summary>The front-most one.</summary>
    public static Graphic? Top(Vector2 point) => Search(point, null);

    /// <summary>All of them, front to back.</summary>
    public static void All(Vector2 point, List<Graphic> hits)
    {
        hits.Clear();
        Search(point, hits);
    }

    private static Graphic? Search(Vector2 point, List<Graphic>? hits)
    {
        foreach (var canvas in Canvas.FrontToBack())
        {
            var camera = canvas.ViewCamera;
            var isOpen = canvas.IsShown && LetsIn(canvas.Node.Parent, camera, point);
            if (isOpen && Search(canvas.Node, camera, point, hits) is { } hit)
                return hit;
        }

        return null;
    }

    /// <summary>
    /// The walk through a tree stops at nested canvases, so the groups and masks above a canvas are
    /// asked here. Its own node is left to Search.
    /// </summary>
    private static bool LetsIn(Node? node, Camera? camera, Vector2 point) =>
        node is null || (IsHittable(node) && IsOpenAt(node, camera, point) && LetsIn(node.Parent, camera, point));

    private static bool IsHittable(Node node) => node.Get<Group>() is not { Enabled: true, Hittable: false };

    private static bool IsOpenAt(Node node, Camera? camera, Vector2 point) =>
        node.Get<Mask>() is not { Enabled: true } mask || mask.Opening(mask.Box.Rect).Contains(mask.Box.Meet(camera, point));

    private static Graphic? Search(Node node, Camera? camera, Vector2 point, List<Graphic>? hits)
    {
        if (!IsHittable(node))
            return null;

        // Outside its mask a node's children are skipped, but its own graphics are still tested
        // below.
        for (var i = IsOpenAt(node, camera, point) ? node.Children.Count - 1 : -1; i >= 0; i--)
        {
            var child = node.Children[i];
            if (child.ActiveInTree && child.Get<Canvas>() is null && Search(child, camera, point, hits) is { } hit)
                return hit;
        }

        for (var i = node.Components.Length - 1; i >= 0; i--)
        {
            if (node.Components[i] is not Graphic { IsRunning: true, Hittable: true, Hidden: false } graphic)
                continue;
            var local = graphic.Box.Meet(camera, point);
            // A refusal only moves on, so that a graphic further back can take the point.
            if (!graphic.HitRect.Contains(local) || !graphic.Takes(local))
                continue;
            if (hits is null)
                return graphic;
            hits.Add(graphic);
        }

        return null;
    }
}
