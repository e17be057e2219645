namespace Tideward.Harness.Balance;

/// <summary>
/// A player in her first ten minutes: every few seconds she lets go of all keys to read and to look, casts late, and hardly ever
/// leaves marked ground. The first six fights are made for her.
/// </summary>
internal sealed class NewHands : BeginnersHands
{
    /// <summary>Of the story: the prologue and the first two streets of Stranded Bay.</summary>
    public const int LastStage = 10102;

    /// <summary>The fights up to this one still ask for less than a team brings, and each depends a little more on the player.</summary>
    public const int LastGentleStage = 10105;

    /// <summary>For four seconds.</summary>
    private const int LooksInARow = 40;

    private int looks;

    protected override float ShareOfMarksSeen => 0.1f;

    protected override int LooksBeforeCast => 20;

    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        if (looks++ / LooksInARow % 2 == 0)
            base.Look(battle, pilot);
        else
            LetGo();
    }
}
