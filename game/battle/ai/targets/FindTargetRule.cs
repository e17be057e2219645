namespace Tideward.Battles.AI;

/// <summary>A step of <see cref="GetTargetByRule"/>. Those for an extreme pick one unit; all others narrow the choice.</summary>
public enum FindTargetRule
{
    PreferInSkillRange,
    PreferLongRange,
    PreferMidRange,
    PreferShortRange,
    PreferNearest,
    PreferFarthest,
    PreferHighestHP,
    PreferLowestHP,
    PreferSmallSize,
    PreferMediumSize,
    PreferLargeSize,

    /// <summary>Those who attack our back row.</summary>
    PreferGuardLongRange,
    PreferGuardMidRange,
    PreferGuardShortRange,

    /// <summary>The unit that the stage says must be protected.</summary>
    PreferGuardStageTarget,
    ExcludeMelee,

    /// <summary>Units that no other unit has chosen as its target yet.</summary>
    ExcludeAlreadyChosen,
    PreferSameBattleLine,
    PreferBulwark,
    PreferMelee,
    PreferDemolition,
    PreferShooting,
    PreferSniper,
    PreferBombing,
    PreferNearestY,
    PreferFarthestY,
    PreferLowestHPRatio,
    PreferHighestHPRatio,

    /// <summary>The pilot who has done the most damage.</summary>
    PreferMostHarmful,
}
