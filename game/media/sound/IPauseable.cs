namespace Tideward.Media;

/// <summary>Something that is told when the game pauses and goes on.</summary>
public interface IPauseable
{
    bool pauseEnabled { get; set; }
    bool isPaused { get; }

    void Pause();

    void Resume();
}
