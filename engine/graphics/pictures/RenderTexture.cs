using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>What a render texture keeps of each pixel.</summary>
public enum RenderFormat
{
    /// <summary>Eight bits each of red, green, blue and alpha.</summary>
    Full,

    /// <summary>Eight bits of red, which shaders read as a grey.</summary>
    OneChannel,

    /// <summary>Five bits of red, six of green, five of blue. A card that cannot draw into it takes the full format.</summary>
    Coarse,
}

/// <summary>
/// A texture that cameras and blits draw into. Borrow one for a while and give it back, or make one to keep and unload it
/// at the end. What it holds at first is undefined.
/// </summary>
public sealed class RenderTexture(int width, int height, RenderFormat format = RenderFormat.Full)
    : Texture(Fit(width), Fit(height))
{
    /// <summary>Longer sides are cut down to this, which every card that runs the game can hold.</summary>
    public const int LargestSide = 8192;

    // Resizing the window would otherwise leave one of every size behind.
    private const int MostSpare = 8;

    private static readonly List<RenderTexture> Spare = [];

    private readonly RenderFormat format = format;
    private uint framebuffer;
    private int context;
    private int freeSince;
    private bool isFormatRefused;

    internal uint Framebuffer
    {
        get
        {
            if (context == Gpu.Context)
                return framebuffer;

            Attach();
            if (Format != InternalFormat.Rgba8
                && Gpu.Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            {
                Unload();
                isFormatRefused = true;
                Attach();
            }

            return framebuffer;
        }
    }

    private protected override InternalFormat Format => (isFormatRefused ? RenderFormat.Full : format) switch
    {
        RenderFormat.OneChannel => InternalFormat.R8,
        RenderFormat.Coarse => InternalFormat.Rgb565,
        _ => base.Format,
    };

    public static RenderTexture Borrow(int width, int height, RenderFormat format = RenderFormat.Full)
    {
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            var texture = Spare[i];
            if (texture.Width == Fit(width) && texture.Height == Fit(height) && texture.format == format)
            {
                Spare.RemoveAt(i);
                return texture;
            }
        }

        return new RenderTexture(width, height, format);
    }

    /// <summary>Hands it to the next borrower of its size and format. Giving it back twice is harmless.</summary>
    public void GiveBack()
    {
        if (Spare.Contains(this))
            return;

        freeSince = Clock.Frame;
        Spare.Add(this);
        if (Spare.Count > MostSpare)
            UnloadOldestSpare();
    }

    /// <summary>Its pixels without their alpha, rows from the top down; all clear when headless.</summary>
    public Rgba[] ReadPixels() => Gpu.ReadPixels(this);

    public override void Unload()
    {
        if (Gpu.IsReady && context == Gpu.Context)
            Gpu.Gl.DeleteFramebuffer(framebuffer);

        context = 0;
        base.Unload();
    }

    /// <summary>
    /// Effects borrow in every frame. What only a change of pages needs, such as the whole window, is soon made anew.
    /// </summary>
    internal static void UnloadSpares(int unusedFrames)
    {
        while (Spare.Count > 0 && Clock.Frame - Spare[0].freeSince > unusedFrames)
            UnloadOldestSpare();
    }

    private static void UnloadOldestSpare()
    {
        Spare[0].Unload();
        Spare.RemoveAt(0);
    }

    private static int Fit(int side) => Math.Clamp(side, 1, LargestSide);

    private void Attach()
    {
        context = Gpu.Context;
        framebuffer = Gpu.Gl.GenFramebuffer();
        Gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Gpu.Gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Id, 0);
    }
}
