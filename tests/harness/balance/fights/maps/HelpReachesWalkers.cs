/*
 * Reckons shells without firing any. Look writes down where each visible enemy stands, about once
 * a second, and when the shell's delay has passed compares that with where the enemy is by then. A
 * shell is spawned only to read its delay and range from, and stays inactive.
 */
using Tideward.Map;

namespace Tideward.Harness.Balance.Fights.Maps;

/// <summary>
/// A shell that she calls onto an enemy falls later, when it has walked on. Here it is only reckoned where it would fall.
/// </summary>
internal sealed class HelpReachesWalkers : MapPromise
{
    private const string Shells = "SkillBombard";
    private const float SecondsBetweenShells = 1;

    private readonly List<(NavEnemy Enemy, Vector3 From, float At)> called = [];
    private NavSkill? shell;

    /// <summary>Somebody may begin to run just then.</summary>
    public override float Least => 0.9f;

    /// <summary>
    /// Cases are counted for each stage by itself, so one with fewer than ten isn't judged.
    /// </summary>
    public override int Enough => 10;

    public override string Words => "a shell that is called onto an enemy that walks hits it";

    public override void Look()
    {
        // True at first, and again when the shell has gone with its map; the enemies written down
        // belong to that map too.
        if (!shell.IsAlive())
        {
            called.Clear();
            if (!Map.OfferedSkills.Any(skill => skill.SkillName == Shells))
                return;
            shell = Game.Load<Template>(Shells)!.Spawn<NavSkill>(Map.Node);
            shell.Node.Active = false;
        }

        // Backwards, so that removing an entry doesn't move those still to come.
        for (var i = called.Count - 1; i >= 0; i--)
        {
            var (enemy, from, at) = called[i];
            if (Map.navTime < at + shell.delayTime)
                continue;
            called.RemoveAt(i);
            var gap = Vector3.Distance(enemy.Node.Position, from);
            // An enemy that hasn't moved would be hit anyway and proves nothing.
            if (enemy is { IsOnMap: true, DisableProtect: false } && gap > 0)
                Note(gap < shell.range, $"{Map.stageData.ID}", $"{enemy.Node.Name} has walked {gap:0.0}");
        }

        // Entries are added in order of time, so the last is the newest.
        if (called is [.., var last] && Map.navTime < last.At + SecondsBetweenShells)
            return;
        foreach (var piece in Map.navAIs)
        {
            if (piece is NavEnemy { BattleId: > 0, OpticInvisible: false, DisableProtect: false } enemy)
                called.Add((enemy, enemy.Node.Position, Map.navTime));
        }
    }
}
