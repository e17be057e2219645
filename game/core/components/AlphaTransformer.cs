namespace Tideward.Core;

/// <summary>Swings the opacity of the sprite or mesh on its node between two limits.</summary>
public sealed class AlphaTransformer : Component
{
    public float minAlpha;
    public float maxAlpha = 1;

    /// <summary>Half the seconds that it takes from one limit to the other.</summary>
    public float durationPerLoop = 1;

    private float direction = 1;

    protected override void OnStep()
    {
        if (Node.Get<SpriteDrawer>() is { } sprite)
            sprite.Color = Next(sprite.Color);
        else if (Node.Get<MeshDrawer>() is { } mesh)
            mesh.Color = Next(mesh.Color);
    }

    private Color Next(Color color)
    {
        if (color.A <= minAlpha || color.A >= maxAlpha)
            direction = color.A <= minAlpha ? 1 : -1;
        var step = direction * Clock.Delta * (maxAlpha - minAlpha) / durationPerLoop / 2;
        return color.WithAlpha(Math.Clamp(color.A + step, minAlpha, maxAlpha));
    }
}
