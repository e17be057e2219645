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
    private float protectedUntil;

    /// <summary>True when the hit does not stagger.</summary>
    public bool Hurt(float powerLevel)
    {
        if (data is null)
            return false;
        var wornOff = MathF.Max(0, Battle.Time - lastHitAt - data.attenuationTime) * data.attenuationSpeed;
        var perHit = data.stableValuePerHit * (1 + unit.propertys.battleProperty.armroGradeIncreaseRatio);
        stableValue = MathF.Max(0, stableValue - wornOff) + perHit;
        lastHitAt = Battle.Time;
        if (powerLevel > stableValue)
            return false;

        stableValue = 0;
        protectedUntil = Battle.Time + data.duration;
        unit.stateManager.AddStateFlag(UnitStates.StaggerProtect, this);
        Enabled = true;
        return true;
    }

    protected override void OnStep()
    {
        if (Battle.Time < protectedUntil)
            return;
        unit.stateManager.RemoveStateFlag(UnitStates.StaggerProtect, this);
        Enabled = false;
    }
}
