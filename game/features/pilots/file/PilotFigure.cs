namespace Tideward.Features.Pilots;

/// <summary>
/// A pilot on her own page. She breathes, says a line when she is touched, and her face follows what the page is about.
/// </summary>
public sealed class PilotFigure : Component
{
    private const float LeaveSeconds = 0.18f, ArriveSeconds = 0.32f;
    private const float WayOut = 620;
    private const float BreathSeconds = 3.6f;
    private const float BreathDepth = 0.004f;
    private const float BubbleFade = 0.2f;
    private const float SecondsPerLetter = 0.13f, BubbleLingers = 1.2f;
    private const float RingSeconds = 0.6f;
    private const float ReactionSeconds = 2.5f;
    private const float HopHeight = 16, HopSeconds = 0.34f;

    [Part] private Box body = null!;
    [Part] private PilotPicture whole = null!;
    [Part] private Image halo = null!;
    [Part("bubble")] private Group bubble = null!;
    [Part("bubble")] private TextAnimation words = null!;

    private GirlSkinData? skin;
    private Routine? speaking, reacting;
    private float ground;

    /// <summary>How the pilot looks while nothing happens.</summary>
    public Mood Mood
    {
        get;
        set
        {
            reacting?.Stop();
            field = whole.Mood = value;
        }
    }

    /// <summary>Where lunches fly to.</summary>
    public Node Mouth => whole.Face;

    /// <param name="way">1 when the pilot is the next of a list, -1 for the one before; else she is simply there.</param>
    /// <param name="exit">The side on which the one before her leaves, -1 for the left one. Without it she makes way.</param>
    public void Show(GirlSkinData shown, int way, int? exit = null)
    {
        if (shown == skin)
            return;
        skin = shown;
        HushNow();
        Tweens.StopAll(body);
        if (way == 0)
        {
            body.At = body.At with { X = 0 };
            Dress();
            return;
        }

        Slide((exit ?? -way) * WayOut, LeaveSeconds, Ease.InCubic).OnComplete(() =>
        {
            Dress();
            body.At = body.At with { X = way * WayOut };
            Slide(0, ArriveSeconds, Ease.OutCubic);
        });
    }

    /// <summary>Null for a line that is not voiced; it can be read all the same.</summary>
    public BaseAtom? Speak(VoiceData? voice)
    {
        if (voice is null)
            return null;
        speaking?.Stop();
        var sound = Game.PlayVoice(voice);
        var seconds = (sound?.GetLength() ?? 0) / 1000f;
        words.PlayText(voice.GetText());
        speaking = Run(ShowWords(MathF.Max(seconds, voice.GetText().Length * SecondsPerLetter) + BubbleLingers));
        return sound;
    }

    public BaseAtom? Speak(VoiceInner line) =>
        Speak(skin is null ? null : DatasManager.TryGet1<VoiceData>(skin.GetVoiceIdFrom((int)line)));

    public void Answer()
    {
        if (skin is not null)
            Speak(DataTools.GetRandomTouchVoiceData(skin));
    }

    /// <summary>The pilot's face changes for a moment.</summary>
    public void React(Mood passing)
    {
        reacting?.Stop();
        reacting = Run(Look(passing));
    }

    /// <summary>A ring of light runs over the pilot.</summary>
    public void Shine()
    {
        Tweens.StopAll(halo);
        Tween.To(0, 1, RingSeconds, progress =>
        {
            halo.Alpha = 1 - progress;
            halo.Node.LocalScale = Vector3.One * (0.4f + progress);
        }).On(halo).Eased(Ease.OutCubic).InRealTime();
    }

    /// <summary>A hop of joy.</summary>
    public void Pose()
    {
        whole.Mood = Mood.Joy;
        Tween.To(0, 1, HopSeconds, progress => body.At = body.At with { Y = ground + MathF.Sin(progress * MathF.PI) * HopHeight })
            .On(whole).Repeat(2).InRealTime().OnEnd(() => whole.Mood = Mood);
        Shine();
    }

    protected override void OnCreate()
    {
        halo.Alpha = bubble.Alpha = 0;
        ground = body.At.Y;
    }

    protected override void OnStep()
    {
        var breath = MathF.Sin(Clock.RealTimeWithin(BreathSeconds) * MathF.Tau / BreathSeconds);
        body.Node.LocalScale = Vector3.One with { Y = 1 + breath * BreathDepth };
    }

    protected override void OnDisable() => HushNow();

    private Tween Slide(float to, float seconds, Ease ease) =>
        Tween.To(() => body.At.X, to, seconds, x => body.At = body.At with { X = x }).On(body).Eased(ease).InRealTime();

    private void Dress() => whole.Show(skin, Mood);

    private void HushNow()
    {
        speaking?.Stop();
        Tweens.StopAll(bubble);
        bubble.Alpha = 0;
    }

    private IEnumerator<Wait> Look(Mood passing)
    {
        whole.Mood = passing;
        yield return Wait.RealSeconds(ReactionSeconds);
        whole.Mood = Mood;
    }

    private IEnumerator<Wait> ShowWords(float seconds)
    {
        bubble.FadeTo(1, BubbleFade).InRealTime();
        yield return Wait.RealSeconds(seconds);
        bubble.FadeTo(0, BubbleFade).InRealTime();
    }
}
