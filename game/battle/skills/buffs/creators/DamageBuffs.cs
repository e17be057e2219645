namespace Tideward.Battles.Skills;

/// <summary>Hurts at each tick: property, share, then switches for over time (on), direct and hurt events.</summary>
public sealed class BuffSpecialSourceDamage : BuffActionCreator<CreateDamage>
{
    public override GameAction Create(BuffData row) =>
        new CreateDamage { damageData = new(), powerData = new() { powerType = PowerDataType.FixedValue } };

    protected override void Tune(CreateDamage action, BuffEffectInfo info)
    {
        action.damageData!.isDot = info.Param.Length < 3 || info.ParamAt(2) > 0;
        action.damageData.directDamage = info.ParamAt(3) > 0;
        action.damageData.triggerHurtEvent = info.ParamAt(4) > 0;
        action.powerData!.extraAttack = (int)info.GetPropertySourceMultiOverlayNum();
    }
}

/// <summary>Sends a share of each hit back, once for each stack.</summary>
public sealed class BuffRebound : BuffActionCreator<UnitDamageRebound>
{
    protected override void Tune(UnitDamageRebound action, BuffEffectInfo info) =>
        action.ratio = info.ParamAt(0) * info.OverlayNumber;
}
