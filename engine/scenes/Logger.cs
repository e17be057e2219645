namespace Tideward.Engine.Scenes;

/// <summary>A way into the <see cref="Log"/> with a switch and a filter of its own.</summary>
public sealed class Logger
{
    public bool Enabled { get; set; } = true;

    /// <summary>The mildest level that passes. Exceptions pass every filter; as a filter, they let nothing else by.</summary>
    public LogLevel Filter { get; set; } = LogLevel.Info;

    public bool Passes(LogLevel level) =>
        Enabled && (level == LogLevel.Exception || (Filter != LogLevel.Exception && level <= Filter));

    public void Info(string message) => Write(new LogEntry(LogLevel.Info, message));

    public void Warn(string message) => Write(new LogEntry(LogLevel.Warning, message));

    public void Error(string message) => Write(new LogEntry(LogLevel.Error, message));

    public void Write(LogEntry entry)
    {
        if (Passes(entry.Level))
            Log.Output(entry);
    }
}
