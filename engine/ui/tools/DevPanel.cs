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
    private static readonly Color FieldColor = new(0.02f, 0.03f, 0.05f, 0.95f);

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

    /// <summary>
    /// A line to type in, which has the keyboard as soon as it appears. True in the frame in which the enter key ended it.
    /// </summary>
    protected bool Field(ref string text, float width = DefaultWidth, float height = DefaultHeight)
    {
        Next("", FieldColor, width, height, pressable: false, isField: true);
        var line = lines[used - 1];
        var field = line.Field ??= NewField(line);
        if (!field.Node.Active)
        {
            field.Text = text;
            field.Node.Active = true;
            Pointer.Focus = field.Node;
        }

        text = field.Text;
        var isEntered = line.WasEntered;
        line.WasEntered = false;
        return isEntered;
    }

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
        screen = new Node(GetType().Name) { KeepAcrossScenes = true };
        var camera = screen.Add(new Camera { Orthographic = true, Order = int.MaxValue, Mask = 0 });
        column = new Node("Lines", screen);
        column.Add(new Canvas { Camera = camera });
        column.Add(new Column { Gap = 2, Padding = new Vector4(8), Align = Corner });
    }

    private bool Next(ReadOnlySpan<char> text, Color color, float width, float height, bool pressable, bool isField = false)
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
        if (!isField)
            line.Field?.Node.Active = false;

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

    private static TextField NewField(Line line)
    {
        var node = new Node("Field", line.Plate.Node) { Active = false };
        node.Add(new Image { Color = FieldColor });
        node.Add<Mask>();
        var label = new Node("Text", node).Add(new Label { Size = 14, Align = Align.Left });
        label.Box.Inset = new Vector4(6, 0, 6, 0);
        var caret = new Node("Caret", label.Node).Add(new Image { Hittable = false });
        caret.Box.Dock = Dock.Left;
        caret.Box.Size = new Vector2(2, 18);
        var field = node.Add(new TextField { Label = label, Caret = caret });
        field.Submitted += _ => line.WasEntered = true;
        return field;
    }

    /// <summary>One line of the panel. It can be another control in each frame.</summary>
    private sealed class Line(Image plate, Label caption)
    {
        public Image Plate => plate;

        public Label Caption => caption;

        public bool WasClicked { get; set; }

        /// <summary>Made when the line is first one to type in.</summary>
        public TextField? Field { get; set; }

        public bool WasEntered { get; set; }
    }
}
