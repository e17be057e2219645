namespace Tideward.Battles.Skills;

/// <summary>The hit stop: holds the clock of a unit or a bullet for a moment.</summary>
public sealed class UnitFreezingEffect : MonoEffect
{
    private ITimescale? timescale;
    private float waitTime, time;

    /// <summary>Hits come by the hundred, so a freeze that has ended stays on its node and serves the next one.</summary>
    public static void Freeze(Node host, ITimescale clock, float seconds)
    {
        if (!host.ActiveInTree)
            return;
        var freeze = IdleOn(host) ?? host.Add<UnitFreezingEffect>();
        freeze.waitTime = seconds;
        freeze.Hold(clock);
    }

    public override void InitData(EffectData data, IEffectContainer? container) =>
        waitTime = ((UnitFreezingEffectData)data).waitTime;

    public override void Cast(Node target) => Hold(target.Get<BaseUnit>()!.BattleTime);

    public override void Reverse(Node target)
    {
        timescale?.SetFreezing(false);
        (timescale, IsCasting, Enabled) = (null, false, false);
    }

    protected override void OnStep()
    {
        time += Clock.Delta;
        if (time >= waitTime)
            Reverse(Node);
    }

    protected override void OnDisable() => Reverse(Node);

    private static UnitFreezingEffect? IdleOn(Node host)
    {
        foreach (var component in host.ComponentSpan)
        {
            if (component is UnitFreezingEffect { IsCasting: false, Container: null } idle)
                return idle;
        }
        return null;
    }

    private void Hold(ITimescale clock)
    {
        if (IsCasting)
            return;
        (timescale, time, IsCasting, Enabled) = (clock, 0, true, true);
        clock.SetFreezing(true);
    }

    /// <summary>A freeze of so many seconds.</summary>
    public sealed class UnitFreezingEffectData : EffectData
    {
        public float waitTime = 0.1f;

        protected override IEffect CreateEffect(Node owner) => owner.Add<UnitFreezingEffect>();
    }
}
