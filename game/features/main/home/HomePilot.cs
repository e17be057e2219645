namespace Tideward.Features.Main;

/// <summary>
/// The pilot on the home page. She breathes, leans after the pointer, and speaks when she is touched or left alone for a long
/// time; the first time she only sighs, and then she speaks ever more rarely.
/// </summary>
public sealed class HomePilot : Element
{
    private const float TouchCooldown = 2;
    private const float SighSeconds = 30, FirstIdleSeconds = 60;
    private const int IdleFromLevel = 2;
    private const int IdleLine = 11;
    private const float BubbleLingers = 0.4f;
    private const float BubbleFade = 0.25f;
    private const float LeanDegrees = 1.1f;
    private const float LeanRate = 4;
    private const float BreathSeconds = 3.6f;
    private const float BreathDepth = 0.005f;

    /// <summary>Of the bubble, above and below its words.</summary>
    private const float BubbleFrame = 44;

    [Part] private PilotPicture picture = null!;
    [Part] private Button pilotButton = null!;
    [Stored] private Group bubble = null!;
    [Stored] private Label voicePliotName = null!;
    [Stored] private UITextEffect voicePliotMessage = null!;

    private Routine? speaking;
    private float spokeAt = float.NegativeInfinity;
    private float voiceTime;

    /// <summary>Until she speaks the next time, which is twice as long each time, as long as nobody is there.</summary>
    private float idleSeconds = FirstIdleSeconds;
    private bool hasSighed;
    private float lean;

    public GirlSkinData? Skin
    {
        get;
        set
        {
            field = value;
            picture.Show(value);
            voicePliotName.Text = DatasManager.Get<GirlData>(value!.GirlId)?.Name ?? "";
        }
    }

    /// <summary>The player reads or writes something else, and is left in peace.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>In front of a picture the pilot is only heard.</summary>
    public bool IsSeen
    {
        set => picture.Node.Active = value;
    }

    public void Speak(int line) =>
        Speak(Skin is null ? null : DatasManager.TryGet1<VoiceData>(Skin.GetVoiceIdFrom(line)));

    /// <summary>A sound without words, and so without a bubble.</summary>
    public void Utter(VoiceInner sound)
    {
        if (Skin is not null)
            Game.instance.criManager.PlayVoice(Skin, (int)sound, voiceData: null);
    }

    public void Speak(VoiceData? voice)
    {
        voiceTime = 0;
        if (voice is null)
            return;
        spokeAt = Clock.RealTime;
        voicePliotMessage.text = voice.GetText();
        bubble.Node.Get<Box>()!.Height = BubbleFrame + voicePliotMessage.Node.Get<Label>()!.PreferredHeight;
        speaking?.Stop();

        // Long enough to be read, even if the line has no voice.
        speaking = Run(ShowText(MathF.Max((Game.PlayVoice(voice)?.GetLength() ?? 0) / 1000f, voice.GetText().Length * 0.15f)));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        pilotButton.OnClick = _ =>
        {
            if (Clock.RealTime - spokeAt >= TouchCooldown && Skin is not null)
                Speak(DataTools.GetRandomTouchVoiceData(Skin));
        };
    }

    protected override void OnEnable()
    {
        Tweens.StopAll(bubble);
        bubble.Alpha = 0;
        spokeAt = float.NegativeInfinity;
        (voiceTime, idleSeconds) = (0, FirstIdleSeconds);
        hasSighed = false;
    }

    protected override void OnStep()
    {
        var towards = Math.Clamp((Input.Pointer.X - Box.ScreenRect.Center.X) / (Screen.Width / 2f), -1, 1);
        lean = Maths.Lerp(lean, towards, LeanRate * Clock.RealDelta);
        picture.Node.LocalAngles = -Vector3.UnitZ * lean * LeanDegrees;
        var breath = MathF.Sin(Clock.RealTimeWithin(BreathSeconds) * MathF.Tau / BreathSeconds);
        picture.Node.LocalScale = Vector3.One with { Y = 1 + breath * BreathDepth };

        if (IsQuiet || Input.PointerWentDown || OLUIRoot.Create().popupCount > 0)
            (voiceTime, idleSeconds) = (0, FirstIdleSeconds);
        else if (App.HasFocus)
            voiceTime += Clock.Delta;
        if (!hasSighed && voiceTime >= SighSeconds)
        {
            hasSighed = true;
            Utter(VoiceInner._idle);
        }

        if (voiceTime > idleSeconds && DataTools.CheckLevelOpenState(IdleFromLevel))
        {
            idleSeconds *= 2;
            Speak(IdleLine);
        }
    }

    private IEnumerator<Wait> ShowText(float seconds)
    {
        bubble.FadeTo(1, BubbleFade);
        yield return Wait.RealSeconds(seconds + BubbleLingers);
        bubble.FadeTo(0, BubbleFade);
    }
}
