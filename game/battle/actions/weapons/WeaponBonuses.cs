namespace Tideward.Battles.ActionTree;

/// <summary>Enlarges the magazine of the main weapon while it runs.</summary>
public sealed class UnitWeaponBulletNumChange : HoldingAction
{
    /// <summary>A share of its usual size. The new room is filled at once.</summary>
    public float weaponBulletNumRatio;

    public override string ToString() => $"改变武器弹量{weaponBulletNumRatio}";

    protected override void Hold(BaseUnit unit)
    {
        unit.propertys.battleProperty.mainWeaponBulletNumRatio += weaponBulletNumRatio;
        unit.equipManager.RefreshBulletNumber();
    }

    protected override void Release(BaseUnit unit) =>
        unit.propertys.battleProperty.mainWeaponBulletNumRatio -= weaponBulletNumRatio;
}

/// <summary>Lets the unit's bullets pierce further while it runs.</summary>
public sealed class UnitWeaponBulletPenetrationChange : HoldingAction
{
    public int extraBulletPenetrationNum;

    public override string ToString() => $"子弹穿透:{extraBulletPenetrationNum}";

    protected override void Hold(BaseUnit unit) =>
        unit.propertys.battleProperty.extraBulletPenetration += extraBulletPenetrationNum;

    protected override void Release(BaseUnit unit) =>
        unit.propertys.battleProperty.extraBulletPenetration -= extraBulletPenetrationNum;
}

/// <summary>The main weapon spends no bullets while it runs.</summary>
public sealed class UnitWeaponInfiniteBullets : HoldingAction
{
    public override string ToString() => "武器无限子弹";

    protected override void Hold(BaseUnit unit) => unit.propertys.battleProperty.mainWeaponInfiniteBullets = true;

    protected override void Release(BaseUnit unit) => unit.propertys.battleProperty.mainWeaponInfiniteBullets = false;
}

/// <summary>Shortens reloads while it runs.</summary>
public sealed class UnitWeaponReloadTimeChange : HoldingAction
{
    private const string Shortening = "减少换弹时间";

    /// <summary>The share of the time that is saved.</summary>
    public float weaponCooldownRatio;

    public override string ToString() => "改变武器哑火时间";

    protected override void Hold(BaseUnit unit) => unit.propertys.AddProperty(Shortening, weaponCooldownRatio);

    protected override void Release(BaseUnit unit) => unit.propertys.AddProperty(Shortening, -weaponCooldownRatio);
}

/// <summary>Makes its targets walk as they do while firing, for the one moment in which the node runs.</summary>
public sealed class UnitStartFireMove : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    public override void OnStart()
    {
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
            unit.moveManager.AddWalkFlag(this);
    }

    public override void OnEnd()
    {
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
            unit.moveManager.RemoveWalkFlag(this);
    }
}
