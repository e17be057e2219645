namespace Tideward.Battles.AI;

/// <summary>What a unit remembers, from task to task, about its way into attack position.</summary>
public sealed class Approach
{
    /// <summary>How far inside its reach a unit stops when it only goes as near as it has to.</summary>
    public const float ReachMargin = 1.5f;

    /// <summary>The unit's own spot among the allowed ones, each from 0 to 1, so that attackers spread out.</summary>
    public float moveRandomValue;
    public float moveRandomValueZ;

    /// <summary>Seconds until the current move counts as done.</summary>
    public float? waitEndTime;

    /// <summary>The side on which the unit passes a target that is too close: -1 left, 1 right, 0 none.</summary>
    public int avoiding;

    /// <summary>How far it swerves in depth while it goes around the target.</summary>
    public float avoidingZ;

    /// <summary>Set while the unit has to walk first, and so holds its fire.</summary>
    public bool avoidAttacking;

    /// <summary>The unit has fought from outside the picture, and is on its way in.</summary>
    public bool comesCloser;

    /// <summary>The marked ground that it has left last.</summary>
    public SkillArea? fledFrom;

    public float prevAvoildTime = float.NegativeInfinity;
    public float lastConsecutiveTime = float.NegativeInfinity;

    public void Begin()
    {
        ChooseAnotherSpot();
        StopAvoiding();
    }

    public void ChooseAnotherSpot()
    {
        moveRandomValue = Rng.Value;
        moveRandomValueZ = Rng.Value;
        waitEndTime = null;
    }

    public void StopAvoiding()
    {
        avoiding = 0;
        avoidingZ = 0;
    }
}
