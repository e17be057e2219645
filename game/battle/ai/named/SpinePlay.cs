namespace Tideward.Battles.AI;

/// <summary>Loops a motion on the first skeleton at or below the tree's node.</summary>
public sealed class SpinePlay : TreeTask
{
    public string state = "";

    protected override TreeStatus OnTick() =>
        Node.GetBelow<Skeleton>()?.Play(state, loop: true) != null ? TreeStatus.Success : TreeStatus.Failure;
}
