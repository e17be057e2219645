namespace Tideward.Battles.Hud;

/// <summary>The shield over a unit that must not fall, or the sign over the one that has to.</summary>
public sealed class ProtectTargetSign : Component
{
    private static readonly Color Calm = Color.FromHex(0x1FA88A), Alarm = Palette.Alarm;

    /// <summary>Above this it is out of danger. Who heals it amid blows would else hear one alarm after the other.</summary>
    private const float RecoveredRatio = 0.5f;

    /// <summary>Of the shield alone.</summary>
    [Part(Optional = true)] private SpriteDrawer? rim = null;

    private BaseUnit? target;
    private bool hasWarned;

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
            Watch(rim, target.HPData.HpRatio);
    }

    /// <summary>The fight is lost with its hull, which has no card among those of the crew.</summary>
    private void Watch(SpriteDrawer shield, float hull)
    {
        var isInDanger = hull <= BattleGirlIconManage.DangerRatio;
        if (isInDanger && !hasWarned && !target!.isDead)
            BattleGirlIconManage.WarnOfHull();
        hasWarned = isInDanger || (hasWarned && hull <= RecoveredRatio);
        shield.Color = isInDanger ? Alarm : Calm;
    }
}
