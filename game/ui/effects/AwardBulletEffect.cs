/*
 * Plays a reward's flight on the interface's popup root, in unscaled time. Create turns both boxes
 * into this element's own space, places the burst and starts Fly, which runs the rest: a start
 * flash, the curved flight, then the burst and the action on arrival. The element destroys itself
 * at the end, so callers need not clean up.
 */
namespace Tideward.UI;

/// <summary>A star that flies from where something was gained to where it is kept, and bursts there. Its trail stays for as long.</summary>
public sealed class AwardBulletEffect : Element
{
    private const int LaunchSound = 100270000;
    private const float StartSeconds = 0.15f;
    private const float FlightSeconds = 0.4f;
    private const float BurstSeconds = 1;

    /// <summary>The most that the flight bends, as a share of its length.</summary>
    private const float Bend = 0.25f;

    /// <summary>The share of the flight that its trail covers.</summary>
    private const float TrailLength = 0.55f;

    [Part] private Box startEffect = null!, endEffect = null!;
    [Part] private Group tailEffect = null!;
    [Part("tailEffect/star")] private Box star = null!;
    [Part("tailEffect/trail")] private AwardTrail trail = null!;

    /// <param name="mode">The burst: 0 over the target, 1 inside it, any other none.</param>
    public static AwardBulletEffect Create(
        Box start, Box end, Action? action = null, int mode = 0, bool lockInput = false,
        Vector2 startOffest = default, Vector2 endOffest = default)
    {
        var effect = Game.Load<Template>("AwardBulletEffect")!.Spawn<AwardBulletEffect>(OLUIRoot.Create().popupRoot);
        var from = effect.AreaOf(start).Center + startOffest;
        var to = effect.AreaOf(end).Center + endOffest;
        effect.endEffect.At = to;
        effect.endEffect.Size = effect.AreaOf(end).Size;
        if (mode == 1)
        {
            // The burst now belongs to the target's node and fills it, so the position and size
            // set above no longer count.
            effect.endEffect.Node.SetParent(end.Node, keepWorld: false);
            effect.endEffect.Dock = Dock.Fill;
        }

        InterfaceSound.Play(LaunchSound);
        effect.Run(effect.Fly(from, to, action, bursts: mode is 0 or 1, lockInput));
        return effect;
    }

    /// <summary>
    /// In mode 1 the burst hangs under the target and would outlive this element if it were not
    /// destroyed here.
    /// </summary>
    protected override void OnDestroy() => endEffect.Node.Destroy();

    private Rect AreaOf(Box target) =>
        Rect.Between(Box.ScreenToLocal(target.ScreenRect.Min), Box.ScreenToLocal(target.ScreenRect.Max));

    private IEnumerator<Wait> Fly(Vector2 from, Vector2 to, Action? action, bool bursts, bool lockInput)
    {
        // The lock spans the flash, the flight and the action, and ends before the wait for the
        // burst.
        using (lockInput ? OLUIRoot.LockInput() : null)
        {
            startEffect.At = from;
            startEffect.Node.Active = true;
            yield return Wait.RealSeconds(StartSeconds);

            // At right angles to the flight and in proportion to it: from (0, 0) to (100, 0) it is
            // at most 25 up or down, reached halfway.
            var bend = new Vector2(from.Y - to.Y, to.X - from.X) * Whim.Range(-Bend, Bend);
            for (var p = 0f; p < 1; p += Clock.RealDelta / FlightSeconds)
            {
                MoveTo(p);
                tailEffect.Node.Active = true;
                yield return Wait.Frame;
            }

            // The loop ends before it draws a share of 1, so the last step is made here.
            MoveTo(1);
            star.Node.Active = false;
            tailEffect.FadeTo(0, BurstSeconds).InRealTime();

            void MoveTo(float share)
            {
                star.At = PlaceAt(share);
                trail.Lay(PlaceAt, MathF.Max(0, share - TrailLength), share);
            }

            Vector2 PlaceAt(float share) => Vector2.Lerp(from, to, share) + bend * MathF.Sin(share * MathF.PI);

            endEffect.Node.Active = bursts;
            Log.Guard(action);
        }

        yield return Wait.RealSeconds(BurstSeconds);
        Node.Destroy();
    }
}
