using System.ComponentModel;
using System.Diagnostics;

namespace Tideward.Engine.Platform;

/// <summary>Opens web addresses in the player's browser.</summary>
public static class Browser
{
    /// <summary>Shows an address that has passed the check. Tests and tours put their own here.</summary>
    public static Action<Uri> Launcher { get; set; } =
        address => Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>False when nothing was opened. Addresses come from servers, and the shell would run any other kind.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return false;
        try
        {
            Launcher(uri);
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}
