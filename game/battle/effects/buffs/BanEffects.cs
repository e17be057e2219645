namespace Tideward.Battles.Effects;

/// <summary>
/// Denies the target something for a time. Parameters: seconds on its clock, 0 for as long as the effect lasts; then the ids
/// of what it is denied.
/// </summary>
public abstract class BanEffect : AbstractGameEffect
{
    private float time;

    protected abstract void Ban(int id, bool isBanned);

    protected override void OnCast()
    {
        time = 0;
        BanAll(true);
        if (Param(0) > 0)
            TargetUnit.eventDispatcher.AddListener(GameEvent.UPDATE, Count);
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        TargetUnit.eventDispatcher.RemoveListener(GameEvent.UPDATE, Count);
        BanAll(false);
    }

    protected void StartOver()
    {
        time = 0;
        CallOnCastSucces();
    }

    private void Count()
    {
        time += TargetUnit.BattleTime.GetDeltaTime();
        if (time > Param(0))
            Stop();
    }

    private void BanAll(bool isBanned)
    {
        for (var i = 1; i < Params.Count; i++)
            Ban(IntParam(i), isBanned);
    }
}

/// <summary>Takes buffs off the target and keeps them off.</summary>
public sealed class DisableBuffs : BanEffect
{
    protected override void Ban(int id, bool isBanned)
    {
        if (isBanned)
            TargetUnit.buffManager.ForbidBuff(id);
        else
            TargetUnit.buffManager.UnfobidBuff(id);
    }
}

/// <summary>
/// Keeps special effects of the target's skills from firing. Cast again on the same unit, its time starts over.
/// </summary>
public sealed class DisablePassiveSkill : BanEffect
{
    protected internal override bool Renew()
    {
        StartOver();
        return true;
    }

    protected override void Ban(int id, bool isBanned) => TargetUnit.skillManager.SetSpeicialSkillEnabled(id, !isBanned);
}
