using System.Text;

namespace Tideward.Features.Story;

/// <summary>The sound of a line without a recording: a pilot's own syllables, or a soft tick for anybody else.</summary>
public sealed class Babble
{
    private const int TypeSound = 100900600;
    private const int Syllables = 12;
    private const float SyllableSeconds = 0.11f;

    /// <summary>By voice, the feeling in its last line; null for one without a sound.</summary>
    private readonly Dictionary<string, VoiceInner?> feelings = [];

    private string[] cues = [];
    private string sheet = "";
    private bool isSilent;
    private int syllable;
    private float nextTime;
    private string? voice;
    private BaseAtom? cry;

    public void SpeakAs(DialogRoleInfoData? role, bool silent = false) =>
        SpeakInVoice(role?.latinName, silent);

    /// <param name="name">That of the speaker's voice, in any case; nobody else's has syllables.</param>
    public void SpeakInVoice(string? name, bool silent = false)
    {
        cry?.Stop();
        nextTime = 0;
        voice = DatasManager.Gets<GirlSkinData>().Select(skin => skin.GirlVoice)
            .FirstOrDefault(set => set.Length > 0 && set.Equals(name, StringComparison.OrdinalIgnoreCase));
        sheet = CriManager.VoicePrefix + voice;
        cues = voice is null ? [] : [.. Enumerable.Range(1, Syllables).Select(number => $"{voice}_say{number}")];
        isSilent = silent;

        // Another pilot may still be speaking from before the story.
        if (voice is not null && !silent)
            Game.instance.criManager.HushVoice();
    }

    /// <summary>A pilot whose mood turns laughs, sighs or gasps before she speaks.</summary>
    public void Feel(Mood mood, bool shouts)
    {
        if (voice is null)
            return;
        VoiceInner? feeling = shouts ? VoiceInner._surprised
            : mood == Mood.Joy ? VoiceInner._happy
            : mood == Mood.Worry ? VoiceInner._sad
            : null;
        var hasTurned = feeling != feelings.GetValueOrDefault(voice);
        feelings[voice] = feeling;
        if (isSilent || feeling is null || !hasTurned)
            return;
        cry = Game.Play(sheet, voice + feeling);
        nextTime = Clock.RealTime + (cry?.GetLength() ?? 0) / 1000f;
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
