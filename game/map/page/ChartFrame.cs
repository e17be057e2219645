/*
 * Draws a paper band with an ink line and scale bars round the page, and writes longitudes on its
 * north and south sides. OnStep compares the camera's place and zoom with the pair in shown; on a
 * change it stores the new pair, marks the mesh for building and places the labels. Build and
 * WriteDegrees both take their ticks from Ticks, which reads shown, so bars and labels agree.
 * Without a NavController nothing is updated.
 */
namespace Tideward.Map;

/// <summary>The frame of a sea chart around the page. Its ticks and degrees move with the map below.</summary>
public sealed class ChartFrame : Graphic
{
    /// <summary>
    /// Ticks start at the same inner edge as the line, so 3 of their 5 units stand out beyond its 2
    /// into the paper.
    /// </summary>
    private const float Depth = 17, LineWidth = 2, TickDepth = 5;

    /// <summary>Nearer to a corner the degrees would be cut off.</summary>
    private const float LabelRoom = 36;

    /// <summary>
    /// A tick is as long as this many cells, and as many minutes; every other tick has its degrees written beside it.
    /// </summary>
    private const int CellsPerTick = 1, MinutesPerTick = 5;

    /// <summary>The middle of a map of area 0, in minutes; each area lies further east.</summary>
    private const int FirstMeridian = 119 * 60, MinutesPerArea = 40;

    private static readonly Color Paper = Palette.Foam;

    /// <summary>
    /// Pairs of labels that are kept and used again as ticks come and go. Tick is the number their
    /// texts stand for, and int.MinValue marks a pair that has no text yet.
    /// </summary>
    private readonly List<(Label North, Label South, int Tick)> degrees = [];
    private (Vector2 Middle, float Cell) shown;

    [Part] private Label template = null!;

    /// <summary>The area whose sea is shown.</summary>
    public int AreaID { get; set; }

    protected override void OnCreate()
    {
        template.Node.Active = false;
        Hittable = false;
    }

    protected override void OnStep()
    {
        if (NavController.instance?.navCameraController is not { } view)
            return;
        // The second value is the page units for one cell of the map: a page 720 high with a half
        // height of 6 gives 720 / 12 = 60.
        var now = (view.Node.Position.XZ(), Box.Rect.Height / (2 * view.Lens.HalfHeight));
        if (now == shown)
            return;
        shown = now;
        MarkDirty();
        WriteDegrees();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        Fill(mesh, rect.X, rect.Y, rect.Width, Depth, Paper);
        Fill(mesh, rect.X, rect.YMax - Depth, rect.Width, Depth, Paper);
        Fill(mesh, rect.X, rect.Y, Depth, rect.Height, Paper);
        Fill(mesh, rect.XMax - Depth, rect.Y, Depth, rect.Height, Paper);
        var inner = new Rect(rect.X + Depth, rect.Y + Depth, rect.Width - 2 * Depth, rect.Height - 2 * Depth);
        Fill(mesh, inner.X - LineWidth, inner.Y - LineWidth, inner.Width + 2 * LineWidth, LineWidth, Palette.Ink);
        Fill(mesh, inner.X - LineWidth, inner.YMax, inner.Width + 2 * LineWidth, LineWidth, Palette.Ink);
        Fill(mesh, inner.X - LineWidth, inner.Y, LineWidth, inner.Height, Palette.Ink);
        Fill(mesh, inner.XMax, inner.Y, LineWidth, inner.Height, Palette.Ink);
        // Until OnStep has found a camera the cell is 0, and Ticks would divide by it.
        if (shown.Cell <= 0)
            return;

        var length = CellsPerTick * shown.Cell;
        foreach (var (tick, start) in Ticks(shown.Middle.X, rect.Center.X, rect.X, rect.XMax))
        {
            // Odd ticks stay blank, so bars and gaps alternate. West of the middle an odd tick
            // leaves -1, hence the test against 0.
            if (tick % 2 != 0)
                continue;
            Fill(mesh, start, inner.Y - TickDepth, length, TickDepth, Palette.Ink);
            Fill(mesh, start, inner.YMax, length, TickDepth, Palette.Ink);
        }

        foreach (var (tick, start) in Ticks(shown.Middle.Y, rect.Center.Y, inner.Y, inner.YMax))
        {
            if (tick % 2 != 0)
                continue;
            // A tick can begin before the inner edge or end after it, so its bar is cut there:
            // with inner.Y at 17, a start of 5 and a length of 40, it runs from 17 to 45.
            var (from, to) = (MathF.Max(start, inner.Y), MathF.Min(start + length, inner.YMax));
            Fill(mesh, inner.X - TickDepth, from, TickDepth, to - from, Palette.Ink);
            Fill(mesh, inner.XMax, from, TickDepth, to - from, Palette.Ink);
        }
    }

    private static void Fill(UIMesh mesh, float x, float y, float width, float height, Color color) =>
        mesh.AddQuad(new Rect(x, y, width, height), default, color);

    /// <summary>The number of each tick in sight, counted from the middle of the map, and where it begins.</summary>
    private IEnumerable<(int Tick, float Start)> Ticks(float middle, float center, float from, float to)
    {
        var length = CellsPerTick * shown.Cell;
        // Rounded down, so that a tick which is only partly in sight is included. With from -100,
        // center 0, middle 0 and a length of 40, -2.5 becomes -3, and that tick starts at -120.
        var first = (int)MathF.Floor((from - center) / length + middle / CellsPerTick);
        for (var tick = first; center + (tick - middle / CellsPerTick) * length < to; tick++)
            yield return (tick, center + (tick - middle / CellsPerTick) * length);
    }

    private void WriteDegrees()
    {
        var used = 0;
        var rect = Box.Rect;
        foreach (var (tick, start) in Ticks(shown.Middle.X, rect.Center.X, rect.X, rect.XMax - LabelRoom))
        {
            if (tick % 2 != 0 || start < rect.X + LabelRoom)
                continue;
            if (used == degrees.Count)
                degrees.Add(
                    (UGUITools.CloneUIGameObject(template, Node), UGUITools.CloneUIGameObject(template, Node), int.MinValue));
            var (north, south, written) = degrees[used];
            if (written != tick)
            {
                // In area 0, tick 2 gives 7140 + 10 = 7150 minutes, written 119°10'. The area is
                // read only when a label gets another tick, so AreaID has to be set before the
                // first degrees are written.
                var minutes = FirstMeridian + AreaID * MinutesPerArea + tick * MinutesPerTick;
                north.Text = south.Text = $"{minutes / 60}°{minutes % 60:00}'";
                degrees[used] = (north, south, tick);
            }

            north.Node.Active = south.Node.Active = true;
            north.Box.At = new Vector2(start - rect.Center.X, rect.Height / 2 - Depth / 2 + 1);
            south.Box.At = new Vector2(start - rect.Center.X, Depth / 2 - 1 - rect.Height / 2);
            used++;
        }

        // Pairs left over from a wider view are hidden, not destroyed, and serve again when more
        // ticks come into sight.
        for (; used < degrees.Count; used++)
            degrees[used].North.Node.Active = degrees[used].South.Node.Active = false;
    }
}
