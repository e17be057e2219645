/*
 * Each string equals its constant's identifier through nameof, so renaming a constant also changes
 * the text sent to the graph. EquipStateBehaviour writes Random when a state is entered,
 * StateAnimationManager sets PlayEnd and IsPlayEnd when one is over, and ShootReloadManager clears
 * Reload when a reload stops.
 */
namespace Tideward.Battles.Weapons;

/// <summary>The parameters through which code steers the state graph of a piece.</summary>
public static class EquipParameterName
{
    public const string Fire = nameof(Fire);
    public const string IsUnitFiring = nameof(IsUnitFiring);
    public const string SkillEnd = nameof(SkillEnd);
    public const string PlayEnd = nameof(PlayEnd);
    public const string IsPlayEnd = nameof(IsPlayEnd);
    public const string BulletNum = nameof(BulletNum);
    public const string Reload = nameof(Reload);
    public const string Hurt = nameof(Hurt);
    public const string Random = nameof(Random);
    public const string Index = nameof(Index);
    public const string Moving = nameof(Moving);
    public const string MovingBack = nameof(MovingBack);
    public const string Running = nameof(Running);
    public const string Hurting = nameof(Hurting);
    public const string FiringMove = nameof(FiringMove);
    public const string FiringMoveBack = nameof(FiringMoveBack);
}
