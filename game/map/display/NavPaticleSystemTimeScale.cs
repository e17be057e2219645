/*
 * Scatters copies of one template cloud over the map's bounds and drifts them east. Setting Bounds
 * makes the copies; each step then moves them by the map's own time, so they stand still while
 * that does or while there is no NavController.
 */
namespace Tideward.Map;

/// <summary>Shadows of clouds that cross the map from the west, at its pace.</summary>
public sealed class NavPaticleSystemTimeScale : Component
{
    private const float margin = 6, Speed = 0.5f, AreaPerCloud = 90, Spread = 0.37f;

    private readonly List<Node> clouds = [];
    private Rect bounds;

    [Part] private Node template = null!;

    public Rect Bounds
    {
        set
        {
            bounds = value;
            template.Active = false;
            // Bounds of 30 by 20 give 600 / 90 = 6.67, so i runs from 0 to 6 and seven clouds are
            // made.
            for (var i = 0; i < value.Width * value.Height / AreaPerCloud; i++)
            {
                var cloud = template.Copy(Node);
                cloud.Active = true;
                cloud.LocalScale *= 0.8f + 0.5f * (i * Spread % 1);
                var share = new Vector2(i * Spread * 1.7f % 1, (i * Spread + 0.2f) % 1);
                var place = value.Min + value.Size * share;
                cloud.Position = new Vector3(place.X, 0, place.Y);
                clouds.Add(cloud);
            }
        }
    }

    protected override void OnStep()
    {
        var step = Speed * (NavController.instance?.NavDeltaTime ?? 0);
        if (step == 0)
            return;
        foreach (var cloud in clouds)
        {
            var place = cloud.Position + new Vector3(step, 0, 0);
            // Wrapping happens a margin outside the bounds on both sides.
            if (place.X > bounds.XMax + margin)
                place.X = bounds.X - margin;
            cloud.Position = place;
        }
    }
}
