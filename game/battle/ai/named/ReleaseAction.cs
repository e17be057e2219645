namespace Tideward.Battles.AI;

/// <summary>Succeeds at once: the last child of a selector that must not fail.</summary>
public sealed class ReleaseAction : TreeTask
{
    protected override TreeStatus OnTick() => TreeStatus.Success;
}
