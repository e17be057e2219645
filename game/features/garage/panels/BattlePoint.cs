namespace Tideward.Features.Garage;

/// <summary>
/// A power that counts to its new value, and shows the difference beside it for a while. The power of a new subject appears at
/// once.
/// </summary>
public sealed class BattlePoint : Component
{
    private const float CountSeconds = 1, StaysSeconds = 2, FadeSeconds = 1;
    private const float Rise = 12, RiseSeconds = 0.25f;
    private const string Format = "N0";

    private static readonly Color Gain = Palette.EnoughOnDark, Loss = Palette.ShortOnDark;
    private static readonly Color GainOnPaper = Palette.Enough, LossOnPaper = Palette.Short;

    /// <summary>It stands on light ground.</summary>
    public bool onPaper;

    [Part(".")] private Label number = null!;
    [Stored] private Label change = null!;

    private int shown;
    private object? owner;

    /// <summary>Where the difference stands once it has risen.</summary>
    private float? home;

    /// <param name="value">The power.</param>
    /// <param name="of">What has it: a change is shown only for the same one. Null is the one before.</param>
    /// <param name="than">What it is compared with, if not with what was shown before.</param>
    public void Show(int value, object? of = null, int? than = null)
    {
        var (before, isSame) = (shown, of is null || of.Equals(owner));
        (shown, owner) = (value, of ?? owner);
        if (isSame && value == before)
            return;

        Tweens.StopAll(number);
        Tweens.StopAll(change);
        change.Node.Active = isSame;
        if (!isSame)
        {
            number.SetNumber(value, Format);
            return;
        }

        number.DONumber(before, value, CountSeconds, Format).InRealTime();
        var gain = value - (than ?? before);
        change.Text = gain > 0 ? $"▲ +{gain:N0}" : gain < 0 ? $"▼ −{-gain:N0}" : "";
        change.Color = onPaper ? gain > 0 ? GainOnPaper : LossOnPaper : gain > 0 ? Gain : Loss;
        change.Alpha = 1;
        var end = home ??= change.Box.At.Y;
        Tween.To(end - Rise, end, RiseSeconds, y => change.Box.At = change.Box.At with { Y = y })
            .Eased(Ease.OutBack).On(change).InRealTime();
        change.FadeTo(0, FadeSeconds).After(StaysSeconds).InRealTime().OnComplete(() => change.Node.Active = false);
    }
}
