namespace Tideward.Features.Garage;

/// <summary>A place in the hall, with the mecha that stands there.</summary>
public sealed class GarageBay : Component
{
    private const float LampSeconds = 0.3f;
    private const float Dim = 0.5f;

    /// <summary>How much larger the mecha that is looked at is.</summary>
    private const float Near = 1.3f;

    [Part(".")] private EquipPreviewUI preview = null!;
    [Part("Ring")] private Node ring = null!;
    [Part("Mark")] private Node mark = null!;
    [Part("Shadow")] private Node shadow = null!;

    public UIPlayEquipManage Mecha => preview.Mecha;

    /// <summary>0 while the bay is free.</summary>
    public int GirlId { get; private set; }

    public bool IsLit
    {
        set
        {
            ring.Active = value;
            mark.Active = !value;
            Tweens.StopAll(this);
            var (from, to) = (Mecha.Brightness, value ? 1 : Dim);
            var (size, newSize) = (Node.LocalScale.X, value ? Near : 1);
            Tween.Over(LampSeconds, progress =>
            {
                Mecha.Brightness = Maths.Lerp(from, to, progress);
                Node.LocalScale = new Vector3(Maths.Lerp(size, newSize, progress));
            }).On(this).InRealTime();
        }
    }

    public void Show(ProtoGirl? pilot)
    {
        GirlId = pilot?.Id ?? 0;
        Mecha.Node.Active = shadow.Active = pilot is not null;
        if (pilot is not null)
            preview.Fill(pilot);
    }
}
