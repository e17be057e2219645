namespace Tideward.Core;

/// <summary>The first gamepad. Sticks run from -1 to 1 with y up; "down" and "up" hold for the one frame of the change.</summary>
public static class GamepadControl
{
    /// <summary>The button that does the same in a battle. The stick needs no letters around it.</summary>
    private static readonly (string Key, string Button)[] Buttons =
    [
        ("J", "A"), ("K", "R1"), ("U", "X"), ("I", "Y"), ("O", "B"), ("U I O", "X Y B"), ("H", "L1"), ("R", "L2"), ("Q", "R2"),
        ("1", "←"), ("2", "↑"), ("3", "→"), ("1 2 3", "← ↑ →"), ("4", "RS"), ("DRAG", "RS"), ("P", "↓"), ("Esc", "B"),
        ("WASD", "LS"), ("W", ""), ("A", ""), ("S", ""), ("D", ""),
    ];

    /// <summary>What stands on the gamepad in place of a key's letter.</summary>
    public static string NameOf(string key) =>
        Array.Find(Buttons, each => each.Key == key) is { Key: not null } found ? found.Button : key;

    public static Vector2 GetleftAxis() => Input.LeftStick;

    public static Vector2 GetrihtAxis() => Input.RightStick;

    public static int GetHAT_X() => Input.Axis(Key.PadLeft, Key.PadRight);

    /// <summary>Unlike the sticks, the hat counts downward.</summary>
    public static int GetHAT_Y() => Input.Axis(Key.PadUp, Key.PadDown);

    public static bool GetAdown() => Input.WentDown(Key.PadA);
    public static bool GetBdown() => Input.WentDown(Key.PadB);
    public static bool GetXdown() => Input.WentDown(Key.PadX);
    public static bool GetYdown() => Input.WentDown(Key.PadY);
    public static bool GetL1down() => Input.WentDown(Key.PadL1);
    public static bool GetL2down() => Input.WentDown(Key.PadL2);
    public static bool GetR1down() => Input.WentDown(Key.PadR1);
    public static bool GetR2down() => Input.WentDown(Key.PadR2);

    public static bool GetAup() => Input.WentUp(Key.PadA);
    public static bool GetBup() => Input.WentUp(Key.PadB);
    public static bool GetXup() => Input.WentUp(Key.PadX);
    public static bool GetYup() => Input.WentUp(Key.PadY);
    public static bool GetL1up() => Input.WentUp(Key.PadL1);
    public static bool GetL2up() => Input.WentUp(Key.PadL2);
    public static bool GetR1up() => Input.WentUp(Key.PadR1);
    public static bool GetR2up() => Input.WentUp(Key.PadR2);
}
