using SDL;

namespace Tideward.Engine.Platform;

/// <summary>Opens web addresses in the player's browser.</summary>
public static class Browser
{
    /// <summary>Shows an address that has passed the check. Tests and tours put their own here.</summary>
    public static Func<Uri, bool> Launcher { get; set; } = address => SDL3.SDL_OpenURL(address.AbsoluteUri);

    /// <summary>False when nothing was opened. Addresses come from servers, and the shell would run any other kind.</summary>
    public static bool Open(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" && Launcher(uri);
}
