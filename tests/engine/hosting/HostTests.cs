using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Tests.Hosting;

public sealed unsafe class HostTests : WorldTest
{
    private const int Normal = 0, Grab = 1;

    /// <summary>An open menu of the desktop looks like a lock, and shows what is beside it.</summary>
    [WindowFact(onX11: true)]
    public void Behind_a_lock_the_world_goes_on_and_is_drawn_once_a_second()
    {
        using var host = Host.Windowed("test", 640, 360, scripted: true);
        var count = 0;
        var windows = SDL_GetWindows(&count);
        using var desktop = new X11Voice(windows[0]);
        SDL_free(windows);
        desktop.Tell(X11Voice.FocusOut, Grab);
        var watcher = new Node("Watcher").Add<Watcher>();
        host.Run();
        desktop.Tell(X11Voice.FocusIn, Normal);
        Assert.True(watcher.Steps > 60);
        Assert.InRange(watcher.Pictures, 1, 3);
    }

    /// <summary>Counts from when the screen is locked, and ends the game two seconds later.</summary>
    private sealed class Watcher : Component
    {
        private const float Seconds = 1.5f;

        private float end;

        public int Steps { get; private set; }

        public int Pictures { get; private set; }

        protected override void OnStep()
        {
            if (!X11Watch.IsLocked)
                return;
            end = end == 0 ? Clock.RealTime + Seconds : end;
            Steps++;
            Pictures += Rendering.SkipsFrame ? 0 : 1;
            if (Clock.RealTime > end)
                App.Quit();
        }
    }
}
