/*
 * Keeps the judges that decide when a wave, a plan or the script is done. AddPanduan files a judge
 * under its priority, and RunPanduans asks the lists in that order each frame, dropping a judge
 * whose condition holds and calling its ok. The nested Panduan turns the terms of a condition into
 * tests once, when it is made, and panduan combines their answers.
 */
namespace Tideward.Battles.Flow;

public sealed partial class LevelController
{
    private const int WavePriority = 0;
    private const int PlanPriority = 1;
    private const int ScriptPriority = 2;

    /// <summary>
    /// The priority is the index, so it must be 0, 1 or 2.
    /// </summary>
    private readonly List<Panduan>[] panduanss = [[], [], []];

    public void AddPanduan(int priority, Panduan panduan) => panduanss[priority].Add(panduan);

    // Waves come first: one that starts the next holds back the judge of its plan, who would find the field clear.
    private IEnumerator<Wait> RunPanduans()
    {
        for (; ; )
        {
            foreach (var judges in panduanss)
            {
                // Backwards, so that removing a judge, or ok adding one to this list, neither
                // skips nor repeats another.
                for (var i = judges.Count - 1; i >= 0; i--)
                {
                    var judge = judges[i];
                    // Asked anew for each judge, because the ok of the one before may have begun a
                    // wave.
                    if (!IsLevelRunningAndNoTimePaused || isCreatingMonstersNum > 0 || !judge.panduan())
                        continue;
                    judges.RemoveAt(i);
                    Log.Guard(judge.ok);
                }
            }

            yield return Wait.Frame;
        }
    }

    /// <summary>The judge of one condition. The indexes of its terms count in the born points that it is given.</summary>
    public sealed class Panduan
    {
        private readonly bool isOr;
        private readonly Func<bool>[] panduans;

        public Panduan(
            StagePartData.Condition condition, Func<int> getMonsterNum, BornPost? leader, List<BornPost> posts, Action ok)
        {
            var start = Moment.Now;
            this.ok = ok;
            isOr = condition.isOr;
            // Refused terms are null and drop out here.
            panduans = [.. condition.Conds.Select(TestOf).OfType<Func<bool>>()];

            Func<bool>? TestOf(StagePartData.Condition.Cond term) => term switch
            {
                StagePartData.Condition.Rest rest => () => Battle.instance.unitManager.CurrentEnemyCount <= rest.Num,
                StagePartData.Condition.Nums nums => () => getMonsterNum() >= nums.Num,
                StagePartData.Condition.Time time => () => start.RealSecondsAgo >= time.Sec,
                StagePartData.Condition.MonstersDead dead => WornDown(dead.Indexs, 0),
                StagePartData.Condition.MonsterHPRatioLessThen hurt => WornDown(hurt.Indexs, hurt.hpRatio),
                _ when leader is not null => () => leader.IsWornDownTo(0),
                _ => Refuse("未指定领队！\n"),
            };

            Func<bool>? WornDown(List<int> indexes, float hpRatio)
            {
                // Indexes count from 0: with three posts, 3 is refused. An empty list passes and
                // holds at once.
                if (indexes.Exists(index => index < 0 || index >= posts.Count))
                    return Refuse($"\"{condition}\" names a born point beyond the {posts.Count} that it can see.");
                var watched = indexes.ConvertAll(index => posts[index]);
                Predicate<BornPost> isWornDown = post => post.IsWornDownTo(hpRatio);
                return () => watched.TrueForAll(isWornDown);
            }
        }

        public Action ok { get; }

        public bool panduan()
        {
            foreach (var test in panduans)
            {
                // One true test settles an "or", one false test an "and".
                if (test() == isOr)
                    return isOr;
            }

            // An "and" without a false test holds, an "or" without a true one does not. With no
            // tests left either holds, so the script is not stuck.
            return !isOr || panduans.Length == 0;
        }

        private static Func<bool>? Refuse(string problem)
        {
            battleLogger.Error(problem);
            return null;
        }
    }
}
