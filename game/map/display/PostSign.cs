namespace Tideward.Map;

/// <summary>
/// How a post looks: its flag shows who holds it, a bar how far it has changed hands, and a dotted circle how far its effect
/// reaches.
/// </summary>
public sealed class PostSign : Component
{
    private const float BlinkSeconds = 0.6f, BarWidth = 1.5f, BarHeight = 0.17f, GrowSeconds = 1;

    private static readonly Color Held = Palette.Friend, Lost = Palette.Foe;

    /// <summary>
    /// The colour of a neutral post, darker than one that is held: not every eye tells green from grey. Posts of the enemy are red.
    /// </summary>
    public Color offColor = Color.FromHex(0x5E6784);

    /// <summary>Whether it blinks until it is held, since the trick of the map is here.</summary>
    public bool beckons;

    /// <summary>Whether an arrow points at it until it is held, since that wins the map.</summary>
    public bool IsTarget { get; set; }

    private bool isOn;

    [Part] private Node target = null!;
    [Part] private SpriteDrawer flag = null!;
    [Part] private Node slider = null!;
    [Part] private MeshDrawer fill = null!;
    [Part] private WorldText seconds = null!;
    [Part] private DotLineCircle circle = null!;

    /// <summary>Whether it is changing hands, and blinks.</summary>
    public bool IsContested { get; set; }

    public void Show(bool on)
    {
        isOn = on;
        target.Active = IsTarget && !on;
    }

    /// <summary>The figure at its bar, while that is shown.</summary>
    public float? SecondsLeft { get; private set; }

    /// <param name="share">0 when it is fully held, 1 when it is fully lost; at either end there is nothing to show.</param>
    /// <param name="left">Seconds until it changes hands, whichever side takes it.</param>
    public void DrawSlider(float share, float left)
    {
        slider.Active = share is > 0 and < 1;
        SecondsLeft = slider.Active ? left : null;
        if (!slider.Active)
            return;
        fill.Node.LocalScale = new Vector3(BarWidth * (1 - share), BarHeight, 1);
        fill.Node.LocalPosition = new Vector3(-BarWidth * share / 2, 0, 0);
        seconds.SetNumber(left, "0.0");
    }

    public void ShowRange(float radius) => circle.SetRange(radius, GrowSeconds);

    protected override void OnStep()
    {
        var color = isOn ? Held : offColor;
        var blink = Maths.PingPong(Clock.RealTimeWithin(2 * BlinkSeconds), BlinkSeconds) / BlinkSeconds;
        if (IsContested || (beckons && !isOn))
            color = Color.Lerp(color, isOn ? Lost : Held, blink);
        flag.Color = color;
        circle.Color = color.WithAlpha(0.7f);
    }
}
