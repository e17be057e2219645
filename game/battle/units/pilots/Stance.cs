namespace Tideward.Battles.Units;

/// <summary>
/// What leading a pilot in a certain way is worth, as one lasting buff: the lift of the player's own hand, or the gain and the
/// price of the order to the team. It changes with the controls, the order and the automatic fight.
/// </summary>
public sealed class Stance(PlayerUnit pilot)
{
    private const int AtTheHelm = 6, Gathered = 8, Avoiding = 9;

    private int held;

    /// <summary>Call it whenever one of these has changed, and after a fall, which ends all buffs.</summary>
    public void Take()
    {
        var wanted = pilot switch
        {
            { isDead: true } => 0,
            { IsAutobot: false } => AtTheHelm,
            { playerManager.isGather: true } => Gathered,
            { playerManager.isAvoid: true } => Avoiding,
            _ => 0,
        };
        if (wanted != held)
            pilot.buffManager.RemoveBuffByID(held);
        held = wanted;
        if (held != 0 && pilot.buffManager.GetBuffByID(held) is null)
            pilot.buffManager.Add(held, pilot.Entity);
    }
}
