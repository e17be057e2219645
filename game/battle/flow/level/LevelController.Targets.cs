namespace Tideward.Battles.Flow;

public sealed partial class LevelController
{
    private TargetArea PlaceArea(StagePartData.Target target, Action<BaseUnit> onContact)
    {
        var template = Game.Load<Template>(target.prefab);
        if (template is null)
            battleLogger.Error($"The stage script {script.ID} names the area \"{target.prefab}\", which does not exist.");

        // Without any area nobody could ever arrive, and the script would wait for good.
        var area = (template ?? Game.Load<Template>(nameof(TargetArea))!).Spawn<TargetArea>(Node);


        area.Node.Position = new Vector3(target.pos.X, 0, target.pos.Y);
        area.OnContactUnit = onContact;
        return area;
    }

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
            yield return Wait.Until(() => GetUnit() is not null);
            battleLogger.Info($"胜利条件：{GetUnit()} 到达目的地 {target.prefab}（{target.pos}）\n");
            var area = level.PlaceArea(target, unit => IsArrived |= unit == GetUnit());
            yield return Wait.Until(() => IsArrived);
            area.Node.Destroy();
            battleLogger.Info($"{GetUnit()} 到达目的地 {target.prefab}（{target.pos}），胜利！\n");
            onArrive();
        }
    }

    /// <summary>Places that monsters must not reach: the battle is lost when enough of them have.</summary>
    public sealed class Defences
    {
        private readonly LevelController level;
        private readonly int num;

        // By id, since the pool hands the same unit out again as another monster.
        private readonly HashSet<int> mark = [];

        public Defences(LevelController level, int num, List<StagePartData.Target> targets)
        {
            (this.level, this.num) = (level, num);
            battleLogger.Info($"失败条件：{num} 个敌人到达目的地\n");
            foreach (var target in targets)
                level.PlaceArea(target, ContactUnit);
        }

        private void ContactUnit(BaseUnit unit)
        {
            if (unit is not MonsterUnit || !mark.Add(unit.ID))
                return;
            battleLogger.Info($"1个 {unit} 到达目的地，{mark.Count} /{num}\n");
            if (mark.Count < num)
                return;
            battleLogger.Info($"{mark.Count} 个敌人到达目的地，失败！\n");
            level.CallFailFunc();
        }
    }
}
