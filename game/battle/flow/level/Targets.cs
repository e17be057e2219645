namespace Tideward.Battles.Flow;

/// <summary>Marks a destination once its traveller is on the field, and reports the arrival.</summary>
public sealed class Targets
{
    private readonly LevelController level;
    private readonly int roleId;

    public Targets(LevelController level, int roleId, StagePartData.Target target, Action onArrive)
    {
        (this.level, this.roleId) = (level, roleId);
        level.Run(Watch(target, onArrive));
    }

    public bool IsArrived { get; private set; }

    public BaseUnit? GetUnit() => roleId == 0 ? Battle.CurrentPlayer : level.GetUnitByIndex(roleId - 1);

    private IEnumerator<Wait> Watch(StagePartData.Target target, Action onArrive)
    {
        yield return Wait.Until(() => GetUnit() is not null || level.AwaitsResult);
        Game.battleLogger.Info($"胜利条件：{GetUnit()} 到达目的地 {target.prefab}（{target.pos}）\n");
        var area = TargetArea.Place(target, unit => IsArrived |= unit == GetUnit());
        yield return Wait.Until(() => IsArrived |= level.AwaitsResult);
        area.Node.Destroy();
        Game.battleLogger.Info($"{GetUnit()} 到达目的地 {target.prefab}（{target.pos}），胜利！\n");
        onArrive();
    }
}
