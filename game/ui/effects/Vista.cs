namespace Tideward.UI;

/// <summary>A biome's scenery as the background of a page. It fills a window of any shape, and can drift by.</summary>
public sealed class Vista : Component
{
    /// <summary>Units a second, at the ground.</summary>
    public float Drift;

    private Parallax[]? layers;

    /// <summary>Each layer shows the sprite named after the biome and the layer's node, such as "city_far".</summary>
    public string Biome
    {
        get;
        set
        {
            field = value;
            foreach (var layer in layers ??= Node.GetAllBelow<Parallax>(includeInactive: true))
                layer.Sprite = Assets.Load<Sprite>($"{value}_{layer.Node.Name}");
        }
    } = "";

    /// <summary>Moves on along the biome; the distance counts at the ground.</summary>
    public void Advance(float distance)
    {
        foreach (var layer in layers ?? [])
            layer.Node.LocalPosition -= Vector3.UnitX * distance * layer.Travel;
    }

    protected override void OnStep() => Advance(Drift * Clock.RealDelta);
}
