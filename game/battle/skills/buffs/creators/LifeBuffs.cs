namespace Tideward.Battles.Skills;

/// <summary>Heals by a share of a property: property, share.</summary>
public sealed class BuffHpRatioAddRecover : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) =>
        new UnitRecoverLife { life = info.GetPropertySourceMultiOverlayNum(), targetType = BattleTargetType.BuffTarget };
}

/// <summary>Heals by a fixed amount, whatever the stacks.</summary>
public sealed class BuffHpValueAddRecover : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) =>
        new UnitRecoverLife { life = info.ParamAt(0), targetType = BattleTargetType.BuffTarget };
}

/// <summary>Heals on every hit taken: share of the hit, fixed amount.</summary>
public sealed class BuffRecoverlLifeOnHurt : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) =>
        new UnitRecoverLifeOnHurt { ratio = info.ParamAt(0), lifeRegen = (int)info.ParamAt(1) };
}

/// <summary>Raises a shield: property, share, heal for each point absorbed, decay in a second.</summary>
public sealed class BuffShieldActionCreator : AbstractBuffActionCreator
{
    protected override GameAction? Create(BuffEffectInfo info)
    {
        var tree = info.BuffEffectDataID < 1
            ? new UnitAddShield { shieldEffectData = new() }
            : GameTools.DeepCopy(DatasManager.Get<BuffEffectData>(info.BuffEffectDataID)?.action);
        if (GameAction.GetAction<UnitAddShield>(tree)?.shieldEffectData is not { } shield)
        {
            Log.Error($"{nameof(BuffEffectData)} {info.BuffEffectDataID}: a shield buff needs a {nameof(UnitAddShield)} node");
            return null;
        }
        var strength = info.BuffActionData!.Caster.propertys.battleProperty.ShieldValueRatio;
        shield.shieldValue = (int)(strength * info.GetPropertySourceMultiOverlayNum());
        shield.recoverLifeRatio = info.ParamAt(2);
        shield.attenuationRatioPerSecond = info.ParamAt(3);
        return tree;
    }
}
