using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>
/// A picture for the graphics card, from a file or from pixels. It goes to the card when it is first drawn, so headless
/// it is little more than its size.
/// </summary>
[AssetKind(".png")]
public unsafe class Texture : Asset
{
    // Reading one mipmap costs half of blending two, and leaning to the larger one keeps outlines crisp.
    private const float Sharpness = -0.35f;

    private const int FramesOfAMinute = 60 * Clock.FramesOfASecond;
    private const long MostBytesKept = 192 << 20, FewestBytesKept = 1 << 20;

    /// <summary>How much is sent to the card in one frame ahead of its first draw.</summary>
    private const long BytesPerFrame = 8 << 20;

    /// <summary>How long that may take. A slow card gets less.</summary>
    private static readonly TimeSpan TimePerFrame = TimeSpan.FromMilliseconds(5);

    private static readonly Queue<Texture> Expected = new();

    /// <summary>Those of the expected ones that are needed now. They go first.</summary>
    private static readonly Queue<Texture> Needed = new();
    private static long expectedEver, takenEver;

    /// <summary>Those on the card that can be had from their files again.</summary>
    private static readonly HashSet<Texture> Kept = [];

    private readonly bool isFromFile;

    /// <summary>
    /// Kept until it is first decoded, which never happens without a window. After that it is read again when needed.
    /// </summary>
    private byte[]? file;

    // Both hold their rows from the bottom up, with colours multiplied by alpha.
    private byte[]? pixels;
    private Task<MipChain>? decoding;

    private IEnumerator<MipChain.Slice>? sending;
    private int receivingContext;

    private (int First, int End) changedRows;
    private uint id;
    private int context;

    /// <summary>The frame in which it was last drawn, or asked for.</summary>
    private int lastUse;
    private int lastDrawn;

    static Texture() => World.Resetting += ForgetRun;

    /// <summary>A clear texture, to be filled by <see cref="SetPixels"/>.</summary>
    public Texture(int width, int height)
    {
        Width = Math.Max(width, 1);
        Height = Math.Max(height, 1);
    }

    private Texture(int width, int height, byte[]? file)
        : this(width, height) => (this.file, isFromFile) = (file, true);

    /// <summary>A picture went to the card; one that had been there before, that many frames after its last draw.</summary>
    public static event Action<Texture, int?>? Sent;

    /// <summary>Raised when a frame that the player sees has to wait for a picture.</summary>
    public static event Action<Texture>? Awaited;

    /// <summary>
    /// Raised before (true) and after the card makes room for a picture. Without a card, its driver clears as much main memory
    /// meanwhile, which can take longer than all else in a frame.
    /// </summary>
    public static event Action<bool>? TakingRoom;

    public static Texture White { get; } = Plain(Rgba.White);

    public int Width { get; }
    public int Height { get; }

    /// <summary>Whether it blends between its pixels. Like the next, set it before the first draw.</summary>
    public bool Smooth { get; set; } = true;

    /// <summary>Whether texture points beyond 0 to 1 start over, or hold the edge.</summary>
    public bool Repeats { get; set; }

    /// <summary>
    /// Whether it keeps its halves, for when it is shown smaller. They take a quarter of its room, and one that always fills the
    /// window never needs them.
    /// </summary>
    public bool HasHalves { get; set; } = true;

    /// <summary>A running total of what went to the card from files; take differences.</summary>
    internal static long BytesSent { get; private set; }

    /// <summary>Pictures are on their way to the card.</summary>
    public static bool IsSending => takenEver < expectedEver;

    /// <summary>Ends when all the pictures that are expected now are on the card; at once when nothing is drawn.</summary>
    public static Wait Sending
    {
        get
        {
            var last = expectedEver;
            return Wait.Until(() => takenEver >= last);
        }
    }

    /// <summary>
    /// How many bytes of pictures stay cached on the card while nothing shows them. A game often returns to the scene before.
    /// </summary>
    internal static long BytesKept { get; set; } = MostBytesKept;

