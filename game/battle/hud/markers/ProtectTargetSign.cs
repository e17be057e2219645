namespace Tideward.Battles.Hud;

/// <summary>The shield over a unit that must not fall, or the sign over the one that has to.</summary>
public sealed class ProtectTargetSign : Component
{
    private static readonly Color Calm = Color.FromHex(0x1FA88A), Alarm = Color.FromHex(0xFF4A4A);

    /// <summary>Of the shield alone.</summary>
    [Part(Optional = true)] private SpriteDrawer? rim = null;

    private BaseUnit? target;
    private bool isInDanger;

    public void SetTarget(BaseUnit unit) => target = unit;

    protected override void OnLateStep()
    {
        if (!target.IsAlive())
        {
            Node.Active = false;
            return;
        }

        Node.Position = target.Position with { Y = target.GetBounds().Max.Y };
        if (rim is not null)
            Watch(rim, target.HPData.HpRatio <= BattleGirlIconManage.DangerRatio);
    }

    /// <summary>The fight is lost with its hull, which has no card among those of the crew.</summary>
    private void Watch(SpriteDrawer shield, bool danger)
    {
        if (danger && !isInDanger && !target!.isDead)
            BattleGirlIconManage.WarnOfHull();
        isInDanger = danger;
        shield.Color = danger ? Alarm : Calm;
    }
}
