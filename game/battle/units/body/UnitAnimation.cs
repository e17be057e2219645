/*
 * Holds plain strings that are passed to PlayAnimation and, in UnitPlayAnimationCommand, compared
 * with the name of the animation that has ended, so a value must match the animation's own name
 * exactly.
 */
namespace Tideward.Battles.Units;

/// <summary>The names of the animations that code plays on units.</summary>
public static class UnitAnimation
{
    public const string MOVIE_START = "start";
    public const string VEHICLE_START2 = "start2";
    public const string VEHICLE_START2_2 = "start2_2";
    public const string VEHICLE_START2_3 = "start2_3";
    public const string RUSH_START = "start3";
    public const string RUSH_START_2 = "start3_2";
    /// <summary>
    /// The default of AnimationCommand, which also loops it when called off, before the unit's
    /// machines are enabled again.
    /// </summary>
    public const string IDLE = "idle";
    public const string HIT = "hit";
    public const string MOVE = "move";
    public const string MOVE_BACK = "moveback";
    public const string RUN = "run";
    public const string REMOVE_CLIP = "unloading";
    public const string RELOADING = "reloading";
    public const string VICTORY = "victory";
    public const string DEAD = "dead";
    public const string XUANYUN = "xuanyun";
    public const string ATTACK = "attack";
}
