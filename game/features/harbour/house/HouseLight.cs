namespace Tideward.Features.Harbour;

/// <summary>
/// The land around the house as it lies there at this hour, and its light on the hull. The rooms have lamps, and windows with a <see
/// cref="HouseSky"/> behind them.
/// </summary>
public sealed class HouseLight : Component
{
    private const int FramesBetweenLooks = 60;

    /// <summary>A biome and the colour of the hull, each from its hour on.</summary>
    public Dictionary<int, string> lands = [];
    public Dictionary<int, Color> hulls = [];

    [Part("Vista")] private Vista vista = null!;
    [Part("House/hull")] private Image hull = null!;
    [Part("House/near")] private HouseLeg[] near = [];
    [Part("House/far")] private HouseLeg[] far = [];

    /// <summary>The legs on the other side stand in the shade of the house.</summary>
    private static readonly Color Shade = Color.FromHex(0x9096C4);

    private int hour = -1;

    protected override void OnEnable() => Show();

    protected override void OnStep()
    {
        if (Clock.Frame % FramesBetweenLooks == 0)
            Show();
    }

    private void Show()
    {
        var now = DataCenter.Data.ServerLocalTime.Hour;
        if (now == hour)
            return;
        hour = now;
        vista.Biome = lands.Last(land => land.Key <= hour).Value;
        hull.Color = hulls.Last(light => light.Key <= hour).Value;
        foreach (var leg in near)
            leg.Tint = hull.Color;
        foreach (var leg in far)
            leg.Tint = hull.Color * Shade;
    }
}
