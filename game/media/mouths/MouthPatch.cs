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
            (image.Sprite, image.Color, image.Hittable) = (sprite, color * graphic.Color * graphic.Tint, false);
            image.Box.Dock = Dock.Center;
            var picture = PictureOf(graphic);
            image.Box.At = picture.Min + centre * picture.Size - graphic.Box.Rect.Center;
            image.Box.Size = size * picture.Size;
        }
        else if (portrait.Get<SpriteDrawer>() is { Sprite.Area: var picture } under)
        {
            var drawer = node.GetOrAdd<SpriteDrawer>();
            (drawer.Sprite, drawer.Color, drawer.Fit) = (sprite, color * under.Color, SpriteFit.Stretched);
            (drawer.SortingLayer, drawer.Order, drawer.Size) = (under.SortingLayer, under.Order + 1, size * picture.Size);
            node.LocalPosition = new Vector3(picture.Min + centre * picture.Size, 0);
        }
    }

    public void Hide() => node?.Active = false;

    /// <summary>A picture that keeps its aspect fills less than its box.</summary>
    private static Rect PictureOf(Graphic graphic)
    {
        var (min, max) = (Vector2.PositiveInfinity, Vector2.NegativeInfinity);
        foreach (var vertex in graphic.Mesh.Vertices)
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        return min.X < max.X ? Rect.Between(min, max) : default;
    }
}
