namespace Tideward.Battles.Flow;

/// <summary>
/// The lamps in a layer of scenery. They go with their layer, and throw a pool of light on the ground before them.
/// </summary>
public sealed class LightObj : Component
{
    private const int PoolOrder = -25100;
    private const float PoolDepth = 12, PoolFlatness = 0.34f, PoolStrength = 0.36f;

    /// <summary>Units that stand in front get less of the light.</summary>
    private const float NearestZ = -20, FarthestZ = 20, ShareInFront = 0.45f;

    /// <summary>Where they stand in the layer's drawing, from its left edge in its pixels.</summary>
    public float[] lamps = [];

    public Color color = new(1, 0.85f, 0.6f);

    /// <summary>How far to each side their light falls, in units.</summary>
    public float reach = 11;

    private readonly List<float> places = [];
    private readonly List<SpriteDrawer> pools = [];
    [Part(".")] private Parallax layer = null!;

    public float ShareAt(Vector3 place)
    {
        var nearest = reach;
        foreach (var x in places)
            nearest = MathF.Min(nearest, MathF.Abs(x - place.X));
        var depth = Maths.Clamp01((place.Z - NearestZ) / (FarthestZ - NearestZ));
        return (1 - nearest / reach) * Maths.Lerp(ShareInFront, 1, depth);
    }

    protected override void OnEnable() => SceneLight.Lamps.Add(this);

    protected override void OnDisable() => SceneLight.Lamps.Remove(this);

    protected override void OnLateStep()
    {
        if (Camera.Main is { } camera && layer.Sprite is { } picture)
            Locate(camera, picture);
        for (var i = 0; i < pools.Count; i++)
            pools[i].Enabled = i < places.Count && SceneLight.IsOn;
    }

    /// <summary>Every second copy of a layer is mirrored, and so are its lamps.</summary>
    private void Locate(Camera camera, Sprite picture)
    {
        const float pixelsPerUnit = 40;
        var scale = Node.WorldScale.X;
        var width = picture.Area.Width * scale;
        var start = Node.Position.X + camera.Node.Position.X * (1 - layer.Travel) + picture.Area.X * scale;
        var first = (int)MathF.Floor((camera.Node.Position.X - start) / width);

        // The layer stands behind the field: what is seen right below a lamp lies nearer to the middle of the view.
        var eye = camera.Node.Position;
        var nearer = (PoolDepth - eye.Z) / (Node.Position.Z - eye.Z);
        places.Clear();
        for (var copy = first - 1; copy <= first + 1; copy++)
        {
            foreach (var lamp in lamps)
            {
                var along = lamp / pixelsPerUnit * scale;
                var x = start + copy * width + (copy % 2 == 0 ? along : width - along);
                places.Add(Maths.Lerp(eye.X, x, nearer));
                ShowPool(places.Count - 1);
            }
        }
    }

    private void ShowPool(int index)
    {
        if (index == pools.Count)
        {
            var node = new Node("Pool", Node.Parent) { Angles = new Vector3(90, 0, 0) };
            pools.Add(node.Add(new SpriteDrawer
            {
                Sprite = Assets.Load<Sprite>("fx_glow"),
                Material = Assets.Load<Material>("Glow")!,
                Fit = SpriteFit.Stretched,
                Size = new Vector2(2 * reach, 2 * reach * PoolFlatness * 2),
                Color = color.WithAlpha(PoolStrength),
                Order = PoolOrder,
            }));
        }

        pools[index].Node.Position = new Vector3(places[index], Battle.groundY, PoolDepth);
    }
}
