namespace Tideward.Media;

/// <summary>What clips, pieces of equipment and weapon machines tell their listeners. It is pooled: do not keep it.</summary>
public sealed partial class UnitEquipEvent : GameEvent
{
    public const string PLAY_END = "playEnd";
    public const string MOVIE_EVENT = "movieEvent";
    public const string ANIMATION_CHANGE = "animationChange";

    public string? eventName;
    public string? animationName;
    public string? lastAnimationName;
    public SpineMovieClip? movieClip;
    public int channel;

    public new UnitEquipEvent Init(string type)
    {
        Type = type;
        return this;
    }

    public override void Reset()
    {
        base.Reset();
        eventName = null;
        animationName = null;
        lastAnimationName = null;
        movieClip = null;
        equip = null;
        channel = 0;
    }
}
