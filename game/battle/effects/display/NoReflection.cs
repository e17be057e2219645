namespace Tideward.Battles.Effects;

/// <summary>Still water does not show the unit for as long as this is enabled on a display effect of it.</summary>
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
