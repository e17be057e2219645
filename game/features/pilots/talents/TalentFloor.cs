/*
 * Sets the lamps in a ring once, in OnCreate; Show then fills them for one pilot and one floor,
 * and may run again for another floor. A press is passed on through Chosen with the talent that
 * the lamp holds at that moment, so the handlers outlast a change of floor. Light only plays the
 * flare, and finds lamps by the talents that an earlier Show gave them.
 */
namespace Tideward.Features.Pilots;

/// <summary>One floor of the lighthouse: ten lamps in a ring, and how many are lit.</summary>
public sealed class TalentFloor : Component
{
    private const float Radius = 186;
    private const float RingSeconds = 0.5f;
    private const int LitText = 10023124;

    [Part(".")] public Box Box = null!;

    public Action<int>? Chosen;

    [Part("lamps")] private TalentIcon[] icons = [];
    [Part] private Label layerText1 = null!, progressTxt = null!;
    [Part] private Image progress = null!;

    public IReadOnlyList<TalentIcon> Icons => icons;

    public void Show(ProtoGirl pilot, GirlData row, int layer)
    {
        foreach (var (icon, talent) in icons.Zip(TalentTools.TalentsOf(layer)))
            icon.Refresh(pilot, row, talent, isLock: layer > TalentTools.ReachedLayer(pilot));
        var count = TalentTools.CountOf(pilot, layer);
        layerText1.Text = $"{layer}F";
        progressTxt.Text = DataTools.GetLanguageString(LitText, count);
        Tweens.StopAll(progress);
        // The old tween is stopped first, so that two never write the same fill, and the ring
        // moves on from where it stood. The cast avoids an integer division, which would give 0
        // for a floor that isn't full; 3 of 10 gives 0.3.
        Tween.To(progress.FillAmount, count / (float)TalentRewardData.PerLayer, RingSeconds, share => progress.FillAmount = share)
            .On(progress).InRealTime();
    }

    public void Light(IEnumerable<int> talents)
    {
        foreach (var talent in talents)
            Array.Find(icons, icon => icon.Talent == talent)?.ShowUnlockEff();
    }

    protected override void OnCreate()
    {
        foreach (var (index, icon) in icons.Index())
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * index / icons.Length);
            // Sine is taken as x and cosine as y, so the first lamp is at (0, 186) and the others
            // follow at equal angles.
            icon.Node.Get<Box>()!.At = new Vector2(sin, cos) * Radius;
            icon.btn.OnClick = _ => Chosen?.Invoke(icon.Talent);
        }
    }
}
