using System.Text;

namespace Tideward.Features.Story;

/// <summary>
/// The lower text box with its name plate, dressed as speech, narration, a broadcast, a note or a lamp's signal.
/// </summary>
public sealed class DialogLineBox : Component
{
    private const float FadeSeconds = 0.18f;
    private const float SignalInterval = 0.2f;

    [Part(".")] public TextAnimation text = null!;
    public Color speechColor, narrationColor, lampColor, notePaper;

    [Part(".")] private Group group = null!;
    [Part(".")] private Box box = null!;
    [Part(".")] private Image paper = null!;
    [Part] private Box nameTag = null!;
    [Part] private Label ornament = null!;
    [Part] private Node note = null!;
    [Part] private Node radio = null!;
    [Part] private Node lamp = null!;
    [Part] private Image light = null!;
    private float speechInterval;

    public void ShowSpeech(string name, string latinName, bool onRight) =>
        Dress(name, latinName, onRight, speechColor);

    public void ShowSpecial(string name, string latinName, DialogSpecial.Look look)
    {
        Dress(name, latinName, onRight: false, look switch
        {
            DialogSpecial.Look.Narration => narrationColor,
            DialogSpecial.Look.Lamp => lampColor,
            _ => speechColor,
        });
        note.Active = look == DialogSpecial.Look.Note;
        radio.Active = look == DialogSpecial.Look.Radio;
        lamp.Active = look == DialogSpecial.Look.Lamp;
        if (note.Active)
            paper.Color = notePaper;
        if (lamp.Active)
            text.baseDeltaTime = SignalInterval;
    }

    public void Hide() => FadeTo(0);

    public void Shake()
    {
        if (!LocalStorage.isBattleShake)
            return;
        var rest = box.At;
        Engine.Animation.Shake.Start(0.3f, new Vector3(8, 8, 0), 20, 90, offset => box.At = rest + offset.XY())
            .On(box).InRealTime();
    }

    protected override void OnCreate()
    {
        speechInterval = text.baseDeltaTime;
        text.LetterTyped += letter =>
        {
            if (lamp.Active && !Rune.IsWhiteSpace(letter))
                Flash(letter.Value == '－' ? SignalInterval * 2 : SignalInterval * 0.7f);
        };
    }

    private void Dress(string name, string latinName, bool onRight, Color color)
    {
        note.Active = radio.Active = lamp.Active = false;
        text.baseDeltaTime = speechInterval;
        text.txt.Color = color;
        paper.Color = Color.White;
        text.SetDialogName(name);
        ornament.Text = latinName;
        nameTag.Node.Active = name.Length > 0;

        // The plate stands on the speaker's side.
        var margin = nameTag.At with { X = MathF.Abs(nameTag.At.X) };
        nameTag.Dock = onRight ? Dock.TopRight : Dock.TopLeft;
        nameTag.At = onRight ? margin with { X = -margin.X } : margin;
        FadeTo(1);
    }

    private void Flash(float seconds)
    {
        Tweens.StopAll(light);
        light.Alpha = 1;
        light.FadeTo(0, seconds).Eased(Ease.InQuad).InRealTime();
    }

    private void FadeTo(float alpha)
    {
        Tweens.StopAll(group);
        group.FadeTo(alpha, FadeSeconds).InRealTime();
    }
}
