namespace Tideward.Battles.Effects;

/// <summary>A lasting bonus that is tied to a unit state. Parameters: the state, then pairs of property id and value.</summary>
public sealed class AddAdditionPropOnTargetSpecialBuffState : AbstractGameEffect
{
    protected override void OnCast()
    {
        for (var i = 1; i + 1 < Params.Count; i += 2)
            TargetUnit.propertys.SpecialStateAdditionProperty.AddAdditionProp(IntParam(0), PropertyParam(i), Param(i + 1));
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        for (var i = 1; i + 1 < Params.Count; i += 2)
            TargetUnit.propertys.SpecialStateAdditionProperty.RemoveAdditionProp(IntParam(0), PropertyParam(i), Param(i + 1));
    }
}
