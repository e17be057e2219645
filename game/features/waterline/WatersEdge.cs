namespace Tideward.Features.Waterline;

/// <summary>Who or what stands round the water in rings. One after the other leans in to see it.</summary>
public sealed class WatersEdge : Component
{
    private const int Coats = 5, Steps = 360;
    private const float DrawnHeight = 30;
    private const float RingGapX = 27, RingGapY = 16, RingTurn = 0.13f;
    private const float LeanSeconds = 1.6f;

    /// <summary>The picture of each, by the side that it turns to us and by its coat.</summary>
    public string figure = "villager_{0}_{1}";

    /// <summary>How many there are in each ring, from the innermost.</summary>
    public int[] rings = [];

    /// <summary>The half axes of the innermost ring.</summary>
    public float wide, high;

    /// <summary>How tall they are at the far side, and how much taller with each unit towards the near one.</summary>
    public float far = 22, growth = 0.055f;

    /// <summary>The figures in front stand back so far that the water can be seen over them.</summary>
    public float room = 17;

    /// <summary>In degrees.</summary>
    public float lean = 13;

    [Part] private Image one = null!;

    private readonly List<(Image Copy, float Angle, int Ring)> all = [];
    private float scale = 1;

    /// <summary>The water has grown or shrunk.</summary>
    public float Scale
    {
        set
        {
            scale = value;
            Place();
        }
    }

    protected override void OnCreate()
    {
        var places = rings.Index().SelectMany(ring => Angles(ring.Item).Select(angle => (Ring: ring.Index, Angle: angle)));
        foreach (var (number, (ring, angle)) in places.OrderByDescending(place => PlaceOf(place.Angle, place.Ring).Y).Index())
        {
            var copy = UGUITools.CloneUIGameObject(one, Node);
            copy.Sprite = Game.Load<Sprite>(string.Format(figure, MathF.Sin(angle) < 0 ? "back" : "front", number * 7 % Coats));
            all.Add((copy, angle, ring));
        }

        Place();
    }

    protected override void OnStep()
    {
        var turns = Clock.RealTimeWithin(LeanSeconds * all.Count) / LeanSeconds;
        var (curious, share) = ((int)turns * 37 % all.Count, turns % 1);
        foreach (var (number, (copy, angle, _)) in all.Index())
        {
            var leans = number == curious ? MathF.Sin(share * MathF.PI) * lean * MathF.Cos(angle) : 0;
            copy.Node.LocalAngles = new Vector3(0, 0, leans);
        }
    }

    private void Place()
    {
        foreach (var (copy, angle, ring) in all)
        {
            var place = PlaceOf(angle, ring);
            copy.Box.At = place;
            copy.Node.LocalScale = new Vector3((far + growth * (high * scale - place.Y)) / DrawnHeight);
        }
    }

    private Vector2 PlaceOf(float angle, int ring)
    {
        var (x, y) = (MathF.Cos(angle), MathF.Sin(angle));
        return new(x * (wide * scale + RingGapX * ring), y * (high * scale + RingGapY * ring) + MathF.Min(0, y) * room);
    }

    /// <summary>At equal distances along the edge.</summary>
    private IEnumerable<float> Angles(int count)
    {
        var (length, before) = (0f, new Vector2(wide, 0));
        var reached = new float[Steps + 1];
        for (var step = 1; step <= Steps; step++)
        {
            var angle = step * MathF.Tau / Steps;
            var at = new Vector2(MathF.Cos(angle) * wide, MathF.Sin(angle) * high);
            reached[step] = length += Vector2.Distance(before, at);
            before = at;
        }

        for (var place = 0; place < count; place++)
            yield return Array.FindIndex(reached, way => way >= length * place / count) * MathF.Tau / Steps + RingTurn;
    }
}
