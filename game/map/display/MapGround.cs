namespace Tideward.Map;

/// <summary>The land of a map with its coast, the plots of its walls, and what stands on them.</summary>
public sealed class MapGround : Drawer
{
    private const int Inland = 15, WavesEvery = 4;

    /// <summary>Cells of open water around the plan, for windows of any shape.</summary>
    private const int Rim = 12;

    /// <summary>A tile's outermost pixels blend with its neighbours in the atlas, and would show as seams.</summary>
    private const float UvMargin = 0.012f;

    private const float WallSpacing = 1.6f, WallScale = 0.6f;

    /// <summary>Things on the bare ground stand closer together.</summary>
    private const float BareSpacing = 1.5f, BareScale = 0.7f;
    private const int WallOrder = 200, OrdersPerCell = 8;

    private readonly Sprite[] tiles = new Sprite[Inland + 1];

    public PrefabChecker Checker { get; init; } = null!;

    private MapPlan Plan => Checker.Plan;

    protected override void OnCreate()
    {
        Order = -1000;
        for (var corners = 0; corners < tiles.Length; corners++)
            tiles[corners] = Game.Load<Sprite>($"tile_{Checker.ground}_{corners:00}")!;
        foreach (var (area, _) in Plan.Obstructions().Where(wall => wall.Sign == MapPlan.Wall))
            Build(area);
        foreach (var landmark in Checker.landmarks)
            Stand(landmark.sprite, Plan.PointAt(landmark.at) ?? Vector3.Zero, landmark.scale);
    }

    protected override void Draw(Batcher batcher)
    {
        batcher.Use(tiles[0].Texture, Material, Values);
        for (var row = -Rim; row < Plan.Height + Rim; row++)
        {
            for (var column = -Rim; column < Plan.Width + Rim; column++)
                AddTile(batcher, column, row);
        }
    }

    // A tile lies between the centres of four cells, and joins their land.
    private void AddTile(Batcher batcher, int column, int row)
    {
        var land = (IsLand(column, row) ? 1 : 0) | (IsLand(column + 1, row) ? 2 : 0)
            | (IsLand(column + 1, row + 1) ? 4 : 0) | (IsLand(column, row + 1) ? 8 : 0);
        var variety = Math.Abs(column * 7 + row * row * 5 + column * row) % 11;
        var whole = tiles[land].Uv;
        if (land == 0 && variety % WavesEvery != 0)
            whole = new Rect(whole.X, whole.Y, whole.Width * 0.06f, whole.Height * 0.06f);
        var (min, max) = (whole.Min + whole.Size * UvMargin, whole.Max - whole.Size * UvMargin);
        if (land is 0 or Inland && (variety & 1) != 0)
            (min.X, max.X) = (max.X, min.X);
        if (land is Inland && (variety & 2) != 0)
            (min.Y, max.Y) = (max.Y, min.Y);
        var corner = Plan.Middle((column, row + 1));
        batcher.Quad(corner, Vector3.UnitX, Vector3.UnitZ, new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y), Rgba.White);
    }

    /// <summary>The beach reaches out a cell here and there, where nothing walks.</summary>
    private bool IsLand(int column, int row)
    {
        (int Column, int Row) inwards = (Math.Clamp(column, 1, Plan.Width - 2), Math.Clamp(row, 1, Plan.Height - 2));
        return Plan[(column, row)] != MapPlan.Edge
            || (Math.Abs(column - inwards.Column) + Math.Abs(row - inwards.Row) == 1 && Plan[inwards] != MapPlan.Edge
                && MathF.Sin(column * 0.8f) + MathF.Sin(row * 1.1f + 2) > 0.35f);
    }

    private void Build(Rect area)
    {
        var (spacing, scale) = Checker.plots ? (WallSpacing, WallScale) : (BareSpacing, BareScale);
        if (Checker.plots)
        {
            var plot = Game.Load<Template>("MapPlot")!.Spawn<SpriteDrawer>(Node);
            plot.Sprite = Game.Load<Sprite>($"plot_{Checker.ground}");
            plot.Node.Position = new Vector3(area.Center.X, 0, area.Center.Y);
            plot.Size = area.Size / plot.Node.LocalScale.X;
        }

        // No cell may look free that cannot be entered.
        var (across, deep) = Checker.plots
            ? (Math.Max(1, (int)(area.Width / spacing)), Math.Max(1, (int)(area.Height / spacing)))
            : ((int)MathF.Ceiling(area.Width / spacing), (int)MathF.Ceiling(area.Height / spacing));
        for (var i = 0; i < across * deep && Checker.walls.Length > 0; i++)
        {
            var share = new Vector2((i % across + 0.5f) / across, 1 - (i / across + 0.5f) / deep);
            var place = area.Min + area.Size * share;
            var fitting = Checker.plots ? MathF.Min(1, MathF.Min(area.Width, area.Height) / 1.3f) : 1;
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
        thing.Order = WallOrder - (int)((place.Z + 0.3f) * OrdersPerCell);
    }
}
