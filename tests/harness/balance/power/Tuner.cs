namespace Tideward.Harness.Balance.Power;

/// <summary>What changes where a number and its monsters disagree.</summary>
public enum Tuning
{
    None,
    Number,
    Monsters,
}

/// <summary>How much stronger the monsters of some value rows are than the tables have it.</summary>
internal sealed record Strength(int First, int Last, float Life, float Attack);

/// <summary>
/// Makes monsters as strong as their fights' numbers say, or the numbers as high as the monsters are strong. The tables learn of it at
/// once, and the fights that go on meanwhile are told: a game that runs has read its tables long ago.
/// </summary>
internal sealed class Tuner(Tuning tuning)
{
    /// <summary>A fight whose monsters would make it longer than this share of its goal gets stronger ones instead.</summary>
    private const float FullTime = 0.9f;

    /// <summary>An attack that has come to its limit stays so far below it.</summary>
    private const float Spare = 0.95f;

    /// <summary>What fells a pilot twice over is hardly worse than what fells her, so less life makes up for it. As a power.</summary>
    private const float WorthOfTooMuch = 0.5f;

    /// <summary>Farther than this no measure tells the way.</summary>
    private const float MostAtOnce = 1.7f;

    private readonly Dictionary<Contest, (ValueLine Number, ValueLine[] Monsters)> lines = [];
    private readonly Dictionary<ValueLine, Strength> strengths = [];
    private readonly Dictionary<ValueLine, float> numbers = [];
    private readonly Dictionary<Contest, float> bosses = [];

    private readonly Dictionary<Contest, Mending> steps = [];

    /// <summary>Fights that other monsters don't bring closer to their number.</summary>
    private readonly HashSet<Contest> deaf = [];

    public Strength[] Strengths => [.. strengths.Values];

    /// <summary>So many times what the tables said as the game was built.</summary>
    public float PowerOf(Contest contest) => contest.IsBoss
        ? bosses.GetValueOrDefault(contest, 1)
        : lines.TryGetValue(contest, out var own) ? numbers.GetValueOrDefault(own.Number, 1) : 1;

    /// <summary>Mends what these fights miss.</summary>
    /// <returns>Those that have to be fought again.</returns>
    public List<Contest> Apply(List<(Contest Contest, Gauged Fight)> missed)
    {
        List<(ValueLine Line, float Life, float Attack)> wishes = [];
        List<(ValueLine Line, float Change)> counts = [];
        foreach (var (contest, fight) in missed)
        {
            var truth = WinCurve.Through(fight.Bouts).PowerFor(contest.Wins);
            var (number, monsters) = lines[contest];
            var isTooHard = tuning == Tuning.Monsters && fight.Hardest is { Excess: > 1 };
            var follows = tuning == Tuning.Monsters && !contest.HasOwnStrength && !deaf.Contains(contest);
            if (follows && !isTooHard && steps.Remove(contest, out var last) && last.ShareFor(truth) is { } share)
            {
                if (share == 0)
                    deaf.Add(contest);
                var (life, attack) = (MathF.Pow(last.Life, share - 1), MathF.Pow(last.Attack, share - 1));
                wishes.AddRange(monsters.Select(line => (line, life, attack)));
                steps[contest] = new(truth, life, attack);
            }
            else if (follows || isTooHard)
            {
                var (life, attack) = Weigh(contest, fight, follows ? 1 / truth : 1);
                wishes.AddRange(monsters.Select(line => (line, life, attack)));
                if (!isTooHard)
                    steps[contest] = new(truth, life, attack);
            }
            else if (contest.IsBoss)
            {
                bosses[contest] = PowerOf(contest) * truth;
            }
            else
            {
                counts.Add((number, truth));
            }
        }

        // Several fights can share a line, which then suits them on the mean.
        foreach (var line in wishes.GroupBy(wish => wish.Line))
            Strengthen(line.Key, Mean(line.Select(wish => wish.Life)), Mean(line.Select(wish => wish.Attack)));
        foreach (var line in counts.GroupBy(count => count.Line))
        {
            var change = Mean(line.Select(count => count.Change));
            numbers[line.Key] = numbers.GetValueOrDefault(line.Key, 1) * change;
            ValueRows.ScalePower(line.Key, change);
        }

        foreach (var boss in bosses.Keys.Select(level => level.Stage.Id).Distinct())
            WriteBoss(boss);
        var changed = wishes.Select(wish => wish.Line).ToHashSet();
        return [.. lines.Where(each => each.Value.Monsters.Any(changed.Contains)).Select(each => each.Key)
            .Union(missed.Select(each => each.Contest))];
    }

