/*
 * Carries an event's data in a fixed set of general slots, whose meaning is settled between sender
 * and listener. Init sets only the type, so a reused object relies on Reset having emptied the
 * other slots.
 */
namespace Tideward.Core;

/// <summary>The pooled argument of most dispatched events. Listeners must not keep it: <see cref="Clone"/> it instead.</summary>
public class GameEvent : IReset
{
    public static readonly EventName REMOVE = new("remove");
    public static readonly EventName DESTROY = new("destroy");
    public static readonly EventName GAME_WIN = new("gameWin");
    public static readonly EventName GAME_FAILED = new("gameFailed");
    public static readonly EventName UPDATE = new("update");
    public static readonly EventName LATE_UPDATE = new("lateUpdate");
    public static readonly EventName PAUSE = new("Pause");
    public static readonly EventName RESUME = new("Resume");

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

    /// <summary>
    /// A subclass with fields of its own must clear them here too, or they show up in the next use.
    /// </summary>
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

    /// <summary>
    /// A shallow copy: a later Reset leaves its slots alone, but what Object refers to is shared.
    /// </summary>
    public GameEvent Clone() => (GameEvent)MemberwiseClone();
}
