namespace Tideward.Engine.Graphics;

/// <summary>All running drawers, and the order in which a camera draws those it sees.</summary>
internal static class DrawList
{
    private readonly record struct Place(long LayerAndOrder, float Depth, long Serial, int Index) : IComparable<Place>
    {
        public int CompareTo(Place other) =>
            LayerAndOrder != other.LayerAndOrder ? LayerAndOrder.CompareTo(other.LayerAndOrder)
            : Depth != other.Depth ? other.Depth.CompareTo(Depth)
            : Serial.CompareTo(other.Serial);
    }

    private static readonly List<Drawer> drawers = [];
    private static Place[] places = new Place[256];

    public static void Add(Drawer drawer)
    {
        drawer.ListIndex = drawers.Count;
        drawers.Add(drawer);
    }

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

    private static Span<Place> Sort(Camera camera)
    {
        if (places.Length < drawers.Count)
            places = new Place[drawers.Count * 2];

        var forward = camera.Node.Forward;
        var count = 0;
        for (var i = 0; i < drawers.Count; i++)
        {
            var drawer = drawers[i];
            if (!drawer.IsInlaid && drawer.IsSeenBy(camera))
            {
                var layerAndOrder = ((long)drawer.SortingLayer << 32) + drawer.Order;
                places[count++] = new Place(layerAndOrder, Vector3.Dot(drawer.Node.Position, forward), drawer.Serial, i);
            }
        }

        var seen = places.AsSpan(0, count);
        seen.Sort();
        return seen;
    }
}
