using System.Runtime;
using Tideward.Account;
using Tideward.Data;
using Tideward.Debugging;

namespace Tideward.Desktop;

/// <summary>
/// Brings the program up to its first frame, in the same way for a player, a tour and a benchmark. The caller then runs the
/// frames of its <see cref="Host"/>.
/// </summary>
public sealed class Launcher : IDisposable
{
    public const string Title = "逐潮 TIDEWARD";

    private const string SplashScene = "Splash";
    private const string Icon = "brand_icon";

    private readonly IDisposable? claim;

    private Launcher(Host host, LocalServer? server, IDisposable? claim) =>
        (Host, Server, this.claim) = (host, server, claim);

    public Host Host { get; }

    /// <summary>Null for a scene that is shown alone.</summary>
    public LocalServer? Server { get; }

    /// <exception cref="IOException">The data folder takes no files or is in use, or the content is missing.</exception>
    public static Launcher Start(LaunchOptions options)
    {
        if (options.DataFolder is { } folder)
            Folders.Writable = folder;
        Folders.EnsureWritable();
        var claim = options.Scene is null ? Folders.ClaimWritable() : null;
        LogFile.KeepIn(Folders.Writable);
        StartFailure.DemandLibraries();
        if (!options.Headless)
            CompileAheadOnSpareCore();

        App.IsRepeatable = options.Repeatable;
        var isFirstStart = !LocalServer.HasPlayers;
        var server = options.Scene is null ? new LocalServer(options) : null;
        Host? host = null;
        try
        {
            var mounting = options.Scene is null ? null : Task.Run(() => ShippedContent.Mount());
            var (width, height) = options is { SizeFromSettings: true, Scene: null }
                ? Game.WindowSize
                : (options.Width, options.Height);
            App.FullScreen = options.SizeFromSettings && LocalStorage.isFullScreen;
            host = options.Headless
                ? Host.Headless(width, height)
                : Host.Windowed(Title, width, height, options.Scripted, isExact: !options.SizeFromSettings, Game.WindowPlace);
            mounting?.GetAwaiter().GetResult();
            if (server is not null)
            {
                ShippedContent.Install();

                // Content names the classes of the game's upper floor, which only this program's reference brings along.
                _ = typeof(DesktopAccounts).Assembly;
                _ = Game.instance;
                server.HandToGame();
            }

            if (host.HasWindow && server is not null && Game.Load<Sprite>(Icon) is { } icon)
                host.SetIcon(icon);

            // The logos greet a new player. A returning one wants the title.
            var scene = options.Scene ?? (isFirstStart ? SplashScene : Game.LoginScene);
            if (World.LoadScene(scene) is null)
                throw new FileNotFoundException($"遊戲檔案裡沒有「{scene}」。請重新安裝遊戲。");

            if (options.HasConsole)
                new Node(nameof(GameConsole)) { KeepAcrossScenes = true }.Add<GameConsole>();

            // A scene that allocates nothing would never get rid of what reading its content left behind.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            return new Launcher(host, server, claim);
        }
        catch
        {
            host?.Dispose();
            server?.Dispose();
            claim?.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
        Host.Dispose();
        Server?.Dispose();
        claim?.Dispose();
    }

    // The runtime notes which methods this start needs, and at the next one compiles them while the window opens.
    private static void CompileAheadOnSpareCore()
    {
        ProfileOptimization.SetProfileRoot(Folders.Writable);
        ProfileOptimization.StartProfile("start.profile");
        _ = Task.Run(ProtoBufUtils.MeetRecords);
    }
}
