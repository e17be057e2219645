using System.Runtime.CompilerServices;

namespace Tideward.Engine.Graphics;

/// <summary>
/// Gathers quads in world space and sends them to the graphics card in one draw for each run of the same texture and
/// material. Shader values are read when the runs are sent: call <see cref="Flush"/> before changing one between two draws.
/// </summary>
public sealed class Batcher
{
    // A buffer is filled again only when the card has long finished with it, so that filling never waits.
    private const int BufferCount = 8;

    private readonly Vertex[] vertices = new Vertex[QuadBuffer.Capacity * 4];
    private readonly QuadBuffer[] buffers = [.. Enumerable.Range(0, BufferCount).Select(_ => new QuadBuffer())];
    private readonly List<Run> runs = [];
    private int nextBuffer;
    private int flushes;
    private int quads;
    private int runStart;
    private Texture texture = Texture.White;
    private Material material = Material.Default;
    private ShaderValues? values;
    private int pass;
    private PixelArea? clip;
    private Matrix4x4 viewProjection = Matrix4x4.Identity;

    private Batcher()
    {
    }

    public static Batcher Shared { get; } = new();

    /// <summary>The camera that is being drawn, for things that turn to face it.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>The texture that is drawn into; null is the window.</summary>
    public RenderTexture? Target { get; private set; }

    public PixelArea Viewport { get; private set; }

    /// <summary>Running totals since the program started; take differences.</summary>
    public (long Draws, long Quads) Sent { get; private set; }

    /// <summary>Keeps what follows inside a part of the target.</summary>
    public PixelArea? Clip
    {
        get => clip;
        set
        {
            EndRun();
            clip = value;
        }
    }

    /// <summary>Fades what follows, for drawers that know nothing of being faded.</summary>
    internal float Opacity
    {
        get;
        set
        {
            EndRun();
            field = value;
        }
    } = 1;

    /// <summary>Sends what is waiting and turns to another target and view.</summary>
    public void Begin(RenderTexture? target, in Matrix4x4 viewProjection, PixelArea? viewport = null)
    {
        Flush();
        Target = target;
        Viewport = viewport ?? PixelArea.Whole(target);
        this.viewProjection = viewProjection;
        clip = null;
    }

    public void Clear(Color color)
    {
        Flush();

        // A driver without a card clears a part by drawing over it, for which it has to load its compiler.
        var isWhole = Viewport == PixelArea.Whole(Target);
        if (Gpu.IsReady && (isWhole || !Rendering.LeavesOutDrawing))
        {
            Gpu.Aim(Target, Viewport);
            Gpu.Clip(isWhole ? null : Viewport);
            Gpu.Clear(color);
        }
    }

    /// <summary>Chooses the look of the quads that follow. Without a texture they take the material's, or white.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Use(Texture? texture, Material? material = null, ShaderValues? values = null, int pass = 0)
    {
        material ??= Material.Default;
        texture ??= material.MainTexture ?? Texture.White;
        if (texture != this.texture || material != this.material || values != this.values || pass != this.pass)
            Switch(texture, material, values, pass);
    }

    /// <summary>Room for up to 4096 quads that the caller fills at once: four vertices each, going round the quad.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Span<Vertex> Quads(int count)
    {
        if (quads + count > QuadBuffer.Capacity)
            Flush();

        var room = vertices.AsSpan(quads * 4, count * 4);
        quads += count;
        return room;
    }

