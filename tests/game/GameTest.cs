namespace Tideward.Tests;

/// <summary>A test with the real game running headless, in a data folder of its own.</summary>
public abstract class GameTest : WorldTest
{
    protected GameTest()
    {
        TestContent.EnsureBuilt();
        TestFolder.UseNew();
        _ = Game.instance;
    }

    /// <summary>Ends the game and starts it again on the same data folder, as a player would the next day.</summary>
    protected static Game Restart()
    {
        World.Reset();
        return Game.instance;
    }

    /// <summary>Lets the alert come in, taps the button with that text, and lets it go.</summary>
    protected static void AnswerAlert(string buttonText)
    {
        Seconds(0.6f);
        Hand.Tap(ScreenQuery.Graphics().OfType<Label>().Last(label => label.PlainText == buttonText).Node.Parent!);
        Seconds(0.4f);
    }
}
