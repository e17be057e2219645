namespace Tideward.Features.Chapters;

/// <summary>A stage's picture: a strip of the biome of that name, or else the sprite.</summary>
public sealed class StagePicture : Component
{
    [Part] private Node layers = null!;
    [Part] private RawImageLoader sprite = null!;

    public string AssetName
    {
        set
        {
            layers.Active = Game.HasResource($"{value}_sky");
            sprite.AssetName = layers.Active ? "" : value;
            foreach (var layer in layers.Active ? layers.GetAllBelow<SpriteDrawer>() : [])
                layer.Sprite = Assets.Load<Sprite>($"{value}_{layer.Node.Name}");
        }
    }
}
