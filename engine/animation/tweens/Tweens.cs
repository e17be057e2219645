/*
 * Each Tween adds itself here when it is made, and the hook on the Animation phase advances those
 * still playing. Stopping or completing a tween only clears its IsPlaying; the entry stays listed
 * until the sweep that ends a pass, so indexes hold while callbacks run.
 */
namespace Tideward.Engine.Animation;

/// <summary>All running tweens: advances them once a frame and finds them by their target.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    static Tweens()
    {
        World.Hook(FramePhase.Animation, Advance);
        World.Resetting += () => Running.ForEach(tween => tween.Abandon());
    }

    public static bool IsTweening(object target)
    {
        foreach (var tween in Running)
        {
            if (tween.IsPlaying && tween.Target == target)
                return true;
        }

        return false;
    }

    public static void StopAll(object target) => ForEachOf(target, tween => tween.Stop());

    public static void CompleteAll(object target) => ForEachOf(target, tween => tween.Complete());

    internal static void Add(Tween tween) => Running.Add(tween);

    // Tweens that a callback makes lie past the counted ones, and are left alone.
    private static void ForEachOf(object target, Action<Tween> act)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            if (Running[i].Target == target)
                act(Running[i]);
        }
    }

    private static void Advance()
    {
        // The count is fixed first, so a tween made by a callback waits for the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            var tween = Running[i];
            try
            {
                if (tween.IsPlaying)
                    tween.Advance();
            }
            catch (Exception failure)
            {
                // Ends it without its OnEnd, so the sweep below drops the failing tween and the
                // others still advance.
                tween.Abandon();
                Log.Exception(failure, tween.Target);
            }
        }

        Running.RemoveAll(tween => !tween.IsPlaying);
    }
}
