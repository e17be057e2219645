using System.Runtime.InteropServices;

namespace Tideward.Engine.Physics;

/// <summary>
/// The running shapes, with their world bounds side by side in memory. Every bullet asks for overlaps every frame,
/// so a query scans these and measures again only the shapes that have moved.
/// </summary>
internal static class ShapeIndex
{
    public const int NoSlot = -1;

    private static readonly List<HitShape> Running = [];
    private static readonly List<(Vector4 Min, Vector4 Max)> Corners = [];
    private static readonly List<HitShape> Outdated = [];

    static ShapeIndex()
    {
        World.Hook(FramePhase.Physics, Refresh);
        World.Hook(FramePhase.Physics, Contacts.Report);
        World.Resetting += Refresh;
        World.Resetting += Contacts.Clear;
    }

    public static ReadOnlySpan<HitShape> Shapes => CollectionsMarshal.AsSpan(Running);

    /// <summary>In the order of <see cref="Shapes"/>.</summary>
    public static ReadOnlySpan<(Vector4 Min, Vector4 Max)> CurrentCorners()
    {
        Refresh();
        return CollectionsMarshal.AsSpan(Corners);
    }

    public static void Add(HitShape shape)
    {
        shape.Slot = Running.Count;
        Running.Add(shape);
        Corners.Add(default);
        Queue(shape);
    }

    public static void Remove(HitShape shape)
    {
        var last = Running.Count - 1;
        Running[shape.Slot] = Running[last];
        Corners[shape.Slot] = Corners[last];
        Running[last].Slot = shape.Slot;
        Running.RemoveAt(last);
        Corners.RemoveAt(last);
        shape.Slot = NoSlot;
        if (shape.IsQueued)
            Outdated.Remove(shape);
        shape.IsQueued = false;
    }

    public static void Queue(HitShape shape)
    {
        if (shape.Slot == NoSlot || shape.IsQueued)
            return;
        shape.IsQueued = true;
        Outdated.Add(shape);
    }

    private static void Refresh()
    {
        foreach (var shape in Outdated)
        {
            shape.IsQueued = false;
            Corners[shape.Slot] = (shape.Bounds.Min.AsVector4(), shape.Bounds.Max.AsVector4());
        }

        Outdated.Clear();
    }
}
