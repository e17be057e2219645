/*
 * Measures how long an enemy's mark stays after the last blow that fell while it was shown. The
 * BLOW listener writes down the mark's age at each blow, Look follows the age of the mark, and
 * Close compares the two once the mark is gone or has begun anew.
 */
namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>Red ground on which nothing falls any more keeps everybody from an enemy that lies open.</summary>
internal sealed class MarksGoWithTheirBlow : FightPromise
{
    private const float MostSeconds = 1.5f, Slack = 0.1f;

    private readonly Dictionary<MonsterUnit, Shown> shown = [];

    public override string Words => $"a mark is gone {MostSeconds} s after its last blow";

    public override void Meet(BaseUnit unit)
    {
        if (unit is not MonsterUnit monster)
            return;
        unit.eventDispatcher.AddListener(UnitEvent.BLOW, source =>
        {
            // An entry exists only once Look has seen a mark, so there is an area to read the age
            // from; blows without a mark are passed over. A later blow overwrites an earlier one.
            if (shown.TryGetValue(monster, out var mark))
                (mark.Skill, mark.LastBlow) = (source?.skillID ?? 0, AgeOf(monster));
        });
    }

    public override void Look(Battle battle)
    {
        foreach (var enemy in battle.unitManager.enemys)
        {
            if (enemy is not MonsterUnit { isDead: false } monster || Mark.Of(monster) is null)
                continue;
            // An age that has gone back means a new mark since the last look, so the old one is
            // judged by its own last age first.
            if (shown.TryGetValue(monster, out var mark) && AgeOf(monster) < mark.Age)
                Close(monster);
            if (!shown.TryGetValue(monster, out mark))
                shown[monster] = mark = new();
            (mark.Age, mark.LastSeen) = (AgeOf(monster), Battle.Time);
        }

        foreach (var (monster, mark) in shown)
        {
            // Marks seen in this very look bear the present time; an older one is gone, or its
            // enemy is dead.
            if (mark.LastSeen < Battle.Time)
                Close(monster);
        }
    }

    /// <summary>By the enemy's own time, which stands still while a pilot's skill is shown.</summary>
    private static float AgeOf(MonsterUnit monster) => monster.skillArea!.SecondsShown;

    private void Close(MonsterUnit monster)
    {
        shown.Remove(monster, out var mark);
        if (mark!.LastBlow is not { } blow)
            return;
        // A last blow at 2.0 s and a mark last seen at 3.4 s make 1.4 s, which is kept; 3.7 s
        // would make 1.7 s, over the 1.6 s allowed.
        var seconds = mark.Age - blow;
        Note(seconds <= MostSeconds + Slack, NameOf(monster, mark.Skill), $"{seconds:0.0} s");
    }

    private sealed class Shown
    {
        public int Skill;
        public float Age, LastSeen;
        public float? LastBlow;
    }
}
