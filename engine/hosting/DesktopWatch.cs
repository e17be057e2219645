using System.Net.Sockets;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Notices that the Wayland desktop has gone. Some libraries then wait for its answer for ever, and the player could not start the game
/// again, since an invisible one would still have her save. A desktop that is only slow is waited for.
/// </summary>
internal sealed class DesktopWatch : IDisposable
{
    /// <summary>It looks several times, since a computer that sleeps takes time as well.</summary>
    private const int LooksBeforeDoubt = 5;

    private readonly string address;
    private readonly Action lost;
    private readonly Timer timer;
    private volatile bool isAsked;
    private volatile int looks;

    /// <param name="address">The socket by which programs reach the desktop.</param>
    /// <param name="lost">Called on another thread.</param>
    public DesktopWatch(string address, TimeSpan longestAnswer, Action lost)
    {
        (this.address, this.lost) = (address, lost);
        timer = new Timer(_ => Look(), null, longestAnswer / LooksBeforeDoubt, longestAnswer / LooksBeforeDoubt);
    }

    /// <summary>Where this program's desktop is.</summary>
    public static string OwnAddress => Path.Combine(
        Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "", Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") ?? "wayland-0");

    /// <summary>Whether the desktop is being asked for something. It mostly answers at once.</summary>
    public bool IsAsked
    {
        set => (looks, isAsked) = (0, value);
    }

    public void Dispose() => timer.Dispose();

    private void Look()
    {
        if (!isAsked || ++looks < LooksBeforeDoubt)
            return;
        looks = 0;
        if (!IsThere())
            lost();
    }

    private bool IsThere()
    {
        try
        {
            using var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
            socket.Connect(new UnixDomainSocketEndPoint(address));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
