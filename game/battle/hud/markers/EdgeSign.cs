namespace Tideward.Battles.Hud;

/// <summary>
/// A disc at the edge of the picture, on the side of what can't be seen: a comrade whom the stage waits for, an enemy who is
/// about to come from behind, or the place to reach.
/// </summary>
public sealed class EdgeSign : Component
{
    /// <summary>How far its middle stays from the edge, as a share of the picture's height.</summary>
    private const float Inset = 0.085f;

    private const float TargetHeight = 5;

    private const float PulsesPerSecond = 1.5f, PulseSize = 0.12f;

    [Part] private Node body = null!, pointer = null!;
    [Part("body/face")] private SpriteDrawer face = null!;

    private Func<Vector3?> place = null!;
    private bool isOnlyForEdge;

    /// <summary>Stands over that pilot, or at the edge behind which she is, while the stage waits for her.</summary>
    public static void Await(PlayerUnit pilot)
    {
        var level = Battle.instance.levelController;
        var sign = Put(BattleCommonResources.MissingSign, () =>
            !pilot.isDead && level is { IsOver: false, LineLeftBehind: { } line } && !level.XTriggered(pilot, rightSide: false, line)
                ? pilot.Position with { Y = pilot.GetBounds().Max.Y }
                : null);
        sign?.face.Sprite = Game.Load<Sprite>(pilot.girlCreation.girlSkinData.StageHeadIcon);
    }

    /// <summary>Announces an enemy who will come to this place. Remove it when the enemy is there.</summary>
    public static EdgeSign? Warn(Vector3 place) => Put(BattleCommonResources.AmbushSign, () => place);

    /// <summary>Points the way to a place while that is out of the picture.</summary>
    public static EdgeSign? Lead(Vector3 place)
    {
        var sign = Put(BattleCommonResources.TargetSign, () => place + Vector3.UnitY * TargetHeight);
        sign?.isOnlyForEdge = true;
        return sign;
    }

    public void Remove() => Node.Destroy();

    protected override void OnLateStep()
    {
        var at = Game.mainCamera is null ? null : place();
        body.Active = at is not null;
        if (at is not { } there)
            return;
        var camera = Game.mainCamera!;
        var (point, room, inset) = (camera.WorldToScreen(there), Battle.instance.battleUI.Room, Inset * Screen.Height);
        var (left, right) = (room.X + inset, room.XMax - inset);
        var isBeyond = point.X < left || point.X > right;
        pointer.Active = isBeyond;
        body.Active = isBeyond || !isOnlyForEdge;
        pointer.LocalScale = new Vector3(point.X < left ? -1 : 1, 1, 1);
        Node.Position = camera.ScreenToWorld(point with { X = Math.Clamp(point.X, left, right) });
        body.LocalScale = new Vector3(1 + PulseSize * MathF.Abs(float.SinPi(PulsesPerSecond * Clock.TimeWithin(1 / PulsesPerSecond))));
    }

    private static EdgeSign? Put(PrefabData template, Func<Vector3?> place)
    {
        var sign = Game.Load<Template>(template.asset)?.Spawn<EdgeSign>(Battle.instance.battleUI.SpaceUIContainer);
        sign?.place = place;
        return sign;
    }
}
