/*
 * Breaks off fifty battles and checks that neither scene nodes nor units outlive them. The first
 * battle sets the baseline of node paths, so whatever is built once and kept does not count as a
 * leak.
 */
using System.Runtime.CompilerServices;

namespace Tideward.Tests.Battles;

public sealed class BattleLeakTests : BattleTest
{
    [Fact]
    public void FiftyBattlesBrokenOffInMidFightLeaveNoNodeAndNoUnitBehind()
    {
        var units = FightAndLeave();
        var nodes = NodePaths();
        for (var battle = 1; battle < 50; battle++)
            units.AddRange(FightAndLeave());
        // Each path strikes out one entry of the baseline, so a second node with the same path is
        // reported too.
        Assert.Empty(NodePaths().Where(path => !nodes.Remove(path)).ToList());

        GC.Collect();
        Assert.Equal(0, units.Count(unit => unit.IsAlive));
    }

    // The pool of sounds grows to the most that ever played at once.
    private static List<string> NodePaths() => [.. World.Roots.SelectMany(PathsBelow).Where(path => !path.Contains("AtomPool"))];

    private static IEnumerable<string> PathsBelow(Node node) => node.Children.SelectMany(PathsBelow).Append(node.Path);

    /// <summary>
    /// Inlined, the locals of this method could keep units alive in the caller's frame during the
    /// collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> FightAndLeave()
    {
        Start();
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Seconds(8);
        List<WeakReference> units = [.. Units.allUnits.Select(unit => new WeakReference(unit))];
        Leave();
        Seconds(3);
        return units;
    }
}
