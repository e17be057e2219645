namespace Tideward.Media;

/// <summary>
/// Gives the mesh beside it the shape of an uneven sheet in the colours of a picture. Its triangles share no corner, as
/// <see cref="LowOcean"/> needs it.
/// </summary>
public sealed class OceanSheet : Component
{
    /// <summary>How far an inner corner strays from its place, as a share of a cell.</summary>
    private const float Unevenness = 0.35f;

    public Vector2 size = new(10, 4);
    public int columns = 24, rows = 5;
    public Sprite? picture;

    /// <summary>What the sheet shows of the picture, in shares of it from the bottom left.</summary>
    public Rect part = new(0, 0, 1, 1);

    [Part(".")] private MeshDrawer surface = null!;

    // The neighbours that change the mesh do so when they start.
    protected override void OnCreate()
    {
        if (picture is not null)
            surface.OwnMaterial.MainTexture = picture.Texture;
        var mesh = surface.Mesh = new Mesh();
        for (var cell = 0; cell < columns * rows; cell++)
        {
            var (x, y) = (cell % columns, cell / columns);
            foreach (var (right, up) in (ReadOnlySpan<(int, int)>)[(0, 0), (0, 1), (1, 1), (0, 0), (1, 1), (1, 0)])
            {
                mesh.Indices.Add(mesh.Vertices.Count);
                mesh.Vertices.Add(Corner(x + right, y + up));
            }
        }
    }

    private Vertex Corner(int x, int y)
    {
        // The same corner strays alike in each of its triangles, and in every battle.
        var stray = new Vector2(MathF.Sin(x * 12.9f + y * 78.2f), MathF.Sin(x * 39.3f + y * 11.1f)) * Unevenness;
        var place = (new Vector2(x, y) + stray) / new Vector2(columns, rows);
        var colour = part.Min + Vector2.Clamp(place, Vector2.Zero, Vector2.One) * part.Size;
        var uv = picture?.Uv ?? new Rect(0, 0, 1, 1);
        return new Vertex(new Vector3((place - new Vector2(0.5f)) * size, 0), uv.Min + colour * uv.Size, Rgba.White);
    }
}
