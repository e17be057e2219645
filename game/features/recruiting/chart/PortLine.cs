namespace Tideward.Features.Recruiting;

/// <summary>Leads from the pilot pinned to a port to the flag with her picture.</summary>
public sealed class PortLine : Element
{
    private static readonly Vector2 PinOffset = new(92, 56), Bend = new(40, 44), Head = new(32, 50);

    [Part] private Box pin = null!;
    [Part("pin")] private Image face = null!;
    [Part] private UILine[] strokes = [];

    public Sprite? Pilot
    {
        set => face.Sprite = value;
    }

    public void Reach(Vector2 port, Box flag)
    {
        pin.At = port + PinOffset;
        var start = pin.At + Head;
        var corner = start + Bend;
        var end = new Vector2(Box.ScreenToLocal(flag.ScreenRect.Min).X, corner.Y);

        // A dark stroke below a bright one, each of two pieces.
        for (var i = 0; i < strokes.Length; i++)
            (strokes[i].Source, strokes[i].Target) = i % 2 == 0 ? (start, corner) : (corner, end);
    }
}
