/*
 * Lays out the scenery of a map from its `Checker`, which has to be set before `OnCreate` reads
 * it. Creation runs once through the walls of the plan, where `Build` fills each with a grid of
 * pictures, and then through the landmarks; both end in `Stand`, which spawns a sprite under this
 * node. `Draw` itself lays only one quad over the sea's area, and the low `Order` keeps that
 * behind the sprites.
 */
namespace Tideward.Map;

/// <summary>The land of a map with its coast, the plots of its walls, and what stands on them.</summary>
public sealed class MapGround : Drawer
{
    private const float WallSpacing = 1.6f, WallScale = 0.6f;

    /// <summary>Things on the bare ground stand closer together.</summary>
    private const float BareSpacing = 1.5f, BareScale = 0.7f;
    private const int WallOrder = 200, OrdersPerCell = 8;

    public PrefabChecker Checker { get; init; } = null!;

    private MapPlan Plan => Checker.Plan;

    protected override void OnCreate()
    {
        Order = -1000;
        Material = Checker.LandMaterial;
        foreach (var (area, _) in Plan.Obstructions().Where(wall => wall.Sign == MapPlan.Wall))
            Build(area);
        // A landmark whose point the plan can't resolve stands at the origin.
        foreach (var landmark in Checker.landmarks)
            Stand(landmark.sprite, Plan.PointAt(landmark.at) ?? Vector3.Zero, landmark.scale);
    }

    protected override void Draw(Batcher batcher)
    {
        var sea = Checker.Sea;
        batcher.Use(Checker.Shore, Material, Values);
        batcher.Quad(
            new Vector3(sea.X, 0, sea.Y), Vector3.UnitX * sea.Width, Vector3.UnitZ * sea.Height, new Rect(0, 0, 1, 1), Rgba.White);
    }

    private void Build(Rect area)
    {
        // An area 4 wide gets 2 columns on a plot (4 / 1.6, rounded down) but 3 on bare ground (4
        // / 1.5, rounded up).
        var (spacing, scale) = Checker.plots ? (WallSpacing, WallScale) : (BareSpacing, BareScale);
        if (Checker.plots)
        {
            var plot = Game.Load<Template>("MapPlot")!.Spawn<SpriteDrawer>(Node);
            plot.Sprite = Game.Load<Sprite>($"plot_{Checker.ground}");
            plot.Node.Position = new Vector3(area.Center.X, 0, area.Center.Y);
            // Divided by the node's scale, so that the plot covers the area exactly; this needs a
            // uniform scale.
            plot.Size = area.Size / plot.Node.LocalScale.X;
        }

        // No cell may look free that cannot be entered.
        var (across, deep) = Checker.plots
            ? (Math.Max(1, (int)(area.Width / spacing)), Math.Max(1, (int)(area.Height / spacing)))
            : ((int)MathF.Ceiling(area.Width / spacing), (int)MathF.Ceiling(area.Height / spacing));
        for (var i = 0; i < across * deep && Checker.walls.Length > 0; i++)
        {
            // Rows run from north to south.
            var share = new Vector2((i % across + 0.5f) / across, 1 - (i / across + 0.5f) / deep);
            var place = area.Min + area.Size * share;
            // A plot only 0.65 deep halves its pictures.
            var fitting = Checker.plots ? MathF.Min(1, MathF.Min(area.Width, area.Height) / 1.3f) : 1;
            // The area's X shifts which picture comes first; adding the plan's width counters a
            // negative X, as a negative index would throw.
            Stand(
                Checker.walls[(i + (int)(area.X + Plan.Width)) % Checker.walls.Length],
                new Vector3(place.X, 0, place.Y - 0.3f), scale * fitting);
        }
    }

    /// <summary>Things further south hide what is behind them.</summary>
    private void Stand(Sprite? picture, Vector3 place, float scale)
    {
        var thing = Game.Load<Template>("MapThing")!.Spawn<SpriteDrawer>(Node);
        thing.Sprite = picture;
        thing.Node.Position = place;
        thing.Node.LocalScale = new Vector3(scale);
        // Adding 0.3 undoes the shift south in `Build`.
        thing.Order = WallOrder - (int)((place.Z + 0.3f) * OrdersPerCell);
    }
}
