namespace Tideward.Engine.Behaviours;

/// <summary>When the conditions in a sequence or selector are tested again, each tick, to abort the task that runs.</summary>
[Flags]
public enum Abort
{
    None = 0,

    /// <summary>While one of its own later children runs.</summary>
    Self = 1,

    /// <summary>While one of its later siblings runs.</summary>
    Lower = 2,

    Both = Self | Lower,
}

/// <summary>Runs its children in turn, for as long as they give the answer that lets it go on.</summary>
public abstract class SerialTask(TreeStatus goOn) : TreeTask
{
    private int current;

    public Abort Abort { get; set; }

    internal override bool AbortsLaterSiblings => (Abort & Abort.Lower) != 0;

    protected sealed override void OnStart() => current = 0;

    protected sealed override TreeStatus OnTick()
    {
        GoBackToChangedChild();
        for (; current < Children.Length; current++)
        {
            var answer = Children[current].Tick();
            if (answer != goOn)
                return answer;
        }

        return goOn;
    }

    internal override TreeStatus Retest(bool wasReached)
    {
        var reached = wasReached ? current : -1;
        for (current = 0; current < Children.Length; current++)
        {
            var answer = Children[current].Retest(current <= reached);
            if (answer != goOn)
                return answer;
        }

        return goOn;
    }

    private void GoBackToChangedChild()
    {
        for (var i = 0; i < current; i++)
        {
            var isWatched = (Abort & Abort.Self) != 0 || Children[i].AbortsLaterSiblings;
            if (isWatched && Children[i].Retest(wasReached: true) != goOn)
            {
                Children[current].Cancel();
                current = i;
            }
        }
    }
}
