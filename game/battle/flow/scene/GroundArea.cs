namespace Tideward.Battles.Flow;

/// <summary>Covers a box on the ground with a pattern that drifts in depth, also while the battle stands still.</summary>
public sealed class GroundArea : Component
{
    public Bounds bounds;

    /// <summary>Repeats for each unit of width and depth. The second is also how many drift past in a second.</summary>
    public Vector2 texScale = Vector2.One;

    [Part(".")] private SpriteDrawer pattern = null!;

    protected override void OnCreate()
    {
        pattern.Fit = SpriteFit.Tiled;
        Node.LocalAngles = new Vector3(90, 0, 0);
    }

    protected override void OnLateStep()
    {
        if (pattern.Sprite is not { Area: var tile })
            return;
        var shrink = texScale * new Vector2(tile.Width, tile.Height);
        Node.Position = bounds.Center;
        Node.LocalScale = new Vector3(Vector2.One / shrink, 1);
        pattern.Size = bounds.Size.XZ() * shrink;
        pattern.TileOffset = texScale.Y * Clock.RealTimeWithin(1 / texScale.Y);
    }
}
