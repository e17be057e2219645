namespace Tideward.Battles.Weapons;

/// <summary>
/// A pilot outside her mecha: she stands on the floor in front of it, and leaps into her seat. She stands on the mecha's root,
/// and has a picture of her own, since the one in the seat ends behind the chest plate.
/// </summary>
public sealed class PliotOffester : Component
{
    /// <summary>How much larger than its drawing the pilot is, to have the same head as in her seat.</summary>
    private const float Size = 1.3f;

    private const float LeapHeight = 2.6f;

    /// <summary>The distance from the seat down to the pilot's feet.</summary>
    private const float SeatDepth = 1.6f;

    private const int InFront = 10;

    /// <summary>Where the pilot waits, from the middle of the mecha's feet.</summary>
    private static readonly Vector3 Floor = new(3.5f, -0.35f, 0);

    private SpriteDrawer figure = null!;

    public Sprite? Picture
    {
        set => figure.Sprite = value;
    }

    /// <summary>The place of the seat, from the mecha's root.</summary>
    public Vector3 Seat { get; set; }

    /// <summary>1 while the pilot waits in front of the mecha, 0 once she sits. A leap runs through the values between.</summary>
    public float Scale
    {
        get;
        set
        {
            field = value;
            figure.Node.Active = value > 0;
            var arc = 4 * value * (1 - value) * LeapHeight;
            figure.Node.LocalPosition = Vector3.Lerp(Seat - new Vector3(0, SeatDepth, 0), Floor, value) + new Vector3(0, arc, 0);
        }
    }

    /// <summary>Bends the pilot's knees before the leap: 0 is upright.</summary>
    public void Crouch(float depth) => figure.Node.LocalScale = new Vector3(Size * (1 + depth * 0.4f), Size * (1 - depth), Size);

    protected override void OnCreate()
    {
        figure = new Node("Waiting", Node).Add(new SpriteDrawer { Order = InFront });
        figure.Node.Active = false;
        Crouch(0);
    }
}
