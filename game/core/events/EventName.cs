namespace Tideward.Core;

/// <summary>
/// The name of an event that carries nothing. Those below also say what theirs carries, so that the compiler checks its senders
/// and listeners. Tables and trees know an event by the text alone.
/// </summary>
public readonly record struct EventName(string Text)
{
    public static implicit operator string(EventName name) => name.Text;
}

/// <inheritdoc cref="EventName"/>
public readonly record struct EventName<T>(string Text)
{
    public static implicit operator string(EventName<T> name) => name.Text;
}

/// <inheritdoc cref="EventName"/>
public readonly record struct EventName<T, U>(string Text)
{
    public static implicit operator string(EventName<T, U> name) => name.Text;
}

/// <inheritdoc cref="EventName"/>
public readonly record struct EventName<T, U, V>(string Text)
{
    public static implicit operator string(EventName<T, U, V> name) => name.Text;
}

/// <inheritdoc cref="EventName"/>
public readonly record struct EventName<T, U, V, W>(string Text)
{
    public static implicit operator string(EventName<T, U, V, W> name) => name.Text;
}
