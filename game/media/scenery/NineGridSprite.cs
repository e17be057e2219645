namespace Tideward.Media;

/// <summary>The size and the alpha of the sliced sprite beside it, for what changes them from outside.</summary>
public sealed class NineGridSprite : Component
{
    [field: Part(".")] public SpriteDrawer SpriteRenderer { get; private set; } = null!;

    /// <summary>The size that it was written with.</summary>
    public Vector2 DefaultSize { get; private set; }

    public Vector2 Size
    {
        get => SpriteRenderer.Size;
        set => SpriteRenderer.Size = value;
    }

    public float Alpha
    {
        get => SpriteRenderer.Color.A;
        set => SpriteRenderer.Color = SpriteRenderer.Color.WithAlpha(value);
    }

    protected override void OnCreate() => DefaultSize = Size;
}
