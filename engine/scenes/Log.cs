namespace Tideward.Engine.Scenes;

/// <summary>How grave a line of the log is.</summary>
public enum LogLevel
{
    Error,
    Assert,
    Warning,
    Info,
    Exception,
}

/// <summary>One line of the log, with the exception that caused it, if any.</summary>
public readonly record struct LogEntry(LogLevel Level, string Message, Exception? Exception = null)
{
    public bool IsFailure => Level is LogLevel.Error or LogLevel.Assert or LogLevel.Exception;

    public override string ToString() => Exception is null ? $"{Level}: {Message}" : $"{Level}: {Message}\n{Exception}";
}

/// <summary>The main log. Everything goes to its listeners; warnings and worse also go to the console.</summary>
public static class Log
{
    /// <summary>Raised on the thread that wrote.</summary>
    public static event Action<LogEntry>? Written;

    public static bool ToConsole { get; set; } = true;

    /// <summary>The switch and the filter of the calls of this class. Other loggers do not pass through them.</summary>
    public static Logger Main { get; } = new();

    public static void Info(string message) => Write(new LogEntry(LogLevel.Info, message));

    public static void Warn(string message) => Write(new LogEntry(LogLevel.Warning, message));

    public static void Error(string message) => Write(new LogEntry(LogLevel.Error, message));

    public static void Exception(Exception exception, object? culprit = null) =>
        Write(new(LogLevel.Exception, culprit is null ? exception.Message : $"{culprit}: {exception.Message}", exception));

    public static void Write(LogEntry entry) => Main.Write(entry);

    /// <summary>Calls each handler in turn; one that throws is logged and does not keep the others from running.</summary>
    public static void Guard(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Exception(exception, handler.Target);
            }
        }
    }

    internal static void Output(LogEntry entry)
    {
        if (ToConsole && entry.Level != LogLevel.Info)
            Console.Error.WriteLine(entry);
        Written?.Invoke(entry);
    }
}
