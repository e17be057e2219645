namespace Tideward.Battles.Skills;

/// <summary>A rule that ends a buff on an event of its holder, before its time is up.</summary>
public abstract class BuffEndTrigger
{
    protected IBuff Buff { get; private set; } = null!;

    protected BaseUnit Holder { get; private set; } = null!;

    /// <summary>The row's first parameter; 0 when it has none.</summary>
    protected int Param => Buff.Info.data.BuffEndParam is [var first, ..] ? (int)first : 0;

    /// <summary>The rule that a row names, if it names one.</summary>
    public static BuffEndTrigger? For(BuffData row) => row.BuffEndType switch
    {
        BuffEndType.HitCount => new HitCountTrigger(),
        BuffEndType.HurtCount => new HurtCountTrigger(),
        BuffEndType.SpecifiedBuffEnd => new SpecialBuffEndTrigger(),
        BuffEndType.HitDelayEnd => new HitDelayEndTrigger(),
        BuffEndType.StateRemoved => new StateEndTrigger(),
        BuffEndType.OverlayNumber => new OverlayNumberTrigger(),
        _ => null,
    };

    public void Arm(IBuff buff, BaseUnit holder)
    {
        Buff = buff;
        Holder = holder;
        Init();
    }

    public abstract void RemoveEvent();

    protected abstract void Init();
}

/// <summary>An end rule that hears one kind of event.</summary>
public abstract class BuffEndTrigger<TEvent>(EventName<TEvent> eventName) : BuffEndTrigger
{
    public override void RemoveEvent() => Holder.eventDispatcher.RemoveListener(eventName, Hear);

    protected override void Init() => Holder.eventDispatcher.AddListener(eventName, Hear);

    protected abstract bool Ends(TEvent news);

    private void Hear(TEvent news)
    {
        if (!Buff.IsRemoved && Ends(news))
            Buff.Stop();
    }
}
