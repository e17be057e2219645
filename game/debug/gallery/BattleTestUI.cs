/*
 * Moves and turns a mark in fixed steps from its buttons, and writes position and angle to a label
 * on every step so that they can be read off. Position lives in the box itself, while the angle is
 * kept in a field and copied to the node.
 */
namespace Tideward.Debugging;

/// <summary>A mark that buttons move and turn in small steps, to find the place of something by hand.</summary>
public sealed class BattleTestUI : Component
{
    private const int PlaceText = 10011468, AngleText = 10011469;
    private const float Way = 2;

    [Part] private Box tagTrans = null!;
    [Part] private Label txt = null!;
    [Part] private Button btnA1 = null!, btnA2 = null!, btnX1 = null!, btnX2 = null!, btnY1 = null!, btnY2 = null!;

    private float angle;

    public string Place => $"{DataTools.GetLanguageString(PlaceText)}{tagTrans.At.X},{tagTrans.At.Y}"
        + $"{DataTools.GetLanguageString(AngleText)}{angle:0.0}";

    protected override void OnCreate()
    {
        btnA1.OnClick = _ => Turn(Way);
        btnA2.OnClick = _ => Turn(-Way);
        btnX1.OnClick = _ => Move(Way, 0);
        btnX2.OnClick = _ => Move(-Way, 0);
        btnY1.OnClick = _ => Move(0, Way);
        btnY2.OnClick = _ => Move(0, -Way);
    }

    protected override void OnStep() => txt.Text = Place;

    private void Move(float x, float y) => tagTrans.At += new Vector2(x, y);

    private void Turn(float degrees)
    {
        // Adding 360 before the remainder keeps the angle from 0 up to 360: from 0, a turn of -2
        // gives 358.
        angle = (angle + degrees + 360) % 360;
        tagTrans.Node.LocalAngles = new(0, 0, angle);
    }
}
