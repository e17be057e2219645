namespace Tideward.Battles.Skills;

/// <summary>An end rule that hears the holder's own hits. A summoner hears those of her summons too: they don't count.</summary>
public abstract class OwnHitTrigger() : BuffEndTrigger<UnitEvent>(UnitEvent.HURT_ENEMY)
{
    protected sealed override bool Ends(UnitEvent hit) => hit.hurtData?.Attacker == Holder && EndsByHit();

    protected abstract bool EndsByHit();
}

/// <summary>The buff lasts for a number of hits dealt, and ends on the next.</summary>
public sealed class HitCountTrigger : OwnHitTrigger
{
    private int count;

    protected override bool EndsByHit() => ++count > Param;
}

/// <summary>The buff lasts for a number of hits taken, and ends on the next.</summary>
public sealed class HurtCountTrigger() : BuffEndTrigger<UnitEvent>(UnitEvent.GET_HURT)
{
    private int count;

    protected override bool Ends(UnitEvent hit) => ++count > Param;
}

/// <summary>The buff ends some milliseconds after the first hit dealt.</summary>
public sealed class HitDelayEndTrigger : OwnHitTrigger
{
    protected override bool EndsByHit()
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
