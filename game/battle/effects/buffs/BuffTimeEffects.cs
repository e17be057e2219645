namespace Tideward.Battles.Effects;

/// <summary>While it lasts, buffs that the target casts last longer. Parameters: pairs of a buff and seconds.</summary>
public sealed class ExpandBuffTime : AbstractGameEffect
{
    protected override void OnCast()
    {
        if (Params.Count % 2 != 0)
            Log.Error("延长buff时间参数必须成对出现");
        for (var i = 0; i + 1 < Params.Count; i += 2)
            TargetUnit.buffManager.AddExtraBuffDuration(IntParam(i), Param(i + 1));
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        for (var i = 0; i + 1 < Params.Count; i += 2)
            TargetUnit.buffManager.RemoveExtraBuffDuration(IntParam(i), Param(i + 1));
    }
}

/// <summary>
/// Sets buffs of the target back by some seconds, though not to before their start, and gives it those that it lacks.
/// Parameters: pairs of a buff and seconds; or seconds alone, for all that does it good.
/// </summary>
public sealed class ExpandBuffTimeOrAddBuffEffect : OneShotEffect
{
    protected override void OnCast()
    {
        if (Params.Count == 1)
            ExtendAllGood(Param(0));
        else if (Params.Count % 2 != 0)
            Log.Error("延长buff时间参数必须成对出现");
        for (var i = 0; i + 1 < Params.Count; i += 2)
        {
            if (TargetUnit.buffManager.GetBuffByID(IntParam(i)) is { } held)
                held.LifeTimer?.Time -= Param(i + 1);
            else
                AddBuff(IntParam(i));
        }

        CallOnCastSucces();
    }

    private void ExtendAllGood(float seconds)
    {
        foreach (var buff in TargetUnit.buffManager.buffs)
        {
            if (buff.Info.IsPositive)
                buff.LifeTimer?.Time -= seconds;
        }
    }
}
