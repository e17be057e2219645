/*
 * Passes each call on to the pieces in equips, so that they move as one figure, and combines their
 * animation lengths into one number. UpdateTimeScale brings the time scale of the unit's battle
 * clock to them. LockAnimation blocks the shared play and add calls, but not the pilot's casting
 * pose, which is played on her directly. StartSkillSelectMode and EndSkillSelectMode belong
 * together, as the second undoes the state machine and time settings of the first.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Animations that all pieces of a unit play together, and the speed at which they play.</summary>
public abstract partial class EquipManager
{
    /// <summary>What <see cref="GetMinAnimationLength"/> returns when no piece has the animation.</summary>
    public const float NoAnimationLength = 99999;

    private const string IdleAnimation = "idle";

    private float timeScale = 1;
    private bool freezeFrame;

    public bool LockAnimation { get; set; }

    public float TimeScale
    {
        get => timeScale;
        set
        {
            // Without pieces the value is not stored either. UpdateTimeScale therefore still sees
            // a difference once there are pieces, and passes the scale on then.
            if (equips.Length == 0)
                return;

            timeScale = value;
            foreach (var equip in equips)
                equip.timeScale = value;
        }
    }

    public bool FreezeFrame
    {
        get => freezeFrame;
        set
        {
            freezeFrame = value;
            foreach (var equip in equips)
                equip.FreezeFrame = value;
        }
    }

    public bool HasAnimationInEnyEquip(string name)
    {
        foreach (var equip in equips)
        {
            if (equip.HasAnimation(name))
                return true;
        }

        return false;
    }

    public float GetAnimationLength(string name, bool useTimeScale = false)
    {
        var longest = 0f;
        foreach (var equip in equips)
            longest = Math.Max(longest, equip.GetAnimationLength(name, useTimeScale));

        return longest;
    }

    public float GetMinAnimationLength(string name, bool useTimeScale = false)
    {
        var shortest = NoAnimationLength;
        foreach (var equip in equips)
        {
            // A length of 0 must not win the minimum: lengths of 0, 1.2 and 0.8 give 0.8.
            if (equip.GetAnimationLength(name, useTimeScale) is > 0 and var length)
                shortest = Math.Min(shortest, length);
        }

        return shortest;
    }

    /// <summary>A piece that lacks the animation loops the default one.</summary>
    public virtual void PlayAnimation(
        string name, bool loop, bool restart = false, float mix = 0, string defaultName = IdleAnimation,
        bool restartDefault = true)
    {
        if (LockAnimation)
            return;

        foreach (var equip in equips)
        {
            if (equip.HasAnimation(name))
                equip.PlayAnimation(name, loop, restart, mix);
            else
                equip.PlayAnimation(defaultName, loop: true, restartDefault);
        }
    }

    public void PlayAnimation(string name, bool loop, bool restart, EquipMovieChannel channel)
    {
        if (LockAnimation)
            return;

        // The name is passed on without asking HasAnimation, so no default animation steps in
        // here.
        foreach (var equip in equips)
            equip.PlayAnimation(name, loop, restart, channel);
    }

    public virtual void AddAnimation(string name, bool loop)
    {
        foreach (var equip in equips)
        {
            // A piece that lacks the animation gets nothing queued, not even the default.
            if (!LockAnimation && equip.HasAnimation(name))
                equip.AddAnimation(name, loop);
        }
    }

    public virtual IEnumerator<Wait> FreezingForWhile(float time, Action? action = null)
    {
        // Runs only once the coroutine is stepped, not when the method is called. Without a unit
        // nothing freezes, but the wait and the action still take place.
        unit?.BattleTime.Freeze(time);
        yield return Wait.Seconds(time);
        action?.Invoke();
    }

    /// <summary>Poses the bones now, without letting time pass.</summary>
    public void VaildAnimation()
    {
        foreach (var movie in movies)
            movie.VaildAnimation();
    }

    /// <summary>The pilot holds her casting pose, in real time, while the player places a skill.</summary>
    public void StartSkillSelectMode()
    {
        if (pilot is null)
            return;

        pilot.FSM.SetEnabled(false, true);
        pilot.SetUnscaleMode(true);
        pilot.PlayAnimation("skill_1", loop: false);
        // Queued behind the first part, which plays once; this one then loops until something else
        // is played.
        pilot.AddAnimation("skill_2", loop: true);
    }

    public void EndSkillSelectMode(bool resetToIdle)
    {
        if (pilot is null)
            return;

        pilot.FSM.SetEnabled(true, resetToIdle);
        pilot.SetUnscaleMode(false);
        // Without the reset no idle is started here, and what follows the pose is left to the
        // state machine or the caller.
        if (resetToIdle)
            pilot.PlayAnimation(IdleAnimation, loop: true);
    }

    private void UpdateTimeScale()
    {
        // The setter visits each piece, so it is used only when the scale has changed. Without a
        // unit the last scale stays.
        if (unit?.BattleTime.GetTimescale(false) is { } scale && scale != timeScale)
            TimeScale = scale;

        foreach (var equip in equips)
            equip.UpdateTimescale();
    }
}
