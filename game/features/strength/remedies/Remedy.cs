using Tideward.Features.Garage;

namespace Tideward.Features.Strength.Remedies;

/// <summary>
/// Something that makes a team stronger for nothing but the walk there: what it brings, where it lies, and how the player is led
/// to it. <see cref="WayUp.Remedies"/> says which comes first.
/// </summary>
public abstract class Remedy
{
    /// <summary>It lies behind this one.</summary>
    public abstract ButtonOpenType Door { get; }

    /// <summary>The name of its line on the page of a defeat.</summary>
    public abstract string Advice { get; }

    /// <summary>The way to it, from any page on which it is spoken of.</summary>
    public abstract GuideCommand[] Steps { get; }

    /// <summary>The player is where it lies.</summary>
    public abstract bool IsHere { get; }

    protected bool IsNext => StrengthLessons.Next == this;
    protected static UnusedStrength Team => StrengthLessons.Team;

    public abstract bool Waits(UnusedStrength team);

    /// <summary>Something else has to wait for it.</summary>
    public virtual bool IsUrgent(UnusedStrength team) => false;

    /// <summary>By how much their power rises; 0 where only doing it tells.</summary>
    public virtual int GainOf(UnusedStrength team) => 0;

    protected static void Follow() => WayUp.Walk(WayUp.Team);

    /// <summary>To a button of the rail.</summary>
    protected GuideCommand ToTheRail(int line, ButtonOpenType door, Func<bool>? condition = null) => new()
    {
        line = line,
        hideInEventDisable = false,
        condition = () => IsNext && !IsHere && MenuBar.enabled && HangarLessons.Hangar?.GetCurrentPanelType() is null
            && condition?.Invoke() != false,
        target = () => MenuBar.instance?.GetButton(door),
        panelOffest = Lessons.BesideTheRail(door),
        click = Follow,
    };
}
