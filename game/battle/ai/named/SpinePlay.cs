namespace Tideward.Battles.AI;

/// <summary>Loops a motion on the first skeleton at or below the tree's node.</summary>
public sealed class SpinePlay : TreeTask
{
    public string state = "";
    public bool log;

    private Skeleton? skelAni;

    protected override void OnWake() => skelAni = Node.GetBelow<Skeleton>();

    protected override TreeStatus OnTick()
    {
        if (state.Length == 0)
        {
            Log.Error("未设置 state\n");
            return TreeStatus.Failure;
        }

        if (log)
            Log.Info($"skelAni={skelAni}\nstate={state}");
        skelAni?.Play(state, loop: true);
        return TreeStatus.Success;
    }
}
