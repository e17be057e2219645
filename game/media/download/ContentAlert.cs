namespace Tideward.Media;

/// <summary>The alerts of downloads and installs, each with one button. The constants are text ids.</summary>
internal static class ContentAlert
{
    public const int NoNetwork = 10010728;
    public const int MeteredNetwork = 10011381;
    public const int NoConnection = 10011366;
    public const int NoServerList = 10011141;
    public const int NoLocalList = 10011142;
    public const int DamagedFiles = 10014055;
    public const int DamagedFilesTitle = 10014056;
    public const int ExtraResources = 10014106;
    public const int DownloadButton = 10010893;
    private const int NoticeTitle = 10010608;
    private const int OkButton = 10010047;

    public static void Show(int message, int title = NoticeTitle, int button = OkButton, Action? confirmed = null) =>
        UGUITools.ShowGeneralAlter(Text(message), Text(title), Text(button), okEvent: _ => confirmed?.Invoke(), queue: true);

    public static Wait Confirm(int message, int title = NoticeTitle, int button = OkButton)
    {
        var isConfirmed = false;
        Show(message, title, button, () => isConfirmed = true);
        return Wait.Until(() => isConfirmed);
    }

    private static string Text(int id) => DataTools.GetLanguageString(id);
}
