/*
 * Leaves battles in different ways and looks for what stays behind: nodes in the tree, objects
 * that the garbage collector cannot take, or a slowed clock. FightAndLeave plays one battle and
 * hands back only weak references to its parts, which the first test examines after the last
 * battle.
 */
using System.Runtime.CompilerServices;

namespace Tideward.Tests.Battles;

public sealed class BattleLeakTests : BattleTest
{
    [Fact]
    public void Fifty_battles_fought_out_or_broken_off_leave_nothing_behind()
    {
        var parts = FightAndLeave(toTheEnd: true);
        parts.AddRange(FightAndLeave(toTheEnd: false));
        var nodes = NodePaths();
        // The nodes were listed after one battle of each ending, so what is created once and kept
        // is not blamed. Of these 48 battles, the six at 8, 16 and so on to 48 are fought out.
        for (var battle = 2; battle < 50; battle++)
            parts.AddRange(FightAndLeave(toTheEnd: battle % 8 == 0));
        // Remove strikes out one entry for each path, so a second node at a known path is reported
        // too.
        Assert.Empty(NodePaths().Where(path => !nodes.Remove(path)).ToList());

        // Anything in a pool, a list or a listener that still referred to the battle would keep these alive.
        GC.Collect();
        Assert.Empty(parts.Select(part => part.Target?.GetType().Name).OfType<string>());
    }

    [Fact]
    public void A_battle_that_is_left_as_a_pilot_falls_slows_nothing_behind_it()
    {
        Start();
        Units.players[1].HPData.ReduceHp(-Units.players[1].HPData.MaxHP, null, null);
        Leave();
        for (var frame = 0; frame < 60; frame++)
        {
            Seconds(0.01f);
            Assert.Equal(1, Clock.Scale);
        }
    }

    // The pool of sounds grows to the largest number that ever played at once.
    private static List<string> NodePaths() => [.. World.Roots.SelectMany(PathsBelow).Where(path => !path.Contains("AtomPool"))];

    private static IEnumerable<string> PathsBelow(Node node) => node.Children.SelectMany(PathsBelow).Append(node.Path);

    /// <summary>
    /// Inlined, its locals could keep the battle alive in the caller during the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> FightAndLeave(bool toTheEnd)
    {
        Start();
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Seconds(8);
        object[] parts = [.. Units.allUnits, Battle.instance, Battle.instance.battleUI, Level, Units];
        if (toTheEnd)
        {
            FightItOut();
            Until(() => !Battle.HasInstance, seconds: 30);
            OLUIPage.ClosePage<BattleEndPage>();
        }
        else
        {
            Leave();
        }

        Seconds(3);
        return [.. parts.Select(part => new WeakReference(part))];
    }
}
