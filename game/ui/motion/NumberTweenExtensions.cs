namespace Tideward.UI;

/// <summary>Counts the number in a label up or down. A new count takes over from one that is still running.</summary>
public static class NumberTweenExtensions
{
    public static bool IsNum(string str) => !str.AsSpan().ContainsAnyExceptInRange('0', '9');

    /// <summary>Starts at the number that the label shows, or at 0.</summary>
    public static Tween? DONumber(this Label target, int endValue, float duration, bool skipWhenNoNumber = false)
    {
        if (!skipWhenNoNumber || IsNum(target.Text))
            return target.DONumber(int.TryParse(target.Text, out var shown) ? shown : 0, endValue, duration);

        Tweens.StopAll(target);
        target.SetNumber(endValue);
        return null;
    }

    public static Tween DONumber(this Label target, int fromValue, int endValue, float duration, string? format = null)
    {
        Tweens.StopAll(target);
        return Tween.Count(fromValue, endValue, duration, value => target.SetNumber(value, format)).On(target);
    }
}
