using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>How the rooms of the guest harbour speak: in their own window, and of time in their own way.</summary>
internal static class GuestTexts
{
    private const int OkText = 10010047;

    public static void Tell(int text, params object[] values) => Tell(GetLanguageString(text, values));

    public static void Tell(string message, Action? then = null, int? refusal = null) =>
        UGUITools.ShowVestaAlert(message, GetLanguageString(OkText), okEvent: then, refusal: refusal);

    /// <summary>What the player has asked for.</summary>
    public static void Explain(int text) => Tell(GetLanguageString(text), refusal: PressSound.None);

    /// <summary>A day of the calendar.</summary>
    public static string Day(DateTime utc) => $"{TimeConvert.UtcToLocal(utc):MM\\.dd}";

    /// <summary>Hours, minutes and seconds. Of a time that is over nothing is left.</summary>
    public static string Clock(TimeSpan time) =>
        time <= TimeSpan.Zero ? "00:00:00" : $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}";
}
