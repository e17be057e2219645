namespace Tideward.Map;

/// <summary>
/// While a panel tells of something on the map, that alone is clear to see: the rest is blurred, and tinted by whose it is.
/// </summary>
public sealed class TouchedFocus : Component
{
    /// <summary>In shares of the window a second.</summary>
    private const float GlideSpeed = 2;

    private static readonly Color Theirs = Color.FromHex(0xFFC8C8), Ours = Color.FromHex(0xC8C8FF);

    private Node? thing;
    private bool wasInSight;

    [Part(".")] private MapFocus spot = null!;

    /// <summary>Whether the thing was in the picture and is no longer.</summary>
    public bool HasLostSight { get; private set; }

    /// <summary>The clear spot jumps to the first thing, and glides from one to the next.</summary>
    public void Turn(Node to, bool isFoe)
    {
        var isFirst = !Node.Active;
        (thing, wasInSight, HasLostSight) = (to, false, false);
        Node.Active = true;
        spot.Color = isFoe ? Theirs : Ours;
        Follow(isFirst ? float.PositiveInfinity : 0);
    }

    protected override void OnEnable() => OLUIRoot.Instance?.normalBlurEx += 1;

    protected override void OnDisable() => OLUIRoot.Instance?.normalBlurEx -= 1;

    protected override void OnStep() => Follow(GlideSpeed * Clock.RealDelta);

    private void Follow(float step)
    {
        if (!thing.IsAlive() || NavController.instance?.navCameraController is not { } view)
            return;
        var place = view.Lens.WorldToScreen(MapPin.MiddleOf(thing)).XY() / Screen.Size;
        var isInSight = new Rect(0, 0, 1, 1).Contains(place);
        HasLostSight = wasInSight && !isInSight;
        wasInSight |= isInSight;
        var way = place - spot.alphaCenter;
        spot.alphaCenter += way.Length() <= step ? way : way.Normalized() * step;
    }
}
