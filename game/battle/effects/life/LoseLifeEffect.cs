namespace Tideward.Battles.Effects;

/// <summary>
/// The target loses HP without an attacker. Parameters: a share of its maximum, a number, a share of what it has left.
/// </summary>
public sealed class LoseLifeEffect : OneShotEffect
{
    protected override void OnCast()
    {
        var hp = TargetUnit.HPData;
        var loss = (int)(hp.MaxHP * Param(0)) + IntParam(1) + (int)(hp.HP * Param(2));
        if (loss == 0)
            return;
        Life.Lose(TargetUnit, loss, TargetUnit);
        CallOnCastSucces();
    }
}
