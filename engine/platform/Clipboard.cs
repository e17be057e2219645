namespace Tideward.Engine.Platform;

/// <summary>The system's clipboard once a window has connected it; before that, a text of this process alone.</summary>
public static class Clipboard
{
    private static string ownText = "";

    public static Func<string> Reader { private get; set; } = () => ownText;
    public static Action<string> Writer { private get; set; } = text => ownText = text;

    public static string Text
    {
        get => Reader();
        set => Writer(value);
    }
}
