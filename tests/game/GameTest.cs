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
}
