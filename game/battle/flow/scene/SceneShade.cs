namespace Tideward.Battles.Flow;

/// <summary>Dims the scenery below it as the level asks, so that the units stand out.</summary>
public sealed class SceneShade : Component
{
    private static readonly Color Night = new(0, 0.1f, 0.45f);

    private Parallax[] layers = [];

    protected override void OnStart() => layers = Node.GetAllBelow<Parallax>();

    protected override void OnLateStep()
    {
        var darkness = Battle.HasInstance ? Battle.instance.levelController.scenery.SceneDarkness : 0;
        var shade = Color.Lerp(Color.White, Night, darkness);
        foreach (var layer in layers)
            layer.Color = shade.WithAlpha(layer.Color.A);
    }
}
