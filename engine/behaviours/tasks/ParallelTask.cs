namespace Tideward.Engine.Behaviours;

/// <summary>Runs all its children at once. It fails as soon as one fails, and succeeds when all have.</summary>
public sealed class ParallelTask : TreeTask
{
    /// <summary>Whether the first child that succeeds is enough, and ends the others.</summary>
    public bool Any { get; set; }

    private bool[] Succeeded => field ??= new bool[Children.Length];

    protected override void OnStart() => Array.Clear(Succeeded);

    protected override TreeStatus OnTick()
    {
        var all = TreeStatus.Success;
        for (var i = 0; i < Children.Length; i++)
        {
            if (Succeeded[i])
                continue;
            var answer = Children[i].Tick();
            if (answer == TreeStatus.Running)
                all = answer;
            else if (answer == TreeStatus.Failure || Any)
                return answer;
            else
                Succeeded[i] = true;
        }

        return all;
    }
}
