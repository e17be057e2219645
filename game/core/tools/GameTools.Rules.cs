/*
 * Answers whether the first stage is done, what a property is worth at a level, and whether a
 * source or equipment part passes a filter.
 */
namespace Tideward.Core;

// Small rules of the game that several features share.
public static partial class GameTools
{
    public const int firstStageIndex = 1;

    public static bool HasCompletedFirstStage() => DataTools.JudgeStageComplate(firstStageIndex);

    /// <summary>
    /// Level 1 has the bare base value: base 100 with 10 per level gives 120 at level 3.
    /// </summary>
    public static float UpgradeProp(float baseValue, float perLevel, int level) => baseValue + (level - 1) * perLevel;

    /// <summary>Every source passes the weapon filter, and "skill" stands for all that can cast one.</summary>
    public static bool CompareSourceType(SourceType source, SourceType filter) =>
        source == filter || filter == SourceType.Weapon
        || (source == SourceType.Skill && CastsSkills(filter)) || (filter == SourceType.Skill && CastsSkills(source));

    public static bool IsBulletInSourceTypes(SourceType source, IReadOnlyList<SourceType>? filters)
    {
        for (var i = 0; i < filters?.Count; i++)
        {
            // The argument order matters: a Weapon filter accepts every source, but a Weapon
            // source passes only a Weapon filter.
            if (CompareSourceType(source, filters[i]))
                return true;
        }

        return false;
    }

    public static bool CompareEquipType(EquipPartType a, EquipPartType b) =>
        a == b || a == EquipPartType.All || b == EquipPartType.All;

    private static bool CastsSkills(SourceType source) =>
        source is SourceType.Bag or SourceType.Leg or SourceType.Driver or SourceType.Suit or SourceType.Other;
}
