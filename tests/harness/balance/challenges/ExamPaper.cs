namespace Tideward.Harness.Balance.Challenges;

/// <summary>
/// Two minutes against a boss who is too much for one team. The clumsy way is to fire as long as they last, the clever one to
/// bring all skills, and to be where the boss is open. The first exams are made to be passed, so she sits the next ones.
/// </summary>
internal sealed class ExamPaper() : Challenge("exam", 22012, "20107", "% of the boss")
{
    private const int Grade = 1;

    public override float Play(StageTrial trial, bool isClever, int seed)
    {
        var subjects = DatasManager.Gets<AptitudeTestData>();
        var boss = DatasManager.Get<AptitudeTestDescData>(subjects[seed % subjects.Length].Bosses[Grade])!;
        var stage = DatasManager.Get<StageData>(boss.StageID)!;
        return trial.Fight(
            isClever ? Fighter.Play : Fighter.Hold, seed, new TrialSortie(stage, Team),
            battle => 100 * boss.ShareOf(battle.battleStatistic.GetDamageToBossDic().Values.Sum()));
    }
}
