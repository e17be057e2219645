using System.Runtime.InteropServices;

namespace Tideward.Media;

/// <summary>
/// Draws a glowing edge around a path, once, and shows the picture on the mesh beside it. Its material works in three passes: 0
/// blurs, 1 makes the edge of the sharp and the soft shape, 2 fills the shape.
/// </summary>
public sealed class WayEdgeRenderer : Component
{
    private const float PixelsPerUnit = 100;

    private static readonly ShaderName BlurSize = "_BlurSize", BlurTex = "_BlurTex", OutSize = "_OutSize";

    public float meshScale = 1;
    public Material? serviceMaterial;

    /// <summary>In pixels.</summary>
    public Vector2 size = new(256);

    public float blurSize = 1;

    /// <summary>How wide the edge is.</summary>
    public float outSize = 1;

    /// <summary>How many times smaller the blurred picture is.</summary>
    public int downsample = 4;

    /// <summary>The path. It need not be shown itself.</summary>
    [Part] private MeshDrawer targetMesh = null!;

    [Part(".")] private MeshDrawer surface = null!;

    private RenderTexture? result;

    public void Render()
    {
        Release();
        if (serviceMaterial is null)
            return;

        var (width, height, less) = ((int)size.X, (int)size.Y, Math.Max(1, downsample));
        var shape = RenderTexture.Borrow(width, height, RenderFormat.OneChannel);
        var soft = RenderTexture.Borrow(width / less, height / less, RenderFormat.OneChannel);
        var between = RenderTexture.Borrow(width / less, height / less, RenderFormat.OneChannel);
        result = new RenderTexture(width, height);

        DrawShape(shape);
        var batcher = Batcher.Shared;
        batcher.Blit(shape, soft);
        serviceMaterial.Values.Set(BlurSize, blurSize);
        batcher.Blit(soft, between, serviceMaterial, pass: 0);
        serviceMaterial.Values.Set(BlurSize, -blurSize);
        batcher.Blit(between, soft, serviceMaterial, pass: 0);
        serviceMaterial.Values.Set(BlurTex, soft);
        serviceMaterial.Values.Set(OutSize, outSize);
        batcher.Blit(shape, result, serviceMaterial, pass: 1);
        surface.OwnMaterial.MainTexture = result;
        serviceMaterial.Values.Set(BlurTex, null);

        shape.GiveBack();
        soft.GiveBack();
        between.GiveBack();
    }

    // By now the path has been made.
    protected override void OnLateStep()
    {
        if (result is null)
            Render();
    }

    protected override void OnDisable() => Release();

    private void DrawShape(RenderTexture shape)
    {
        var batcher = Batcher.Shared;
        var half = size / meshScale / (2 * PixelsPerUnit);
        batcher.Begin(shape, Matrix4x4.CreateScale(1 / half.X, 1 / half.Y, 0));
        batcher.Clear(Color.Black);
        batcher.Use(null, serviceMaterial, pass: 2);
        batcher.Triangles(
            CollectionsMarshal.AsSpan(targetMesh.Mesh.Vertices),
            CollectionsMarshal.AsSpan(targetMesh.Mesh.Indices), Matrix4x4.Identity, Rgba.White);
        batcher.Flush();
    }

    private void Release()
    {
        if (result is null)
            return;
        surface.OwnMaterial.MainTexture = null;
        result.Unload();
        result = null;
    }
}
