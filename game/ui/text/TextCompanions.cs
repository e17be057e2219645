namespace Tideward.UI;

/// <summary>Swings a text's opacity back and forth along a curve.</summary>
public sealed class TextAlphaManage : Component
{
    public Curve curve = new();

    [Part(".")] private Graphic sprite = null!;
    private float time;

    protected override void OnStep()
    {
        if (curve.Duration <= 0)
            return;
        time += Clock.Delta;
        sprite.Alpha = curve.At(Maths.PingPong(time, curve.Duration));
    }
}

/// <summary>Keeps its box as large as a text and a border.</summary>
public sealed class TextBackground : Element
{
    public Label? target;
    public Vector2 border;

    protected override void OnStep()
    {
        if (target is not null)
            Box.Size = new Vector2(target.PreferredWidth, target.PreferredHeight) + border;
    }
}

/// <summary>Keeps an icon at the end of the text beside it, or with <see cref="left"/> off at its beginning.</summary>
public sealed class TextImageAnchor : Component
{
    public Box icon = null!;
    public float offseX;
    public bool left = true;

    [Part(".")] private Label text = null!;
    private Vector2 pos;

    protected override void OnStart() => pos = icon.At;

    protected override void OnStep() => icon.At = pos + new Vector2(text.PreferredWidth * (left ? 1 : -1) + offseX, 0);
}

/// <summary>Runs the scroll view beside it from left to right for ever, resting at the end.</summary>
public sealed class TextScroll : Component
{
    private const float PassSeconds = 2;
    private const float RestSeconds = 1;

    [Part(".")] private ScrollView scrollRect = null!;
    private float time;

    protected override void OnEnable() => time = 0;

    protected override void OnStep()
    {
        time = Maths.Repeat(time + Clock.Delta, PassSeconds + RestSeconds);
        scrollRect.Position = scrollRect.Position with { X = Maths.Clamp01(time / PassSeconds) };
    }
}

/// <summary>Sets lines as vertical columns, the first at the right. They stay straight in a label that is aligned left.</summary>
public sealed class ColumnText : Component
{
    private const char WideBlank = '\u3000';

    /// <summary>The first column is at the left instead.</summary>
    public bool Left;

    [Part(".")] private Label lbl_Text = null!;

    public void SetText(string text)
    {
        var columns = text.ReplaceLineEndings("\n").Split('\n');
        if (!Left)
            Array.Reverse(columns);
        lbl_Text.Text = string.Join('\n', Enumerable.Range(0, columns.Max(column => column.Length))
            .Select(row => string.Join(' ', columns.Select(column => row < column.Length ? column[row] : WideBlank))));
    }
}

/// <summary>Lets every text below shrink as far as it must to fit.</summary>
public sealed class SetLabelSize : Component
{
    private const float Smallest = 3;

    public void ResetLabelSize()
    {
        foreach (var label in Node.GetAllBelow<Label>(includeInactive: true))
        {
            label.Wrap = true;
            label.Overflow = Overflow.Shrink;
            label.MinSize = Smallest;
        }
    }
}
