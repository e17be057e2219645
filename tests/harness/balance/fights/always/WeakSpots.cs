namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>The golden sign of a weak spot.</summary>
internal static class WeakSpots
{
    /// <summary>Rows of <see cref="BuffEffectData"/>.</summary>
    private static readonly int[] Signs = [20, 23];

    public static bool Shows(IBuff buff) => Signs.Contains(buff.Info.data.BuffArtEffectID);

    /// <summary>Whom a pilot's throw opens may have shut its shell, and is only softer than that.</summary>
    public static bool IsOpen(BaseUnit unit) =>
        unit.buffManager.buffs.Exists(static buff => Shows(buff) && buff.Info.Caster?.AsUnit() is not PlayerUnit);
}
