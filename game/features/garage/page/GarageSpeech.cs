/*
 * Say looks up a pilot's voice line, plays it and gives the display time to Show, a routine that
 * fades the group in, waits and fades it out.
 */
namespace Tideward.Features.Garage;

/// <summary>What a pilot in the hall says, shown beside her head for as long as it takes to read.</summary>
public sealed class GarageSpeech : Component
{
    private const float FadeSeconds = 0.25f, LingerSeconds = 0.6f, SecondsPerCharacter = 0.15f;

    [Part(".")] private Group group = null!;
    [Part] private Label speaker = null!;
    [Part] private UITextEffect line = null!;

    private Routine? speaking;

    public void Say(int girlId, VoiceInner what)
    {
        if (DataTools.GetGirlSkinDataByGrilId(girlId)?.GetVoiceIdFrom((int)what) is not { } id
            || DatasManager.TryGet1<VoiceData>(id) is not { } voice)
            return;
        speaker.Text = DatasManager.Get<GirlData>(girlId)?.Name ?? "";
        line.text = voice.GetText();
        // Left running, the earlier routine would fade the new line out too soon.
        speaking?.Stop();
        var spoken = (Game.PlayVoice(voice)?.GetLength() ?? 0) / 1000f;
        // The longer of sound and reading time counts: 20 characters take 3 s, so with a 2 s clip
        // the wait is 3.6 s, linger included.
        speaking = Run(Show(MathF.Max(spoken, voice.GetText().Length * SecondsPerCharacter)));
    }

    protected override void OnEnable() => group.Alpha = 0;

    private IEnumerator<Wait> Show(float seconds)
    {
        group.FadeTo(1, FadeSeconds).InRealTime();
        yield return Wait.RealSeconds(seconds + LingerSeconds);
        group.FadeTo(0, FadeSeconds).InRealTime();
    }
}
