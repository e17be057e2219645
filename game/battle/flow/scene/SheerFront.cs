namespace Tideward.Battles.Flow;

/// <summary>
/// Lets the player look through the foreground for as long as somebody fights behind it, and takes it away for the last blow.
/// </summary>
public sealed class SheerFront : Component
{
    /// <summary>The lowest part of the picture, in which feet are covered.</summary>
    private const float CoveredShare = 0.2f;

    private const float SheerAlpha = 0.22f, AlphaPerSecond = 3, CloseUpAlphaPerSecond = 8;

    [Part(".")] private Parallax layer = null!;

    protected override void OnStep()
    {
        var battle = Game.battle;
        var isClose = battle is { levelController.ending.LooksCloser: true };
        var wanted = isClose ? 0 : battle is not null && CoversSomebody(battle.unitManager) ? SheerAlpha : 1;

        // The last blow comes in slow motion, in which a reed would hide the view for long.
        var rate = isClose ? CloseUpAlphaPerSecond * Clock.RealDelta : AlphaPerSecond * Clock.Delta;
        if (layer.Color.A != wanted)
            layer.Color = layer.Color.WithAlpha(Maths.MoveTowards(layer.Color.A, wanted, rate));
    }

    private static bool CoversSomebody(UnitManager units)
    {
        var camera = Battle.SceneCamera;
        foreach (var unit in units.allUnits)
        {
            if (!unit.isDead && camera.WorldToViewport(unit.Position) is { X: > 0 and < 1, Y: < CoveredShare })
                return true;
        }

        return false;
    }
}