    /// <summary>Adds triangles, three indices each, moved into the world by a matrix and tinted.</summary>
    public void Triangles(ReadOnlySpan<Vertex> corners, ReadOnlySpan<int> indices, in Matrix4x4 world, Rgba tint)
    {
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var quad = Quads(1);
            for (var corner = 0; corner < 3; corner++)
            {
                quad[corner] = corners[indices[i + corner]];
                quad[corner].Position = Vector3.Transform(quad[corner].Position, world);
                quad[corner].Tint *= tint;
            }

            quad[3] = quad[2];
        }
    }

    /// <summary>Adds a parallelogram from its bottom left corner and its two sides.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Quad(Vector3 corner, Vector3 across, Vector3 up, in Rect uv, Rgba tint, Rgba added = default)
    {
        var right = uv.X + uv.Width;
        var top = uv.Y + uv.Height;
        var quad = Quads(1);
        Put(ref quad[0], corner, uv.X, uv.Y, tint, added);
        Put(ref quad[1], corner + up, uv.X, top, tint, added);
        Put(ref quad[2], corner + up + across, right, top, tint, added);
        Put(ref quad[3], corner + across, right, uv.Y, tint, added);
    }

    /// <summary>Adds a sprite at its own size with its pivot at a point, in the look chosen by <see cref="Use"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Sprite(Sprite sprite, Vector3 pivot, Vector3 xAxis, Vector3 yAxis, Rgba tint, Rgba added = default)
    {
        var area = sprite.Area;
        Quad(pivot + xAxis * area.X + yAxis * area.Y, xAxis * area.Width, yAxis * area.Height, sprite.Uv, tint, added);
    }

    /// <summary>Adds a sprite placed by a matrix, in the look chosen by <see cref="Use"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Sprite(Sprite sprite, in Matrix4x4 world, Rgba tint, Rgba added = default) =>
        Sprite(sprite, world.Translation, world.X.AsVector3(), world.Y.AsVector3(), tint, added);

    /// <summary>
    /// Covers a render texture (or the window) with a picture, plain or through a material. The batcher's own target
    /// and view are the same afterwards.
    /// </summary>
    /// <param name="inPlace">Only the same area of the picture is shown there, not all of it.</param>
    public void Blit(
        Texture source, RenderTexture? target, Material? material = null, int pass = 0, PixelArea? area = null, bool inPlace = false)
    {
        var oldTarget = Target;
        var oldView = viewProjection;
        var oldViewport = Viewport;
        Begin(target, Matrix4x4.Identity, area);
        Use(source, material ?? Material.Opaque, null, pass);
        var (size, part) = (new Vector2(source.Width, source.Height), Viewport);
        var uv = inPlace
            ? new Rect(part.X / size.X, part.Y / size.Y, part.Width / size.X, part.Height / size.Y)
            : new Rect(0, 0, 1, 1);
        Quad(new(-1, -1, 0), new(2, 0, 0), new(0, 2, 0), uv, Rgba.White);
        Begin(oldTarget, oldView, oldViewport);
    }

    public void Flush()
    {
        EndRun();
        if (quads > 0 && Gpu.IsReady)
            Send();

        Sent = (Sent.Draws + runs.Count, Sent.Quads + quads);
        runs.Clear();
        quads = 0;
        runStart = 0;
        flushes++;
    }

    /// <summary>What was added from here on can still be taken back.</summary>
    internal (int Runs, int Quads, int Flushes) Mark()
    {
        EndRun();
        return (runs.Count, quads, flushes);
    }

    /// <summary>
    /// Removes what was added since a mark, and says whether it can be drawn without holding up the frame. Missing pictures are
    /// requested. A batch that was full in the meantime has already been drawn, and then nothing is removed.
    /// </summary>
    internal bool TakeBack((int Runs, int Quads, int Flushes) mark)
    {
        EndRun();
        if (mark.Flushes != flushes)
            return true;

        var lacksNothing = true;
        for (var i = mark.Runs; i < runs.Count; i++)
        {
            if (runs[i].Texture.IsReady)
                continue;
            lacksNothing = false;
            Rendering.Lack(runs[i].Texture);
        }

        runs.RemoveRange(mark.Runs, runs.Count - mark.Runs);
        quads = runStart = mark.Quads;
        return lacksNothing || !Rendering.IsWatched || Target is not null;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Put(ref Vertex vertex, Vector3 position, float u, float v, Rgba tint, Rgba added)
    {
        vertex.Position = position;
        vertex.Uv.X = u;
        vertex.Uv.Y = v;
        vertex.Tint = tint;
        vertex.Added = added;
    }

    private void Switch(Texture texture, Material material, ShaderValues? values, int pass)
    {
        EndRun();
        this.texture = texture;
        this.material = material;
        this.values = values;
        this.pass = pass;
    }

    private void EndRun()
    {
        if (quads > runStart)
        {
            if (Opacity < 1)
            {
                foreach (ref var vertex in vertices.AsSpan((runStart * 4)..(quads * 4)))
                    vertex.Tint *= Color.White.WithAlpha(Opacity);
            }

            runs.Add(new Run(texture, material, values, pass, clip, runStart, quads));
            runStart = quads;
        }
    }

    private void Send()
    {
        // A new scene shows many pictures for the first time; the later ones are decoded while the first go to the card.
        foreach (var run in runs)
            run.Texture.StartDecoding();

        var buffer = buffers[nextBuffer];
        nextBuffer = (nextBuffer + 1) % BufferCount;
        buffer.Fill(vertices.AsSpan(0, quads * 4));
        Gpu.Aim(Target, Viewport);

        ShaderProgram? program = null;
        Run before = default;
        foreach (var run in runs)
        {
            if (Rendering.Covers > 0 && Target is null && !run.Texture.IsReady)
            {
                Rendering.Lack(run.Texture);
                continue;
            }

            var isFirst = program is null;
            if (program is null || run.Material != before.Material || run.Values != before.Values || run.Pass != before.Pass)
            {
                Gpu.SetBlend(run.Material.Blend);
                program = run.Material.Shader.ProgramFor(run.Material, run.Values, run.Pass);
                program.Apply(viewProjection, run.Material, run.Values);
            }

            if (isFirst || run.Clip != before.Clip)
                Gpu.Clip(run.Clip);

            program.ApplyMainTexture(run.Texture);
            if (!Rendering.LeavesOutDrawing)
                buffer.Draw(run.FirstQuad, run.EndQuad - run.FirstQuad);
            before = run;
        }
    }

    private readonly record struct Run(
        Texture Texture, Material Material, ShaderValues? Values, int Pass, PixelArea? Clip, int FirstQuad, int EndQuad);
}
