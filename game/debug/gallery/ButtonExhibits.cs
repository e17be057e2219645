/*
 * Describes the gallery's button widgets and wires each sample so that its behaviour can be seen.
 * The delegates run each time an exhibit is shown, and most of them report a click count through
 * CountClicks.
 */
namespace Tideward.Debugging;

/// <summary>The buttons of the gallery.</summary>
internal static class ButtonExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<Button>("Coral acts, teal improves, gold collects. A press that slides off never clicks.", (button, show) =>
        {
            Array.ForEach(show.Part<Box>("Selected").Node.GetAllBelow<Button>(), each => each.Selected = true);
            CountClicks(button, show);
            button.OnClickExit = _ => show.Report("slid off");
        }),
        Exhibit.Of<ButtonSlow>("Ignores clicks for 0.7 s after each one that it accepts.", CountClicks),
        Exhibit.Of<ReturnButton>("Back and close pause for a second, so that they cannot fire twice.", CountClicks),
        Exhibit.Of<ButtonLock>("Stays closed until its feature opens, and says why."),
        Exhibit.Of<HelpButton>("Opens its page's help. It is there only if the publisher wants it.", (_, show) =>
        {
            var wanted = ZEVavaDor.TestHelpBtn;
            // The flag is static and outlives the sample, so its old value is read before it is
            // forced on and is put back when the showcase closes.
            show.Closed += () => ZEVavaDor.TestHelpBtn = wanted;
            ZEVavaDor.TestHelpBtn = true;
        }),
        Exhibit.Of<TipsButton>("Shows a tip for as long as it is held.", (button, show) =>
        {
            var tip = show.Part<Box>("Tip").Node;
            button.showAction = _ => tip.Active = true;
            button.displayAction = _ => tip.Active = false;
        }),
        Exhibit.Of<CountDown>("Presses its button when the time is up, unless a key, a press or the mouse cancels it.", (count, show) =>
        {
            CountClicks(count.button!, show);
            show.Offer("Restart", () =>
            {
                // Cleared before Restart, so that the new count does not begin as a cancelled one.
                count.cancel = false;
                count.Restart();
            });
        }),
    ];

    private static void CountClicks(Button button, Showcase show)
    {
        // The counter belongs to one call, so it begins anew whenever an exhibit is shown, and the
        // first click reports 1.
        var clicks = 0;
        button.OnClick = _ => show.Report($"clicks: {++clicks}");
    }
}
