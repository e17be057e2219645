namespace Tideward.Battles.Effects;

/// <summary>Adds to the target's properties for as long as it lasts. Parameters: pairs of property id and value.</summary>
public sealed class SetProperty : AbstractGameEffect
{
    protected override void OnCast()
    {
        Add(1);
        CallOnCastSucces();
    }

    protected override void OnStop() => Add(-1);

    private void Add(int sign)
    {
        for (var i = 0; i + 1 < Params.Count; i += 2)
            TargetUnit.propertys.AddProperty(PropertyParam(i), Param(i + 1) * sign);
    }
}
