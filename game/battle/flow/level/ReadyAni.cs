namespace Tideward.Battles.Flow;

/// <summary>The caption that opens a battle. Its animation calls <see cref="Close"/> at its end.</summary>
public sealed class ReadyAni : Component
{
    private const int Sound = 100130000;

    public Action? method;

    public void Close()
    {
        var closed = method;
        method = null;
        closed?.Invoke();
    }

    protected override void OnStart() => Game.Play(Sound);
}
