namespace Tideward.Features.Garage;

/// <summary>
/// A place in the hall. The pilot waits in front of her mecha, which sleeps, until the lamp falls on her; then she leaps into her
/// seat, and stays there.
/// </summary>
public sealed class GarageBay : Component
{
    private const int LeapSound = 100080500;
    private const float LampSeconds = 0.3f;
    private const float Dim = 0.5f;

    /// <summary>How much larger a mecha is in front than in its row.</summary>
    private const float Near = 1.4f;

    private const float DrawnSize = 40;
    private const float Jump = 0.04f, JumpSeconds = 0.25f;

    [Part(".")] private EquipPreviewUI preview = null!;
    [Part("Ring")] private Node ring = null!;
    [Part("Beam")] private Node beam = null!;
    [Part("Mark")] private Node mark = null!;
    [Part("Shadow")] private Node shadow = null!;
    [Part("Crest")] private Image crest = null!;
    [Part("Figure")] private Node figure = null!;

    private Routine? boarding;

    public UIPlayEquipManage Mecha => preview.Mecha;

    /// <summary>0 while the bay is free.</summary>
    public int GirlId { get; private set; }

    public bool IsBoarding => boarding is { IsDone: false };

    /// <summary>The mecha in the light steps forward, and its neighbours stand in half-dark.</summary>
    public void Light(bool isLit)
    {
        ring.Active = beam.Active = isLit;
        mark.Active = !isLit;
        Tweens.StopAll(this);
        var (dark, bright) = (Mecha.Brightness, isLit ? 1 : Dim);
        var (size, newSize) = (figure.LocalScale.X, DrawnSize * (isLit ? Near : 1));
        Tween.Over(LampSeconds, progress =>
        {
            Mecha.Brightness = Maths.Lerp(dark, bright, progress);
            figure.LocalScale = new Vector3(Maths.Lerp(size, newSize, progress));
        }).On(this).InRealTime();
    }

    /// <summary>Shows the pilot who stands here now, in what she wears. A new pilot waits outside her mecha.</summary>
    public void Show(ProtoGirl? pilot)
    {
        StopJump();
        var isNew = GirlId != (pilot?.Id ?? 0);
        GirlId = pilot?.Id ?? 0;
        Mecha.Node.Active = shadow.Active = pilot is not null;
        crest.Node.Active = pilot is not null && WidgetGroupTools.GetWidgetGroup(pilot) is { IsActivated: true };
        if (pilot is null)
            return;
        crest.Sprite = Game.Load<Sprite>($"{DatasManager.Get<GirlData>(pilot.Id)?.GirlCampIcon}_big");
        preview.Fill(pilot);
        if (isNew)
            Mecha.StepOut();
    }

    /// <summary>Called when something heavy has been fitted.</summary>
    public void Jolt() => Node.PunchScale(new Vector3(Jump), JumpSeconds).InRealTime();

    /// <summary>The pilot leaps into her seat, unless she is already there.</summary>
    public Routine? Board(float delay = 0)
    {
        if (GirlId == 0 || Mecha.Jump || IsBoarding)
            return boarding;
        return boarding = Run(Leap(delay));
    }

    /// <summary>The pilot sits at once.</summary>
    public void StopJump() => boarding?.Stop();

    private IEnumerator<Wait> Leap(float delay)
    {
        yield return Wait.RealSeconds(delay);
        Game.Play(LeapSound);
        yield return Wait.For(Run(Mecha.Board()));
    }
}
