namespace Tideward.Battles.Effects;

/// <summary>
/// Moves a share of a property from the target to the caster, as a harmful and a helpful copy of one buff.
/// Parameters: the property id, the share, the buff.
/// </summary>
public sealed class StealPropertyEffect : OneShotEffect
{
    public override string ToString() => $"复制目标{Param(1) * 100}%的{PropertyParam(0)}属性,并给目标释放buff{IntParam(2)}";

    protected override void OnCast()
    {
        var amount = Math.Clamp(TargetUnit.propertys.GetProperty(IntParam(0)) * Param(1), 1, int.MaxValue);
        Creation.floatData += amount;
        Give(TargetUnit, -amount);
        CasterUnit.buffManager.GetBuffByID(IntParam(2))?.Stop();
        Give(CasterUnit, Creation.floatData);
        CallOnCastSucces();
    }

    private void Give(BaseUnit unit, float amount)
    {
        var info = NewBuff(IntParam(2), BattleTargetType.None);
        info.ChangeInfo(amount > 0, [IntParam(0), amount]);
        unit.buffManager.Add(info, Caster);
        CallOnCastSucces();
    }
}
