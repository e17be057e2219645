namespace Tideward.Media;

/// <summary>An event of a clip that needs no equipment. The clips of units raise a <see cref="UnitEquipEvent"/>.</summary>
public sealed class MovieEvent : GameEvent
{
    public static readonly EventName<MovieEvent> PLAY_END = new("playEnd");
    public static readonly EventName<MovieEvent> MOVIE_EVENT = new("movieEvent");

    public new MovieEvent Init(string type) => (MovieEvent)base.Init(type);
}
