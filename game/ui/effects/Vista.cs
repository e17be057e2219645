namespace Tideward.UI;

/// <summary>A biome's scenery as the background of a page. It fills a window of any shape, and can drift by.</summary>
public sealed class Vista : Component
{
    /// <summary>Units a second, at the ground.</summary>
    public float Drift;

    private Parallax[] layers = [];
    private SceneryLayers? scenery;

    public string Biome
    {
        get;
        set
        {
            field = value;
            (scenery ??= Gather()).Show(value);
        }
    } = "";

    /// <summary>Moves on along the biome; the distance counts at the ground.</summary>
    public void Advance(float distance)
    {
        foreach (var layer in layers)
            layer.Node.LocalPosition -= Vector3.UnitX * distance * layer.Travel;
    }

    protected override void OnStep() => Advance(Drift * Clock.RealDelta);

    private SceneryLayers Gather()
    {
        layers = Node.GetAllBelow<Parallax>(includeInactive: true);
        return new SceneryLayers(this, layers.Select(layer => (layer.Node, (Action<Sprite?>)(sprite => layer.Sprite = sprite))));
    }
}
