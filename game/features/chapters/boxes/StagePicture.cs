namespace Tideward.Features.Chapters;

/// <summary>A stage's picture: a strip of the biome of that name, or else the sprite, and the monsters to be met there.</summary>
public sealed class StagePicture : Component
{
    [Part] private Node layers = null!, monsters = null!;
    [Part] private RawImageLoader sprite = null!;

    private SceneryLayers? scenery;

    public string AssetName
    {
        set
        {
            layers.Active = Game.HasResource($"{value}_sky");
            sprite.AssetName = layers.Active ? "" : value;
            if (layers.Active)
                (scenery ??= Gather()).Show(value);
        }
    }

    public void ShowMonsters(StageData? stage)
    {
        var met = EnemyPreviewUI.MonstersOf(DatasManager.TryGet1<BattleData>(stage?.BattleID.FirstOrDefault() ?? 0));
        foreach (var (place, preview) in monsters.GetAllBelow<EnemyPreviewUI>(includeInactive: true).Index())
            preview.Fill(met.ElementAtOrDefault(place));
    }

    private SceneryLayers Gather() => new(
        this, layers.GetAllBelow<SpriteDrawer>()
            .Select(layer => (layer.Node, (Action<Sprite?>)(sprite => layer.Sprite = sprite))));
}
