namespace Tideward.Battles.Units;

/// <summary>
/// The lasting buffs of a pilot's role: a lift while the player steers her, a smaller one while she leads an automatic fight, and
/// the gain and the price of the order to the team. They change with the controls, the order and the automatic fight. The leader
/// gets neither what engaging nor what gathering brings the others. Comrades of a steered pilot who are badly hurt grit their teeth, so
/// that a player who looks after them can bring all home. Whoever she takes over so is protected no less than before, unless it
/// was at the helm that she was hurt: nobody gains by letting go of it for a moment.
/// </summary>
public sealed class Stance(PlayerUnit pilot)
{
    private const int AtTheHelm = 6, Leading = 10, Engaging = 13, Gathered = 8, Avoiding = 9, Gritted = 11, GrittedAtTheHelm = 12;

    /// <summary>The share of her life below which a pilot is badly hurt.</summary>
    private const float Hurt = 0.45f;

    private int lift, order, grit;

    /// <summary>Whether the player steered her when she was badly hurt. Null while she isn't.</summary>
    private bool? wasHurtAtTheHelm;

    private bool IsOver => pilot.isDead || Battle.instance.levelController is { levelStatus: LevelStatus.Won };

    /// <summary>Call it whenever one of these has changed, at the win, and after a fall, which ends all buffs.</summary>
    public void Take()
    {
        Hold(ref lift, pilot switch
        {
            _ when IsOver => 0,
            { IsAutobot: false } => AtTheHelm,
            { IsPlayerControlled: true } => Leading,
            _ => 0,
        });
        Hold(ref order, pilot switch
        {
            _ when IsOver => 0,
            { IsAutobot: false } or { playerManager: null } => 0,
            { playerManager.isAvoid: true } => Avoiding,
            { IsPlayerControlled: true } => 0,
            { playerManager.isGather: true } => Gathered,
            _ => Engaging,
        });

        wasHurtAtTheHelm = pilot.HPData.HpRatio < Hurt ? wasHurtAtTheHelm ?? pilot.IsPlayerControlled : null;
        Hold(ref grit, pilot switch
        {
            _ when IsOver || Battle.IsAutoFight => 0,
            { playerManager: null } or { HPData.HpRatio: >= Hurt } => 0,
            { IsPlayerControlled: false } => Gritted,
            _ => wasHurtAtTheHelm == true ? 0 : GrittedAtTheHelm,
        });
    }

    private void Hold(ref int held, int wanted)
    {
        if (wanted != held)
            pilot.buffManager.RemoveBuffByID(held);
        held = wanted;
        if (held != 0 && pilot.buffManager.GetBuffByID(held) is null)
            pilot.buffManager.Add(held, pilot.Entity);
    }
}
