/*
 * Play runs as a routine: it flies the ball from the source's box to the target's in real time,
 * then hides it and punches the target's scale.
 */
namespace Tideward.Features.Garage;

/// <summary>A ball of light carries the strength of one piece to another.</summary>
public sealed class GarageLevelup : Component
{
    private const float FlightSeconds = 0.45f, SwellSeconds = 0.3f;

    private static readonly Vector3 Swell = new(0.15f);

    [Part] private Node ballAsset = null!, targetAsset = null!;
    [Part("ballAsset")] private Box ball = null!;
    [Part("sourceAsset")] private Box sourceRect = null!;
    [Part("targetAsset")] private Box targetRect = null!;

    public IEnumerator<Wait> Play()
    {
        ballAsset.Active = true;
        // The last flight left the ball at the target, so each run puts it back first.
        ball.At = sourceRect.At;
        ball.MoveTo(targetRect.At, FlightSeconds).Eased(Ease.InQuad).InRealTime();
        yield return Wait.RealSeconds(FlightSeconds);
        ballAsset.Active = false;
        targetAsset.PunchScale(Swell, SwellSeconds).InRealTime();
    }
}
