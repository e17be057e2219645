/*
 * Keeps the running shakes in a list and turns their sum into one shift of the camera's frustum
 * per frame. StartShake only filters requests and appends an entry at time zero. OnLateStep then
 * ages each entry through Advanced, drops those that have run out, adds up OffsetOf for the rest
 * and hands the scaled total to Shift.
 */
namespace Tideward.Battles.Flow;

/// <summary>Sums the running shakes and shifts the camera's view by them; the camera itself stays where it follows.</summary>
public sealed class CameraShake : Component
{
    private const float StrengthToOffset = 0.2f;

    /// <summary>Scales every shake; the offset is measured on the near plane.</summary>
    public float cameraRatio = 1;

    private readonly List<ShakeInstance> shakeInstances = [];

    // Its own dice: a player who switches shakes off must still fight the same battle.
    private readonly Random dice = new(0);

    [Part(".")] private Camera mCamera = null!;
    [Part(".", Optional = true)] private ScreenVolume? motionBlur = null;

    public Vector3 offsetPosition { get; private set; }

    public void StartShake(in ShakeStruct data, BaseUnit? unit)
    {
        // An interval of zero must not get into the list, because Advanced and OffsetOf divide by
        // it.
        if (data.type == ShakeType.None || data.interval <= 0 || unit is null
            || (data.onlyOnControl && unit != Battle.CurrentPlayer))
            return;
        foreach (var running in shakeInstances)
        {
            // An entry stays at time zero until it is first advanced, so equal shakes requested
            // within one frame count once, while a later one adds to those running.
            if (running.time == 0 && running.info == data)
                return;
        }

        shakeInstances.Add(new ShakeInstance(data, 0, NewDirection()));
    }

    protected override void OnLateStep()
    {
        var (offset, blur) = (Vector3.Zero, false);
        // Runs backwards so that RemoveAt only moves entries that have already been handled.
        for (var i = shakeInstances.Count - 1; i >= 0; i--)
        {
            var shake = shakeInstances[i] = Advanced(shakeInstances[i]);
            if (shake.time >= shake.info.duration)
            {
                shakeInstances.RemoveAt(i);
                continue;
            }

            offset += OffsetOf(shake);
            blur |= shake.info.blur;
        }

        offsetPosition = offset * cameraRatio * StrengthToOffset;
        motionBlur?.Weight = blur ? 1 : 0;
        Shift(offsetPosition);
    }

    private ShakeInstance Advanced(ShakeInstance shake)
    {
        var time = shake.time + Clock.Delta;
        // With an interval of 0.1, a step from 0.09 to 0.11 takes the whole part from 0 to 1 and
        // draws a new direction. The sine crosses zero there, so the change hardly jumps.
        var isNewSwing = (int)(time / shake.info.interval) != (int)(shake.time / shake.info.interval);
        return shake with { time = time, angle = isNewSwing ? NewDirection() : shake.angle };
    }

    private Vector3 OffsetOf(ShakeInstance shake)
    {
        var (info, time, angle) = shake;
        var wave = MathF.Sin(time * MathF.Tau / info.interval);
        // The last case draws a point for each frame, its square root spreading the points evenly
        // over a disc, and gives nothing while the clock stands still.
        var swing = info.type switch
        {
            ShakeType.x => Vector3.UnitX * wave,
            ShakeType.y => Vector3.UnitY * wave,
            ShakeType.z => Vector3.UnitZ * wave,
            ShakeType.randomAngle => angle * wave,
            _ => Clock.Delta > 0 ? NewDirection() * MathF.Sqrt(dice.NextSingle()) : Vector3.Zero,
        };
        // With a damping of 0.2, 0.6 of the strength is left at half the duration.
        return (swing * info.strength + angle * info.randomStrength * wave) * Maths.Lerp(1, info.damping, time / info.duration);
    }

    private void Shift(Vector3 by)
    {
        // Cleared before Frustum is read, so that shifts do not pile up from frame to frame.
        mCamera.CustomFrustum = null;
        if (by == Vector3.Zero)
            return;
        var (left, right, bottom, top, near, far) = mCamera.Frustum;
        mCamera.CustomFrustum = new Frustum(left + by.X, right + by.X, bottom + by.Y, top + by.Y, near - by.Z, far - by.Z);
    }

    private Vector3 NewDirection()
    {
        var (sin, cos) = MathF.SinCos(dice.NextSingle() * MathF.Tau);
        return new Vector3(cos, sin, 0);
    }

    private readonly record struct ShakeInstance(ShakeStruct info, float time, Vector3 angle);
}
