/*
 * Records where the skeleton's pictures are at intervals and draws them again, ever fainter, until
 * their life is over. OnLateStep drops expired pictures and adds new ones to a queue that Draw
 * reads. OnCreate hands this component to the drawer on the same node.
 */
namespace Tideward.Engine.Animation;

/// <summary>
/// Leaves fading silhouettes of past poses behind the skeleton beside it. Those left behind fade out after it stops.
/// </summary>
public sealed class AfterImages : Component
{
    private const float Interval = 0.05f;
    private const float Life = 0.25f;
    private const float Opacity = 0.28f;

    private readonly Queue<(PlacedPicture Picture, float Born)> pictures = [];
    private Skeleton? skeleton;
    /// <summary>
    /// Negative infinity lets the first late step record at once.
    /// </summary>
    private float lastBorn = float.NegativeInfinity;

    public bool Emits { get; set; } = true;

    public Color Color { get; set; } = Color.White;

    internal void Draw(Batcher batcher, Material material)
    {
        foreach (var (picture, born) in pictures)
        {
            // With an opaque Color, a picture 0.1 seconds old gets 0.28 * 0.6 = 0.168.
            var shade = Color.Black.WithAlpha(Color.A * Opacity * (1 - (Clock.Time - born) / Life));
            batcher.Use(picture.Sprite.Texture, material);
            batcher.Quad(picture.Corner, picture.Across, picture.Up, picture.Sprite.Uv, shade, Color.WithAlpha(1));
        }
    }

    protected override void OnCreate()
    {
        skeleton = Node.Get<Skeleton>();
        Node.Get<SkeletonDrawer>()?.AfterImages = this;
    }

    protected override void OnLateStep()
    {
        // All live equally long and are queued by birth, so checking the front is enough. This
        // precedes the Emits test so that old pictures still expire.
        while (pictures.TryPeek(out var oldest) && Clock.Time - oldest.Born >= Life)
            pictures.Dequeue();

        if (!Emits || skeleton is null || Clock.Time - lastBorn < Interval)
            return;

        lastBorn = Clock.Time;
        foreach (var slot in skeleton.Slots)
        {
            if (slot.Place() is { } picture)
                pictures.Enqueue((picture, lastBorn));
        }
    }

    protected override void OnDisable() => pictures.Clear();
}
