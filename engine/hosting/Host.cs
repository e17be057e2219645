using System.Diagnostics;
using System.Runtime.ExceptionServices;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Tideward.Engine.Hosting;

/// <summary>
/// Turns the world, in a window or without one, always in steps of the same length: by the wall clock in
/// <see cref="Run"/>, or one <see cref="Step"/> at a time for tours and benchmarks.
/// </summary>
public sealed class Host : IDisposable
{
    // Sleeping is coarse. A frame that begins this much early waits for the display instead, which costs no power.
    private static readonly TimeSpan Coarseness = TimeSpan.FromMilliseconds(1.5);

    private static readonly TimeSpan LongestFinish = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(5);

    /// <summary>Frames a second that a window draws behind another one.</summary>
    private const int RateBehind = 30;

    /// <summary>An open menu of the desktop looks like a locked screen, and shows what is beside it.</summary>
    private static readonly TimeSpan PauseWhileLocked = TimeSpan.FromSeconds(1);

    private readonly FramePacer pacer = new();
    private readonly Window? window;
    private readonly Devices? devices;
    private DesktopWatch? desktop;

    private Host(Window? window, Devices? devices) => (this.window, this.devices) = (window, devices);

    public bool HasWindow => window is not null;

    /// <summary>
    /// Opens the window, as much larger as the desktop shows everything, unless the size is an exact one. A scripted window is
    /// silent, ignores keyboard and mouse and does not wait for the display.
    /// </summary>
    /// <param name="place">Where the player has left it, in place of the size.</param>
    public static Host Windowed(
        string title, int width, int height, bool scripted = false, bool isExact = false, WindowPlace? place = null)
    {
        var window = new Window(title, width, height, waitsForDisplay: !scripted, isExact || scripted, place);
        var host = new Host(window, scripted ? null : new Devices(window));
        host.Poll();
        if (scripted)
            return host;
        if (SDL_GetCurrentVideoDriver() == "wayland")
            host.desktop = new DesktopWatch(DesktopWatch.OwnAddress, LongestAnswer, Abandon);
        AudioDevice.Open();
        Clipboard.Connection = (() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        return host;
    }

    public static Host Headless(int width, int height)
    {
        Screen.Resize(width, height);
        return new Host(null, null);
    }

    /// <summary>
    /// A message box of the system's own, which needs no graphics driver, and also reaches a player who started the game with a click.
    /// </summary>
    public static unsafe void ShowMessage(string text)
    {
        // On Linux the box may lack Chinese letters. The desktop, which draws the title, has them.
        var title = OperatingSystem.IsLinux() ? text : Folders.ProgramName;
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }

    /// <summary>Plays at the target frame rate until the window is closed or the game quits. Throws why it cannot go on.</summary>
    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var memory = new MemoryWatch();
        App.LowMemory += Texture.KeepFewer;
        var power = new PowerWatch();
        var calendar = new CalendarWatch();
        var lastFrame = TimeSpan.Zero;
        var lastPicture = TimeSpan.Zero;
        var due = TimeSpan.Zero;
        while (!App.QuitRequested && window is not { IsAskedToClose: true })
        {
            var now = watch.Elapsed;
            var isSeen = window is { IsVisible: true } && (!X11Watch.IsLocked || now - lastPicture > PauseWhileLocked);
            Pass((float)(now - lastFrame).TotalSeconds, isSeen);
            lastPicture = isSeen ? now : lastPicture;
            lastFrame = now;
            memory.Check();
            power.Check();
            calendar.Check(Device.Clock.GetUtcNow().UtcDateTime, watch.Elapsed);

            // Counted from when the frame was due, so that the rate holds; a late frame is not made up for.
            var rate = App.IsPlayerHere ? App.TargetFrameRate : Math.Min(App.TargetFrameRate, RateBehind);
            due += TimeSpan.FromSeconds(1.0 / Math.Max(rate, 1));
            due = due < watch.Elapsed ? watch.Elapsed : due;
            if (due - watch.Elapsed - Coarseness is { Ticks: > 0 } rest && HasWordWithin(rest))
                due = watch.Elapsed;
        }

        Finish();
        if (App.Failure is { } failure)
            ExceptionDispatchInfo.Throw(failure);
    }

