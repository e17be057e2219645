namespace Tideward.UI;

/// <summary>
/// The land of a chart, put together from tiles around the middle of its box. The sea is whatever lies behind it.
/// </summary>
public sealed class ChartTerrain : Graphic
{
    private const int OpenSea = 0;
    private const int Inland = 15;
    private const int WavesEvery = 4;

    /// <summary>A tile's outermost pixels blend with its neighbours in the atlas, and would show as seams.</summary>
    private const float UvMargin = 0.012f;

    private static readonly Dictionary<char, string> Grounds = new()
    {
        ['#'] = "salt",
        ['s'] = "swamp",
        ['c'] = "city",
        ['h'] = "highland",
        ['d'] = "desert",
        ['a'] = "ash",
        ['m'] = "mirror",
        ['b'] = "seabed",
    };

    /// <summary>The corners of the tiles, from the top: a dot for water, a letter of <see cref="Grounds"/> for land.</summary>
    public string[] rows = [];

    public float tileSize = 80;

    private Sprite? sea;

    protected override Texture? MainTexture => (sea ??= TileOf("salt", OpenSea)).Texture;

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var y = 0; y < rows.Length - 1; y++)
        {
            for (var x = 0; x < rows[y].Length - 1; x++)
            {
                var corner = rect.Center + new Vector2(x - (rows[y].Length - 1) / 2f, (rows.Length - 1) / 2f - y - 1) * tileSize;
                var variety = (x * 7 + y * y * 5 + x * y) % 11;
                AddTile(mesh, corner, [rows[y][x], rows[y][x + 1], rows[y + 1][x + 1], rows[y + 1][x]], variety);
            }
        }
    }

    private static Sprite TileOf(string ground, int landCorners) => Game.Load<Sprite>($"tile_{ground}_{landCorners:00}")!;

    private void AddTile(UIMesh mesh, Vector2 lowerLeft, char[] corners, int variety)
    {
        var land = corners.Select((corner, place) => Grounds.ContainsKey(corner) ? 1 << place : 0).Sum();
        if (land == OpenSea && variety % WavesEvery != 0)
            return;

        var whole = TileOf(Grounds[corners.FirstOrDefault(Grounds.ContainsKey, '#')], land).Uv;
        var min = whole.Min + whole.Size * UvMargin;
        var max = whole.Max - whole.Size * UvMargin;

        // The marks on plain tiles are mirrored at random, so that they form no pattern.
        if (land is OpenSea or Inland && (variety & 1) != 0)
            (min.X, max.X) = (max.X, min.X);
        if (land is Inland && (variety & 2) != 0)
            (min.Y, max.Y) = (max.Y, min.Y);
        var uv = new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        mesh.AddQuad(new Rect(lowerLeft.X, lowerLeft.Y, tileSize, tileSize), uv, Color);
    }
}
