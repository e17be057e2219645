namespace Tideward.Battles.Skills;

/// <summary>Blows a unit up after a while. It cannot be called off.</summary>
public sealed class UnitDieEffect(float delayTime) : PlainEffect
{
    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        unit.Run(DieLater(unit));
    }

    private IEnumerator<Wait> DieLater(BaseUnit unit)
    {
        yield return Wait.Seconds(delayTime);
        unit.DieCompel(null, true, false);
    }

    /// <summary>The seconds that the unit has left.</summary>
    public sealed class UnitDieEffectData : EffectData
    {
        public float delayTime;

        protected override IEffect CreateEffect(Node owner) => new UnitDieEffect(delayTime);
    }
}
