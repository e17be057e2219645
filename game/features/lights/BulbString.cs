namespace Tideward.Features.Lights;

/// <summary>A string of bulbs from one house to the other, which sways. In the middle it leaves room for the great prize.</summary>
public sealed class BulbString : Component
{
    public const int Bulbs = 12;

    /// <summary>From the wall to the first bulb, and from the last to the middle, where the lantern hangs.</summary>
    private const float FirstBulb = 30, Lantern = 112;

    private const float Sway = 3, SwaySeconds = 5;

    private static readonly string[] Colours = ["bulb_0", "bulb_1", "bulb_2", "bulb_3"];

    [Part(".")] private SignalRope rope = null!;
    [Part(".")] private Box box = null!;
    [Part] private Image bulb = null!;

    private readonly List<Image> bulbs = [];
    private float sag;
    private int row;

    /// <summary>Lights so many bulbs, from the left.</summary>
    public void Show(int lit)
    {
        foreach (var (place, each) in bulbs.Index())
            each.Sprite = Game.Load<Sprite>(place < lit ? Colours[(place + row) % Colours.Length] : "bulb_off");
    }

    protected override void OnCreate()
    {
        (sag, row) = (rope.sag, Node.SiblingIndex);
        for (var place = 0; place < Bulbs; place++)
            bulbs.Add(UGUITools.CloneUIGameObject(bulb, Node));
    }

    protected override void OnStep()
    {
        rope.sag = sag + Sway * MathF.Sin(Clock.RealTimeWithin(SwaySeconds) * MathF.Tau / SwaySeconds + row);
        rope.MarkDirty();
        var width = box.Rect.Width;
        var spacing = (width / 2 - FirstBulb - Lantern) / (Bulbs / 2 - 1);
        for (var place = 0; place < Bulbs; place++)
        {
            var x = place < Bulbs / 2 ? FirstBulb + place * spacing : width - FirstBulb - (Bulbs - 1 - place) * spacing;
            bulbs[place].Box.At = new Vector2(x, -rope.SagAtShare(x / width));
        }
    }
}
