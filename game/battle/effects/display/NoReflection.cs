namespace Tideward.Battles.Effects;

/// <summary>
/// Keeps the unit out of the reflections in still water for as long as this is enabled on one of its display effects.
/// </summary>
public sealed class NoReflection : Component
{
    private readonly List<(Node Drawn, int Layer)> hidden = [];

    // An effect learns its unit only after it has been enabled.
    protected override void OnStep()
    {
        if (hidden.Count > 0 || Node.Get<DisplayEffect>()?.unit is not { } unit)
            return;
        foreach (var movie in unit.equipManager.movies)
        {
            hidden.Add((movie.Node, movie.Node.Layer));
            movie.Node.Layer = ReflectCamera.UnmirroredLayer;
        }
    }

    protected override void OnDisable()
    {
        foreach (var (drawn, layer) in hidden)
        {
            if (drawn.IsAlive())
                drawn.Layer = layer;
        }

        hidden.Clear();
    }
}
