namespace Tideward.Battles.Skills;

// No buff state selects these by itself. To use one, give a state a line in AbstractBuffActionCreator.

/// <summary>Keeps the holder from dying.</summary>
public sealed class BuffDeathImmune : BuffActionCreator<DeathImmune>;

/// <summary>Runs the tree that is stored for the buff.</summary>
public sealed class BuffEffectDataByID : AbstractBuffActionCreator
{
    public override GameAction? Create(BuffData row) => DatasManager.Get<BuffEffectData>(row.BuffArtEffectID)?.action;

    public override void Tune(GameAction tree, BuffEffectInfo info) { }
}

/// <summary>Throws back each enemy that the holder hurts: speed.</summary>
public sealed class BuffHitBackIntensify : BuffActionCreator<UnitHitBackEnemy>
{
    protected override void Tune(UnitHitBackEnemy action, BuffEffectInfo info) => action.distance = info.ParamAt(0);
}

/// <summary>Takes life again and again: how much, and the milliseconds between.</summary>
public abstract class LifeLossBuff : BuffActionCreator<UnitRecoverLife>
{
    public override GameAction Create(BuffData row) => new Repeater
    {
        repeatForever = true,
        childActions =
        [
            new Sequence
            {
                childActions =
                [
                    new UnitRecoverLife { targetType = BattleTargetType.BuffTarget },
                    new WaitAction { time = (float)row.BuffEffectPara[1] / 1000 },
                ],
            },
        ],
    };
}

/// <summary>A share of the holder's whole life each time.</summary>
public sealed class BuffHpRatioReduceRecover : LifeLossBuff
{
    protected override void Tune(UnitRecoverLife action, BuffEffectInfo info) => action.lifeRatio = -info.ParamAt(0);
}

/// <summary>A fixed amount each time.</summary>
public sealed class BuffHpValueReduceRecover : LifeLossBuff
{
    protected override void Tune(UnitRecoverLife action, BuffEffectInfo info) => action.life = -info.ParamAt(0);
}

/// <summary>Lets the holder stand up again: the share of life that it has then.</summary>
public sealed class BuffRevive : BuffActionCreator<UnitRevive>
{
    protected override void Tune(UnitRevive action, BuffEffectInfo info) => action.reviveHPRatio = info.ParamAt(0);
}

/// <summary>Passes a share of a hit on to those around.</summary>
public sealed class BuffSplashDamage : BuffActionCreator<SplashDamage>
{
    private const float Range = 3;

    protected override void Tune(SplashDamage action, BuffEffectInfo info) =>
        (action.range, action.ratio) = (Range, info.ParamAt(0));
}

/// <summary>Gives back a share of a hit as life.</summary>
public sealed class BuffStealLife : BuffActionCreator<UnitLifeSteal>
{
    protected override void Tune(UnitLifeSteal action, BuffEffectInfo info) => action.ratio = info.ParamAt(0);
}

/// <summary>Moves a share of a property to the caster: property, share.</summary>
public sealed class BuffStealProperty : BuffActionCreator<UnitStealProperty>
{
    protected override void Tune(UnitStealProperty action, BuffEffectInfo info) =>
        (action.proName, action.ratio) = (UnitPropertyManager.GetPropertyName((int)info.ParamAt(0)), info.ParamAt(1));
}

/// <summary>Holds the holder in a state.</summary>
public sealed class BuffUnitStateChange(UnitStates state) : BuffActionCreator<UnitStateChange>
{
    protected override void Tune(UnitStateChange action, BuffEffectInfo info) => action.states = [state];
}
