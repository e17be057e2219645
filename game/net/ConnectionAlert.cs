namespace Tideward.Net;

/// <summary>Tells the player what went wrong with a request, when no other alert is open.</summary>
internal static class ConnectionAlert
{
    public static void Queue(string message, string title, Action? confirmed) =>
        UGUITools.ShowGeneralAlter(message, title, okEvent: _ => confirmed?.Invoke());
}
