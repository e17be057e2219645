namespace Tideward.Media;

/// <summary>
/// A small picture laid over a portrait, in the portrait's own colour. Its node is made when it is first shown.
/// </summary>
internal sealed class MouthPatch(Node portrait)
{
    private Node? node;

    /// <summary>Centre and size are shares of the portrait. Without a sprite it hides.</summary>
    public void Show(Sprite? sprite, Color color, Vector2 centre, Vector2 size, float degrees)
    {
        if (sprite is null)
        {
            Hide();
            return;
        }

        node ??= new Node("Mouth", portrait) { Layer = portrait.Layer };
        node.Active = true;
        node.LocalAngles = new Vector3(0, 0, degrees);
        if (portrait.Get<Graphic>() is { } graphic)
        {
            var image = node.GetOrAdd<Image>();
            image.Sprite = sprite;
            image.Color = color * graphic.Color * graphic.Tint;
            image.Hittable = false;
            image.Box.Dock = Dock.Center;
            var picture = PictureOf(graphic);
            image.Box.At = picture.Min + centre * picture.Size - graphic.Box.Rect.Center;
            image.Box.Size = size * picture.Size;
        }
        else if (portrait.Get<SpriteDrawer>() is { Sprite.Area: var picture } under)
        {
            var drawer = node.GetOrAdd<SpriteDrawer>();
            drawer.Sprite = sprite;
            drawer.Color = color * under.Color;
            drawer.Fit = SpriteFit.Stretched;
            drawer.SortingLayer = under.SortingLayer;
            drawer.Order = under.Order + 1;
            drawer.Size = size * picture.Size;
            node.LocalPosition = new Vector3(picture.Min + centre * picture.Size, 0);
        }
    }

    public void Hide() => node?.Active = false;

    /// <summary>A picture that keeps its aspect fills less than its box.</summary>
    private static Rect PictureOf(Graphic graphic)
    {
        var min = Vector2.PositiveInfinity;
        var max = Vector2.NegativeInfinity;
        foreach (var vertex in graphic.Mesh.Vertices)
        {
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
        }

        return min.X < max.X ? Rect.Between(min, max) : default;
    }
}
