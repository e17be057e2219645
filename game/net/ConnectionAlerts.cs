namespace Tideward.Net;

/// <summary>What the player sees of the connection: the waiting overlay, and the alerts when something went wrong.</summary>
internal static class ConnectionAlerts
{
    public static bool IsAlertShowing => false;

    public static void ShowWaiting()
    {
    }

    public static void CloseWaiting()
    {
    }

    public static void UnlockInput()
    {
    }

    /// <summary>Shown when no other alert is open.</summary>
    public static void Queue(string message, string title, Action? confirmed) => throw new NotImplementedException("alerts");

    /// <summary>Shown at once, over everything; its button logs out.</summary>
    public static void ShowFatal(string message, string title) => throw new NotImplementedException("alerts");

    public static void LogOut() => throw new NotImplementedException("logout");
}
