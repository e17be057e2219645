namespace Tideward.Battles.Hud;

/// <summary>What a boss hides: it is as large as a house, and drawn over all that stands behind it.</summary>
public static class BossCover
{
    /// <summary>A boss reaches past the box that can be hit.</summary>
    private const float BodyShare = 1.35f;

    public static bool Hides(Vector3 place)
    {
        var camera = Battle.SceneCamera;
        foreach (var boss in Battle.instance.unitManager.bosses)
        {
            if (boss.isDead || boss.Position.Z >= place.Z)
                continue;
            var body = boss.GetBounds();
            var reach = body.Extents * BodyShare;
            var least = camera.WorldToScreen(body.Center - reach);
            var most = camera.WorldToScreen(body.Center + reach);
            var point = camera.WorldToScreen(place);
            if (point.X > least.X && point.X < most.X && point.Y < most.Y)
                return true;
        }

        return false;
    }
}
