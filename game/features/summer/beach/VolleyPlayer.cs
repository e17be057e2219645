/*
 * Plays one strike of the player: Stand, Leap, Hang, Strike, Land, in that order. Pose picks the
 * picture and Place sets height, turn and shadow. The leap and the landing drive Place through
 * tweens, the hang through OnStep while isHanging is set.
 */
namespace Tideward.Features.Summer;

/// <summary>Our player. She stands, leaps, hangs in the air for as long as it takes, and strikes.</summary>
public sealed class VolleyPlayer : Component
{
    private const float CrouchSeconds = 0.12f, LeapSeconds = 0.34f, LandSeconds = 0.26f;
    private const float LeapHeight = 70, LeapTurn = -17, CrouchDepth = 16;
    private const float HangSway = 5, HangRate = 5;

    [Part] private Box body = null!;
    [Part] private Node standing = null!, leaping = null!, striking = null!, wind = null!;
    [Part] private Graphic shadow = null!, dust = null!;

    private bool isHanging;
    private float time;

    public void Stand()
    {
        isHanging = false;
        Pose(standing);
        Place(0, 0);
        dust.Alpha = 0;
    }

    public IEnumerator<Wait> Leap()
    {
        yield return Wait.For(Move(CrouchSeconds, share => Place(-CrouchDepth * share, 0), Ease.OutQuad));
        Pose(leaping);
        dust.Alpha = 1;
        dust.FadeTo(0, LeapSeconds * 2);
        yield return Wait.For(Move(
            LeapSeconds, share => Place(float.Lerp(-CrouchDepth, LeapHeight, share), LeapTurn * share), Ease.OutCubic));
    }

    /// <summary>
    /// With time at 0 the sway is 0 too, so the hang starts exactly where Leap ended.
    /// </summary>
    public void Hang() => (isHanging, time) = (true, 0);

    public void Strike()
    {
        // Must happen before Land, or OnStep would go on placing the body against the landing's
        // tween.
        isHanging = false;
        Pose(striking);
    }

    /// <summary>
    /// Starts from the full leap height and turn, so it belongs after a leap; Stand then restores
    /// the pose and clears the dust, which is why the new puff comes after it.
    /// </summary>
    public IEnumerator<Wait> Land()
    {
        yield return Wait.For(Move(LandSeconds, share => Place(LeapHeight * (1 - share), LeapTurn * (1 - share)), Ease.InQuad));
        Stand();
        dust.Alpha = 1;
        dust.FadeTo(0, LeapSeconds);
    }

    protected override void OnStep()
    {
        if (!isHanging)
            return;
        time += Clock.Delta;
        Place(LeapHeight + HangSway * MathF.Sin(time * HangRate), LeapTurn);
    }

    private static IEnumerator<Wait> Move(float seconds, Action<float> place, Ease ease)
    {
        var tween = Tween.To(0, 1, seconds, place).Eased(ease);
        yield return Wait.Until(() => tween.IsComplete);
    }

    private void Pose(Node pose)
    {
        standing.Active = pose == standing;
        leaping.Active = pose == leaping;
        striking.Active = pose == striking;
        wind.Active = pose != standing;
    }

    private void Place(float height, float turn)
    {
        body.At = body.At with { Y = height };
        body.Node.LocalAngles = new(0, 0, turn);
        // Height 0 gives 1, 35 gives 0.75 and 70 gives 0.5. The crouch goes below 0 and is
        // clamped, so the shadow stays at 1.
        shadow.Alpha = 1 - MathF.Max(0, height) / LeapHeight / 2;
    }
}
