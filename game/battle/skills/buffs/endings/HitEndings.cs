namespace Tideward.Battles.Skills;

/// <summary>The buff lasts for a number of hits dealt, and ends on the next.</summary>
public sealed class HitCountTrigger() : BuffEndTrigger<UnitEvent>(UnitEvent.HURT_ENEMY)
{
    private int count;

    protected override bool Ends(UnitEvent hit) => ++count > Param;
}

/// <summary>The buff lasts for a number of hits taken, and ends on the next.</summary>
public sealed class HurtCountTrigger() : BuffEndTrigger<UnitEvent>(UnitEvent.GET_HURT)
{
    private int count;

    protected override bool Ends(UnitEvent hit) => ++count > Param;
}

/// <summary>The buff ends some milliseconds after the first hit dealt.</summary>
public sealed class HitDelayEndTrigger() : BuffEndTrigger<UnitEvent>(UnitEvent.HURT_ENEMY)
{
    protected override bool Ends(UnitEvent hit)
    {
        if (Param <= 0)
            return true;
        RemoveEvent();
        Battle.instance.Run(EndLater(Param / 1000f));
        return false;
    }

    private IEnumerator<Wait> EndLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Buff.Stop();
    }
}
