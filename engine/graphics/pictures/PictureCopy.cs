/*
 * Copies drawn pixels on the graphics card, from a render texture or from the window's own
 * framebuffer. A window of another size than the target first goes whole into a borrowed texture,
 * because the window copy cannot scale. Both public methods do nothing until the card is ready,
 * and return what they borrowed.
 */
using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>Copies what has been drawn so far into a render texture, and blurs such copies.</summary>
public static class PictureCopy
{
    private static readonly ShaderName Spread = "_Spread";
    private static readonly Material BlurMaterial = new(Shader.BuiltIn("Blur")) { Blend = Blend.Opaque };

    /// <summary>Copies a render texture, or the window when there is none, into a texture of any size.</summary>
    public static void Take(RenderTexture? source, RenderTexture into)
    {
        if (!Gpu.IsReady)
            return;

        if (source is not null)
        {
            Shrink(source, into);
        }
        else if (PixelArea.Whole(into) == PixelArea.Whole(null))
        {
            TakeWindow(into);
        }
        else
        {
            var whole = RenderTexture.Borrow(Screen.Width, Screen.Height);
            TakeWindow(whole);
            Shrink(whole, into);
            whole.GiveBack();
        }
    }

    public static void Blur(RenderTexture picture, int rounds, float spread = 1)
    {
        if (!Gpu.IsReady || rounds == 0)
            return;

        BlurMaterial.Values.Set(Spread, spread);
        // A second texture is needed because a pass cannot read the one it draws into. Each round
        // goes there and back, so the result always ends in the given picture.
        var between = RenderTexture.Borrow(picture.Width, picture.Height);
        for (var round = 0; round < rounds; round++)
        {
            Batcher.Shared.Blit(picture, between, BlurMaterial, pass: 0);
            Batcher.Shared.Blit(between, picture, BlurMaterial, pass: 1);
        }

        between.GiveBack();
    }

    // By halves, because one large step would skip pixels and flicker.
    private static void Shrink(RenderTexture source, RenderTexture into)
    {
        // Widths alone decide. From 1920 to 400 it passes through 960 and 480; as 240 is not above
        // 400, the last blit goes from 480 to 400.
        if (source.Width / 2 <= into.Width)
        {
            Batcher.Shared.Blit(source, into);
            return;
        }

        var half = RenderTexture.Borrow(source.Width / 2, source.Height / 2);
        Batcher.Shared.Blit(source, half);
        Shrink(half, into);
        half.GiveBack();
    }

    private static void TakeWindow(RenderTexture into)
    {
        Batcher.Shared.Flush();
        Gpu.Clip(null);
        // This comes before the window is bound for reading: the getter may create the
        // framebuffer, which binds it for both reading and drawing.
        Gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, into.Framebuffer);
        Gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        if (!Rendering.LeavesOutDrawing)
        {
            Gpu.Gl.BlitFramebuffer(
                0, 0, into.Width, into.Height, 0, 0, into.Width, into.Height, ClearBufferMask.ColorBufferBit,
                BlitFramebufferFilter.Nearest);
        }
    }
}
