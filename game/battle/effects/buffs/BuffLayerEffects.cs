namespace Tideward.Battles.Effects;

/// <summary>Lets buffs stack higher on the target while it lasts. Parameters: pairs of a buff and its extra layers.</summary>
public sealed class AddBuffOverlayNumber : AbstractGameEffect
{
    protected override void OnCast()
    {
        if (Params.Count is 0 || Params.Count % 2 != 0)
            Log.Error("AddBuffOverlayNumber：添加buff叠加层数缺少参数！");
        Allow(1);
        CallOnCastSucces();
    }

    protected override void OnStop() => Allow(-1);

    private void Allow(int sign)
    {
        for (var i = 0; i + 1 < Params.Count; i += 2)
            TargetUnit.buffManager.AddExtraBuffOverlayNum(IntParam(i), sign * IntParam(i + 1));
    }
}

/// <summary>An effect that writes how often a buff is stacked on the target, who is given one that it lacks.</summary>
public abstract class BuffLayerEffect : OneShotEffect
{
    protected void SetLayers(int id, Func<int, int> layers)
    {
        var buff = TargetUnit.buffManager.GetBuffByID(id)
            ?? TargetUnit.buffManager.Add(NewBuff(id, Creation.targetType), Caster);
        buff?.OverlayNumber = layers(buff.OverlayNumber);
    }
}

/// <summary>Adds layers to buffs, or takes them away. Parameters: pairs of a buff and the change.</summary>
public sealed class ChangeCurrentBuffOverLayNumEffect : BuffLayerEffect
{
    protected override void OnCast()
    {
        if (Params.Count is 0 || Params.Count % 2 != 0)
            Log.Error("ChangeCurrentBuffOverLayNumEffect：添加buff叠加层数缺少参数！");
        for (var i = 0; i + 1 < Params.Count; i += 2)
        {
            var change = IntParam(i + 1);
            SetLayers(IntParam(i), layers => layers + change);
        }

        CallOnCastSucces();
    }
}

/// <summary>
/// Stacks a buff as often as there are buffs of another kind on the field that the target has cast. Parameters: the buff and the
/// other kind.
/// </summary>
public sealed class ChangeBuffOverLayNumByBuffNumEffect : BuffLayerEffect
{
    protected override void OnCast()
    {
        SetLayers(IntParam(0), _ => TargetUnit.buffManager.GetBuffNum(IntParam(1)));
        CallOnCastSucces();
    }
}
