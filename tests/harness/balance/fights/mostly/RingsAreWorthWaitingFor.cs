namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Whoever waits for the ring has more of her skill.</summary>
internal sealed class RingsAreWorthWaitingFor : MainCasts
{
    private const string OtherTime = " at another time";

    /// <summary>So much of the other's power it may lack by chance.</summary>
    private const float Luck = 0.1f;

    public override string Words => "a cast at a ringing disc deals no less than another";

    public override int Enough => 5;

    public override IEnumerable<string> Faults =>
        from own in Tallies
        let other = Tallies.GetValueOrDefault(own.Key + OtherTime)
        where other is not null && Math.Min(own.Value.Cases, other.Cases) >= Enough && own.Value.Mean < (1 - Luck) * other.Mean
        select $"{own.Key}: {own.Value.Mean:0%} of its power, and {other.Mean:0%}{OtherTime}";

    protected override void Judge(string pilot, Cast cast)
    {
        if (cast.Power > 0)
            Note(cast.Damage / cast.Power, cast.Rings ? pilot : pilot + OtherTime);
    }
}
