/*
 * Replays focus and key events into a ScreenLock and asks some time later whether it takes the
 * screen for locked: a focus loss by grab must have lasted, with no later focus event undoing it.
 */
namespace Tideward.Engine.Tests.Hosting;

public sealed class ScreenLockTests
{
    private const int FocusIn = 9, FocusOut = 10, KeyPress = 2;
    private const int Normal = 0, Grab = 1, Ungrab = 2;

    [Theory]
    [InlineData(1.5, true, FocusOut, Grab)]
    [InlineData(0.5, false, FocusOut, Grab)]
    [InlineData(1.5, false, FocusOut, Normal)]
    [InlineData(1.5, false, FocusOut, Grab, FocusIn, Ungrab)]
    [InlineData(1.5, false, FocusOut, Grab, FocusOut, Normal)]
    [InlineData(1.5, true, FocusOut, Grab, KeyPress, Normal)]
    [InlineData(1.5, false, KeyPress, Grab)]
    public void Whoever_keeps_the_keyboard_for_more_than_a_moment_has_locked_the_screen(
        double seconds, bool isOn, params int[] typesAndModes)
    {
        var screenLock = new ScreenLock();
        // Each pair is a type and its mode; all are heard at the same time, so only seconds
        // decides how long the grab has lasted.
        foreach (var happening in typesAndModes.Chunk(2))
            screenLock.Hear(happening[0], happening[1], TimeSpan.FromHours(1));
        Assert.Equal(isOn, screenLock.IsOn(TimeSpan.FromHours(1) + TimeSpan.FromSeconds(seconds)));
    }
}
