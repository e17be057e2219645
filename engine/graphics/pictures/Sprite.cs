namespace Tideward.Engine.Graphics;

/// <summary>
/// A part of a texture with a pivot and a size. It is measured in the pixels of the drawing it was cut from, which are
/// also the units of the interface; the texture holds <see cref="Density"/> of its own pixels for each.
/// </summary>
[AssetKind(".sprite")]
public sealed class Sprite : Asset
{
    public const float DefaultPixelsPerUnit = 40;

    /// <summary>A whole texture with the pivot in its middle.</summary>
    public Sprite(Texture texture, float pixelsPerUnit = DefaultPixelsPerUnit)
        : this(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f), pixelsPerUnit)
    {
    }

    /// <summary>A rectangle of a texture, given in its pixels from the top left.</summary>
    public Sprite(Texture texture, Rect pixels, Vector2 pivot, float pixelsPerUnit = DefaultPixelsPerUnit, float density = 1)
    {
        Texture = texture;
        Pivot = pivot;
        PixelsPerUnit = pixelsPerUnit;
        Density = density;
        Size = pixels.Size / density;
        Uv = texture.IsStandIn ? new Rect(0, 0, 1, 1) : texture.UvOf(pixels);
        Area = Rect.Between(-pivot * Size / pixelsPerUnit, (Vector2.One - pivot) * Size / pixelsPerUnit);
    }

    public Texture Texture { get; }
    public Vector2 Size { get; }

    /// <summary>From 0,0 at the bottom left to 1,1 at the top right.</summary>
    public Vector2 Pivot { get; }

    public float PixelsPerUnit { get; }
    public float Density { get; }

    /// <summary>The edges that keep their size when it is sliced: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>How far the drawing reaches beyond the thing it shows, for its shadow or glow.</summary>
    public float Padding { get; init; }

    /// <summary>What it covers around its pivot, in world units.</summary>
    public Rect Area { get; }

    public Rect Uv { get; }

    /// <summary>The texture points of what lies inside the border.</summary>
    public Rect InnerUv => Rect.Between(
        Uv.Min + Uv.Size * new Vector2(Border.X, Border.Y) / Size,
        Uv.Max - Uv.Size * new Vector2(Border.Z, Border.W) / Size);

    /// <summary>Its picture was on the screen in the last frame.</summary>
    public bool IsSeen => Texture.IsSeen;

    /// <summary>Whether drawing it would hold up no frame. If it would, it is fetched meanwhile: ask again.</summary>
    public bool IsAtHand
    {
        get
        {
            if (Gpu.IsReady && !Texture.IsReady)
                Texture.Hurry();
            return !Gpu.IsReady || Texture.IsReady;
        }
    }

    /// <summary>Traced at the first call, which decodes the texture.</summary>
    public Silhouette Silhouette => field ??= new Silhouette(this);

    /// <summary>Ends when they can be drawn without holding up a frame.</summary>
    public static Wait Prepare(IEnumerable<Sprite> sprites) => Texture.Prepare([.. sprites.Select(sprite => sprite.Texture)]);

    public static Sprite Read(AssetSource source)
    {
        var line = source.Outline.Children is [var only] ? only : throw source.Origin.Error("A sprite is one line.");
        var name = line.Get<string>("texture");
        var texture = Assets.Load<Texture>(name);
        if (texture is null)
        {
            Log.Error($"{line.Origin}: There is no Texture \"{name}\".");
            texture = Texture.StandIn();
        }

        texture.HasHalves = line.Get("halves", true);

        // A sprite that is read is about to be shown.
        texture.StartDecoding();

        var pixels = line.Get("rect", new Rect(0, 0, texture.Width, texture.Height));
        var pivot = line.Get("pivot", new Vector2(0.5f));
        return new Sprite(texture, pixels, pivot, line.Get("ppu", DefaultPixelsPerUnit), line.Get("density", 1f))
        {
            Border = line.Get("border", Vector4.Zero),
            Padding = line.Get("pad", 0f),
        };
    }
}
