namespace Tideward.Battles.Units;

/// <summary>How soon a unit steadies itself under heavy hits, and for how long.</summary>
public sealed class HurtProtectData
{
    public int stableValuePerHit = 50;
    public float duration = 5;

    /// <summary>Seconds after a hit before the steadiness wears off, and how much of it goes a second.</summary>
    public float attenuationTime = 1;
    public float attenuationSpeed = 50;
}

/// <summary>Each heavy hit steadies the unit a little, until one fails to stagger it; then none can for a while.</summary>
public sealed class HurtProtect : BaseUnitController
{
    /// <summary>Without data it never protects.</summary>
    public HurtProtectData? data;

    private float stableValue;
    private float lastHitAt;

    /// <summary>True when the hit does not stagger.</summary>
    public bool Hurt(float powerLevel)
    {
        if (data is null)
            return false;
        var wornOff = MathF.Max(0, Battle.Time - lastHitAt - data.attenuationTime) * data.attenuationSpeed;
        (stableValue, lastHitAt) = (MathF.Max(0, stableValue - wornOff) + data.stableValuePerHit, Battle.Time);
        if (powerLevel > stableValue)
            return false;

        stableValue = 0;
        Run(Protect(data.duration));
        return true;
    }

    private IEnumerator<Wait> Protect(float seconds)
    {
        unit.stateManager.AddStateFlag(UnitStates.StaggerProtect, this);
        yield return Wait.Seconds(seconds);
        unit.stateManager.RemoveStateFlag(UnitStates.StaggerProtect, this);
    }
}
