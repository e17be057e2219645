namespace Tideward.Battles.Hud;

/// <summary>
/// A player who uses the keys needs no stick, and the discs only to read them. They shrink until a touch brings them back, or the
/// pointer comes near. Each stays where it is, and takes presses in its full size, so that a click meets the disc that it was aimed
/// at.
/// </summary>
public sealed class SlimControls : Component
{
    private const float SlimScale = 0.7f;
    private const float Seconds = 0.2f;

    /// <summary>How near the pointer comes to a disc before they grow, in units of the screen.</summary>
    private const float Nearness = 60;

    private static readonly Key[] Keys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.U, Key.I, Key.O];

    /// <summary>Kept from one battle to the next, for a player who uses the keys.</summary>
    private static bool isSlim;

    public Box[] discs = [];

    [Part] private Group joyStickCtrl = null!;
    [Part("joyStickCtrl")] private JoyFollowCtrl stick = null!;

    private float slimness;

    static SlimControls() => World.Resetting += () => isSlim = false;

    protected override void OnStep()
    {
        if (Input.PointerWentDown && (IsNear(joyStickCtrl.Node.Get<Box>()!, 0) || IsNearDisc(0)))
            isSlim = false;
        else if (!Input.PointerHeld && Array.Exists(Keys, Input.IsHeld))
            isSlim = true;

        // Until the player's first step it shows the keys to walk with, and a hint has something to point at.
        var isUnused = isSlim && stick.firstMoveTime >= 0;
        var change = Clock.RealDelta / Seconds;
        joyStickCtrl.Alpha = Maths.MoveTowards(joyStickCtrl.Alpha, isUnused ? 0 : 1, change);
        if (Input.PointerHeld)
            return;
        slimness = Maths.MoveTowards(slimness, isUnused && !IsNearDisc(Nearness) ? 1 : 0, change);
        foreach (var disc in discs)
            disc.Swell = Maths.Lerp(1, SlimScale, slimness);
    }

    private bool IsNearDisc(float distance)
    {
        foreach (var disc in discs)
        {
            if (disc.Node.ActiveInTree && IsNear(disc, distance))
                return true;
        }

        return false;
    }

    private static bool IsNear(Box box, float distance)
    {
        var (point, area) = (Input.Pointer, box.ScreenRect);
        return Vector2.Distance(point, Vector2.Clamp(point, area.Min, area.Max)) <= distance * box.Canvas!.PixelsPerUnit;
    }
}
