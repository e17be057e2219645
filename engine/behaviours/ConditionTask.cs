namespace Tideward.Engine.Behaviours;

/// <summary>A task that answers yes or no at once. Only these are tested again to abort what runs.</summary>
public abstract class ConditionTask : TreeTask
{
    private const int Never = -1;

    private int retestedAtTick = Never;
    private TreeStatus retested;

    protected abstract bool Holds();

    protected sealed override TreeStatus OnTick()
    {
        var answer = Retest(wasReached: true);
        retestedAtTick = Never;
        return answer;
    }

    // Some conditions hold only once, so the answer that caused an abort is kept for the run that follows it.
    internal override TreeStatus Retest(bool wasReached)
    {
        if (retestedAtTick != Instance.Ticks)
        {
            retestedAtTick = Instance.Ticks;
            retested = Holds() ? TreeStatus.Success : TreeStatus.Failure;
        }

        return retested;
    }
}
