namespace Tideward.Harness.Balance.Power;

/// <summary>A beginner's battle by the team of one life, as strong as if it had so many times the power asked.</summary>
internal sealed record Bout(int Life, float Power, bool IsWon, float Seconds);

/// <summary>
/// Looks for the power with which a beginner wins a fight as often as she should. The teams of several lives fight in turn, each as much
/// stronger or weaker as it takes to have the same power: first the one that is asked for, then what the battles so far make likely.
/// </summary>
internal sealed class Gauge(StageTrial trial, Contest contest, string[] saves, float asked, int firstSeed)
{
    /// <summary>So many battles tell what awaits those who come with the power asked.</summary>
    public const int AsAsked = 10;

    private const float Step = 0.25f;

    /// <summary>Battles on both sides of the goal tell how steep the way to it is.</summary>
    private const float Spread = 0.08f;

    /// <summary>So near the power asked a hit takes about as much of a hull.</summary>
    private const float Near = 0.15f;

    private readonly HitLog hits = new();

    /// <summary>Of the battles with about the power asked.</summary>
    public HardestHit? Hardest => hits.Hardest;

    /// <param name="isPlain">Whether the battles so far are enough.</param>
    public List<Bout> Measure(int battles, Predicate<List<Bout>> isPlain)
    {
        List<Bout> bouts = [];
        while (bouts.Count < battles && (bouts.Count < AsAsked || !isPlain(bouts)))
        {
            var life = bouts.Count % saves.Length;
            var power = bouts.Count < AsAsked ? 1 : NextPower(bouts);
            var outcome = Fight(Fighter.Beginner, life, firstSeed + bouts.Count, power, MathF.Abs(power - 1) < Near ? hits.Look : null);
            bouts.Add(new(life, power, outcome.IsWon, outcome.Seconds));
        }

        return bouts;
    }

    /// <summary>The same by a team that fights by itself, with the power asked.</summary>
    public List<Bout> MeasureAutomatic() =>
    [
        .. Enumerable.Range(0, AsAsked).Select(battle =>
        {
            var outcome = Fight(Fighter.Engage, battle % saves.Length, firstSeed + battle, 1, null);
            return new Bout(battle % saves.Length, 1, outcome.IsWon, outcome.Seconds);
        }),
    ];

    private FoughtBattle Fight(Fighter fighter, int life, int seed, float power, Action<Battle>? watch)
    {
        trial.Enter(saves[life]);
        var wanted = power * asked * contest.Stage.PowerAsked(contest.Battle);
        return trial.FightThrough(fighter, seed, wanted / trial.Power, contest.Battle, watch);
    }

    private float NextPower(List<Bout> bouts)
    {
        // Until it has seen both it may be far away, and goes on in full steps.
        if (bouts.TrueForAll(bout => bout.IsWon == bouts[0].IsWon))
            return bouts[^1].Power * MathF.Exp(bouts[0].IsWon ? -Step : Step);
        var side = bouts.Count / saves.Length % 2 == 0 ? Spread : -Spread;
        return WinCurve.Through(bouts).PowerFor(contest.Wins) * MathF.Exp(side);
    }
}
