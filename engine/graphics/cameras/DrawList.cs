/*
 * Drawers come in with Add and leave with Remove. For each camera, Draw has Sort pick those it
 * sees and rank them by layer and order, then from far to near, then by serial, keeping a sorting
 * group together. The ranked places share one array and refer to the list by index, so they hold
 * only until the next Sort or Remove.
 */
namespace Tideward.Engine.Graphics;

/// <summary>All running drawers, and the order in which a camera draws those it sees.</summary>
internal static class DrawList
{
    private static readonly List<Drawer> drawers = [];
    private static Place[] places = new Place[256];
    private static long made;

    public static long NextSerial() => made++;

    public static void Add(Drawer drawer)
    {
        drawer.ListIndex = drawers.Count;
        drawers.Add(drawer);
    }

    /// <summary>
    /// Moves the last drawer into the gap instead of shifting the rest. That changes the list's
    /// order, but Sort breaks ties by serial, not by position.
    /// </summary>
    public static void Remove(Drawer drawer)
    {
        var last = drawers[^1];
        drawers[drawer.ListIndex] = last;
        last.ListIndex = drawer.ListIndex;
        drawers.RemoveAt(drawers.Count - 1);
    }

    public static void Draw(Camera camera, Batcher batcher)
    {
        batcher.Camera = camera;
        foreach (var place in Sort(camera))
        {
            // A drawer that throws is logged, and the rest still draw.
            try
            {
                drawers[place.Index].Draw(batcher);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, drawers[place.Index]);
            }
        }

        batcher.Flush();
    }

    private static bool IsMirrored(Drawer drawer) =>
        drawer.SortingLayer == SortingLayer.Scene && drawer is not Parallax;

    private static Span<Place> Sort(Camera camera)
    {
        if (places.Length < drawers.Count)
            places = new Place[drawers.Count * 2];

        var forward = camera.Node.Forward;
        var count = 0;
        for (var i = 0; i < drawers.Count; i++)
        {
            var drawer = drawers[i];
            if (!drawer.IsInlaid && drawer.Order >= camera.LowestOrder && drawer.IsSeenBy(camera)
                && (camera.MirrorHeight is null || IsMirrored(drawer)))
            {
                var own = new Rank(drawer.SortingLayer, drawer.Order, Vector3.Dot(drawer.Node.Position, forward), drawer.Serial);
                var shared = SortingGroup.Around(drawer.Node) is { } group
                    ? new Rank(group.SortingLayer, group.Order, Vector3.Dot(group.Node.Position, forward), group.Serial)
                    : own;
                places[count++] = new Place(shared, own, i);
            }
        }

        var seen = places.AsSpan(0, count);
        seen.Sort();
        return seen;
    }

    private readonly record struct Rank(long LayerAndOrder, float Depth, long Serial)
    {
        /// <summary>
        /// The layer outweighs any order, even a negative one: layer 1 with order -5 gives
        /// 4294967291, still above layer 0 with the highest order, 2147483647.
        /// </summary>
        public Rank(SortingLayer layer, int order, float depth, long serial)
            : this(((long)layer << 32) + order, depth, serial)
        {
        }

        /// <summary>
        /// Depth compares the other way round: 10 comes before 3, so nearer things cover farther
        /// ones.
        /// </summary>
        public int CompareTo(in Rank other) =>
            LayerAndOrder != other.LayerAndOrder ? LayerAndOrder.CompareTo(other.LayerAndOrder)
            : Depth != other.Depth ? other.Depth.CompareTo(Depth)
            : Serial.CompareTo(other.Serial);
    }

    /// <summary>A drawer outside any <see cref="SortingGroup"/> is a group of its own.</summary>
    private readonly record struct Place(Rank Group, Rank Own, int Index) : IComparable<Place>
    {
        /// <summary>
        /// Within one group the members' own ranks decide; otherwise the groups' ranks do, so no
        /// outsider lands between two members.
        /// </summary>
        public int CompareTo(Place other) =>
            Group.Serial == other.Group.Serial ? Own.CompareTo(other.Own) : Group.CompareTo(other.Group);
    }
}
