namespace Tideward.Media;

/// <summary>A set of sprites that a template brings along, to be found by name.</summary>
public sealed class SpriteSaver : Component
{
    public List<Sprite> spriteList = [];

    public int Count => spriteList.Count;

    public void AddSprite(Sprite sprite) => spriteList.Add(sprite);

    public Sprite GetSprite(string name) =>
        spriteList.Find(sprite => sprite.Name == name) ?? throw new KeyNotFoundException($"{Node} keeps no sprite \"{name}\".");
}
