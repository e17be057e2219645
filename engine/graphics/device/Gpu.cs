using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Tideward.Engine.Graphics;

/// <summary>The state of the graphics card. Without a window <see cref="IsReady"/> is false: nothing may call it.</summary>
internal static unsafe class Gpu
{
    private static readonly (int Major, int Minor) Oldest = (3, 3);

    private static int contextsOpened;

    /// <summary>Names the open window's graphics context, 0 without one. What was uploaded to another context is lost.</summary>
    public static int Context { get; private set; }

    public static bool IsReady => Context != 0;

    /// <summary>The calls of the open window's driver.</summary>
    public static GL Gl { get; private set; } = null!;

    /// <returns>Whether the window's driver is new enough.</returns>
    public static bool Open()
    {
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));

        // An old driver doesn't know this question either, and leaves the answers at 0.
        if ((Gl.GetInteger(GetPName.MajorVersion), Gl.GetInteger(GetPName.MinorVersion)).CompareTo(Oldest) < 0)
            return false;

        Context = ++contextsOpened;
        Device.Graphics = Describe(StringName.Renderer);
        Device.GraphicsApi = $"OpenGL {Describe(StringName.Version).Split(' ')[0]}";

        // Rows of single bytes follow one another without a gap.
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        return true;
    }

    public static void Close() => Context = 0;

    public static void Aim(RenderTexture? target, PixelArea area)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target?.Framebuffer ?? 0);
        Gl.Viewport(area.X, area.Y, (uint)area.Width, (uint)area.Height);
    }

    public static void Clip(PixelArea? area)
    {
        if (area is { } inside)
        {
            Gl.Enable(EnableCap.ScissorTest);
            Gl.Scissor(inside.X, inside.Y, (uint)inside.Width, (uint)inside.Height);
        }
        else
        {
            Gl.Disable(EnableCap.ScissorTest);
        }
    }

    public static void Clear(Rgba color)
    {
        var (red, green, blue, alpha) = (color * new Rgba(color.A, color.A, color.A, 255)).ToColor();
        Gl.ClearColor(red, green, blue, alpha);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>The picture in the window or in a texture, opaque, rows from the top down; all clear without a window.</summary>
    public static Rgba[] ReadPixels(RenderTexture? source)
    {
        var area = PixelArea.Whole(source);
        var pixels = new Rgba[area.Width * area.Height];
        if (!IsReady)
            return pixels;

        Batcher.Shared.Flush();
        Aim(source, area);
        var rows = new Rgba[pixels.Length];
        fixed (Rgba* first = rows)
        {
            Gl.ReadPixels(0, 0, (uint)area.Width, (uint)area.Height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        }

        for (var y = 0; y < area.Height; y++)
            rows.AsSpan((area.Height - 1 - y) * area.Width, area.Width).CopyTo(pixels.AsSpan(y * area.Width));
        foreach (ref var pixel in pixels.AsSpan())
            pixel = pixel with { A = 255 };
        return pixels;
    }

    // Shaders answer with colours already multiplied by their alpha.
    public static void SetBlend(Blend blend)
    {
        if (blend == Blend.Opaque)
        {
            Gl.Disable(EnableCap.Blend);
            return;
        }

        var (source, target) = blend switch
        {
            Blend.Additive or Blend.Darkest => (BlendingFactor.One, BlendingFactor.One),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        var (sourceAlpha, targetAlpha) = blend == Blend.Normal
            ? (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha)
            : (BlendingFactor.Zero, BlendingFactor.One);
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFuncSeparate(source, target, sourceAlpha, targetAlpha);
        Gl.BlendEquationSeparate(
            blend == Blend.Darkest ? BlendEquationModeEXT.Min : BlendEquationModeEXT.FuncAdd, BlendEquationModeEXT.FuncAdd);
    }

    private static string Describe(StringName fact) => Marshal.PtrToStringUTF8((nint)Gl.GetString(fact)) ?? "";
}
