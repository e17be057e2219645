namespace Tideward.Core;

/// <summary>The pooled argument of most dispatched events. Listeners must not keep it: <see cref="Clone"/> it instead.</summary>
public class GameEvent : IReset
{
    public const string REMOVE = "remove";
    public const string DESTROY = "destroy";
    public const string GAME_WIN = "gameWin";
    public const string GAME_FAILED = "gameFailed";
    public const string UPDATE = "update";
    public const string LATE_UPDATE = "lateUpdate";
    public const string PAUSE = "Pause";
    public const string RESUME = "Resume";

    public string? Type { get; set; }
    public string? String;
    public int Int;
    public float Float;
    public bool Bool;
    public object? Object;
    public Action? OnSuccess;
    public Action? OnFailed;

    public GameEvent Init(string type)
    {
        Type = type;
        return this;
    }

    public virtual void Reset()
    {
        Type = null;
        String = null;
        Int = 0;
        Float = 0;
        Bool = false;
        Object = null;
        OnSuccess = null;
        OnFailed = null;
    }

    public GameEvent Clone() => (GameEvent)MemberwiseClone();
}
