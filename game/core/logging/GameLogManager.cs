namespace Tideward.Core;

/// <summary>The categories of the log that can be switched one by one.</summary>
public enum GameLogType
{
    Default,
    System,
    Data,
    UI,
    Battle,
}

/// <summary>
/// One logger for each category, switched and filtered alone or all together. The default logger is the main log.
/// </summary>
public sealed class GameLogManager
{
    private readonly Dictionary<GameLogType, Logger> loggers =
        Enum.GetValues<GameLogType>().ToDictionary(type => type, type => type == GameLogType.Default ? Log.Main : new Logger());

    private GameLogHandler? gameLogHandler;

    private GameLogManager() => World.Resetting += () =>
    {
        logEnabled = true;
        FilterLogType = LogLevel.Info;
    };

    public static GameLogManager Instance { get; } = new();

    /// <summary>Sets every category; reading does not show later changes to single ones.</summary>
    public bool logEnabled
    {
        get;
        set
        {
            field = value;
            foreach (var logger in loggers.Values)
                logger.Enabled = value;
        }
    } = true;

    /// <inheritdoc cref="logEnabled"/>
    public LogLevel FilterLogType
    {
        get;
        set
        {
            field = value;
            foreach (var logger in loggers.Values)
                logger.Filter = value;
        }
    } = LogLevel.Info;

    /// <summary>Copies the log into a file in the data folder. The file is started again each time this is switched on.</summary>
    public bool SaveLogToLocal
    {
        get => gameLogHandler.IsAlive();
        set
        {
            if (!value)
            {
                gameLogHandler?.Node.Destroy();
            }
            else if (!SaveLogToLocal)
            {
                Log.Error("SaveLogToLocal = true;");
                gameLogHandler = GameLogHandler.CreateInstance();
            }
        }
    }

    public Logger GetLogger(GameLogType type) => loggers[type];

    public void SetEnabled(GameLogType type, bool enabled) => loggers[type].Enabled = enabled;

    public void SetLogType(GameLogType type, LogLevel level) => loggers[type].Filter = level;
}
