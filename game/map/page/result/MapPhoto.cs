/*
 * Draws a small picture of the current map. MapPhoto lays down the land as one textured quad and
 * pastes an image for each sprite and trail stone; MapPhotoWay draws the walked ways and battle
 * places. Both turn ground places (x and z) into places within the map's plan, so Show needs a
 * loaded map.
 */
namespace Tideward.Map;

/// <summary>A map in small, with what stands on it, the way of each squad and the places of its battles.</summary>
public sealed class MapPhoto : Graphic
{
    /// <summary>Of a trail, such as a wall of field stones, in cells.</summary>
    private const float StoneSize = 0.6f;

    private static readonly Color Stones = Color.FromHex(0x6F7690);

    private PrefabChecker? map;

    [Part] private MapPhotoWay way = null!;
    [Part] private Node things = null!;

    protected override Texture? MainTexture => map.IsAlive() ? map.Shore : null;

    public void Show()
    {
        map = NavController.instance?.prefabChecker;
        if (map is null)
            return;
        Material = map.LandMaterial;
        way.Show(map.Plan, NavController.navSceneData?.walkedWays ?? [], NavController.navSceneData?.meetings ?? []);
        var plan = map.Plan.Area;
        // Only direct children are tested for a trigger, and one that has it is left out with all
        // that is below it.
        foreach (var part in map.Node.Children.Where(part => part.Get<NavTrigger>() is null))
        {
            foreach (var thing in part.GetAllBelow<SpriteDrawer>().Where(thing => thing.Sprite is not null))
                Add(thing, plan);
            if (part.Get<MapTrail>() is not null)
                AddStones(part.Get<LineDrawer>()!.Points, plan);
        }

        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (map is null)
            return;
        var (plan, sea) = (map.Plan.Area, map.Sea);
        // The texture spans the whole sea, so only the plan's part of it is taken. With a sea from
        // -50 to 50 and a plan from -20 to 30, the quad shows 0.3 to 0.8 of it.
        mesh.AddQuad(rect, Rect.Between((plan.Min - sea.Min) / sea.Size, (plan.Max - sea.Min) / sea.Size), Color);
    }

    private void Add(SpriteDrawer thing, Rect plan)
    {
        // A simple sprite brings its own area, whose centre may lie off the node; any other fit is
        // drawn at the drawer's size around the node. The X scale serves for both axes.
        var area = thing.Fit == SpriteFit.Simple ? thing.Sprite!.Area : Rect.Between(thing.Size / -2, thing.Size / 2);
        var scale = thing.Node.LocalScale.X;
        Paste(thing.Sprite!, thing.Node.Position.XZ() + area.Center * scale, area.Size * scale, plan);
    }

    private void AddStones(List<Vector3> trail, Rect plan)
    {
        var stone = Game.Load<Sprite>("ui_disc")!;
        for (var leg = 1; leg < trail.Count; leg++)
        {
            var (from, way) = (trail[leg - 1].XZ(), trail[leg].XZ() - trail[leg - 1].XZ());
            // A stone is put at the start of a leg but not at its end, where the next leg begins:
            // 1.5 cells get stones at 0, 0.6 and 1.2. A leg without length gets none.
            for (var gone = 0f; gone < way.Length(); gone += StoneSize)
                Paste(stone, from + way.Normalized() * gone, new Vector2(StoneSize), plan).Color = Stones;
        }
    }

    private Image Paste(Sprite sprite, Vector2 middle, Vector2 size, Rect plan)
    {
        var image = Game.Load<Template>("MapPhotoThing")!.Spawn<Image>(things);
        // Units of the box for one cell. Places use both axes, but sizes use X alone, so that
        // sprites keep their shape. The box must have its size before this runs.
        var unit = Box.Rect.Size / plan.Size;
        image.Sprite = sprite;
        image.Box.At = (middle - plan.Center) * unit;
        image.Box.Size = size * unit.X;
        return image;
    }
}

/// <summary>The ways on a <see cref="MapPhoto"/>.</summary>
public sealed class MapPhotoWay : Graphic
{
    private const float Width = 3, DotRadius = 7;
    private const int DotSides = 14;

    private static readonly Color Red = Palette.Coral, Gold = Palette.Buoy;

    private Vector2[][] ways = [];
    private Vector2[] dots = [];

    /// <param name="meetings">Pairs of x and z, as the map's save has them.</param>
    public void Show(MapPlan? plan, List<NavWalkedWay> walked, List<float> meetings)
    {
        if (plan is null)
            return;
        // Places are kept as shares of the plan, from 0 to 1 inside it, and meet the real size
        // only in Build. With a plan from -20 to 30, an x of 5 becomes 0.5.
        ways = [.. walked.Select(way => Shares(way.places))];
        dots = Shares(meetings);
        MarkDirty();

        // The numbers must come in pairs: an odd one at the end would make a chunk of one, and
        // `pair[1]` would throw.
        Vector2[] Shares(List<float> pairs) =>
            [.. pairs.Chunk(2).Select(pair => (new Vector2(pair[0], pair[1]) - plan.Area.Min) / plan.Area.Size)];
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        foreach (var way in ways)
        {
            for (var i = 1; i < way.Length; i++)
                AddLeg(mesh, rect.Min + way[i - 1] * rect.Size, rect.Min + way[i] * rect.Size);
        }

        // Dots come after the ways so that they lie on top. The gold disc is 2 smaller in radius
        // than the ink below, which leaves a rim.
        foreach (var dot in dots)
        {
            AddDisc(mesh, rect.Min + dot * rect.Size, DotRadius, Palette.Ink);
            AddDisc(mesh, rect.Min + dot * rect.Size, DotRadius - 2, Gold);
        }
    }

    private static UIVertex Point(Vector2 at, Color color) => new(at, color, default);

    private static void AddLeg(UIMesh mesh, Vector2 from, Vector2 to)
    {
        var side = (to - from).Normalized() * Width / 2;
        // A quarter turn makes half the width point across the leg. Where this comes out as zero,
        // there is no direction to draw in and the leg is left out.
        side = new Vector2(-side.Y, side.X);
        if (side != Vector2.Zero)
            mesh.AddPolygon([Point(from - side, Red), Point(to - side, Red), Point(to + side, Red), Point(from + side, Red)]);
    }

    private static void AddDisc(UIMesh mesh, Vector2 middle, float radius, Color color)
    {
        var rim = new UIVertex[DotSides];
        for (var i = 0; i < DotSides; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / DotSides);
            rim[i] = Point(middle + new Vector2(cosine, sine) * radius, color);
        }

        mesh.AddPolygon(rim);
    }
}
