using SDL;

namespace Tideward.Engine.Tests.Hosting;

/// <summary>The window of a player, on a desktop without any program that manages windows.</summary>
public sealed unsafe class WindowTests : WorldTest
{
    private static readonly WindowPlace Left = new(70, 50, 700, 400);

    public override void Dispose()
    {
        App.FullScreen = false;
        base.Dispose();
    }

    [WindowFact]
    public void It_opens_where_it_was_left_and_full_screen_is_no_such_place()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        Assert.Equal(Left, window.LastPlace);
        App.FullScreen = true;
        window.Follow();
        SDL3.SDL_SetWindowSize(window.Handle, 900, 600);
        Assert.Equal(Left, window.LastPlace);
    }

    [WindowFact]
    public void One_that_opens_in_full_screen_still_knows_its_place()
    {
        App.FullScreen = true;
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: false, Left);
        SDL3.SDL_SetWindowSize(window.Handle, 900, 600);
        Assert.Equal(Left, window.LastPlace);
    }

    [WindowFact]
    public void A_size_that_was_ordered_is_not_kept_for_the_next_start()
    {
        using var window = new Window("test", 640, 360, waitsForDisplay: false, isExact: true, Left);
        Assert.Equal(((640, 360), null), (window.Size, window.LastPlace));
        window.Resize(800, 500);
        Assert.Equal((800, 500), window.Size);
    }
}
