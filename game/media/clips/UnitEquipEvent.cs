namespace Tideward.Media;

/// <summary>What clips, pieces of equipment and weapon machines tell their listeners. It is pooled: do not keep it.</summary>
public sealed class UnitEquipEvent : GameEvent
{
    public static readonly EventName<UnitEquipEvent> PLAY_END = new("playEnd");
    public static readonly EventName<UnitEquipEvent> MOVIE_EVENT = new("movieEvent");
    public static readonly EventName<UnitEquipEvent> ANIMATION_CHANGE = new("animationChange");

    public string? eventName;
    public string? animationName;
    public string? lastAnimationName;
    public SpineMovieClip? movieClip;
    public int channel;

    /// <summary>The piece of equipment that a clip's event came through.</summary>
    public Component? equip;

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
