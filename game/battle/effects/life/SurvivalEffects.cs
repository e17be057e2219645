namespace Tideward.Battles.Effects;

/// <summary>
/// Stands a fallen unit up in the next frame. Parameters: the share of life that it gets; above 0, that this is a share of the
/// caster's; and a buff to go with it.
/// </summary>
public sealed class UnitReviveEffect : AbstractGameEffect
{
    private Routine? rising;

    public override string ToString() => "复活";

    // It counts as alive at once, or the fall of the last pilot would end the battle.
    protected override void OnCast()
    {
        if (!TargetUnit.isDead)
        {
            CallOnFailed();
            return;
        }

        TargetUnit.enableToDie++;
        TargetUnit.stateManager.ClearState(UnitStates.Dead);
        CallOnCastSucces();
        rising = Battle.instance.Run(Rise());
    }

    protected override void OnStop()
    {
        rising?.Stop();
        TargetUnit.enableToDie--;
        TargetUnit.stateManager.AddStateFlag(UnitStates.Dead, BaseUnit.COMMON_FLAG_KEY);
    }

    private IEnumerator<Wait> Rise()
    {
        yield return Wait.Frame;
        var unit = TargetUnit;
        var life = (int)((Param(1) > 0 ? CasterUnit : unit).HPData.MaxHP * Param(0));
        unit.HPData.AddHP((int)MathF.Max(1, Life.Treated(life, unit, CasterUnit)));
        unit.Revive();
        unit.enableToDie--;
        if (IntParam(2) > 0)
            AddBuff(IntParam(2));
        CallOnCompleted();
    }
}

/// <summary>
/// Nothing hurts or kills the target for a time, not even the hit that is landing at this moment. Parameter: milliseconds.
/// </summary>
public sealed class ImmuneDeathEffect : AbstractGameEffect
{
    private const int SecondsText = 10010628;

    private Routine? immunity;

    private float Seconds => Param(0) / 1000;

    public override string ToString() => $"免疫死亡{Seconds}{DataTools.GetLanguageString(SecondsText)}";

    protected override void OnCast()
    {
        TargetUnit.stateManager.AddStateFlag(UnitStates.Invincible, this);
        TargetUnit.stateManager.AddStateFlag(UnitStates.DeathImmune, this);
        CallOnCastSucces();
        immunity = Battle.instance.Run(Last());
    }

    protected override void OnStop()
    {
        immunity?.Stop();
        LetGo();
    }

    private IEnumerator<Wait> Last()
    {
        KeepAlive();
        yield return Wait.Frame;
        KeepAlive();
        for (var left = Seconds; left > 0; left -= TargetUnit.BattleTime.GetDeltaTime())
            yield return Wait.Frame;
        LetGo();
        CallOnCompleted();
    }

    private void LetGo()
    {
        KeepAlive();
        TargetUnit.stateManager.RemoveStateFlag(UnitStates.DeathImmune, this);
        TargetUnit.stateManager.RemoveStateFlag(UnitStates.Invincible, this);
    }

    private void KeepAlive()
    {
        if (TargetUnit is { isDead: false, HPData: { HP: 0 } life })
            life.AddHP(1);
    }
}
