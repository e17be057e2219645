namespace Tideward.Battles.Hud;

/// <summary>The shadow under a unit. A pilot's lies in a pool of light, and a red ring widens while she reloads.</summary>
public sealed class UnitBottomSign : Component
{
    private static readonly Color Warning = Color.FromHex(0xFF4A4A);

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
        ring.Color = Warning * (0.8f + 0.2f * MathF.Sin(MathF.Tau * flashTime));
        ring.Node.LocalScale = new Vector3(Maths.Lerp(0.6f, 1.3f, ratio));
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
