/*
 * Slides a scale of numbers past the player's portrait. Show starts a tween from the value last
 * shown to the new one, and Slide, called with each value on the way, picks a step, sets five
 * labels round the nearest multiple of it and shifts the scale by the remainder.
 */
namespace Tideward.Features.Social;

/// <summary>The gauge at the quay: the player floats at the height of her score, and the scale slides past her.</summary>
public sealed class TideGauge : Component
{
    private const float Division = 160;
    private const int Marks = 5;
    private const float SlideSeconds = 0.6f;

    [Part] private Box scale = null!;
    [Part] private Label number = null!;
    [Part] private Image portrait = null!;

    private Label[] numbers = [];
    private float shown;

    public void Show(long value, bool isAfloat)
    {
        portrait.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.User.BgGirlId)?.HeadIcon ?? "");
        portrait.Color = isAfloat ? Color.White : new(0.45f, 0.62f, 0.75f);
        Tween.To(() => shown, value, SlideSeconds, Slide).On(this).InRealTime();
    }

    protected override void OnCreate() =>
        numbers = [.. Enumerable.Range(0, Marks).Select(_ => UGUITools.CloneUIGameObject(number, scale.Node))];

    /// <summary>A round step that is about a twelfth of the player's score.</summary>
    private static float StepFor(float value)
    {
        // At 30500 a twelfth is about 2542, so size is 1000 and the step 2000. The lower limit of
        // 1 keeps zero out of the logarithm.
        var size = MathF.Pow(10, MathF.Floor(MathF.Log10(MathF.Max(value / 12, 1))));
        return size * ((value / 12 / size) switch { >= 5 => 5, >= 2 => 2, _ => 1 });
    }

    private void Slide(float value)
    {
        shown = value;
        var step = StepFor(value);
        var middle = MathF.Round(value / step);
        // At 30500 with a step of 2000, 15.25 rounds to 15, so the scale sits at -40 and the
        // labels read 26k to 34k.
        var below = (middle - (value / step)) * Division;
        scale.At = scale.At with { Y = below };
        foreach (var (index, label) in numbers.Index())
        {
            var mark = (middle + index - (Marks / 2)) * step;
            label.Node.Active = mark >= 0;
            var place = label.Node.Get<Box>()!;
            place.At = place.At with { Y = (index - (Marks / 2)) * Division };
            label.Text = step >= 1000 ? $"{mark / 1000:0}k" : $"{mark:0}";
        }
    }
}
