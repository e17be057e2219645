namespace Tideward.Battles.Effects;

/// <summary>Takes the buffs that its parameters name off the target.</summary>
public sealed class RemoveBuffByID : OneShotEffect
{
    protected override void OnCast()
    {
        if (ForEachHeldBuff(buff => buff.Stop()))
            CallOnCastSucces();
    }
}

/// <summary>Starts the time of the buffs in its parameters again.</summary>
public sealed class ResetBuffTimeEffect : OneShotEffect
{
    protected override void OnCast()
    {
        if (ForEachHeldBuff(buff => buff.ResetTime()))
            CallOnCastSucces();
        else
            CallOnFailed();
    }
}

/// <summary>Dispels the target's helpful buffs.</summary>
public sealed class ClearPositiveStateEffect : OneShotEffect
{
    protected override void OnCast()
    {
        TargetUnit.buffManager.ClearPositiveBuffs();
        CallOnCastSucces();
    }
}

/// <summary>Purges the target's harmful buffs.</summary>
public sealed class ClearNegativeStateEffect : OneShotEffect
{
    protected override void OnCast()
    {
        TargetUnit.buffManager.ClearNegativeBuffs();
        CallOnCastSucces();
    }
}

/// <summary>Starts the time of the target's harmful buffs again.</summary>
public sealed class RefreshNegativeStateEffect : OneShotEffect
{
    protected override void OnCast()
    {
        TargetUnit.buffManager.RefreshNegativeBuffs();
        CallOnCastSucces();
    }
}
