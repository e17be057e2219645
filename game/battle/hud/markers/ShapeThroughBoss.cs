namespace Tideward.Battles.Hud;

/// <summary>Shows the shape of the pilot whom the player steers through a boss that hides her: dark, with a bright rim.</summary>
public sealed class ShapeThroughBoss : Component
{
    /// <summary>Below the bars and numbers.</summary>
    private const int BelowMarks = -100;

    private static readonly Color Rim = Color.FromHex(0xFFC145), Filling = Color.FromHex(0x22304D);

    private PlayerUnit pilot = null!;
    private OutLineTargetComponent? rim, filling;

    public static void Follow(PlayerUnit pilot) => pilot.equipManager.Node.GetOrAdd<ShapeThroughBoss>().pilot = pilot;

    protected override void OnLateStep()
    {
        var isHidden = pilot.IsAlive() && pilot == Battle.CurrentPlayer && !pilot.isDead && !Battle.IsDarkMode
            && BossCover.Hides(pilot.GetBounds().Center);
        if (isHidden)
        {
            rim ??= Layer(Rim, width: 0.16f, BelowMarks - 1);
            filling ??= Layer(Filling, width: 0, BelowMarks);
        }

        rim?.Enabled = isHidden;
        filling?.Enabled = isHidden;
    }

    private OutLineTargetComponent Layer(Color color, float width, int order) => Node.Add(new OutLineTargetComponent
    {
        Enabled = false,
        Color = color,
        Width = width,
        SortingLayer = SortingLayer.Overlay,
        Order = order,
    });
}
