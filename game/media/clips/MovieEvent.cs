namespace Tideward.Media;

/// <summary>An event of a clip that needs no equipment. The clips of units raise a <see cref="UnitEquipEvent"/>.</summary>
public sealed class MovieEvent : GameEvent
{
    public const string PLAY_END = "playEnd";
    public const string MOVIE_EVENT = "movieEvent";

    public new MovieEvent Init(string type) => (MovieEvent)base.Init(type);
}
