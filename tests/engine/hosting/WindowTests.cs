/*
 * Opens real windows through Window and checks the place it remembers, its way into and out of the
 * full screen, the screen saver, and its focus and visibility. The tests set static switches on
 * App, which a window obeys when it is constructed or when Follow is called. Direct SDL calls on
 * the handle play the part of the player or the desktop, and X11Voice sends the events of an X11
 * desktop.
 */
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Tests.Hosting;

/// <summary>The window of a player, on a desktop without any program that manages windows.</summary>
public sealed unsafe class WindowTests : WorldTest
{
    private static readonly WindowPlace Left = new(70, 50, 700, 400);

    public override void Dispose()
    {
        // The switches are static, so one left on would reach the window of the next test.
        App.FullScreen = App.KeepsDisplayOn = false;
        base.Dispose();
    }

    [WindowFact]
    public void It_opens_where_it_was_left_and_full_screen_is_no_such_place()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        Assert.Equal(Left, window.LastPlace);
        App.FullScreen = true;
        window.Follow();
        SDL_SetWindowSize(window.Handle, 900, 600);
        // The 900 by 600 came while the window filled the screen, so it must not replace the place
        // to return to.
        Assert.Equal(Left, window.LastPlace);
    }

    [WindowFact]
    public void One_that_opens_in_full_screen_still_knows_its_place()
    {
        App.FullScreen = true;
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        SDL_SetWindowSize(window.Handle, 900, 600);
        Assert.Equal(Left, window.LastPlace);
    }

    [WindowFact]
    public void A_size_that_was_ordered_is_not_kept_for_the_next_start()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: true, Left);
        // With isExact the ordered size wins over Left, and LastPlace stays null so that there is
        // nothing to keep.
        Assert.Equal(((640, 360), null), (window.Size, window.LastPlace));
        window.Resize(800, 500);
        Assert.Equal((800, 500), window.Size);
    }

    [WindowFact]
    public void Out_of_the_full_screen_it_comes_back_into_sight()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        SDL_SetWindowPosition(window.Handle, 20_000, 50);
        // SDL may carry out a move later; this waits, so that the window is out of sight before
        // Follow fills the screen.
        SDL_SyncWindow(window.Handle);
        App.FullScreen = true;
        window.Follow();
        App.FullScreen = false;
        window.Follow();
        SDL_SyncWindow(window.Handle);
        Assert.InRange(window.LastPlace!.Value.X, 1, 10_000);
    }

    [WindowFact]
    public void A_chosen_size_ends_the_full_screen()
    {
        App.FullScreen = true;
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        window.Open(800, 500);
        SDL_SyncWindow(window.Handle);
        // No Follow is called here, so Open itself must have cleared the switch.
        Assert.False(App.FullScreen);
        Assert.Equal((800, 500), (window.LastPlace!.Value.Width, window.LastPlace!.Value.Height));
    }

    [WindowFact]
    public void The_display_stays_lit_while_a_player_is_here_who_wants_it_to()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: true, place: null);
        // Each row starts from the state the row before left, so the second true, true checks that
        // the display is held again once the player is back.
        foreach (var (isWanted, isHere) in new[] { (true, true), (true, false), (true, true), (false, true) })
        {
            (App.KeepsDisplayOn, App.HasFocus) = (isWanted, isHere);
            window.Follow();
            Assert.Equal(isWanted && isHere, !SDL_ScreenSaverEnabled());
        }
    }

    [WindowFact(onX11: true)]
    public void Behind_a_lock_it_has_no_keyboard_and_on_another_workspace_nobody_sees_it()
    {
        const int normal = 0, grab = 1;
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: true, place: null);
        using var desktop = new X11Voice(window.Handle);
        // Tell sends nothing if its condition already holds, so the focus has to return between
        // the two kinds of loss.
        Tell(X11Voice.FocusIn, normal, () => window.HasFocus);
        Tell(X11Voice.FocusOut, grab, () => X11Watch.IsLocked && !window.HasFocus);
        Tell(X11Voice.FocusIn, normal, () => window.HasFocus);
        Tell(X11Voice.FocusOut, normal, () => !window.HasFocus);
        Tell(X11Voice.Unmapped, normal, () => !window.IsVisible);
        Tell(X11Voice.Mapped, normal, () => window.IsVisible);

        // Tests beside this one may open windows on the same display, which take the focus away again.
        void Tell(int type, int mode, Func<bool> isHeard)
        {
            // Sends the event again every 2 seconds until it is heard, pumps SDL's queue in
            // between, and fails after 20 seconds.
            for (var watch = Stopwatch.StartNew(); !isHeard();)
            {
                Assert.True(watch.Elapsed < TimeSpan.FromSeconds(20));
                desktop.Tell(type, mode);
                for (var since = Stopwatch.StartNew(); !isHeard() && since.Elapsed < TimeSpan.FromSeconds(2); Thread.Sleep(1))
                    SDL_PumpEvents();
            }
        }
    }
}
