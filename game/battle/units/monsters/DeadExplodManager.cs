namespace Tideward.Battles.Units;

/// <summary>Monsters that die together explode one after another, so that each is seen and heard.</summary>
public sealed class DeadExplodManager
{
    /// <summary>If they fall faster than they can explode, the bodies would pile up without end.</summary>
    private const float LongestWait = 3;

    private float freeAt = float.NegativeInfinity;

    /// <summary>Books the next turn, and returns the seconds until it comes.</summary>
    public float TakeTurn()
    {
        var turn = Math.Clamp(freeAt, Battle.Time, Battle.Time + LongestWait);
        freeAt = turn + (Battle.configData.displayEffectConfigData?.deadExplodeIntervalTime ?? 0);
        return turn - Battle.Time;
    }
}
