using System.Text;

namespace Tideward.Features.Story;

/// <summary>The sound of a line without a recording: a pilot's own syllables, or a soft tick for anybody else.</summary>
public sealed class Babble
{
    private const int TypeSound = 100900600;
    private const int Syllables = 12;
    private const float SyllableSeconds = 0.11f;

    private string[] cues = [];
    private string sheet = "";
    private bool isSilent;
    private int syllable;
    private float nextTime;

    public void SpeakAs(DialogRoleInfoData? role, bool silent = false)
    {
        var voice = CriManager.CVs.FirstOrDefault(name => name.Equals(role?.latinName, StringComparison.OrdinalIgnoreCase));
        sheet = CriManager.VoicePrefix + voice;
        cues = voice is null ? [] : [.. Enumerable.Range(1, Syllables).Select(number => $"{voice}_say{number}")];
        isSilent = silent;
    }

    public void Say(Rune letter)
    {
        if (isSilent || !Rune.IsLetterOrDigit(letter) || Clock.RealTime < nextTime)
            return;
        nextTime = Clock.RealTime + SyllableSeconds;

        // The letter picks the step, so that no two lines have the same tune and no syllable is repeated.
        syllable = (syllable + 1 + letter.Value % (Syllables - 1)) % Syllables;
        if (cues.Length > 0)
            Game.Play(sheet, cues[syllable]);
        else
            Game.Play(TypeSound);
    }
}
