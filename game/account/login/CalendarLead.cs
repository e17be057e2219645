namespace Tideward.Account;

/// <summary>How far the player's calendar is ahead of the machine's clock, because that was once wrong.</summary>
public static class CalendarLead
{
    /// <summary>Empty as long as both show the same day.</summary>
    public static string Text => Days is > 0 and var days ? DataTools.GetLanguageString(AccountTexts.CalendarLead, days) : "";

    /// <summary>The clock may have been put right since the login.</summary>
    private static int Days =>
        ServerManager.serverListRsp is not { days_ahead: > 0 and var atLogin } ? 0
        : !DataCenter.Data.IsServerTimeInit() ? atLogin
        : (int)Math.Round((DataCenter.Data.UTCServerTime - Device.Clock.GetUtcNow().UtcDateTime).TotalDays);
}
