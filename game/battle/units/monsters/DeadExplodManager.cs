namespace Tideward.Battles.Units;

/// <summary>Monsters that die together explode one after another, so that each is seen and heard.</summary>
public sealed class DeadExplodManager
{
    private float freeAt = float.NegativeInfinity;

    /// <summary>Books the next turn, and returns the seconds until it comes.</summary>
    public float TakeTurn()
    {
        var turn = MathF.Max(Battle.Time, freeAt);
        freeAt = turn + (Battle.configData.displayEffectConfigData?.deadExplodeIntervalTime ?? 0);
        return turn - Battle.Time;
    }
}
