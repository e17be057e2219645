namespace Tideward.UI;

/// <summary>The sounds of controls. They are silent until the tables, which name them, have been loaded.</summary>
public static class InterfaceSound
{
    public const int Locked = 100030000;
    public const int Error = 100900800;
    public const int Tab = 100040000;

    /// <summary>A result's fanfare would drown the pilot, who waits until it has faded.</summary>
    public const float FanfareSeconds = 2.2f;

    public static void Play(int soundId)
    {
        if (soundId != 0 && DatasManager.isInit)
            Game.Play(soundId);
    }
}
