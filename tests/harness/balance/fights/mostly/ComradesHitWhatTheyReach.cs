/*
 * Measures the longest time that each comrade has an enemy in reach without hurting anybody. Look
 * lengthens her idle time by a tenth of a second or sets it back, the HURT_ENEMY listener sets it
 * back too, and End makes one case of her longest stretch.
 */
namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>A comrade with an enemy in reach of her weapon doesn't just stand there.</summary>
internal sealed class ComradesHitWhatTheyReach : FightPromise
{
    private const float Patience = 6;

    private readonly Dictionary<PlayerUnit, Idleness> idle = [];

    public override string Words => $"no comrade with an enemy in reach hits nobody for {Patience} s";

    public override float Least => 0.9f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        if (unit is not PlayerUnit pilot)
            return;
        // The listener and the dictionary share this object, so a hit between two looks starts her
        // time anew.
        var own = idle[pilot] = new();
        unit.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, _ => own.Seconds = 0);
    }

    public override void Look(Battle battle)
    {
        foreach (var (pilot, own) in idle)
        {
            var isFree = pilot is { isDead: false, IsAutobot: true, isInControl: true } && !Battle.IsOutBattle
                && battle.levelController.IsLevelRunningAndNoTimePaused;
            // The time has to run without a break: one look in which she isn't free or reaches
            // nobody sets it to 0. About sixty looks in a row make the 6 s.
            own.Seconds = isFree && battle.unitManager.enemys.Exists(enemy => Reaches(pilot, enemy)) ? own.Seconds + 1 / LooksASecond : 0;
            // Kept apart, since a later hit wipes out the seconds but not the fault.
            own.Longest = MathF.Max(own.Longest, own.Seconds);
        }
    }

    public override void End(Battle battle)
    {
        foreach (var (pilot, own) in idle)
            Note(own.Longest < Patience, NameOf(pilot), $"for {own.Longest:0} s");
    }

    /// <summary>
    /// Without range data for the arm she reaches nobody. Her direction is ignored, as she could
    /// turn round.
    /// </summary>
    private static bool Reaches(PlayerUnit pilot, BaseUnit enemy) =>
        enemy is { isDead: false, IsReady: true, isInvincible: false } && enemy.stateManager[UnitStates.Selectable]
        && pilot.aiManager.unitAction.GetRangeData(EquipPartType.Arm) is { } range
        && range.CheckRange(enemy, pilot.Position, (int)pilot.Direction, ignoreDirection: true);

    private sealed class Idleness
    {
        public float Seconds, Longest;
    }
}
