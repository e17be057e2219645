namespace Tideward.Engine.UI;

/// <summary>
/// A developer's panel over everything else. <see cref="OnPanel"/> names its controls in each frame, from the top down, and
/// learns in the same call what was done to them.
/// </summary>
public abstract class DevPanel : Component
{
    private const float DefaultWidth = 220;
    private const float DefaultHeight = 30;

    private static readonly Color Backing = new(0.05f, 0.07f, 0.12f, 0.8f);
    private static readonly Color KeyColor = new(0.2f, 0.27f, 0.42f, 0.95f);
    private static readonly Color OnColor = new(0.15f, 0.55f, 0.47f, 0.95f);

    private readonly List<Line> lines = [];
    private Node? screen;
    private Node column = null!;
    private int used;

    /// <summary>The corner of the window where the panel starts.</summary>
    public Align Corner { get; set; } = Align.TopLeft;

    protected abstract void OnPanel();

    protected void Text(ReadOnlySpan<char> text, float width = DefaultWidth, float height = DefaultHeight) =>
        Next(text, Backing, width, height, pressable: false);

    /// <summary>True in the frame in which it was clicked.</summary>
    protected bool Button(ReadOnlySpan<char> text, float width = DefaultWidth, float height = DefaultHeight) =>
        Next(text, KeyColor, width, height, pressable: true);

    /// <summary>Returns the value, turned over when clicked.</summary>
    protected bool Switch(ReadOnlySpan<char> text, bool on, float width = DefaultWidth, float height = DefaultHeight) =>
        on != Next(text, on ? OnColor : KeyColor, width, height, pressable: true);

    protected void Space(float height) => Next("", Color.Clear, 0, height, pressable: false);

    protected override void OnLateStep()
    {
        if (!screen.IsAlive())
            OpenScreen();
        used = 0;
        OnPanel();
        for (var i = used; i < lines.Count; i++)
            lines[i].Plate.Node.Active = false;
    }

    protected override void OnDisable() => screen?.Destroy();

    private void OpenScreen()
    {
        lines.Clear();
        screen = new Node(nameof(DevPanel)) { KeepAcrossScenes = true };
        var camera = screen.Add(new Camera { Orthographic = true, Order = int.MaxValue, Mask = 0 });
        column = new Node("Lines", screen);
        column.Add(new Canvas { Camera = camera });
        column.Add(new Column { Gap = 2, Padding = new Vector4(8), Align = Corner });
    }

    private bool Next(ReadOnlySpan<char> text, Color color, float width, float height, bool pressable)
    {
        if (used == lines.Count)
            lines.Add(NewLine());
        var line = lines[used++];
        line.Plate.Node.Active = true;
        line.Plate.Box.Size = new Vector2(width, height);
        line.Plate.Color = color;
        line.Plate.Hittable = pressable;
        line.Caption.Align = pressable ? Align.Center : Align.Left;
        line.Caption.SetText(text);

        var clicked = line.WasClicked;
        line.WasClicked = false;
        return clicked;
    }

    private Line NewLine()
    {
        var node = new Node($"Line{lines.Count}", column);
        var line = new Line(node.Add<Image>(), new Node("Text", node).Add(new Label { Size = 14 }));
        line.Caption.Box.Inset = new Vector4(6, 0, 6, 0);
        node.Add<PushButton>().Clicked += () => line.WasClicked = true;
        return line;
    }

    /// <summary>One line of the panel. It can be another control in each frame.</summary>
    private sealed class Line(Image plate, Label caption)
    {
        public Image Plate => plate;

        public Label Caption => caption;

        public bool WasClicked { get; set; }
    }
}
