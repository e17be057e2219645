namespace Tideward.UI;

/// <summary>
/// What a general alert says and does. For the title and the captions, the empty text stands for the standard one.
/// </summary>
public class GeneralAlertData
{
    /// <summary>Lets other code recognise the open alert.</summary>
    public string? key;

    public string? Title;
    public string? Msg;

    /// <summary>The confirm button. Without <see cref="No"/> it is the only one, and a tap beside the box confirms too.</summary>
    public string? Ok;

    /// <summary>The cancel button; a tap beside the box cancels too.</summary>
    public string? No;

    /// <summary>Nothing is lost by a yes, so that a key may say it.</summary>
    public bool IsHarmless;

    public Action<Button>? OKEvent;
    public Action<Button>? NOEvent;

    /// <summary>
    /// Where both buttons decide something: leaves it open, or tries again, by the cross, the back key or a tap beside the box.
    /// </summary>
    public Action? WayOut;
    public Action? ShowEvent;

    /// <summary>Shows the "do not remind me" mark, and hears with a yes whether it is set. A no leaves all as it was.</summary>
    public Action<bool>? RemindAction;

    public int Width = 627;

    /// <summary>The most that the box takes; a short message makes it lower.</summary>
    public int Height = 356;

    public bool Scroll;

    /// <summary>An element that the shade behind the box leaves clear, and usable.</summary>
    public Box? Hole;

    /// <summary>False leaves the shade away.</summary>
    public bool isBlur = true;

    /// <summary>What the alert answers, though it may wait for others.</summary>
    public Deed Deed { get; } = Deed.Current;
}

/// <summary>An alert with a check box below its message.</summary>
public sealed class GeneralAlertWithToggleData : GeneralAlertData
{
    public string? toggleText;
}
