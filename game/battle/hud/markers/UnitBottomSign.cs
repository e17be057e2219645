namespace Tideward.Battles.Hud;

/// <summary>The shadow under a unit. A pilot's lies in a pool of light, and while she reloads a red ring closes in on it.</summary>
public sealed class UnitBottomSign : Component
{
    private static readonly Color Warning = Palette.Alarm;

    /// <summary>Never so narrow that the sign of the helm would hide it.</summary>
    private const float Narrowest = 1.05f, Widest = 1.5f;

    [Part] private SpriteDrawer shadow = null!, circleLight = null!, ring = null!;
    private BaseUnit? unit;
    private float flashTime;

    public bool Visible { get; set; } = true;

    /// <summary>Off while the unit makes its entrance. The shadow still follows, and shows where it will land.</summary>
    public bool FollowTarget { get; set; } = true;

    public void Init(BaseUnit owner)
    {
        unit = owner;
        ring.Enabled = false;
        Follow(owner);
    }

    public void SetScale(float scale) => Node.LocalScale = new Vector3(scale);

    public void SetReloadEffect(bool bl, float ratio = 0)
    {
        flashTime = bl ? flashTime + Clock.Delta : 0;
        ring.Enabled = bl && shadow.Enabled;
        if (!bl)
            return;
        ring.Color = (Warning * (0.8f + 0.2f * MathF.Sin(MathF.Tau * flashTime))).WithAlpha(1);
        ring.Node.LocalScale = new Vector3(Maths.Lerp(Narrowest, Widest, ratio));
    }

    public void Remove()
    {
        unit = null;
        Game.Despawn(Node);
    }

    protected override void OnLateStep()
    {
        shadow.Enabled = unit.IsAlive() && Visible && unit.layerVisible;
        circleLight.Enabled = shadow.Enabled && unit is PlayerUnit;
        if (shadow.Enabled)
            Follow(unit!);
    }

    private void Follow(BaseUnit owner) => Node.Position = owner.Position with { Y = Battle.groundY };
}
