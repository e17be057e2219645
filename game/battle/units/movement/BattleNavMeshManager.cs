namespace Tideward.Battles.Units;

/// <summary>
/// Holds the walkers of all units. They stand apart from their units, whose nodes shake, turn and leave the ground.
/// </summary>
public sealed class BattleNavMeshManager : Component
{
    public Walker CreateNavMeshAgent(string name) => new Node(name, Node).Add(new Walker { IsStopped = true, Enabled = false });
}
