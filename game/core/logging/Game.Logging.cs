namespace Tideward.Core;

// The loggers, and coloured lines.
public sealed partial class Game
{
    public static readonly Logger battleLogger = GetLogger(GameLogType.Battle);
    public static readonly Logger UILogger = GetLogger(GameLogType.UI);
    public static readonly Logger systemLogger = GetLogger(GameLogType.System);
    public static readonly Logger dataLogger = GetLogger(GameLogType.Data);
    public static readonly Logger defaultLogger = GetLogger(GameLogType.Default);

    public static Logger GetLogger(GameLogType type) => GameLogManager.Instance.GetLogger(type);

    /// <summary>Wraps a text in the rich-text tag of a colour: its number, such as "FF8C00", or its name.</summary>
    public static string ToColor(string content, string color) =>
        $"<color={(color.All(char.IsAsciiHexDigit) ? "#" : "")}{color}>{content}</color>";

    public static void Log(string content, string color) => defaultLogger.Info(ToColor(content, color));

    public static void Log(string content, Color color) => Log(content, Digits(color));

    /// <summary>One line of several colours; texts beyond the last colour are black.</summary>
    public static void Log(string[] contents, Color[] colors) => defaultLogger.Info(
        string.Concat(contents.Select((content, i) => ToColor(content, Digits(colors.ElementAtOrDefault(i))))));

    private static string Digits(Color color) => $"{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}";
}
