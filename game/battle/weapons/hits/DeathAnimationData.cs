namespace Tideward.Battles.Weapons;

/// <summary>
/// How a unit dies that a bullet kills: an animation in place of the usual one, and a flight away from the hit.
/// </summary>
public sealed class DeathAnimationData
{
    public string animation = "";
    public float flyTime;
    public float flyDistance;
}
