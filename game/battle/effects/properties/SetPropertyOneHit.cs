namespace Tideward.Battles.Effects;

/// <summary>
/// Gives the caster a bonus for the hit at hand. Parameters: pairs of property id and value; the multiple kind has before
/// them 0, or 1 and the buff whose layers on the unit concerned multiply the values.
/// </summary>
public sealed class SetPropertyOneHit : OneShotEffect
{
    private readonly Dictionary<string, float> bonus = [];

    protected override void OnCast()
    {
        var isMultiple = AddEffectType == AddEffectType.LiveMultiPropertyBonus;
        var ratio = !isMultiple || IntParam(0) == 0 ? 1 : IntParam(0) == 1 ? Layers() : 0;
        if (ratio == 0)
        {
            CallOnFailed();
            return;
        }

        bonus.Clear();
        for (var i = isMultiple ? 2 : 0; i + 1 < Params.Count; i += 2)
            bonus[PropertyParam(i)] = Param(i + 1);
        CasterUnit.propertys.AddAdditionProps(bonus, ratio);
        CallOnCastSucces();
    }

    private int Layers() => TriggerInfo is null ? 0
        : TriggerCondition.GetTatget(TriggerInfo)?.GetComponent<BuffManager>()?.GetBuffByID(IntParam(1))?.OverlayNumber ?? 0;
}
