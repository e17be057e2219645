namespace Tideward.Engine.Graphics;

/// <summary>
/// Still water: mirrors the figures that stand on it in a level plane at the height of its node. It is drawn like any other
/// drawer, so its order puts it above the ground and below whatever stands there.
/// </summary>
public sealed class ReflectCamera : Drawer
{
    /// <summary>Cameras draw it as any other, but the water does not mirror it.</summary>
    public static readonly int UnmirroredLayer = Layers.Named("Unmirrored");

    private static readonly ShaderName Seconds = "_Seconds";

    private Camera? targetCamera;
    private Camera mirrored = null!;
    private RenderTexture? picture;

    static ReflectCamera() => World.Resetting += () => staticEnabled = true;

    /// <summary>The player's switch. Without it nothing is drawn twice.</summary>
    public static bool staticEnabled { get; set; } = true;

    /// <summary>How many times smaller than the screen the reflection is drawn. Water forgives a lot.</summary>
    public static int Shrink { get; set; } = 2;

    /// <summary>What lies flat on the ground has a lower order than this, and no reflection.</summary>
    public int LowestOrder { get; set; } = int.MinValue;

    /// <summary>Multiplies the colours of the reflection.</summary>
    public Color Color { get; set; } = new(0.75f, 0.85f, 1, 0.5f);

    protected internal override void Draw(Batcher batcher)
    {
        if (picture is null || batcher.Camera is not { } camera || camera != targetCamera)
            return;

        // Just in front of the far plane, where it covers the view exactly.
        var depth = camera.Far / 2;
        var corner = camera.ViewportToWorld(new Vector3(0, 0, depth));
        var across = camera.ViewportToWorld(new Vector3(1, 0, depth)) - corner;
        var up = camera.ViewportToWorld(new Vector3(0, 1, depth)) - corner;
        Material.Values.Set(Seconds, Clock.RealTimeWithin(100));
        batcher.Use(picture, Material, Values);
        batcher.Quad(corner, across, up, new Rect(0, 0, 1, 1), Color);
    }

    protected override void OnCreate()
    {
        Material = new Material(Shader.BuiltIn("StillWater"));
        mirrored = new Node("Mirrored", Node).Add(new Camera { Enabled = false });
    }

    protected override void OnLateStep()
    {
        if (targetCamera == Camera.Main)
            return;
        Leave();
        targetCamera = Camera.Main;
        targetCamera?.BeforeDraw += TakePicture;
        targetCamera?.AfterDraw += DropPicture;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Leave();
    }

    private void Leave()
    {
        if (targetCamera.IsAlive())
        {
            targetCamera.BeforeDraw -= TakePicture;
            targetCamera.AfterDraw -= DropPicture;
        }

        targetCamera = null;
    }

    private void TakePicture(Camera seen)
    {
        if (!staticEnabled || !Gpu.IsReady)
            return;

        picture = RenderTexture.Borrow(seen.PixelWidth / Shrink, seen.PixelHeight / Shrink);
        mirrored.TakeLens(seen);
        (mirrored.Mask, mirrored.LowestOrder) = (seen.Mask & ~(1 << UnmirroredLayer), LowestOrder);
        mirrored.MirrorHeight = Node.Position.Y;
        mirrored.DrawInto(picture);
    }

    private void DropPicture(Camera seen)
    {
        picture?.GiveBack();
        picture = null;
    }
}
