namespace Tideward.Battles.Hud;

/// <summary>The banner that announces a boss. Its animation closes it.</summary>
public sealed class UIWarning : Component
{
    private const int SirenSound = 100140000;

    private Action? action;

    public void ShowWarning(Action? closed = null)
    {
        action = closed;
        Game.Play(SirenSound);
    }

    public void Close()
    {
        action?.Invoke();
        Node.Destroy();
    }
}
