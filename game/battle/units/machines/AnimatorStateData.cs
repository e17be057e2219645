namespace Tideward.Battles.Units;

/// <summary>What one state of a piece's graph plays, and what the unit may do meanwhile.</summary>
public sealed class AnimatorStateData
{
    public string name = "";
    public AnimationData animationData = new();
    public UnitControlData controlData = new();
    public float duration;
    public float time;
    public bool triggerSkill;
}

/// <summary>An animation, and how to start it.</summary>
public sealed class AnimationData
{
    public string? AnimationName { get; set; } = UnitAnimation.IDLE;

    /// <summary>Played once before it.</summary>
    public string? PreAnimationName { get; set; }
    public bool Loop { get; set; } = true;
    public bool Restart { get; set; }
    public float MixDuration { get; set; } = 0.2f;
}

/// <summary>What a state leaves the unit free to do.</summary>
public sealed class UnitControlData
{
    public bool attackable = true;
    public bool moveable = true;
    public bool skillable = true;
    public bool turnable = true;
    public bool turnableWhenChangeAnim = true;
    public bool controllable = true;

    /// <summary>Hits do not stagger it.</summary>
    public bool hardBody;
}
