namespace Tideward.Battles.Hud;

/// <summary>The shield over a unit that must not fall, or the sign over the one that has to.</summary>
public sealed class ProtectTargetSign : Component
{
    private BaseUnit? target;

    public void SetTarget(BaseUnit unit) => target = unit;

    protected override void OnLateStep()
    {
        if (target.IsAlive())
            Node.Position = target.Position with { Y = target.GetBounds().Max.Y };
        else
            Node.Active = false;
    }
}
