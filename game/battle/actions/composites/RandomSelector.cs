namespace Tideward.Battles.ActionTree;

/// <summary>
/// Tries children drawn by weight until one succeeds. The last one left is not tried, so two children make a plain either-or.
/// </summary>
public sealed class RandomSelector : ParentAction
{
    /// <summary>One weight for each child; a child without one weighs 1.</summary>
    public int[] probability = [];

    private readonly List<int> untried = [];
    private bool done;

    public override bool canExecute => !done;

    public override void OnStart()
    {
        base.OnStart();
        untried.Clear();
        untried.AddRange(Enumerable.Range(0, childActions.Count));
        done = untried.Count == 0;
        if (!done)
            Draw();
    }

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        done = childStatus == ActionStatus.Success || untried.Count <= 1;
        if (!done)
            Draw();
    }

    public override string ToString() => "随机选择一个子级执行";

    private void Draw()
    {
        int[] weights = [.. untried.Select(child => child < probability.Length ? probability[child] : 1)];
        currentChildIndex = GameTools.GetRandomItemByWight(untried, weights);
        untried.Remove(currentChildIndex);
    }
}
