namespace Tideward.Harness.Balance;

/// <summary>The results of a stage's battles by one fighter. Seconds, life and stars are averages over the wins.</summary>
internal sealed record Score(int Rate, float Seconds, float Life, float Stars, float Share, int Stalled, int Pilots)
{
    public static Score Of(List<FoughtBattle> battles, int pilots)
    {
        var wins = battles.FindAll(battle => battle.IsWon);
        float Mean(Func<FoughtBattle, float> figure) => wins.Select(figure).DefaultIfEmpty().Average();
        return new(
            RateOf(battles), Mean(win => win.Seconds), Mean(win => win.Life), Mean(win => win.Stars),
            Mean(win => win.Pilots[0].Share), battles.Count(battle => battle.IsStalled), pilots);
    }

    /// <summary>Wins in percent.</summary>
    public static int RateOf(List<FoughtBattle> battles) => 100 * battles.Count(battle => battle.IsWon) / battles.Count;
}
