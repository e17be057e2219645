using static Tideward.Battles.Flow.StagePartData.Condition;

namespace Tideward.Battles.Flow;

/// <summary>The judge of one condition. The indexes of its terms count in the born points that it is given.</summary>
public sealed class Panduan
{
    /// <summary>Waves come first: one that starts the next holds back its plan's judge, who would find the field clear.</summary>
    public const int WavePriority = 0, PlanPriority = 1, ScriptPriority = 2;

    private readonly string name;
    private readonly bool isOr;
    private readonly Test[] panduans;

    public Panduan(
        string name, StagePartData.Condition condition, Func<int> getMonsterNum, BornPost? leader, List<BornPost> posts,
        Action ok)
    {
        var start = Now();
        (this.name, this.ok, isOr) = (name, ok, condition.isOr);
        panduans = [.. condition.Conds.Select(TestOf).OfType<Test>()];

        Test? TestOf(Cond term) => term switch
        {
            Rest rest => new(() => Battle.instance.unitManager.CurrentEnemyCount <= rest.Num),
            Nums nums => new(() => getMonsterNum() >= nums.Num, () => $" 出怪数：{getMonsterNum()} >= {nums.Num}\n"),
            Time time => new(() => Now() - start >= time.Sec, () => $" 时间到：{time.Sec} 秒\n"),
            MonstersDead dead => WornDown(dead.Indexs, 0, " 已挂！\n"),
            Casting cast => Watch(cast),
            MonsterHPRatioLessThen hurt => WornDown(hurt.Indexs, hurt.hpRatio, $" 血量已经小于{hurt.hpRatio}！\n"),
            _ when leader is not null => new(() => leader.IsWornDownTo(0), () => $" 领队 {leader.First} 已挂！\n"),
            _ => Refuse("未指定领队！\n"),
        };

        Test? WornDown(List<int> indexes, float hpRatio, string finding)
        {
            if (Find(indexes) is not { } watched)
                return null;
            Predicate<BornPost> isWornDown = post => post.IsWornDownTo(hpRatio);
            return new(() => watched.TrueForAll(isWornDown), () => $" 指定怪们 {string.Join(", ", indexes)}{finding}");
        }

        Test? Watch(Casting cast)
        {
            if (Find(cast.Indexs) is not { } watched)
                return null;
            var began = Now();
            Predicate<BornPost> isCasting = post => post.First?.skillManager.IsSkillCasting(cast.Skill) == true;
            return new(() =>
            {
                if (!watched.Exists(isCasting))
                    began = Now();
                return Now() - began >= cast.Sec;
            });
        }

        List<BornPost>? Find(List<int> indexes)
        {
            if (!indexes.Exists(index => index < 0 || index >= posts.Count))
                return indexes.ConvertAll(index => posts[index]);
            Refuse($"\"{condition}\" names a born point beyond the {posts.Count} that it can see.");
            return null;
        }
    }

    public Action ok { get; }

    /// <summary>Whether the condition holds now. If so, the log tells why.</summary>
    public bool panduan()
    {
        // Terms that measure how long something lasts have to be asked in each frame until the judge has spoken.
        var holding = 0;
        foreach (var test in panduans)
        {
            if (!test.Holds())
                continue;
            holding++;
            if (!isOr)
                continue;
            Tell(test);
            return true;
        }

        if (holding < panduans.Length)
            return false;
        Array.ForEach(panduans, Tell);
        return true;
    }

    private void Tell(Test test)
    {
        if (test.Finding is not null)
            Game.battleLogger.Info(name + test.Finding());
    }

    /// <summary>Neither a pause nor a talk brings the next wave any nearer.</summary>
    private static float Now() => Battle.instance.levelController.totalGameTime;

    private static Test? Refuse(string problem)
    {
        Game.battleLogger.Error(problem);
        return null;
    }

    private sealed record Test(Func<bool> Holds, Func<string>? Finding = null);
}
