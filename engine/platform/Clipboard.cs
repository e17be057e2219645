namespace Tideward.Engine.Platform;

/// <summary>The system's clipboard while a window is connected; otherwise a text of this process alone.</summary>
public static class Clipboard
{
    private static string ownText = "";

    public static string Text
    {
        get => Connection?.Read() ?? ownText;
        set
        {
            ownText = value;
            Connection?.Write(value);
        }
    }

    internal static (Func<string> Read, Action<string> Write)? Connection { get; set; }
}
