namespace Tideward.Media;

/// <summary>What clips, pieces of equipment and weapon machines tell their listeners. It is pooled: do not keep it.</summary>
public sealed class UnitEquipEvent : GameEvent
{
    public const string PLAY_END = "playEnd";
    public const string MOVIE_EVENT = "movieEvent";
    public const string ANIMATION_CHANGE = "animationChange";

    public const string START_ACCUMULATING = "startAccumulating";
    public const string END_ACCUMULATING = "endAccumulating";
    public const string BULLET_USE_UP = "bulletUseUp";
    public const string RELOAD_OVER = "reloadOver";
    public const string BULLET_NUM_CHANGE = "bulletNumChange";
    public const string TO_CREATE_BULLET = "toCreateBulletUse";
    public const string CREATE_BULLET = "createBulletUse";
    public const string CREATE_OUTARMBULLET = "createOutArmBulletUse";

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
