namespace Tideward.Battles.Hud;

/// <summary>Shows the pilot whom the player steers through a boss that hides her: in cool colours, with a bright rim.</summary>
public sealed class ShapeThroughBoss : Component
{
    /// <summary>Below the bars and numbers.</summary>
    private const int BelowMarks = -100;

    /// <summary>She counts as hidden when the boss reaches this far past her edge, as a share of half her width.</summary>
    private const float EdgeShare = 0.6f;

    private static readonly Color Rim = Palette.Buoy, Distance = Color.FromHex(0xC3CFEE);

    private PlayerUnit pilot = null!;
    private OutLineTargetComponent? rim;
    private FigureCopy? figure;

    public static void Follow(PlayerUnit pilot) => pilot.equipManager.Node.GetOrAdd<ShapeThroughBoss>().pilot = pilot;

    protected override void OnLateStep()
    {
        var isHidden = pilot.IsAlive() && pilot == Battle.CurrentPlayer && !pilot.isDead && !Battle.IsDarkMode && IsBehindBoss();
        if (isHidden)
        {
            rim ??= Node.Add(new OutLineTargetComponent
            {
                Enabled = false,
                IsAlwaysShown = true,
                Color = Rim,
                SortingLayer = SortingLayer.Overlay,
                Order = BelowMarks - 1,
            });
            figure ??= Node.Add(new FigureCopy
            {
                Enabled = false,
                Tint = Distance,
                SortingLayer = SortingLayer.Overlay,
                Order = BelowMarks,
            });
        }

        rim?.Enabled = isHidden;
        figure?.Enabled = isHidden;
    }

    private bool IsBehindBoss()
    {
        var body = pilot.GetBounds();
        var side = Vector3.UnitX * (body.Extents.X * EdgeShare);
        return BossCover.Hides(body.Center - side) || BossCover.Hides(body.Center + side);
    }
}
