namespace Tideward.Engine.Graphics;

/// <summary>Where a sprite is not clear, as level strips from 0,0 at its bottom left to 1,1. They err on the wide side.</summary>
public sealed class Silhouette
{
    private const int Cells = 32;

    private readonly List<Rect> strips = [];

    /// <summary>A sprite whose pixels cannot be read is solid.</summary>
    internal Silhouette(Sprite sprite)
    {
        if (sprite.Texture.Thumbnail(sprite.Uv, Cells) is not { } rgba)
        {
            strips.Add(new Rect(0, 0, 1, 1));
            return;
        }

        for (var row = 0; row < Cells; row++)
            AddRow(rgba.AsSpan(row * Cells * 4, Cells * 4), Cells - 1 - row);
    }

    public IReadOnlyList<Rect> Strips => strips;

    public bool Contains(Vector2 share) => strips.Exists(strip => strip.Contains(share));

    private void AddRow(ReadOnlySpan<byte> rgba, int level)
    {
        var start = 0;
        for (var cell = 0; cell <= Cells; cell++)
        {
            if (cell < Cells && rgba[cell * 4 + 3] > 0)
                continue;
            if (cell > start)
                strips.Add(Rect.Between(new Vector2(start, level) / Cells, new Vector2(cell, level + 1) / Cells));
            start = cell + 1;
        }
    }
}
