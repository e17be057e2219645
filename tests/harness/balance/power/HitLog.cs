namespace Tideward.Harness.Balance.Power;

/// <summary>What half of an enemy's hits take at least, as a share of a whole hull.</summary>
/// <param name="IsPlain">A shot that nothing announces.</param>
internal sealed record HardestHit(int Monster, bool IsPlain, float Share)
{
    private const float MostOfPlain = 2 / 3f, MostOfAnnounced = 0.9f;

    /// <summary>Above 1 it leaves no time to answer.</summary>
    public float Excess => Share / (IsPlain ? MostOfPlain : MostOfAnnounced);
}

/// <summary>Notes each hit that a pilot takes, but for those of a blow that could have been broken.</summary>
internal sealed class HitLog
{
    /// <summary>Fewer say nothing of a kind.</summary>
    private const int Fewest = 5;

    private readonly HashSet<PlayerUnit> pilots = [];
    private readonly Dictionary<(int Monster, bool IsPlain), List<float>> hits = [];

    public HardestHit? Hardest => hits.Where(kind => kind.Value.Count >= Fewest)
        .Select(kind => new HardestHit(kind.Key.Monster, kind.Key.IsPlain, kind.Value.Order().ElementAt(kind.Value.Count / 2)))
        .MaxBy(hit => hit.Excess);

    public void Look(Battle battle)
    {
        foreach (var pilot in battle.unitManager.players)
        {
            if (pilots.Add(pilot))
                pilot.eventDispatcher.AddListener(UnitEvent.GET_HURT, hurt => Note(pilot, hurt));
        }
    }

    private void Note(PlayerUnit pilot, UnitEvent hurt)
    {
        if (hurt.hurtData is not { Attacker: MonsterUnit attacker, DamageData.isDot: false } hit || IsBreakable(attacker.skillManager))
            return;
        var kind = (attacker.monsterID, hit.BulletDamage is not null);
        if (!hits.TryGetValue(kind, out var shares))
            hits[kind] = shares = [];
        shares.Add((float)hurt.hurtValue / pilot.HPData.MaxHP);
    }

    private static bool IsBreakable(SkillManager skills)
    {
        for (var skill = 0; skill < skills.Count; skill++)
        {
            if (skills.IsSkillCasting(skill) && skills.GetSkillEffectData(skill)?.Data.abortData is { IsBreakable: true })
                return true;
        }

        return false;
    }
}
