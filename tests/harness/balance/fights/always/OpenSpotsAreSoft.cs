/*
 * Follows each enemy from the look in which its weak spot is first seen open to the one in which
 * it no longer is, and counts the looks in which its hardness was not below 0. Close makes one
 * case of each opening, whether the sign went out, the enemy died or the fight ended.
 */
namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>As long as the sign of a weak spot shines, hits do more.</summary>
internal sealed class OpenSpotsAreSoft : FightPromise
{
    private const string Hardness = "总减伤加成";

    /// <summary>The sign and what it stands for may come a moment apart.</summary>
    private const int LooksToSettle = 2;

    private readonly Dictionary<MonsterUnit, Opening> openings = [];

    public override string Words => "an open weak spot is softer";

    public override void Look(Battle battle)
    {
        foreach (var enemy in battle.unitManager.enemys)
        {
            if (enemy is not MonsterUnit { isDead: false } monster || !WeakSpots.IsOpen(enemy))
                continue;
            if (!openings.TryGetValue(monster, out var opening))
                openings[monster] = opening = new();
            opening.LastSeen = Battle.Time;
            // Only a value below 0 is soft; 0 counts as hard. The looks add up over the whole
            // opening, in a row or not: 2 are forgiven, 3 are reported as 0.3 s.
            opening.LooksHard += enemy.propertys.battleProperty.GetProperty(Hardness) < 0 ? 0 : 1;
        }

        foreach (var (monster, opening) in openings)
        {
            if (opening.LastSeen < Battle.Time)
                Close(monster);
        }
    }

    public override void End(Battle battle)
    {
        // Spots still open now would otherwise never be judged. Removing entries while going
        // through a dictionary is allowed in .NET.
        foreach (var monster in openings.Keys)
            Close(monster);
    }

    private void Close(MonsterUnit monster)
    {
        openings.Remove(monster, out var opening);
        Note(opening!.LooksHard <= LooksToSettle, NameOf(monster), $"hard for {opening.LooksHard / LooksASecond:0.0} s");
    }

    private sealed class Opening
    {
        public float LastSeen;
        public int LooksHard;
    }
}
