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

    /// <summary>Adds rows to their table for this test, in place of those with the same ids.</summary>
    protected static void Define<T>(params T[] rows) where T : BaseData => DatasManager.ReceiveFromBaseDatas(
        [DatasManager.Gets<T>().Where(old => rows.All(row => row.ID != old.ID)).Concat(rows).ToArray()]);

    /// <summary>The page is open, and its show is over.</summary>
    protected static bool IsShown<TPage>() where TPage : OLUIPage => OLUIPage.GetUIPage<TPage>() is { IsIdle: true };

    /// <summary>The frontmost button or cell that bears this text.</summary>
    protected static Node Labelled(string text) =>
        ScreenQuery.Graphics().OfType<Label>().Last(label => label.PlainText == text).Node.Parent!;

    /// <summary>Lets the alert come in, taps the button with that text, and lets it go.</summary>
    protected static void AnswerAlert(string buttonText)
    {
        Seconds(0.6f);
        Hand.Tap(Labelled(buttonText));
        Seconds(0.4f);
    }

    /// <summary>Leaves the network and the digests some wall time in every frame.</summary>
    protected void Await(Func<bool> condition) => Until(() => SpinWait.SpinUntil(condition, 1), seconds: 120);
}
