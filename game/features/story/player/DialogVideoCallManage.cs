namespace Tideward.Features.Story;

/// <summary>
/// A phone beside the scene. It rings until the reader answers or hangs up; then the pilot talks, and her face is on its screen.
/// </summary>
public sealed class DialogVideoCallManage : Component
{
    private const int RingSound = 700100120;
    private const float RingSeconds = 2;

    /// <summary>From the last ring to the caller's first words.</summary>
    private const float BreathSeconds = 1;

    private const float EndSeconds = 0.6f;

    [Part] private Node panel1 = null!, panel2 = null!;
    [Part] private DialogFigure figure = null!;
    [Part] private Node soundonly = null!;
    [Part] private TextAnimation message = null!;
    [Part] private Label roleName = null!, roleOrnament = null!, timeTxt = null!, durationTxt = null!;
    [Part] private Button btn_accept = null!, btn_hangup = null!, btn_hangup2 = null!;

    private float answered;
    private bool isAnswered;
    private BaseAtom? sound;
    private int soundEnd;

    public bool IsHungUp { get; private set; }

    /// <summary>Ends when the reader has answered the phone, or hung up.</summary>
    /// <param name="name">What the phone says of who calls.</param>
    /// <param name="skin">What the caller wears, as a script names it.</param>
    /// <param name="time">The hour of the scene, which the phone shows.</param>
    public IEnumerator<Wait> Ring(DialogRoleInfoData role, string name, int skin, string time)
    {
        Node.Active = panel1.Active = true;
        panel2.Active = isAnswered = IsHungUp = false;
        roleName.Text = name;
        roleOrnament.Text = role.latinName;
        timeTxt.Text = time;
        figure.Node.Active = role.roleImgPath.Length > 0;
        soundonly.Active = !figure.Node.Active;
        if (figure.Node.Active)
            figure.Become(role, skin);

        var rings = Run(RingOn());
        yield return Wait.Until(() => isAnswered || IsHungUp);
        rings.Stop();
        StopSound();
        panel1.Active = false;
        panel2.Active = !IsHungUp;
        answered = Clock.RealTime;
        if (isAnswered)
            yield return Wait.RealSeconds(BreathSeconds);
    }

    /// <summary>Takes the call, if there is one.</summary>
    public void Accept() => isAnswered = true;

    public TextAnimation Say(string words, int mood)
    {
        figure.SetFace((Mood)mood);
        figure.Speech = message;
        message.PlayText(words);
        return message;
    }

    /// <summary>What is heard behind the caller, from this message on or still.</summary>
    public void PlaySound(DialogVideoCall call, int message)
    {
        if (message >= soundEnd)
            StopSound();
        if (!call.voice.TryGetValue(message, out var begins))
            return;
        StopSound();
        sound = Game.Play(begins);
        soundEnd = message + call.voiceLiveCountDic.GetValueOrDefault(message, 1);
    }

    public void StopSound()
    {
        sound?.Stop();
        sound = null;
    }

    /// <summary>The caller hangs up, if the reader has not.</summary>
    public IEnumerator<Wait> End()
    {
        if (!IsHungUp)
            yield return Wait.RealSeconds(EndSeconds);
        Node.Active = false;
    }

    protected override void OnCreate()
    {
        btn_accept.OnClick = _ => Accept();
        btn_hangup.OnClick = btn_hangup2.OnClick = _ =>
        {
            IsHungUp = true;
            message.Clear();
        };
    }

    protected override void OnStep()
    {
        if (panel2.Active)
            durationTxt.Text = $"{TimeSpan.FromSeconds(Clock.RealTime - answered):mm\\:ss}";
    }

    private IEnumerator<Wait> RingOn()
    {
        while (true)
        {
            sound = Game.Play(RingSound);
            yield return Wait.RealSeconds(RingSeconds);
        }
    }
}