    internal bool IsStandIn { get; private init; }

    /// <summary>Its first draw will cost no more than any other.</summary>
    internal bool IsReady => !isFromFile || context == Gpu.Context;

    /// <summary>It was drawn in the last frame.</summary>
    internal bool IsSeen => lastDrawn > 0 && lastDrawn >= Clock.Frame - 1;

    /// <summary>With its halves it takes a third more than the picture alone.</summary>
    private long BytesOnCard => IsOnCard ? Width * Height * (IsWhite ? 1L : 4L) * (HasHalves ? 4 : 3) / 3 : 0;

    private bool IsOnCard => Gpu.IsReady && context == Gpu.Context;

    /// <summary>One byte is kept of each pixel, and read as its red, green, blue and alpha.</summary>
    private protected bool IsWhite { get; set; }

    private protected virtual InternalFormat Format => IsWhite ? InternalFormat.R8 : InternalFormat.Rgba8;

    private protected uint Id
    {
        get
        {
            if (context != Gpu.Context)
            {
                if (isFromFile && Rendering.IsWatched)
                    Awaited?.Invoke(this);
                Upload();
            }

            return id;
        }
    }

    public static Texture Read(AssetSource source)
    {
        var file = source.ReadBytes();
        if (PictureFile.SizeOf(file) is var (width, height))
            return new Texture(width, height, Gpu.IsReady ? file : null);

        Log.Error($"{source.Origin}: This is no PNG picture.");
        return StandIn();
    }

    /// <summary>The texture points of a rectangle given in pixels from the top left.</summary>
    public Rect UvOf(Rect area) => new(area.X / Width, 1 - area.YMax / Height, area.Width / Width, area.Height / Height);

    /// <summary>Writes a rectangle given from the top left: rows from the top down, bytes R G B A with plain alpha.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        var source = MemoryMarshal.Cast<byte, Rgba>(rgba);
        var target = MemoryMarshal.Cast<byte, Rgba>((pixels ??= new byte[Width * Height * 4]).AsSpan());
        for (var row = 0; row < height; row++)
        {
            var line = target.Slice((Height - 1 - y - row) * Width, Width).Slice(x, width);
            for (var column = 0; column < width; column++)
            {
                var pixel = source[row * width + column];
                line[column] = pixel * new Rgba(pixel.A, pixel.A, pixel.A, 255);
            }
        }

