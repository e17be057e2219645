/*
 * Flies the ball from the hand up to the sky, then either onto an opponent or into the net. Toss,
 * Smash and Fail hand their paths to Fly, which tweens position and scale, while OnStep turns the
 * ball by the shared spin. The public references must be set before these run, and Rest puts the
 * ball back.
 */
namespace Tideward.Features.Summer;

/// <summary>The ball. Between two touches it stands before the sun, as large as the moment is.</summary>
public sealed class VolleyBall : Component
{
    private const float TossSeconds = 0.5f, SmashSeconds = 0.2f, BounceSeconds = 0.55f, ShakeSeconds = 0.25f, Shake = 9;
    private const float SmallScale = 0.3f, SpinRate = 50, FastSpin = 900;

    [Part(".")] private Box ball = null!;
    [Part(".")] private Node node = null!;

    /// <summary>Where it comes from, where it stands, and where a weak strike ends.</summary>
    public Box? hand, sky, net;

    public Graphic? burst;
    public Box? scene;

    private float spin;

    public void Rest()
    {
        ball.At = hand!.At;
        node.LocalScale = new Vector3(SmallScale);
        spin = 0;
        burst!.Alpha = 0;
    }

    /// <summary>
    /// Not an iterator itself, so the spin changes on the call; in Smash and Fail it changes only
    /// once the routine is first advanced.
    /// </summary>
    public IEnumerator<Wait> Toss()
    {
        spin = SpinRate;
        return Fly(hand!.At, sky!.At, SmallScale, 1, TossSeconds, arc: 60, Ease.OutCubic);
    }

    public IEnumerator<Wait> Smash(VolleyOpponent opponent)
    {
        spin = FastSpin;
        var target = opponent.Node.Get<Box>()!.At + new Vector2(0, 150);
        yield return Wait.For(Fly(ball.At, target, 1, SmallScale, SmashSeconds, arc: 0, Ease.InQuad));
        burst!.Box.At = target;
        burst.Alpha = 1;
        burst.FadeTo(0, BounceSeconds);
        // Runs beside the rebound without being waited for. The offset shrinks with what is left,
        // at 0.5 to at most 4.5 per axis, and ends at zero, which is where the scene comes to
        // rest.
        Tween.To(1, 0, ShakeSeconds, left => scene!.At = new Vector2(Whim.Range(-Shake, Shake), Whim.Range(-Shake, Shake)) * left).On(this);
        yield return Wait.For(Fly(target, target + new Vector2(260, 120), SmallScale, SmallScale, BounceSeconds, arc: 160, Ease.OutQuad));
    }

    public IEnumerator<Wait> Fail()
    {
        spin = SpinRate * 4;
        yield return Wait.For(Fly(ball.At, net!.At, 1, SmallScale, TossSeconds, arc: 30, Ease.InQuad));
        yield return Wait.For(Fly(net.At, net.At + new Vector2(-90, -150), SmallScale, SmallScale, BounceSeconds, arc: 20, Ease.OutBounce));
    }

    protected override void OnStep() => node.Rotate(new Vector3(0, 0, -spin * Clock.Delta));

    private IEnumerator<Wait> Fly(Vector2 from, Vector2 to, float scaleFrom, float scaleTo, float seconds, float arc, Ease ease)
    {
        var tween = Tween.To(0, 1, seconds, share =>
        {
            // The sine is 0 at both ends, so the arc never shifts them; Toss gets its full extra
            // 60 at share 0.5.
            ball.At = Vector2.Lerp(from, to, share) + new Vector2(0, arc * MathF.Sin(share * MathF.PI));
            node.LocalScale = new Vector3(float.Lerp(scaleFrom, scaleTo, share));
        }).Eased(ease).On(this);
        yield return Wait.Until(() => tween.IsComplete);
    }
}
