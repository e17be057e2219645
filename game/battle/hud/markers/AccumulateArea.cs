namespace Tideward.Battles.Hud;

/// <summary>
/// The blast of a weapon that is being aimed, one unit across. It fills with the charge, and pulses once the weapon can fire.
/// </summary>
public sealed class AccumulateArea : Component
{
    private const float PulseRate = 10;

    [Part] private SpriteDrawer fullArea = null!, outArea = null!, inArea = null!;

    private BaseShootFSM? weaponFSM;
    private Color full;

    public void Reset(BaseShootFSM weapon) => weaponFSM = weapon;

    protected override void OnCreate() => full = inArea.Color;

    protected override void OnLateStep()
    {
        if (weaponFSM is not { } weapon)
            return;

        var charge = Maths.Clamp01(weapon.AccumulatingFillRatio);
        var waitsForRelease = weapon.equip.equipInfo.Arm is { releaseToAttack: true };
        fullArea.Node.Active = inArea.Node.Active = true;
        inArea.Node.LocalScale = new Vector3(charge);
        var pulse = waitsForRelease && charge >= 1 ? 0.5f + 0.5f * MathF.Sin(PulseRate * Clock.TimeWithin(MathF.Tau / PulseRate)) : 1;
        inArea.Color = full.WithAlpha(full.A * pulse);
        outArea.Node.Active = charge >= 1 && !waitsForRelease;
    }
}
