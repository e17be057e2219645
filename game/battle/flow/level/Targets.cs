namespace Tideward.Battles.Flow;

/// <summary>Marks a destination once its traveller is on the field, and reports the arrival.</summary>
public sealed class Targets
{
    private readonly LevelController level;
    private readonly int roleId;
    private readonly float x;

    public Targets(LevelController level, int roleId, StagePartData.Target target, Action onArrive)
    {
        (this.level, this.roleId, x) = (level, roleId, target.pos.X);
        level.Run(Watch(target, onArrive));
    }

    public bool IsArrived { get; private set; }

    /// <summary>The traveller has gone past it, and has to turn back.</summary>
    public bool LiesBehind => !IsArrived && GetUnit() is { } traveller && traveller.Position.X > x;

    public BaseUnit? GetUnit() => roleId == 0 ? Battle.CurrentPlayer : level.GetUnitByIndex(roleId - 1);

    private IEnumerator<Wait> Watch(StagePartData.Target target, Action onArrive)
    {
        yield return Wait.Until(() => GetUnit() is not null || level.AwaitsResult);
        Game.battleLogger.Info($"胜利条件：{GetUnit()} 到达目的地 {target.prefab}（{target.pos}）\n");

        // The player may take over a pilot who is there already.
        var area = TargetArea.Place(target);
        var sign = EdgeSign.Lead(area.Node.Position);
        yield return Wait.Until(() =>
            IsArrived |= level.AwaitsResult || (GetUnit() is { isDead: false } unit && area.Holds(unit)));
        area.Clear();
        sign?.Remove();
        Game.battleLogger.Info($"{GetUnit()} 到达目的地 {target.prefab}（{target.pos}），胜利！\n");
        onArrive();
    }
}
