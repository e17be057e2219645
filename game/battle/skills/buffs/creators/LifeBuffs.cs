namespace Tideward.Battles.Skills;

/// <summary>Heals by a share of a property: property, share.</summary>
public sealed class BuffHpRatioAddRecover : BuffActionCreator<UnitRecoverLife>
{
    protected override void Tune(UnitRecoverLife action, BuffEffectInfo info)
    {
        action.targetType = BattleTargetType.BuffTarget;
        action.life = info.GetPropertySourceMultiOverlayNum();
    }
}

/// <summary>Heals by a fixed amount, however many stacks there are.</summary>
public sealed class BuffHpValueAddRecover : BuffActionCreator<UnitRecoverLife>
{
    protected override void Tune(UnitRecoverLife action, BuffEffectInfo info)
    {
        action.targetType = BattleTargetType.BuffTarget;
        action.life = info.ParamAt(0);
    }
}

/// <summary>Heals on every hit taken: share of the hit, fixed amount.</summary>
public sealed class BuffRecoverlLifeOnHurt : BuffActionCreator<UnitRecoverLifeOnHurt>
{
    protected override void Tune(UnitRecoverLifeOnHurt action, BuffEffectInfo info)
    {
        action.ratio = info.ParamAt(0);
        action.lifeRegen = (int)info.ParamAt(1);
    }
}

/// <summary>Raises a shield: property, share, heal for each point absorbed, decay in a second.</summary>
public sealed class BuffShieldActionCreator : BuffActionCreator<UnitAddShield>
{
    public override GameAction? Create(BuffData row)
    {
        var tree = row.BuffArtEffectID < 1 ? new UnitAddShield() : DatasManager.Get<BuffEffectData>(row.BuffArtEffectID)?.action;
        if (GameAction.GetAction<UnitAddShield>(tree) is not null)
            return tree;
        Log.Error($"{nameof(BuffEffectData)} {row.BuffArtEffectID}: a shield buff needs a {nameof(UnitAddShield)} node");
        return null;
    }

    protected override void Tune(UnitAddShield action, BuffEffectInfo info)
    {
        var strength = info.BuffActionData!.Caster.propertys.battleProperty.ShieldValueRatio;
        var shield = action.shieldEffectData;
        shield.shieldValue = (int)(strength * info.GetPropertySourceMultiOverlayNum());
        shield.recoverLifeRatio = info.ParamAt(2);
        shield.attenuationRatioPerSecond = info.ParamAt(3);
    }
}
