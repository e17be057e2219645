namespace Tideward.Media;

/// <summary>Is told when the game pauses and continues.</summary>
public interface IPauseable
{
    bool pauseEnabled { get; set; }
    bool isPaused { get; }

    void Pause();

    void Resume();
}
