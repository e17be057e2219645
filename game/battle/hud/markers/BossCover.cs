/*
 * Tells whether a living boss with a smaller Z covers a world position, by comparing both as
 * projected on the screen.
 */
using System.Runtime.CompilerServices;

namespace Tideward.Battles.Hud;

/// <summary>What a boss hides: it is as large as a house, and drawn over all that stands behind it.</summary>
public static class BossCover
{
    /// <summary>
    /// Keys are held weakly, so an entry doesn't keep its boss in memory.
    /// </summary>
    private static readonly ConditionalWeakTable<BaseUnit, SkeletonDrawer[]> figures = [];

    public static bool Hides(Vector3 place)
    {
        var camera = Battle.SceneCamera;
        var point = camera.WorldToScreen(place);
        foreach (var boss in Battle.instance.unitManager.bosses)
        {
            if (boss.isDead || boss.Position.Z >= place.Z)
                continue;
            foreach (var figure in figures.GetValue(boss, static boss => boss.Node.GetAllBelow<SkeletonDrawer>()))
            {
                // The array is kept from the first search, and a figure may be gone since.
                if (!figure.IsAlive())
                    continue;
                var (least, most) = (camera.WorldToScreen(figure.Bounds.Min), camera.WorldToScreen(figure.Bounds.Max));
                // No lower edge is tested, so a point below the figure counts too.
                if (point.X > least.X && point.X < most.X && point.Y < most.Y)
                    return true;
            }
        }

        return false;
    }
}
