/*
 * Computes an offset that jumps from side to side until its duration is over. StartShake stores
 * the settings, replacing a shake under way, and enables the component; OnStep then renews the
 * offset and disables the component when time runs out. Disabling it at any moment puts the offset
 * back to zero.
 */
namespace Tideward.Battles.Units;

/// <summary>A short trembling of a unit's figure. The move manager adds its offset to where the unit is drawn.</summary>
public sealed class RoleShake : Component, IComponent
{
    private const float UnitsPerStrength = 0.05f;

    // The rows' durations and intervals are tuned to a shake that runs at twice the game's speed.
    private const float Pace = 2;

    private ShakeStruct shake;
    private float time;
    private Vector3 angle;

    public Vector3 offset { get; private set; }

    private static Vector3 RandomDirection => new(Rng.InDisc.Normalized(), 0);

    public void StartShake(
        ShakeType type, float strength, float duration, float interval, float damping = 0, float randomStrength = 0)
    {
        // OnStep divides by the interval, so it must be positive. A refused call leaves a running
        // shake as it was.
        if (type == default || interval <= 0)
            return;
        shake = new ShakeStruct
        {
            type = type,
            strength = strength * Battle.configData.shakeRatio,
            duration = duration,
            interval = interval,
            damping = MathF.Min(MathF.Abs(damping), 1),
            randomStrength = MathF.Max(randomStrength, 0),
        };
        time = 0;
        angle = RandomDirection;
        Enabled = true;
    }

    protected override void OnStep()
    {
        var swing = (int)(time / shake.interval);
        time += Clock.Delta * Pace;
        // Leaving here also keeps a zero duration out of the division below.
        if (time >= shake.duration)
        {
            Enabled = false;
            return;
        }

        // The random direction holds for one whole interval and is drawn again when the next
        // begins.
        if ((int)(time / shake.interval) != swing)
            angle = RandomDirection;

        var direction = shake.type switch
        {
            ShakeType.x => Vector3.UnitX,
            ShakeType.y => Vector3.UnitY,
            ShakeType.z => Vector3.UnitZ,
            ShakeType.randomAngle => angle,
            _ => new Vector3(Rng.InDisc, 0),
        };
        // Damping is the share of strength left at the end: strength 2 with damping 0.5 is 1.5 at
        // half time, and damping 0 fades to nothing.
        var strength = shake.strength * float.Lerp(1, shake.damping, time / shake.duration);
        // Flips every half interval: with an interval of 0.2 it is 1 until 0.1, then -1 until 0.2.
        var side = MathF.Sign(MathF.Sin(time * MathF.Tau / shake.interval));
        offset = (direction * strength + angle * shake.randomStrength) * side * UnitsPerStrength;
    }

    protected override void OnDisable() => offset = Vector3.Zero;
}
