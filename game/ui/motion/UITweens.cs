namespace Tideward.UI;

/// <summary>The usual tweens of interface elements. Each has the element as its target.</summary>
public static class UITweens
{
    public static Tween FadeTo(this Group group, float alpha, float seconds) =>
        Tween.To(() => group.Alpha, alpha, seconds, value => group.Alpha = value).On(group);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Tween.To(() => graphic.Alpha, alpha, seconds, value => graphic.Alpha = value).On(graphic);

    public static Tween MoveTo(this Box box, Vector2 at, float seconds) =>
        Tween.To(() => box.At, at, seconds, value => box.At = value).On(box);
}
