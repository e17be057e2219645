namespace Tideward.Battles.Effects;

/// <summary>
/// Adds buffs and lasts while any of them does; stopping it takes them off. Parameters: the buffs; a halo has before them
/// the <see cref="EffectTargetType"/> that it reaches.
/// </summary>
public sealed class CreateBuffSustainingEffect : AbstractGameEffect
{
    private readonly List<IBuff> buffs = [];

    /// <summary>When off, the effect is over at once and its buffs live on by themselves.</summary>
    public bool followBuff { get; init; } = true;

    protected override void OnCast()
    {
        var isHalo = AddEffectType == AddEffectType.AddHalo;
        var reach = isHalo
            ? SkillSpecialEffectInfo.ConvertEffectTargetType2BattleTargetType((EffectTargetType)IntParam(0))
            : Creation.targetType;
        var added = false;
        for (var i = isHalo ? 1 : 0; i < Params.Count; i++)
            added |= Add(IntParam(i), reach == BattleTargetType.SelectedTarget ? BattleTargetType.BuffTarget : reach);
        if (!added)
        {
            CallOnFailed();
            return;
        }

        CallOnCastSucces();
        if (IsCasting && buffs.Count == 0)
            CallOnCompleted();
    }

    protected override void OnStop()
    {
        while (buffs is [var buff, ..])
        {
            Forget(buff);
            buff.Stop();
        }
    }

    private bool Add(int id, BattleTargetType reach)
    {
        var holder = TargetUnit.buffManager;
        if (holder.GetBuffAddResult(id) is BuffAddResult.None or BuffAddResult.Failed
            || holder.Add(NewBuff(id, reach), Caster) is not { } buff)
        {
            return false;
        }

        if (buffs.Contains(buff))
            return true;

        // A buff that was stacked or refreshed belongs to the newest effect that touched it.
        buff.ChangeByGameEffect();

        // A buff that acts only once is already gone, and would never report its end.
        if (followBuff && holder.GetBuffByID(id) == buff)
        {
            buff.OnEnd += Buff_OnEnd;
            buff.OnChangeByGameEffect += Buff_OnEnd;
            buffs.Add(buff);
        }

        return true;
    }

    private void Buff_OnEnd(IBuff buff)
    {
        Forget(buff);
        if (buffs.Count == 0)
            CallOnCompleted();
    }

    private void Forget(IBuff buff)
    {
        buff.OnEnd -= Buff_OnEnd;
        buff.OnChangeByGameEffect -= Buff_OnEnd;
        buffs.Remove(buff);
    }
}
