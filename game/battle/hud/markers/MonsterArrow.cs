namespace Tideward.Battles.Hud;

/// <summary>Points from the edge of the screen at a unit beyond it: red at an enemy, green at somebody to protect.</summary>
public sealed class MonsterArrow : Component
{
    private const float HiddenWithin = 20, EdgeDistance = 10;

    [Part] private SpriteDrawer image = null!;
    private BaseUnit? target;
    private Vector3 startScale;
    private Color startColor;

    public void SetTarget(BaseUnit unit)
    {
        target = unit;
        Node.SetParent(Battle.instance!.battleUI.SpaceUIContainer, keepWorld: false);
        image.Color = Battle.instance.unitManager.IsEnemy(unit) ? startColor : Color.Green;
        image.Enabled = false;
    }

    public void Remove()
    {
        target = null;
        Game.Despawn(Node);
    }

    protected override void OnCreate()
    {
        startScale = Node.LocalScale;
        startColor = image.Color;
    }

    protected override void OnLateStep()
    {
        if (!target.IsAlive() || Game.mainCamera is not { } camera)
        {
            image.Enabled = false;
            return;
        }

        var point = camera.WorldToScreen(target.GetBounds().Center);
        image.Enabled = point.X < -HiddenWithin || point.X > Screen.Width + HiddenWithin;
        if (!image.Enabled)
            return;
        Node.LocalScale = startScale * new Vector3(point.X < 0 ? 1 : -1, 1, 1);
        var room = Battle.instance!.battleUI.Room;
        Node.Position = camera.ScreenToWorld(point with { X = Math.Clamp(point.X, room.X + EdgeDistance, room.XMax - EdgeDistance) });
    }
}
