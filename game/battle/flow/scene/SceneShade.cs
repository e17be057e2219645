namespace Tideward.Battles.Flow;

/// <summary>
/// Gives the scenery below it the light of its hour, and dims it as the level asks, so that the units stand out.
/// </summary>
public sealed class SceneShade : Component
{
    private static readonly Color Night = new(0, 0.1f, 0.45f);

    /// <summary>White is the hour at which the place was drawn.</summary>
    public Color light = Color.White;

    private Parallax[] layers = [];

    protected override void OnStart() => layers = Node.GetAllBelow<Parallax>();

    protected override void OnLateStep()
    {
        var darkness = Battle.HasInstance ? Battle.instance.levelController.scenery.SceneDarkness : 0;
        var shade = Color.Lerp(light, Night, darkness);
        foreach (var layer in layers)
            layer.Color = shade.WithAlpha(layer.Color.A);
    }
}
