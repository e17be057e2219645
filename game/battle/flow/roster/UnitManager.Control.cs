/*
 * Takes control from whole camps and returns it, and stops, hides or animates many units together.
 * The control methods go through Halt, which ends what a living unit is doing, and Restrain, which
 * sets or clears its state flags and its AI block. Giving control back needs the same keyString
 * and the same invincible value as taking it, or flags are left behind.
 */
namespace Tideward.Battles.Flow;

// What is done to many units at once. Control is given back with the key it was taken with.
public sealed partial class UnitManager
{
    public bool allUnitsControlable { get; private set; } = true;

    /// <summary>
    /// A fresh list on each call, so loops over it are not disturbed when units join or leave.
    /// </summary>
    private List<BaseUnit> Fighters => [.. units.Values.SelectMany(camp => camp)];

    public void SetAllUnitsControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        allUnitsControlable = value;
        SetMonstersControlable(value, invincible, paused, keyString);
        SetPlayersControlable(value, invincible, paused, keyString);
    }

    public void SetMonstersControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        // Covers every camp but the player's, so opposing pilots are treated as monsters here.
        foreach (var unit in Fighters.Except(units[Camp.Player]))
        {
            // The dead have nothing to halt, yet they are still restrained below, so that taking
            // and returning control stay paired.
            if (!value && !unit.isDead)
            {
                Halt(unit);
                unit.equipManager.animationEffectManager.ClearAllEffects(false);
            }

            Restrain(unit, !value, UnitStates.StopAction, invincible, paused, keyString);
        }
    }

    public void SetPlayersControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        foreach (var unit in units[Camp.Player].ToList())
        {
            if (!value && !unit.isDead)
            {
                Halt(unit);
                unit.moveManager.ClearWalkFlags();
            }

            // For pilots, UnitStates.Controllable is the flag added while control is withheld and
            // removed when it returns.
            Restrain(unit, !value, UnitStates.Controllable, invincible, paused, keyString);
        }

        // Clears the player's input only when control is taken, not when it is given back.
        if (!value)
            Battle.instance.playerInput.Reset();
    }

    public void SetAutoFight(bool autoFight)
    {
        playerManager.currentPlayer?.IsAutobot = autoFight;
        playerManager.TakeStances();
    }

    /// <summary>Stops or resumes everybody; those in <paramref name="exclusion"/> do the opposite.</summary>
    public void SetAllTimeStop(bool value, ICollection<BaseUnit>? exclusion = null)
    {
        foreach (var unit in allUnits)
        {
            // With value true, a unit outside the exclusion stops and one inside runs; with value
            // false it is the other way round. A null exclusion counts as containing nobody.
            var stops = value != (exclusion?.Contains(unit) == true);
            // Resuming sets the scale to 1, whatever it was before the stop.
            unit.BattleTime.SetTimescale(stops ? 0 : 1);
            if (stops)
                unit.aiManager.StopAI(true, false);
            else
                unit.aiManager.StartAI();
        }
    }

    /// <summary>Hides or shows everybody; those in <paramref name="exclusion"/> do the opposite.</summary>
    public void SetAllCutinHide(bool value, ICollection<BaseUnit>? exclusion = null)
    {
        // With value true, an excluded unit gives true == true and is shown, while the rest give
        // true == false and are hidden.
        foreach (var unit in allUnits)
            unit.layerVisible = value == (exclusion?.Contains(unit) == true);
    }

    /// <summary>
    /// Here true means shown, unlike in SetAllCutinHide, and the excluded unit is left as it is
    /// instead of being reversed.
    /// </summary>
    public void SetAllUnitsVisible(bool value, BaseUnit? exclude = null)
    {
        foreach (var unit in Fighters.Where(unit => unit != exclude))
            unit.equipManager.Visible = value;
    }

    public void SetPlayersAnimation(string name, bool loop) =>
        units[Camp.Player].ForEach(unit => unit.equipManager.PlayAnimation(name, loop));

    public void AddPlayersAnimation(string name, bool loop) =>
        units[Camp.Player].ForEach(unit => unit.equipManager.AddAnimation(name, loop));

    private static void Halt(BaseUnit unit)
    {
        unit.equipManager.SetAllEquipFSM(machine => machine.StopFire());
        // A unit may have no skill manager, hence the null check.
        unit.skillManager?.StopCurrentSkills();
        unit.moveManager.StopMove(true);
        unit.equipManager.SetAllEquipFSMSState(EquipStates.Idle);
    }

    private void Restrain(BaseUnit unit, bool on, UnitStates state, bool invincible, bool paused, string? keyString)
    {
        // The key holds only the state flags. The AI is blocked under this manager whatever
        // keyString says, and CreateGirl blocks new pilots under the same key.
        var key = (object?)keyString ?? this;
        if (on)
        {
            unit.stateManager.AddStateFlag(state, key);
            if (invincible)
                unit.stateManager.AddStateFlag(UnitStates.Invincible, key);
            unit.aiManager.DisableAI(this, paused);
        }
        else
        {
            unit.stateManager.RemoveStateFlag(state, key);
            if (invincible)
                unit.stateManager.RemoveStateFlag(UnitStates.Invincible, key);
            unit.aiManager.RemoveDisable(this);
        }
    }
}
