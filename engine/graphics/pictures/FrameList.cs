namespace Tideward.Engine.Graphics;

/// <summary>
/// Sprites that are shown one after the other. Content writes <c>fx_spark</c> for fx_spark_0, fx_spark_1 and so on,
/// or names the sprites themselves.
/// </summary>
public readonly struct FrameList(params Sprite[] sprites)
{
    public int Count => sprites?.Length ?? 0;

    public Sprite this[int index] => sprites[index];

    public static FrameList Read(OutlineValue value)
    {
        List<Sprite> numbered = [];
        while (Assets.Load<Sprite>($"{value.Text}_{numbered.Count}") is { } next)
            numbered.Add(next);
        return new FrameList(numbered.Count > 0 ? [.. numbered] : value.As<Sprite[]>());
    }
}