        var (first, end) = (Height - y - height, Height - y);
        changedRows = changedRows.End == 0 ? (first, end) : (Math.Min(first, changedRows.First), Math.Max(end, changedRows.End));
    }

    public override void Unload()
    {
        if (IsOnCard)
            Gpu.Gl.DeleteTexture(id);

        context = 0;
        Kept.Remove(this);
    }

    internal byte[]? Thumbnail(Rect uv, int side) => isFromFile ? PictureFile.Thumbnail(ReadFile(), uv, side) : null;

    /// <summary>For a machine that runs out of memory. Once it has recovered, it keeps twice as much each minute.</summary>
    internal static void KeepFewer()
    {
        BytesKept = Math.Max(BytesKept / 2, FewestBytesKept);
        MakeRoom();
    }

    /// <summary>
    /// Sends decoded pictures to the card ahead of their first draw, a few rows at a time: a new page shows dozens at once, and
    /// one alone can be more than a frame has time for.
    /// </summary>
    internal static void UploadNext()
    {
        // Not only when others come: a crowded minute would otherwise lie on the card throughout the quiet ones after it.
        if (Clock.Frame % Clock.FramesOfASecond == 0)
        {
            if (Clock.Frame % FramesOfAMinute == 0 && !App.IsMemoryShort && BytesKept < MostBytesKept)
                BytesKept = Math.Min(2 * BytesKept, MostBytesKept);

            MakeRoom();
            RenderTexture.UnloadSpares(unusedFrames: Clock.FramesOfASecond);
        }

        var started = Stopwatch.GetTimestamp();
        var last = BytesSent + BytesPerFrame;
        while (BytesSent < last && (IsNextDecoded(Needed) ? Needed : IsNextDecoded(Expected) ? Expected : null) is { } queue)
        {
            if (!App.IsRepeatable && Stopwatch.GetElapsedTime(started) > TimePerFrame)
                return;
            if (queue.Peek() is { decoding.Result: var picture } next && !next.UploadSlice(picture))
                continue;
            queue.Dequeue();
            takenEver += queue == Expected ? 1 : 0;
        }

        static bool IsNextDecoded(Queue<Texture> queue) =>
            queue.TryPeek(out var next) && next.decoding?.IsCompleted != false;
    }

    /// <summary>
    /// Decodes them and sends them to the card, a few each frame. Ends when drawing them causes no pause. While that is awaited,
    /// they go before all others.
    /// </summary>
    internal static Wait Prepare(Texture[] pictures)
    {
        foreach (var picture in pictures)
        {
            picture.StartDecoding();
            picture.lastUse = Clock.Frame;
        }

        return Wait.Until(AreReady);

        // A picture can be unloaded before it was ever shown, and then has to be requested again.
        bool AreReady()
        {
            foreach (var picture in pictures)
                picture.Hurry();
            return Array.TrueForAll(pictures, picture => picture.IsReady);
        }
    }

    /// <summary>Shown in place of a picture that cannot be loaded.</summary>
    internal static Texture StandIn()
    {
        const int Side = 64;
        var texture = new Texture(Side, Side) { IsStandIn = true, pixels = new byte[Side * Side * 4] };
        PictureFile.Chequer(texture.pixels, Side);
        return texture;
    }

    /// <summary>The slow half of the first draw, begun on another thread if it is still to do.</summary>
    internal void StartDecoding()
    {
        if (!isFromFile || context == Gpu.Context || decoding is not null)
            return;
        decoding = App.IsRepeatable ? Task.FromResult(Decode()) : Task.Run(Decode);
        Expected.Enqueue(this);
        expectedEver++;
    }

    /// <summary>Puts it before those that are only expected.</summary>
    internal void Hurry()
    {
        StartDecoding();
        if (!IsReady && !Needed.Contains(this))
            Needed.Enqueue(this);
    }

    internal void Bind(int slot)
    {
        Gpu.Gl.ActiveTexture(TextureUnit.Texture0 + slot);
        if (changedRows.End > 0 && context == Gpu.Context)
            UploadChangedRows();

        Gpu.Gl.BindTexture(TextureTarget.Texture2D, Id);
        lastDrawn = lastUse = Clock.Frame;
    }

    /// <summary>Fills a part of a texture on the card, counted from the bottom left.</summary>
    private protected static void Send(
        uint id, int level, int x, int y, int width, int height, PixelFormat format, void* rows)
    {
        Gpu.Gl.BindTexture(TextureTarget.Texture2D, id);
        Gpu.Gl.TexSubImage2D(
            TextureTarget.Texture2D, level, x, y, (uint)width, (uint)height, format, PixelType.UnsignedByte, rows);
    }

    private static Texture Plain(Rgba color) => new(1, 1) { pixels = [color.R, color.G, color.B, color.A] };

    /// <summary>The next run reads its pictures anew. These would lie beside them for a minute, and take as much room again.</summary>
    private static void ForgetRun()
    {
        foreach (var texture in Kept.ToArray())
            texture.Unload();
        RenderTexture.UnloadSpares(unusedFrames: -1);
    }

    /// <summary>
    /// Unloads pictures that nothing retains and that were not drawn in the last minute: sooner the larger they are, and the longer
    /// ago that was.
    /// </summary>
    private static void MakeRoom()
    {
        var room = BytesKept;
        foreach (var texture in Kept)
            room -= texture.BytesOnCard;
        while (room < 0 && LeastMissed() is { } texture)
        {
            room += texture.BytesOnCard;
            texture.Unload();
        }

        static Texture? LeastMissed()
        {
            var (found, most) = ((Texture?)null, 0L);
            foreach (var texture in Kept)
            {
                var unused = Clock.Frame - texture.lastUse;
                if (texture.References == 0 && unused > FramesOfAMinute && unused * texture.BytesOnCard > most)
                    (found, most) = (texture, unused * texture.BytesOnCard);
            }

            return found;
        }
    }

    /// <summary>Empty when the file is damaged, or has disappeared, as after an update. Both show as a damaged picture.</summary>
    private byte[] ReadFile()
    {
        try
        {
            return file ?? Source!.ReadBytes();
        }
        catch (Exception fault) when (fault is IOException or ContentException)
        {
            return [];
        }
    }

    private MipChain Decode()
    {
        var bytes = ReadFile();
        file = null;
        return PictureFile.Decode(bytes, Width, Height, HasHalves, Source?.Path ?? Name);
    }

    private void Upload()
    {
        StartDecoding();
        if (decoding is { Result: var picture })
        {
            while (!UploadSlice(picture))
                continue;
        }
        else
        {
            fixed (byte* first = pixels)
            {
                Create(first, levels: 1);
            }

            context = Gpu.Context;
        }

        changedRows = default;
    }

    /// <summary>Sends the next rows of a decoded picture. True when it has come whole.</summary>
    private bool UploadSlice(MipChain picture)
    {
        if (sending is null || receivingContext != Gpu.Context)
        {
            IsWhite = picture.IsWhite;
            Create(null, picture.Levels);
            (sending, receivingContext) = (picture.Slices().GetEnumerator(), Gpu.Context);
        }

        if (sending.MoveNext())
        {
            var rows = sending.Current;
            Send(id, rows.Level, 0, rows.FirstRow, rows.Width, rows.Rows, PixelFormat.Rgba, (void*)rows.Pixels);
            BytesSent += rows.Bytes;
            return false;
        }

        picture.Dispose();
        (decoding, sending) = (null, null);
        context = Gpu.Context;
        lastUse = Clock.Frame;
        Kept.Add(this);
        Sent?.Invoke(this, lastDrawn > 0 ? Clock.Frame - lastDrawn : null);
        return true;
    }

    /// <summary>Makes room on the card for the picture and its halves.</summary>
    private void Create(byte* rows, int levels)
    {
        TakingRoom?.Invoke(true);
        var gl = Gpu.Gl;
        id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);

        // The card must know by now that it will read the halves, too: many drivers would otherwise keep room for the picture alone,
        // and copy it to a larger one at its first draw.
        var hasHalves = levels > 1;
        var nearOne = Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest;
        Set(TextureParameterName.TextureMagFilter, (int)nearOne);
        Set(TextureParameterName.TextureMinFilter, (int)(Smooth && hasHalves ? TextureMinFilter.LinearMipmapNearest : nearOne));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, hasHalves ? Sharpness : 0);
        var wrap = (int)(Repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
        for (var level = 0; level < levels; level++)
        {
            gl.TexImage2D(
                TextureTarget.Texture2D, level, Format, (uint)Math.Max(Width >> level, 1), (uint)Math.Max(Height >> level, 1), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        }

        if (Format == InternalFormat.R8)
        {
            Set(TextureParameterName.TextureSwizzleG, (int)GLEnum.Red);
            Set(TextureParameterName.TextureSwizzleB, (int)GLEnum.Red);
            Set(TextureParameterName.TextureSwizzleA, (int)(IsWhite ? GLEnum.Red : GLEnum.One));
        }

        TakingRoom?.Invoke(false);

        void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);
    }

    private void UploadChangedRows()
    {
        var (first, end) = changedRows;
        fixed (byte* rows = &pixels![first * Width * 4])
        {
            Send(id, 0, 0, first, Width, end - first, PixelFormat.Rgba, rows);
        }

        changedRows = default;
    }
}
