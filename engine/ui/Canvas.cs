using System.Runtime.InteropServices;

namespace Tideward.Engine.UI;

/// <summary>How a canvas is scaled to a window whose shape is not that of its reference.</summary>
public enum Scaling
{
    /// <summary>The canvas is at least as large as the reference along both axes: nothing is cut off.</summary>
    Expand,

    /// <summary>The canvas is at most as large as the reference along both axes.</summary>
    Shrink,

    /// <summary>As wide as the reference, unless <see cref="Canvas.HeightShare"/> leans it towards the height.</summary>
    MatchWidth,
    MatchHeight,
}

/// <summary>
/// Lays out and draws the elements below it, in tree order. It covers the view of its camera unless it stands in the world.
/// A canvas inside another takes that one's camera and scale, and only sorts by itself.
/// </summary>
public sealed class Canvas : Drawer
{
    private static readonly List<Canvas> Running = [];

    static Canvas()
    {
        Pointer.Start();
        World.Hook(FramePhase.Layout, LayOutAll);
    }

    /// <summary>
    /// Skips automatic layout, lip sync and what only keeps the view free: for a world that is not drawn, where they would be most
    /// of the work.
    /// </summary>
    public static bool Rests { get; set; }

    public Canvas() => SortingLayer = SortingLayer.Pages;

    /// <summary>The camera that draws it. Without one, the canvas lies in window pixels.</summary>
    public Camera? Camera { get; set; }

    /// <summary>From the camera to the canvas.</summary>
    public float Distance { get; set; } = 100;

    /// <summary>The canvas stays where its node is, and every camera that sees its layer draws it.</summary>
    public bool InWorld { get; set; }

    /// <summary>The screen that views are written for.</summary>
    public Vector2 Reference { get; set; } = new(1136, 640);

    public Scaling Scaling { get; set; }

    /// <summary>Blends <see cref="Scaling.MatchWidth"/> (0) into <see cref="Scaling.MatchHeight"/> (1).</summary>
    public float HeightShare { get; set; }

    /// <summary>How finely texts are drawn on a canvas in the world, in pixels to the unit.</summary>
    public float WorldDensity { get; set; } = 2;

    public Box Box => Node.GetOrAdd<Box>();

    /// <summary>Window pixels to one unit of the canvas.</summary>
    public float PixelsPerUnit
    {
        get
        {
            var root = Root;
            var ratio = root.Pixels / root.Reference;
            return root.InWorld ? root.WorldDensity : root.Scaling switch
            {
                Scaling.Expand => MathF.Min(ratio.X, ratio.Y),
                Scaling.Shrink => MathF.Max(ratio.X, ratio.Y),
                Scaling.MatchWidth => ratio.X * MathF.Pow(ratio.Y / ratio.X, root.HeightShare),
                _ => ratio.Y,
            };
        }
    }

    /// <summary>The camera through which the pointer meets this canvas.</summary>
    public Camera? ViewCamera => Root.Camera ?? (Root.InWorld ? Camera.Main : null);

    internal Canvas Root => Node.Parent?.GetAbove<Canvas>()?.Root ?? this;

    internal bool IsShown => IsRunning && Root.IsRunning && (ViewCamera is { } camera ? camera.IsRunning : !Root.InWorld);

    private Vector2 Pixels => Camera is null ? Screen.Size : new Vector2(Camera.PixelWidth, Camera.PixelHeight);

    private (int Camera, int Layer, int Order, long Age) Depth => (ViewCamera?.Order ?? 0, (int)SortingLayer, Order, Serial);

    /// <summary>Fits the canvas to the window and places all its boxes. Every frame does so before drawing.</summary>
    public void LayOut()
    {
        if (Root == this && !InWorld)
            CoverView();
        Box.LayOut();
    }

    internal static ReadOnlySpan<Canvas> FrontToBack()
    {
        Running.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
        return CollectionsMarshal.AsSpan(Running);
    }

    protected internal override bool IsSeenBy(Camera camera) =>
        Root.IsRunning && (Root.InWorld ? base.IsSeenBy(camera) : Root.Camera == camera);

    protected internal override void Draw(Batcher batcher) => new CanvasPainter(this, batcher).Paint();

    protected override void OnEnable()
    {
        base.OnEnable();
        Running.Add(this);
        if (Root == this && !InWorld)
            CoverView();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Running.Remove(this);
    }

    private static void LayOutAll()
    {
        for (var i = 0; i < Running.Count && !Rests; i++)
        {
            if (Running[i].Root == Running[i])
                Running[i].LayOut();
        }
    }

    private void CoverView()
    {
        var size = Pixels / PixelsPerUnit;
        Box.Size = size;
        if (!Camera.IsAlive())
        {
            Node.Position = new Vector3(Pixels / 2, 0);
            Node.WorldScale = new Vector3(PixelsPerUnit);
            return;
        }

        var view = Camera.Frustum;
        var height = (view.Top - view.Bottom) * (Camera.Orthographic ? 1 : Distance / view.Near);
        Node.Position = Camera.ViewportToWorld(new Vector3(0.5f, 0.5f, Distance));
        Node.Rotation = Camera.Node.Rotation;
        Node.WorldScale = new Vector3(height / size.Y);
    }
}
