namespace Tideward.Core;

/// <summary>The first gamepad. Sticks run from -1 to 1 with y up; "down" and "up" hold for the one frame of the change.</summary>
public static class GamepadControl
{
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
