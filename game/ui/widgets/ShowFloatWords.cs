namespace Tideward.UI;

/// <summary>How floating words move.</summary>
public enum WordType
{
    /// <summary>They fade where they stand.</summary>
    普通,

    /// <summary>They rise as they fade.</summary>
    上升,
}

/// <summary>A short message over the screen that fades by itself.</summary>
public sealed class ShowFloatWords : Component
{
    private const float RiseSeconds = 1;

    private static readonly Vector2 RiseFrom = new(0, 150);
    private static readonly Vector2 RiseTo = new(0, 200);

    [Part] private Node band = null!;
    [Part] public Label lbl_text = null!;
    [Part(".")] public StateMachine animator = null!;

    public void ShowWords(string str, Color color, WordType wordType, float speed)
    {
        var box = lbl_text.Box;
        Tweens.StopAll(box);
        band.Active = wordType != WordType.上升;
        box.At = wordType == WordType.上升 ? RiseFrom : Vector2.Zero;
        lbl_text.Text = str;
        lbl_text.Color = color;
        animator.Play("ShowFloatWord");
        animator.Speed = speed;
        if (wordType == WordType.上升)
            box.MoveTo(RiseTo, RiseSeconds).InRealTime();
    }
}
