namespace Tideward.Battles.Weapons;

/// <summary>Keeps a pilot's shots at the pace that her bonuses promise.</summary>
public partial class BaseShootFSM
{
    /// <summary>Whoever is this many frames late has not been firing all the time.</summary>
    private const int FramesInStep = 3;

    /// <summary>Runs with the unit's own time, so that a slowed pilot shoots slowly.</summary>
    private float shootingTime;

    private float shotOver;

    /// <summary>
    /// A shot lasts whole frames, and a small bonus would be lost in them. So what the last one took too long is taken off this
    /// one.
    /// </summary>
    private void KeepPace()
    {
        var frame = BattleTime.GetDeltaTime();
        if (!isWeapon || frame <= 0)
            return;

        var clip = ClipLength;
        var idle = GetStateLength(EquipStates.ShootIdle);
        var due = (clip + frame) / equip.AnimationTimeScale + idle;
        var late = shootingTime - shotOver;
        if (late < -frame || late > FramesInStep * frame)
            late = 0;

        shotOver = shootingTime - late + due;
        var rest = due - late - frame - idle;
        if (clip > 0 && rest > frame)
            equip.AnimationTimeScale = clip / rest;
    }
}
