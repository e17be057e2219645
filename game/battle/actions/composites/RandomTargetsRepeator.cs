namespace Tideward.Battles.ActionTree;

/// <summary>
/// Runs its child once for each of some opponents drawn at random, with that opponent as the target, and her place as the
/// recorded point. Where the caster's other skills are aimed stays as it is.
/// </summary>
public sealed class RandomTargetsRepeator : Repeater
{
    public int targetNum = 3;

    private readonly Queue<BaseUnit> targets = [];
    private UnitActionData actionData = null!;

    public override void OnAwake() => actionData = GetComponent<UnitActionData>()!;

    public override void OnStart()
    {
        base.OnStart();
        List<BaseUnit> opponents = [.. Battle.Finder.GetOpponentUnitsInRange(default, actionData.Caster.camp)];
        targets.Clear();
        while (targets.Count < targetNum && opponents.Count > 0)
        {
            var drawn = Rng.Pick(opponents);
            opponents.Remove(drawn);
            targets.Enqueue(drawn);
        }

        count = targets.Count;
        repeatForever = false;
        SelectNext();
    }

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        base.OnChildExecuted(childStatus);
        SelectNext();
    }

    public override void OnEnd()
    {
        base.OnEnd();
        actionData.TargetEnemy = null;
    }

    public override string ToString() => "随机多个目标循环执行";

    private void SelectNext()
    {
        if (!targets.TryDequeue(out var target))
            return;
        actionData.TargetEnemy = target;
        actionData.RecordedPosition = actionData.TargetEnemy.Position;
    }
}
