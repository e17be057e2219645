namespace Tideward.Battles.Effects;

/// <summary>
/// Gives the caster a bonus for the hit at hand, once for each layer of one of its buffs.
/// Parameters: 1, the buff, a property id and its value.
/// </summary>
public sealed class CreateDamageEffectByOther : OneShotEffect
{
    private const int VALUE_TYPE_BUFF_OVERLAY = 1;

    private readonly Dictionary<string, float> bonus = [];

    protected override void OnCast()
    {
        if (Params.Count != 4 || IntParam(0) != VALUE_TYPE_BUFF_OVERLAY)
            return;
        bonus.Clear();
        bonus[PropertyParam(2)] = Param(3);
        CasterUnit.propertys.AddAdditionProps(bonus, CasterUnit.buffManager.GetBuffByID(IntParam(1))?.OverlayNumber ?? 0);
        CallOnCastSucces();
    }
}
