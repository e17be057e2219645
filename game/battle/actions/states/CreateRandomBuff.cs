/*
 * Draws once per run, before the targets are visited, so three targets get the same buff ID, and
 * succeeds at once.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Gives all its targets one buff that is drawn by weight.</summary>
public sealed class CreateRandomBuff : UnitAction
{
    [RefersTo(typeof(BuffData))]
    public List<int> buffIDs = [];

    /// <summary>One for each buff.</summary>
    public List<int> weightCoefficient = [];
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        // Weights belong to buffs by position, so both lists must be kept in the same order.
        var drawn = GameTools.GetRandomItemByWight(buffIDs, [.. weightCoefficient]);
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
            unit.buffManager.Add(drawn, actionData.Caster.Entity, new SourceData { sourceType = SourceType.Skill });
    }

    public override string ToString() => "添加随机buff";
}
