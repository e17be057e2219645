namespace Tideward.Battles.AI;

/// <summary>What a kind of monster notices, and which skills it prefers.</summary>
public sealed class SpyData
{
    public float viewRange = 30;
    public bool clearTargetWhenOutOfFollowRange;
    public float followRange = 40;
    public List<SkillAI> skillAIs = [];

    /// <summary>The copy shares the list of skills.</summary>
    public static SpyData? Clone(SpyData? spyData) => (SpyData?)spyData?.MemberwiseClone();
}

/// <summary>The relative chance that the monster's skill at an index is tried first.</summary>
public sealed class SkillAI
{
    public int index;
    public float weight;
}
