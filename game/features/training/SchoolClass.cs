namespace Tideward.Features.Training;

/// <summary>Thirty-one pupils and somebody else, in front of the board. They look at whatever comes out of the box.</summary>
public sealed class SchoolClass : Component
{
    private const int Crab = 17;
    private const float LookSeconds = 0.35f, Lean = 7;
    private const float JumpSeconds = 0.9f, JumpHeight = 150, JumpStagger = 0.03f;
    private const float BlinkEvery = 4, BlinkSeconds = 0.14f;

    /// <summary>The rows from the back: how many, how high above the edge, how large, and where the first one sits.</summary>
    private static readonly (int Count, float Y, float Size, float First, float Spacing)[] Rows =
        [(10, 92, 0.6f, 100, 104), (11, 60, 0.74f, 52, 111), (11, 18, 0.92f, 10, 111)];

    [Part] private Image pupil = null!;

    private readonly List<Image> all = [];
    private Sprite? hat, crab;

    /// <summary>All heads turn towards the box.</summary>
    public void Look()
    {
        foreach (var each in all)
        {
            var way = each.Box.AnchorMin.X < 0.5f ? -1 : 1;
            Tween.To(0, 1, LookSeconds, done => each.Node.LocalAngles = new Vector3(0, 0, way * Lean * MathF.Sin(done * MathF.PI)))
                .On(each).InRealTime();
        }
    }

    /// <summary>All hats fly.</summary>
    public void Cheer()
    {
        foreach (var (place, each) in all.Index())
        {
            var ground = each.Box.At.Y;
            Tween.To(0, 1, JumpSeconds, done => each.Box.At = each.Box.At with { Y = ground + JumpHeight * MathF.Sin(done * MathF.PI) })
                .After(place * JumpStagger).On(each).InRealTime();
        }
    }

    protected override void OnCreate()
    {
        (hat, crab) = (Game.Load<Sprite>("school_hat"), Game.Load<Sprite>("school_hat_crab"));
        const float width = 1136;
        foreach (var (count, y, size, first, spacing) in Rows)
        {
            for (var place = 0; place < count; place++)
            {
                var each = UGUITools.CloneUIGameObject(pupil, Node);
                var share = (first + place * spacing) / width;
                (each.Box.AnchorMin, each.Box.AnchorMax) = (new Vector2(share, 0), new Vector2(share, 0));
                each.Box.At = new Vector2(0, y);
                each.Node.LocalScale = Vector3.One * size;
                each.Sprite = all.Count == Crab ? crab : hat;
                all.Add(each);
            }
        }
    }

    /// <summary>Nobody has noticed the thirty-second yet, except when it blinks.</summary>
    protected override void OnStep() =>
        all[Crab].Sprite = Clock.RealTimeWithin(BlinkEvery) < BlinkSeconds ? hat : crab;
}
