namespace Tideward.Engine.Graphics;

/// <summary>How a sprite fills a size that is not its own.</summary>
public enum SpriteFit
{
    /// <summary>It keeps its own size.</summary>
    Simple,
    Stretched,

    /// <summary>Its border keeps its size and the middle is stretched.</summary>
    Sliced,
    Tiled,
}

/// <summary>Draws a sprite in its node's x-y plane, with the sprite's pivot at the node.</summary>
public class SpriteDrawer : Drawer
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>Added to the picture; its alpha is its strength.</summary>
    public Color AddedColor { get; set; }

    public SpriteFit Fit { get; set; }

    /// <summary>In world units, for every fit but <see cref="SpriteFit.Simple"/>. It stays when the sprite changes.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>By how many tiles a tiled sprite has slid down.</summary>
    public float TileOffset { get; set; }

    public override Bounds Bounds => Sprite is null ? base.Bounds : BoundsOf(AreaOf(Sprite));

    protected internal override void Draw(Batcher batcher)
    {
        if (Sprite is not { } sprite || Color.A <= 0)
            return;

        batcher.Use(sprite.Texture, Material, Values);
        var world = Node.WorldMatrix;
        switch (Fit)
        {
            case SpriteFit.Simple:
                batcher.Sprite(sprite, world, Color, AddedColor);
                break;
            case SpriteFit.Stretched:
                DrawPiece(batcher, world, AreaOf(sprite), sprite.Uv);
                break;
            case SpriteFit.Sliced:
                DrawSlices(batcher, world, sprite);
                break;
            case SpriteFit.Tiled:
                DrawTiles(batcher, world, sprite);
                break;
        }
    }

    // The four lines that cut one axis in three. Borders shrink together when the length has no room for both.
    private static Vector4 Cuts(float start, float length, float firstBorder, float lastBorder)
    {
        var shrink = firstBorder + lastBorder > length ? length / (firstBorder + lastBorder) : 1;
        return new Vector4(start, start + firstBorder * shrink, start + length - lastBorder * shrink, start + length);
    }

    private static Rect Cell(Vector4 xs, Vector4 ys, int column, int row) =>
        new(xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]);

    private Rect AreaOf(Sprite sprite) =>
        Fit == SpriteFit.Simple ? sprite.Area : new Rect(-sprite.Pivot.X * Size.X, -sprite.Pivot.Y * Size.Y, Size.X, Size.Y);

    private void DrawSlices(Batcher batcher, in Matrix4x4 world, Sprite sprite)
    {
        var area = AreaOf(sprite);
        var border = sprite.Border / sprite.PixelsPerUnit;
        var xs = Cuts(area.X, area.Width, border.X, border.Z);
        var ys = Cuts(area.Y, area.Height, border.Y, border.W);

        var (outer, inner) = (sprite.Uv, sprite.InnerUv);
        var us = new Vector4(outer.X, inner.X, inner.X + inner.Width, outer.X + outer.Width);
        var vs = new Vector4(outer.Y, inner.Y, inner.Y + inner.Height, outer.Y + outer.Height);
        for (var cell = 0; cell < 9; cell++)
            DrawPiece(batcher, world, Cell(xs, ys, cell % 3, cell / 3), Cell(us, vs, cell % 3, cell / 3));
    }

    private void DrawTiles(Batcher batcher, in Matrix4x4 world, Sprite sprite)
    {
        var area = AreaOf(sprite);
        var tile = sprite.Area;
        var uv = sprite.Uv;
        for (var y = (MathF.Floor(TileOffset) - TileOffset) * tile.Height; y < area.Height; y += tile.Height)
        {
            var cut = MathF.Max(-y / tile.Height, 0);
            for (var x = 0f; x < area.Width; x += tile.Width)
            {
                var share = Vector2.Min(Vector2.One, new((area.Width - x) / tile.Width, (area.Height - y) / tile.Height));
                var piece = new Rect(area.X + x, area.Y + MathF.Max(y, 0), tile.Width * share.X, tile.Height * (share.Y - cut));
                var part = new Rect(uv.X, uv.Y + uv.Height * cut, uv.Width * share.X, uv.Height * (share.Y - cut));
                DrawPiece(batcher, world, piece, part);
            }
        }
    }

    private void DrawPiece(Batcher batcher, in Matrix4x4 world, Rect piece, Rect uv)
    {
        if (piece.Width > 0 && piece.Height > 0)
        {
            var corner = Vector3.Transform(new Vector3(piece.X, piece.Y, 0), world);
            batcher.Quad(corner, world.X.AsVector3() * piece.Width, world.Y.AsVector3() * piece.Height, uv, Color, AddedColor);
        }
    }
}
