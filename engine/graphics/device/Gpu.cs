using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>The state of the graphics card. Without a window <see cref="IsReady"/> is false: nothing may call it.</summary>
internal static unsafe class Gpu
{
    private const int Zero = 0;
    private const int One = 1;
    private const int OneMinusSourceAlpha = 0x303;
    private const int TargetColor = 0x306;
    private const int Add = 0x8006;
    private const int Minimum = 0x8007;

    private const uint Texture2D = 0xDE1;
    private const uint RedGreenBlueAlpha = 0x1908;
    private const int FourBytes = 0x8058;
    private const uint UnsignedByte = 0x1401;
    private const int OneByte = 0x8229;
    private const uint RedSource = 0x8E42, AlphaSource = 0x8E45;
    private const int Red = 0x1903;
    private const uint CardName = 0x1F01, ApiVersion = 0x1F02;

    // The drawing library can make and send the halves of a picture only together with the whole.
    private static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void> makeLevel;
    private static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void> sendRows;
    private static delegate* unmanaged<uint, uint, int, void> setParameter;

    private static int contextsOpened;

    /// <summary>Names the open window's graphics context, 0 without one. What was uploaded to another context is lost.</summary>
    public static int Context { get; private set; }

    public static bool IsReady => Context != 0;

    private static string DriverName =>
        OperatingSystem.IsWindows() ? "opengl32"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1";

    public static void Open()
    {
        Context = ++contextsOpened;
        var driver = NativeLibrary.Load(DriverName);
        makeLevel = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)
            NativeLibrary.GetExport(driver, "glTexImage2D");
        sendRows = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, nint, void>)
            NativeLibrary.GetExport(driver, "glTexSubImage2D");
        setParameter = (delegate* unmanaged<uint, uint, int, void>)NativeLibrary.GetExport(driver, "glTexParameteri");
        var describe = (delegate* unmanaged<uint, nint>)NativeLibrary.GetExport(driver, "glGetString");
        Device.Graphics = Marshal.PtrToStringUTF8(describe(CardName)) ?? "";
        Device.GraphicsApi = $"OpenGL {Marshal.PtrToStringUTF8(describe(ApiVersion))?.Split(' ')[0]}";
        Rlgl.DisableDepthTest();

        // The library remembers the blend of an earlier window and would not set it again.
        Rlgl.SetBlendMode(BlendMode.Alpha);

        // A negative x scale is how things face left, and they must still be drawn.
        Rlgl.DisableBackfaceCulling();
    }

    public static void Close() => Context = 0;

    public static void Aim(RenderTexture? target, PixelArea area)
    {
        Rlgl.EnableFramebuffer(target?.Framebuffer ?? 0);
        Rlgl.Viewport(area.X, area.Y, area.Width, area.Height);
    }

    public static void Clip(PixelArea? area)
    {
        if (area is { } inside)
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(inside.X, inside.Y, inside.Width, inside.Height);
        }
        else
        {
            Rlgl.DisableScissorTest();
        }
    }

    public static void Clear(Rgba color)
    {
        Rlgl.ClearColor(Rgba.Scale(color.R, color.A), Rgba.Scale(color.G, color.A), Rgba.Scale(color.B, color.A), color.A);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// Gives a texture room for a picture and its halves. It must know by then that it will be read by halves: many drivers would
    /// otherwise keep room for the picture alone, and copy it to a larger one at its first draw.
    /// </summary>
    /// <param name="isWhite">Keeps one byte of each pixel, which is read as all four.</param>
    public static void MakeLevels(uint texture, int width, int height, int levels, bool isWhite)
    {
        Rlgl.EnableTexture(texture);
        for (var level = 0; level < levels; level++)
        {
            var (levelWidth, levelHeight) = (Math.Max(width >> level, 1), Math.Max(height >> level, 1));
            makeLevel(
                Texture2D, level, isWhite ? OneByte : FourBytes, levelWidth, levelHeight, 0, RedGreenBlueAlpha, UnsignedByte, 0);
        }

        if (isWhite)
            ReadAsWhite(texture);
    }

    /// <summary>Has the one byte of each pixel taken for its red, green, blue and alpha.</summary>
    public static void ReadAsWhite(uint texture)
    {
        Rlgl.EnableTexture(texture);
        for (var source = RedSource; source <= AlphaSource; source++)
            setParameter(Texture2D, source, Red);
    }

    /// <summary>Fills rows of a texture that has all its levels.</summary>
    public static void SendRows(uint texture, in MipChain.Slice rows)
    {
        Rlgl.EnableTexture(texture);
        sendRows(Texture2D, rows.Level, 0, rows.FirstRow, rows.Width, rows.Rows, RedGreenBlueAlpha, UnsignedByte, rows.Pixels);
    }

    public static Rgba[] ReadPixels(RenderTexture? source)
    {
        var area = PixelArea.Whole(source);
        var pixels = new Rgba[area.Width * area.Height];
        if (IsReady)
        {
            Batcher.Shared.Flush();
            Aim(source, area);
            var read = Rlgl.ReadScreenPixels(area.Width, area.Height);
            new ReadOnlySpan<Rgba>(read, pixels.Length).CopyTo(pixels);
            Raylib.MemFree(read);
        }

        return pixels;
    }

    // Shaders answer with colours already multiplied by their alpha.
    public static void SetBlend(Blend blend)
    {
        if (blend == Blend.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }

        var (source, target, equation) = blend switch
        {
            Blend.Additive => (One, One, Add),
            Blend.Multiply => (TargetColor, OneMinusSourceAlpha, Add),
            Blend.Darkest => (One, One, Minimum),
            _ => (One, OneMinusSourceAlpha, Add),
        };
        var (sourceAlpha, targetAlpha) = blend == Blend.Normal ? (One, OneMinusSourceAlpha) : (Zero, One);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(source, target, sourceAlpha, targetAlpha, equation, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
