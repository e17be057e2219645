using Tideward.Engine.UI;

namespace Tideward.Desktop;

/// <summary>Tells a player who started the game with a click why it does not start.</summary>
internal static class StartFailure
{
    public static void Show(string sentence)
    {
        // The system draws the title, and so has letters for it even when the game's own are missing.
        using var host = Host.Windowed(sentence, 1136, 640);
        try
        {
            ShippedContent.Mount();
            World.LoadScene(nameof(StartFailure));
            World.Find("Sentence")!.Get<Label>()!.Text = sentence;
            World.Find("Close")!.Get<Button>()!.OnClick = _ => App.Quit();
        }
        catch (IOException missing)
        {
            Console.Error.WriteLine(missing.Message);
        }

        host.Run();
    }
}