    /// <summary>Goes on, undrawn and as fast as it can, for <see cref="App.Unfinished"/>.</summary>
    public void Finish()
    {
        App.IsClosing = true;
        for (var watch = Stopwatch.StartNew(); App.Unfinished.Count > 0 && watch.Elapsed < LongestFinish;)
            Step(draw: false);
    }

    /// <summary>A frame of any length: takes the steps that are due, and draws the last.</summary>
    public void Pass(float seconds, bool draw = true)
    {
        for (var left = pacer.StepsFor(seconds); left > 0; left--)
            Step(draw && left == 1);
    }

    /// <summary>One step. Undrawn, its cameras rest unless some code waits for a picture.</summary>
    public void Step(bool draw = true)
    {
        Poll();
        Rendering.SkipsFrame = !draw;
        World.Step(FramePacer.StepSeconds);
        Rendering.SkipsFrame = false;
        if (window is null)
            return;
        Texture.UploadNext();
        if (!draw)
            return;
        desktop?.IsAsked = true;
        window.Present();
        desktop?.IsAsked = false;
    }

    /// <summary>The picture by which the desktop shows the window.</summary>
    public void SetIcon(Sprite sprite) => window?.SetIcon(sprite);

    public void Resize(int width, int height)
    {
        window?.Resize(width, height);
        Screen.Resize(width, height);
    }

    /// <summary>Draws the world as it stands and answers with the window's pixels, rows from the top down.</summary>
    public Rgba[] ReadPixels()
    {
        Rendering.TakesPhoto = true;
        Rendering.DrawFrame();
        Rendering.TakesPhoto = false;
        return Gpu.ReadPixels(null);
    }

    /// <summary>Writes the picture as a PNG file; without a window it does nothing.</summary>
    public void SaveScreenshot(string path)
    {
        if (HasWindow)
            PictureFile.Write(path, ReadPixels(), Screen.Width, Screen.Height);
    }

    public void Dispose()
    {
        App.LastPlace = window?.LastPlace;
        App.Shutdown();
        World.Reset();
        DiskQueue.Finish();
        AudioDevice.Close();
        Clipboard.Connection = null;
        desktop?.IsAsked = true;
        devices?.Dispose();
        window?.Dispose();
        desktop?.Dispose();
    }

    private static void Abandon()
    {
        DiskQueue.Finish();
        Environment.Exit(1);
    }

    /// <summary>Lets that time pass, but leaves nobody waiting who fetches a minimised window, whose next frame may be far off.</summary>
    private static unsafe bool HasWordWithin(TimeSpan rest)
    {
        if (App.InBackground)
            return SDL_WaitEventTimeout(null, (int)rest.TotalMilliseconds);
        Thread.Sleep(rest);
        return false;
    }

    private void Poll()
    {
        if (App.WantedSize is { } wanted)
        {
            App.WantedSize = null;
            if (devices is null)
                Resize(wanted.Width, wanted.Height);
            else
                window!.Open(wanted.Width, wanted.Height);
        }

        if (window is null)
            return;

        Listen(window);
        window.Follow();
        if (App.IsClosing)
            return;
        if (devices is not null)
        {
            App.HasFocus = window.HasFocus;
            devices.Follow();
            if (window.IsMinimized)
            {
                App.SendToBackground();
                return;
            }

            App.BringBack();
        }

        var (width, height) = window.Size;
        Screen.Resize(width, height);
    }

    /// <summary>All that the desktop has to tell comes by this way.</summary>
    private unsafe void Listen(Window window)
    {
        SDL_Event happening;
        desktop?.IsAsked = true;
        while (SDL_PollEvent(&happening))
        {
            if (happening.Type is SDL_EVENT_QUIT or (>= SDL_EVENT_DISPLAY_FIRST and <= SDL_EVENT_WINDOW_LAST))
                window.Hear(happening);
            else if (happening.Type is >= SDL_EVENT_AUDIO_DEVICE_ADDED and <= SDL_EVENT_AUDIO_DEVICE_FORMAT_CHANGED)
                AudioDevice.Hear(happening);
            else if (!App.IsClosing)
                devices?.Hear(happening);
        }

        desktop?.IsAsked = false;
    }
}
