namespace Tideward.Battles.Flow;

// The script's born points, numbered from 0 through all its plans, what has come from them, and who waits for that.
public sealed partial class LevelController
{
    /// <summary>What comes so soon after the last plan looks like a part of it.</summary>
    private const float MomentSeconds = 3;

    /// <summary>This battle's own copy of each plan, by the place of its step in the script.</summary>
    private readonly Dictionary<int, ChuguaiData> plans = [];

    private readonly List<Panduan>[] panduanss = [[], [], []];

    public List<ChuguaiData.Monsters.BornPoint> monsterBornPoints { get; } = [];

    public int outterMonsterNum { get; internal set; }
    public int outterMonsterGroupNum { get; internal set; }
    public int maxOutterMonsterGroupNum { get; private set; }

    /// <summary>All plans have come before the player could tell one from the next.</summary>
    public bool ComesAllAtOnce { get; private set; }

    /// <summary>Waves that are still arriving. No condition is judged meanwhile.</summary>
    public int isCreatingMonstersNum { get; internal set; }

    internal List<BornPost> posts { get; } = [];
    internal BornPost? lastLeader { get; set; }

    public void AddPanduan(int priority, Panduan panduan) => panduanss[priority].Add(panduan);

    public BornPost? GetPost(int index) => index >= 0 && index < posts.Count ? posts[index] : null;

    public MonsterUnit? GetUnitByIndex(int index) => GetPost(index)?.First;

    public void ReplaceUnit(MonsterUnit targetUnit, MonsterUnit replaceUnit)
    {
        foreach (var post in posts)
        {
            if (post.Replace(targetUnit, replaceUnit))
                return;
        }
    }

    private static int CountPlans(IEnumerable<StagePartData> scripts) =>
        scripts.Sum(script => script.Nodes.Count(node => node is StagePartData.Monsters));

    /// <summary>Whether the script waits for a fight, or for the squad, between one plan and the next.</summary>
    private bool HasWaves()
    {
        bool? waits = null;
        foreach (var (place, step) in script.Nodes.Index())
        {
            if (plans.TryGetValue(place, out var plan))
            {
                if (waits is { } hasWaited && (hasWaited || plan.UseTriggerX || plan.RightSideTriggerEach))
                    return true;
                waits = !plan.Condition.Conds.TrueForAll(term => term is StagePartData.Condition.Time { Sec: < MomentSeconds });
            }
            else if (waits is not null && step is StagePartData.XTrigger or StagePartData.Targets or StagePartData.Condition)
            {
                waits = true;
            }
        }

        return false;
    }

    private IEnumerator<Wait> RunPanduans()
    {
        while (true)
        {
            foreach (var waiting in panduanss)
            {
                for (var i = waiting.Count - 1; i >= 0; i--)
                {
                    var judge = waiting[i];
                    if (!IsLevelRunningAndNoTimePaused || isCreatingMonstersNum > 0 || !(AwaitsResult || judge.panduan()))
                        continue;
                    waiting.RemoveAt(i);
                    Log.Guard(judge.ok);
                }
            }

            yield return Wait.Frame;
        }
    }

    private void NumberBornPoints()
    {
        foreach (var (nodeId, node) in script.Nodes.Index())
        {
            if (node is not StagePartData.Monsters step || DatasManager.Get<ChuguaiData>(step.ChuguaiID) is not { } row)
                continue;
            plans[nodeId] = row.Copy();
            foreach (var wave in plans[nodeId].MonstersList)
            {
                var origin = wave.RelatedType switch
                {
                    RelativeMode.Absolute => step.pos.X,
                    RelativeMode.ToTrigger => row.GetTriggerX(),
                    _ => 0,
                };
                wave.BornPoints.ForEach(point => Number(point, origin + point.X));
            }
        }
    }

    private void Number(ChuguaiData.Monsters.BornPoint point, float x)
    {
        point.index = posts.Count;
        var life = battle.sortie.Wounds.ElementAtOrDefault(point.index)?.HP ?? 100;
        point.status = new ProtoBattleMonsterStatus { MonsterID = point.monsterID, HP = life };
        monsterBornPoints.Add(point);
        posts.Add(new BornPost(point, x));
    }
}
