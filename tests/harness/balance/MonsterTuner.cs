namespace Tideward.Harness.Balance;

/// <summary>What a stage's monsters have to be multiplied by, and how the last battles of the search went.</summary>
internal sealed record Tuned(string Stage, string Team, int Power, float Life, float Attack, float WasLife, float WasAttack);

/// <summary>
/// Looks for the life and the attack at which a stage takes its time and is won as often as its goal asks. Each battle, under the
/// next order in turn, moves them a little: a win makes the monsters stronger, a loss weaker, and less and less so.
/// </summary>
internal sealed class MonsterTuner(StageTrial trial, int wins, int seconds)
{
    private const float FirstStep = 0.5f;

    /// <summary>After this many battles the steps are half as large.</summary>
    private const float HalfLife = 12;

    /// <summary>The first battles only find the way; the result is the mean over the others.</summary>
    private const float LostShare = 0.4f;

    private static readonly Fighter[] Orders = [Fighter.Engage, Fighter.Gather, Fighter.Avoid];

    public Tuned Search(int battles)
    {
        var para = trial.Values.MonsterPara;
        var before = (Life: para[0], Attack: para[1]);
        var (life, attack) = (MathF.Log(para[0]), MathF.Log(para[1]));
        var first = (int)(battles * LostShare);
        var (lifeSum, attackSum) = (0f, 0f);
        for (var battle = 0; battle < battles; battle++)
        {
            (para[0], para[1]) = (MathF.Exp(life), MathF.Exp(attack));
            var outcome = trial.Fight(Orders[battle % Orders.Length], battle + 1);
            var step = FirstStep / (1 + battle / HalfLife);
            attack += step * ((outcome.IsWon ? 1 : 0) - wins / 100f);
            // A battle that is lost early says nothing about their life.
            if (outcome.IsWon || outcome.Seconds > seconds)
                life += step * Math.Clamp(MathF.Log(seconds / outcome.Seconds), -1, 1);
            if (battle < first)
                continue;
            lifeSum += life;
            attackSum += attack;
        }

        var counted = battles - first;
        return new(
            trial.Stage, trial.Team, trial.Power, MathF.Exp(lifeSum / counted), MathF.Exp(attackSum / counted), before.Life,
            before.Attack);
    }
}
