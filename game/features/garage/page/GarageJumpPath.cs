using Tideward.Battles.Weapons;

namespace Tideward.Features.Garage;

/// <summary>
/// Carries something along while a pilot leaps: three legs of a way, each in step with a motion of hers. A leg without points lasts
/// as long as the motion.
/// </summary>
public sealed class GarageJumpPath : Component
{
    private const int BeforeSeat = 1;

    private static readonly string[] Motions = ["jiku1", "jiku2", "jiku3"];

    /// <summary>Of one leg that has points.</summary>
    public float legSeconds = 0.4f;

    /// <summary>The legs. The children of each are the points that it passes.</summary>
    [Part] private Node path = null!;

    private Routine? running;

    /// <param name="pilot">Whose motions are played; those that she lacks are skipped.</param>
    /// <param name="follower">Keeps its distance to the way.</param>
    /// <param name="sortingOrderEvent">Runs after the second leg, when she is in front of her seat.</param>
    /// <param name="complete">Runs at the end, unless another start comes first.</param>
    public Routine StartTween(UnitEquip? pilot, Node follower, Action? sortingOrderEvent = null, Action? complete = null)
    {
        running?.Stop();
        return running = Run(Follow(pilot, follower, sortingOrderEvent, complete));
    }

    private IEnumerator<Wait> Follow(UnitEquip? pilot, Node follower, Action? sortingOrderEvent, Action? complete)
    {
        foreach (var (index, motion) in Motions.Index())
        {
            var leg = path.Children[index];
            pilot?.PlayAnimation(motion, loop: false, restart: true);
            if (leg.Children.Count == 0)
                yield return Wait.RealSeconds(pilot?.GetAnimationLength(motion) ?? 0);
            else
                yield return Wait.For(Pass(leg, follower));
            if (index == BeforeSeat)
                sortingOrderEvent?.Invoke();
        }

        complete?.Invoke();
    }

    private IEnumerator<Wait> Pass(Node leg, Node follower)
    {
        var distance = follower.Position - leg.Position;
        foreach (var point in leg.Children)
        {
            var seconds = legSeconds / leg.Children.Count;
            follower.MoveTo(point.Position + distance, seconds).Eased(Ease.Linear).InRealTime();
            yield return Wait.RealSeconds(seconds);
        }
    }
}
