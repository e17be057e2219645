/*
 * Unpacks a shake description into the unit's own shaker, through a static method that other code
 * can call without building an effect.
 */
namespace Tideward.Battles.Skills;

/// <summary>Shakes a unit's body.</summary>
public sealed class UnitShakeEffect(ShakeStruct shake) : PlainEffect
{
    public static void Shake(BaseUnit unit, in ShakeStruct shake) =>
        unit.shake.StartShake(shake.type, shake.strength, shake.duration, shake.interval, shake.damping, shake.randomStrength);

    public override void Cast(Node target) => Shake(target.Get<BaseUnit>()!, shake);
}
