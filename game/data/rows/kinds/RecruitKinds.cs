namespace Tideward.Data;

/// <summary>What a recruit row brings.</summary>
public enum RecruitType
{
    PilotRecruit,
    MechaBuild,
}

/// <summary>How a recruit row is offered.</summary>
public enum RecruitSubType
{
    PilotRecruit,
    PartBuild,
    DesignatedBuild,
    LimitedPartBuild,
    StoryBuild,
    TimedPartBuild,
}

/// <summary>Where a place to wait is.</summary>
public enum QueueType
{
    RecruitQueue,
    BuildQueue,
}
