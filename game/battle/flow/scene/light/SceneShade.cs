namespace Tideward.Battles.Flow;

/// <summary>
/// Gives the scenery below it the light of its hour, and dims it as the level asks, so that the units stand out.
/// </summary>
public sealed class SceneShade : Component
{
    private static readonly Color Night = new(0, 0.1f, 0.45f);

    /// <summary>White is the hour at which the place was drawn.</summary>
    public Color light = Color.White;

    private Parallax[] layers = [];
    private (SpriteDrawer Drawer, Color Own)[] glares = [];
    private (MeshDrawer Drawer, Color Own)[] waters = [];

    protected override void OnStart()
    {
        layers = Node.GetAllBelow<Parallax>();
        glares =
        [
            .. from sun in Node.GetAllBelow<SunFlare>(includeInactive: true)
               from drawer in sun.Node.GetAllBelow<SpriteDrawer>(includeInactive: true)
               select (drawer, drawer.Color),
        ];
        waters =
        [
            .. from water in Node.GetAllBelow<LowOcean>(includeInactive: true)
               let drawer = water.Node.Get<MeshDrawer>()!
               select (drawer, drawer.Color),
        ];
    }

    protected override void OnLateStep()
    {
        var darkness = Battle.HasInstance ? Battle.instance.levelController.scenery.SceneDarkness : 0;
        var shade = Color.Lerp(light, Night, darkness);
        foreach (var layer in layers)
            layer.Color = shade.WithAlpha(layer.Color.A);
        foreach (var (drawer, own) in glares)
            drawer.Color = own * shade;
        foreach (var (drawer, own) in waters)
            drawer.Color = own * shade;
    }
}
