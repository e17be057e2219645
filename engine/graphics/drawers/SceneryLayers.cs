namespace Tideward.Engine.Graphics;

/// <summary>
/// The layers of a place: each shows the sprite named after the place and the layer's node, such as "city_far". When the place
/// changes before the player's eyes, the old one stays until all pictures of the new one have arrived.
/// </summary>
public sealed class SceneryLayers(Component owner, IEnumerable<(Node Node, Action<Sprite?> Show)> layers)
{
    private readonly (Node Node, Action<Sprite?> Show)[] layers = [.. layers];
    private Sprite?[] shown = [], wanted = [];
    private Routine? change;

    public void Show(string place)
    {
        wanted = [.. layers.Select(layer => Assets.Load<Sprite>($"{place}_{layer.Node.Name}"))];
        change?.Stop();
        if (owner.Node.ActiveInTree && Array.Exists(shown, sprite => sprite is { IsSeen: true }))
            change = owner.Run(LayWhenReady(wanted));
        else
            Lay(wanted);
    }

    private IEnumerator<Wait> LayWhenReady(Sprite?[] place)
    {
        try
        {
            yield return Sprite.Prepare(place.OfType<Sprite>());
        }
        finally
        {
            // Also when its page closes meanwhile, but not when the next place is wanted already.
            if (place == wanted)
                Lay(place);
        }
    }

    private void Lay(Sprite?[] place)
    {
        shown = place;
        foreach (var (layer, sprite) in layers.Zip(place))
            layer.Show(sprite);
    }
}
