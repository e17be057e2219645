namespace Tideward.Harness.Balance;

/// <summary>A beginner's battle by the team of one life, as strong as if it had that power.</summary>
internal sealed record Bout(int Life, float Power, bool IsWon, float Seconds);

/// <summary>
/// Looks for the power with which a beginner wins this share of her tries at a stage. The teams of several lives fight in turn, each as
/// much stronger or weaker as it takes to have the same power; a win lowers it for the next, a loss raises it, and less and less.
/// </summary>
internal sealed class Gauge(StageTrial trial, string[] saves, float goal)
{
    private const float FirstStep = 0.25f;

    /// <summary>After so many battles the steps are half as large.</summary>
    private const float HalfLife = 8;

    /// <summary>Battles on both sides of the goal tell how steep the way to it is.</summary>
    private const float Spread = 0.08f;

    public List<Bout> Measure(int battles)
    {
        List<Bout> bouts = [];
        var wanted = 0f;
        for (var battle = 0; battle < battles; battle++)
        {
            var life = battle % saves.Length;
            trial.Enter(saves[life]);
            if (battle == 0)
                wanted = MathF.Log(trial.Power);
            var power = MathF.Exp(wanted + (battle / saves.Length % 2 == 0 ? Spread : -Spread));
            var outcome = trial.FightThrough(Fighter.Beginner, battle + 1, power / trial.Power);
            bouts.Add(new(life, power, outcome.IsWon, outcome.Seconds));

            // Until it has seen both it may be far away, and goes on in full steps.
            var isNear = bouts.Exists(bout => bout.IsWon) && bouts.Exists(bout => !bout.IsWon);
            wanted += !isNear ? outcome.IsWon ? -FirstStep : FirstStep
                : FirstStep / (1 + battle / HalfLife) * (goal - (outcome.IsWon ? 1 : 0));
        }

        return bouts;
    }
}