    /// <summary>Where the tables keep what a fight was fought with.</summary>
    public void Locate(Contest contest, Gauged fight)
    {
        ValueLine[] monsters = [.. fight.Rows.Select(ValueRows.LineOf).Distinct()];
        lines[contest] = (monsters[0], monsters);
    }

    /// <param name="change">So many times as strong as now the monsters should be.</param>
    private static (float Life, float Attack) Weigh(Contest contest, Gauged fight, float change)
    {
        change = Math.Clamp(change, 1 / MostAtOnce, MostAtOnce);

        // Twice the life and half the attack are as hard, and last twice as long.
        var room = FullTime * contest.Seconds / fight.Seconds;
        var life = contest.IsHeldOut ? 1
            : change < 1 ? Math.Clamp(room, change * change, change)
            : Math.Clamp(room, 1, change);
        var attack = contest.IsHeldOut ? MathF.Sqrt(change) : change * change / life;
        var excess = fight.Hardest?.Excess ?? 0;
        if (attack * excess <= 1)
            return (life, attack);
        var (most, tooMuch) = (Spare / excess, MathF.Max(1, excess));
        return (contest.IsHeldOut ? 1 : life * attack / (most * tooMuch) * MathF.Pow(tooMuch, WorthOfTooMuch), most);
    }

    private static float Mean(IEnumerable<float> factors) => MathF.Exp(factors.Average(MathF.Log));

    private void Strengthen(ValueLine line, float life, float attack)
    {
        var before = strengths.GetValueOrDefault(line, new(line.First, line.Last, 1, 1));
        strengths[line] = before with { Life = before.Life * life, Attack = before.Attack * attack };
        ValueRows.Strengthen(line, life, attack);
    }

    /// <summary>Between the levels that were fought its number grows evenly.</summary>
    private void WriteBoss(int boss)
    {
        var powers = DatasManager.Get<WeeklyStageData>(boss)!.BossPower;
        var known = lines.Keys.Where(contest => contest.IsBoss && contest.Stage.Id == boss).OrderBy(contest => contest.Stage.BossLevel)
            .Select(contest => (Level: contest.Stage.BossLevel - 1, Change: PowerOf(contest))).ToList();
        ValueRows.SetBoss(boss, powers.Select((power, level) =>
        {
            var below = known.FindLast(each => each.Level <= level) is { Change: > 0 } last ? last : known[0];
            var above = known.Find(each => each.Level >= level) is { Change: > 0 } next ? next : known[^1];
            var way = above.Level == below.Level ? 0 : (float)(level - below.Level) / (above.Level - below.Level);
            return power * float.Lerp(below.Change, above.Change, way);
        }));
    }
}

/// <summary>The last change to a fight's monsters.</summary>
/// <param name="Truth">So many times the power asked it took before.</param>
internal sealed record Mending(float Truth, float Life, float Attack)
{
    /// <summary>
    /// How much of it would have been right: a part of it where it went too far, and nothing where it led away from the number. Null
    /// where it led closer, and more of the kind will help.
    /// </summary>
    public float? ShareFor(float truth)
    {
        var (before, now) = (MathF.Log(Truth), MathF.Log(truth));
        return before * now < 0 ? before / (before - now) : MathF.Abs(now) > MathF.Abs(before) ? 0 : null;
    }
}

/// <summary>While it lives, the monsters of these rows are so much stronger in this process.</summary>
internal sealed class Strengthened : IDisposable
{
    private readonly List<(BattleValueData Row, float[] Before)> rows = [];

    public Strengthened(Strength[] strengths)
    {
        foreach (var row in strengths is [] ? [] : DatasManager.Gets<BattleValueData>())
        {
            if (Array.Find(strengths, each => row.ID >= each.First && row.ID <= each.Last) is not { } strength)
                continue;
            rows.Add((row, row.MonsterPara));
            row.MonsterPara = [row.MonsterPara[0] * strength.Life, row.MonsterPara[1] * strength.Attack, .. row.MonsterPara[2..]];
        }
    }

    public void Dispose() => rows.ForEach(each => each.Row.MonsterPara = each.Before);
}
