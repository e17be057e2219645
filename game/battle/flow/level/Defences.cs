namespace Tideward.Battles.Flow;

/// <summary>Places that monsters must not reach: the battle is lost when enough of them have.</summary>
public sealed class Defences
{
    private const int SteppedInText = 10050003, TooManyText = 10019608;

    private readonly LevelController level;
    private readonly int num;

    // By id, since the pool reuses a unit as another monster.
    private readonly HashSet<int> mark = [];

    public Defences(LevelController level, int num, List<StagePartData.Target> targets)
    {
        (this.level, this.num) = (level, num);
        Game.battleLogger.Info($"失败条件：{num} 个敌人到达目的地\n");
        foreach (var target in targets)
            TargetArea.Place(target, ContactUnit);
    }

    private void ContactUnit(BaseUnit unit)
    {
        // What the player's own pilots have called may stand there.
        if (unit is not MonsterUnit || !Battle.instance.unitManager.IsEnemy(unit) || !mark.Add(unit.ID))
            return;
        Game.battleLogger.Info($"1个 {unit} 到达目的地，{mark.Count} /{num}\n");
        unit.TextManager.ShowMoment(DataTools.GetLanguageString(SteppedInText, mark.Count, num));
        if (mark.Count < num)
            return;
        Game.battleLogger.Info($"{mark.Count} 个敌人到达目的地，失败！\n");
        level.CallFailFunc(
            cause: DataTools.GetLanguageString(TooManyText), lostBy: StagePartData.FailedCond.EnemiesReachDestination);
    }
}
