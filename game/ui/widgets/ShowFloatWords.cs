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

    /// <summary>
    /// How long the motion lets words stand, and for how many signs that is enough. Each further one takes its time.
    /// </summary>
    private const float StandSeconds = 1.2f, SecondsPerSign = 0.1f;
    private const int FewSigns = 8;

    private static readonly Vector2 RiseFrom = new(0, 150);
    private static readonly Vector2 RiseTo = new(0, 200);

    /// <summary>Above and below the words.</summary>
    private const float BandMargin = 16;

    [Part] private Box band = null!;
    [Part] public Label lbl_text = null!;
    [Part(".")] public StateMachine animator = null!;

    private int saidAt = -1;

    /// <summary>New words take the place of the last. What comes at once is said as one.</summary>
    public void ShowWords(string str, Color color, WordType wordType, float speed)
    {
        if (saidAt == Clock.Frame)
            str = string.Join('\n', lbl_text.Text.Split('\n').Append(str).Distinct());
        saidAt = Clock.Frame;
        var box = lbl_text.Box;
        Tweens.StopAll(box);
        band.Node.Active = wordType != WordType.上升;
        box.At = wordType == WordType.上升 ? RiseFrom : Vector2.Zero;
        lbl_text.Text = str;
        lbl_text.Color = color;
        band.Height = lbl_text.PreferredHeight + 2 * BandMargin;
        animator.Play("ShowFloatWord");
        animator.Speed = speed * StandSeconds
            / (StandSeconds + SecondsPerSign * Math.Max(0, lbl_text.PlainText.Length - FewSigns));
        if (wordType == WordType.上升)
            box.MoveTo(RiseTo, RiseSeconds).InRealTime();
    }
}
