using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>
/// A texture that cameras and blits draw into. Borrow one for a while and give it back, or make one to keep and unload it
/// at the end. What it holds at first is undefined.
/// </summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    // Resizing the window would otherwise leave one of every size behind.
    private const int MostSpare = 8;

    private static readonly List<RenderTexture> Spare = [];

    private uint framebuffer;
    private int context;

    internal uint Framebuffer
    {
        get
        {
            if (context != Gpu.Context)
            {
                context = Gpu.Context;
                framebuffer = Rlgl.LoadFramebuffer();
                Rlgl.FramebufferAttach(
                    framebuffer, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            }

            return framebuffer;
        }
    }

    public static RenderTexture Borrow(int width, int height)
    {
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            var texture = Spare[i];
            if (texture.Width == Math.Max(width, 1) && texture.Height == Math.Max(height, 1))
            {
                Spare.RemoveAt(i);
                return texture;
            }
        }

        return new RenderTexture(width, height);
    }

    /// <summary>Hands it to the next borrower of its size. Giving it back twice is harmless.</summary>
    public void GiveBack()
    {
        if (Spare.Contains(this))
            return;

        Spare.Add(this);
        if (Spare.Count > MostSpare)
        {
            Spare[0].Unload();
            Spare.RemoveAt(0);
        }
    }

    /// <summary>Its pixels without their alpha, rows from the top down; all clear when headless.</summary>
    public Rgba[] ReadPixels() => Gpu.ReadPixels(this);

    public override void Unload()
    {
        if (Gpu.IsReady && context == Gpu.Context)
            Rlgl.UnloadFramebuffer(framebuffer);

        context = 0;
        base.Unload();
    }
}
