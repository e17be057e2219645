namespace Tideward.Battles.Flow;

/// <summary>Lets the player look through the foreground for as long as somebody fights behind it.</summary>
public sealed class SheerFront : Component
{
    /// <summary>The lowest part of the picture, in which feet are covered.</summary>
    private const float CoveredShare = 0.2f;

    private const float SheerAlpha = 0.22f, AlphaPerSecond = 3;

    [Part(".")] private Parallax layer = null!;

    protected override void OnStep()
    {
        var wanted = Game.battle is { } battle && CoversSomebody(battle.unitManager) ? SheerAlpha : 1;
        if (layer.Color.A != wanted)
            layer.Color = layer.Color.WithAlpha(Maths.MoveTowards(layer.Color.A, wanted, AlphaPerSecond * Clock.Delta));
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
