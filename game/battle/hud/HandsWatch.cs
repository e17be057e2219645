namespace Tideward.Battles.Hud;

/// <summary>
/// Notices that somebody has called the player away from a fight that she can't simply fight again. Her window is still in front, so
/// only what her pilot suffers without an answer tells it from a rest behind cover.
/// </summary>
internal sealed class HandsWatch
{
    /// <summary>In the fight's own time.</summary>
    private const float SecondsWithoutTouch = 10;

    /// <summary>The share of the hull at the last touch that the steered pilot may lose.</summary>
    private const float Bearable = 0.5f;

    private Moment touched = Moment.Now;
    private Vector2 pointer;
    private PlayerUnit? steered;
    private int hull;

    public bool AreGone => touched.SecondsAgo >= SecondsWithoutTouch && steered is not null && steered.HPData.HP <= hull * (1 - Bearable)
        && !Battle.instance.sortie.IsRepeatable;

    /// <param name="areNeeded">Whether the fight takes her orders now, and waits for them. Any other time counts as a touch.</param>
    public void Step(bool areNeeded)
    {
        if (areNeeded && !IsTouched)
            return;
        (touched, pointer, steered) = (Moment.Now, Input.Pointer, Battle.CurrentPlayer);
        hull = steered?.HPData.HP ?? 0;
    }

    /// <summary>Neither a mouse that is nudged on the desk nor a stick that drifts is a hand.</summary>
    private bool IsTouched => Input.IsAnythingHeld || Vector2.Distance(Input.Pointer, pointer) > Pointer.Slack
        || MathF.Max(Input.LeftStick.Length(), Input.RightStick.Length()) > KeyControl.StickDeadZone;
}
