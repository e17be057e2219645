namespace Tideward.Battles.Skills;

/// <summary>Where a skill, effect, bullet or buff comes from. It is passed on to everything that the origin causes.</summary>
public sealed class SourceData
{
    public SourceType sourceType;
    public BaseUnit? owner;
    public int skillID;
    public int skillSpecialEffectID;
    public int buffID;

    public SourceData Clone() => (SourceData)MemberwiseClone();
}

/// <summary>A skill that a piece of equipment grants.</summary>
public sealed record SkillIDData(int ID, SourceType ownerType, int level = 1, bool removeOnEnd = false);
