namespace Tideward.Battles.Effects;

/// <summary>
/// Buffs that come when the target has not been hurt for a while, and go with the next hurt. Parameters: whole seconds, and
/// the buffs.
/// </summary>
public sealed class DamageLinkedBuff : AbstractGameEffect
{
    private readonly List<IBuff> buffs = [];
    private float time;

    private int Delay => IntParam(0);
    private Action<UnitEvent> OnHurt => field ??= _ => StartOver();

    public override string ToString() => $"不受伤害时{Delay}秒后添加buff";

    protected override void OnCast()
    {
        time = 0;
        TargetUnit.eventDispatcher.AddListener(UnitEvent.GET_HURT, OnHurt);
        TargetUnit.eventDispatcher.AddListener(GameEvent.UPDATE, Count);
    }

    protected override void OnStop()
    {
        TargetUnit.eventDispatcher.RemoveListener(UnitEvent.GET_HURT, OnHurt);
        TargetUnit.eventDispatcher.RemoveListener(GameEvent.UPDATE, Count);
        StartOver();
    }

    private void Count()
    {
        if (time >= Delay)
            return;
        time += TargetUnit.BattleTime.GetDeltaTime();
        if (time < Delay)
            return;
        for (var i = 1; i < Params.Count; i++)
        {
            if (TargetUnit.buffManager.Add(IntParam(i), Entity, SourceData) is { } buff)
                buffs.Add(buff);
        }

        CallOnCastSucces();
    }

    private void StartOver()
    {
        time = 0;
        buffs.ForEach(static buff => buff.Stop());
        buffs.Clear();
    }
}

/// <summary>
/// Gives the target the buff for the life that it has left, and another when that changes. Parameters: pairs of a share of
/// life, the highest first, and the buff up to that share; 0 is none.
/// </summary>
public sealed class HPRatioLinkBuffEffect : AbstractGameEffect
{
    private IBuff? current;

    private Action<UnitEvent> OnLifeChange => field ??= _ => Become(Wanted(TargetUnit.HPData.HpRatio));
    private Action<IBuff> OnBuffEnd => field ??= _ => current = null;

    /// <summary>A second link would only fight the first.</summary>
    protected internal override bool Renew() => true;

    protected override void OnCast() => TargetUnit.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, OnLifeChange);

    protected override void OnStop()
    {
        TargetUnit.eventDispatcher.RemoveListener(UnitEvent.HP_CHANGE, OnLifeChange);
        Become(0);
    }

    private int Wanted(float hpRatio)
    {
        for (var i = Params.Count / 2 * 2 - 2; i >= 0; i -= 2)
        {
            if (Param(i) >= hpRatio)
                return IntParam(i + 1);
        }

        return 0;
    }

    private void Become(int id)
    {
        if (id == (current?.ID ?? 0))
            return;
        current?.Stop();
        current = id == 0 ? null : TargetUnit.buffManager.Add(id, Entity, SourceData, OnBuffEnd);
        if (current is not null)
            CallOnCastSucces();
    }
}
