/*
 * Raises the label's Revealed by one letter per wait in a routine. Skipping merely stops that
 * routine and relies on its finally block to show the whole text and disable the button.
 */
namespace Tideward.UI;

/// <summary>Types a label's text out; a button skips to the end.</summary>
public sealed class TextTypingEffect : Component
{
    private const float LetterSeconds = 0.1f;

    public Label targettext = null!;
    public Button? skipbtn;

    private Routine? Effect;

    public void StartEff()
    {
        // Comes before the new run, whose start the old run's finally block would otherwise undo.
        Effect?.Stop();
        Effect = Run(Type());
    }

    public void SkipEff() => Effect?.Stop();

    private IEnumerator<Wait> Type()
    {
        skipbtn?.Enabled = true;
        skipbtn?.OnClickGo = _ => SkipEff();
        try
        {
            for (targettext.Revealed = 0; targettext.Revealed <= targettext.LetterCount; targettext.Revealed++)
                yield return Wait.Seconds(LetterSeconds);
        }
        finally
        {
            targettext.Revealed = int.MaxValue;
            skipbtn?.Enabled = false;
        }
    }
}
