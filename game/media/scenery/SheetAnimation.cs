using System.Runtime.InteropServices;

namespace Tideward.Media;

/// <summary>Plays a texture laid out as a grid of frames, from the top left, row by row.</summary>
public abstract class SheetAnimation : Component
{
    public int tileX = 4;
    public int tileY = 4;

    /// <summary>From the share of a pass to the share of the frames.</summary>
    public Curve frameOverTime = new(Vector2.Zero, Vector2.One);

    public int startFrame;
    public int frameCount = 16;

    /// <summary>Seconds of one pass.</summary>
    public float cycles = 1;

    public bool loop = true;

    private float time;

    public void ReBuild()
    {
        var share = time / cycles + (float)startFrame / frameCount;
        share = loop ? Maths.Repeat(share, 1) : Maths.Clamp01(share);
        var frame = Math.Min((int)(frameOverTime.At(share) * frameCount), frameCount - 1);
        var (row, column) = Math.DivRem(frame, tileX);
        var (width, height) = (1f / tileX, 1f / tileY);
        Show(new Rect(width * column, height * (tileY - row - 1), width, height));
    }

    /// <summary>The frame's place on the texture.</summary>
    protected abstract void Show(Rect uv);

    protected override void OnEnable()
    {
        time = 0;
        ReBuild();
    }

    protected override void OnStep()
    {
        time += Clock.Delta;
        ReBuild();
    }
}

/// <summary>Plays it on the mesh beside it.</summary>
public sealed class TextureSheetAnimation : SheetAnimation
{
    public Vector2 size = Vector2.One;

    [Part(".")] private MeshDrawer surface = null!;

    protected override void Show(Rect uv)
    {
        surface.TextureScale = uv.Size;
        surface.TextureOffset = uv.Min;
    }

    protected override void OnEnable()
    {
        var sheet = surface.Mesh = Mesh.Square();
        foreach (ref var corner in CollectionsMarshal.AsSpan(sheet.Vertices))
            corner.Position *= new Vector3(size, 0);
        base.OnEnable();
    }
}
