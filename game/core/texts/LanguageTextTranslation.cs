namespace Tideward.Core;

/// <summary>Takes the text on its node as a text id, and shows that text instead. A text that is not a number stays.</summary>
public sealed class LanguageTextTranslation : Component
{
    protected override void OnStart()
    {
        if (Node.Get<Label>() is { } label)
            label.Text = Translated(label.Text);
        else if (Node.Get<WorldText>() is { } sign)
            sign.Text = Translated(sign.Text);
    }

    private static string Translated(string text) => LanguageTools.GetTextByID(text) is { Length: > 0 } found ? found : text;
}
