namespace Tideward.Battles.Hud;

/// <summary>
/// A player who uses the keys needs no stick, and the discs only to read them. They make room for the fight until a touch brings
/// them back.
/// </summary>
public sealed class SlimControls : Component
{
    private const float SlimScale = 0.7f;
    private const float Seconds = 0.2f;

    private static readonly Key[] Keys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.U, Key.I, Key.O];

    /// <summary>Kept from one battle to the next, for a player who uses the keys.</summary>
    private static bool isSlim;

    /// <summary>The skill discs, which shrink towards the lower right corner.</summary>
    public Box[] discs = [];

    [Part] private Group joyStickCtrl = null!;
    [Part("joyStickCtrl")] private JoyFollowCtrl stick = null!;

    private Vector2[] places = [];
    private float slimness;

    static SlimControls() => World.Resetting += () => isSlim = false;

    protected override void OnCreate() => places = [.. discs.Select(disc => disc.At)];

    protected override void OnStep()
    {
        if (Input.PointerWentDown && IsTouched())
            isSlim = false;
        else if (!Input.PointerHeld && Array.Exists(Keys, Input.IsHeld))
            isSlim = true;

        // Until the player's first step it shows the keys to walk with, and a hint has something to point at.
        var wanted = isSlim && stick.firstMoveTime >= 0 ? 1 : 0;
        if (slimness == wanted)
            return;
        slimness = Maths.MoveTowards(slimness, wanted, Clock.RealDelta / Seconds);
        joyStickCtrl.Alpha = 1 - slimness;
        var scale = Maths.Lerp(1, SlimScale, slimness);
        for (var i = 0; i < discs.Length; i++)
        {
            // A box swells about its middle, and is placed by its corner.
            var half = new Vector2(-discs[i].Width, discs[i].Height) / 2;
            discs[i].Swell = scale;
            discs[i].At = (places[i] + half) * scale - half;
        }
    }

    private bool IsTouched() =>
        joyStickCtrl.Node.Get<Box>()!.ScreenRect.Contains(Input.Pointer)
        || Array.Exists(discs, static disc => disc.ScreenRect.Contains(Input.Pointer));
}
