namespace Tideward.UI;

/// <summary>
/// The land of a chart around the middle of its box, in the colours of one ground. The sea around it ends in the colour of the
/// chart.
/// </summary>
public sealed class ChartTerrain : Graphic
{
    /// <summary>Channels one cell wide stay open, and what stands near a shore stays dry.</summary>
    private const float LeastReach = -0.32f, MostReach = 0.45f;

    /// <summary>An island of three cells still has bays.</summary>
    private const float Unrest = 2.3f;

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

    /// <summary>The cells from the top: a dot for water, a letter of <see cref="Grounds"/> for land.</summary>
    public string[] rows = [];

    public float tileSize = 80;

    private Texture? shore;

    protected override Texture? MainTexture => shore;

    protected override void OnCreate()
    {
        base.OnCreate();
        var land = rows.SelectMany(row => row).FirstOrDefault(Grounds.ContainsKey, '#');
        Material = Game.Load<Material>($"coast_{Grounds[land]}");
        if (rows.Length > 0)
            shore = new Coast(IsLand, _ => (LeastReach, MostReach), land, Unrest).Survey(rows.Max(row => row.Length), rows.Length);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        shore?.Unload();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (shore is null)
            return;
        var size = new Vector2(rows.Max(row => row.Length), rows.Length) * tileSize;
        mesh.AddQuad(new Rect(rect.Center.X - size.X / 2, rect.Center.Y - size.Y / 2, size.X, size.Y), new Rect(0, 0, 1, 1), Color);
    }

    private bool IsLand(int column, int row) =>
        row >= 0 && row < rows.Length && column >= 0 && column < rows[row].Length && Grounds.ContainsKey(rows[row][column]);
}
