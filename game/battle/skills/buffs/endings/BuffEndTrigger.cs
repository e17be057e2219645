namespace Tideward.Battles.Skills;

/// <summary>A rule that ends a buff on an event of its holder, before its time is up.</summary>
public abstract class BuffEndTrigger
{
    protected IBuff Buff { get; private set; } = null!;

    protected BaseUnit Holder { get; private set; } = null!;

    /// <summary>The row's first parameter; 0 when it has none.</summary>
    protected int Param => Buff.Info.data.BuffEndParam is [var first, ..] ? (int)first : 0;

    /// <summary>Arms the rule that the buff's row names, if it names one.</summary>
    public static BuffEndTrigger? For(IBuff buff, BaseUnit holder)
    {
        BuffEndTrigger? rule = buff.Info.data.BuffEndType switch
        {
            BuffEndType.HitCount => new HitCountTrigger(),
            BuffEndType.HurtCount => new HurtCountTrigger(),
            BuffEndType.SpecifiedBuffEnd => new SpecialBuffEndTrigger(),
            BuffEndType.HitDelayEnd => new HitDelayEndTrigger(),
            BuffEndType.StateRemoved => new StateEndTrigger(),
            BuffEndType.OverlayNumber => new OverlayNumberTrigger(),
            _ => null,
        };
        if (rule is not null)
        {
            rule.Buff = buff;
            rule.Holder = holder;
            rule.Init();
        }
        return rule;
    }

    public abstract void RemoveEvent();

    protected abstract void Init();
}

/// <summary>An end rule that hears one kind of event.</summary>
public abstract class BuffEndTrigger<TEvent>(string eventName) : BuffEndTrigger
{
    public override void RemoveEvent() => Holder.eventDispatcher.RemoveListener<TEvent>(eventName, Hear);

    protected override void Init() => Holder.eventDispatcher.AddListener<TEvent>(eventName, Hear);

    protected abstract bool Ends(TEvent news);

    private void Hear(TEvent news)
    {
        if (!Buff.IsRemoved && Ends(news))
            Buff.Stop();
    }
}
