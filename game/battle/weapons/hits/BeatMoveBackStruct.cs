namespace Tideward.Battles.Weapons;

/// <summary>A knock: how it throws a unit, and for how many seconds the hit stops shooter, bullet and target.</summary>
public struct BeatMoveBackStruct
{
    private const float Gravity = 100;

    /// <summary>x points away from the hit.</summary>
    public Float3 BackSpeed;

    /// <summary>The percentage of the first speed that is lost each second.</summary>
    public int Damping;

    /// <summary>The least time that the target stays knocked.</summary>
    public float confuseTime;

    /// <summary>Pushes away from the centre of the hit box.</summary>
    public bool bombMode;

    /// <summary>Ends when the target reaches the shooter.</summary>
    public bool dragMode;

    /// <summary>Resistance does not slow it.</summary>
    public bool isForce;

    public float freezingDurationSelf;
    public float freezingDurationBullet;
    public float freezingDurationEnemy;

    public readonly float GetMoveDistance() => Damping == 0 ? 0 : 100f / Damping * BackSpeed.x / 2;

    public readonly float GetDurTime(float hitBackResist)
    {
        if (hitBackResist == 1 || Damping == 0)
            return 0;

        var inTheAir = (1 - hitBackResist) * 2 * BackSpeed.y / Gravity;
        return Math.Max(Math.Max(confuseTime, 100f / Damping), inTheAir);
    }
}
