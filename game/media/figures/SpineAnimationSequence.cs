namespace Tideward.Media;

/// <summary>Plays an intro once and then a loop, each time its node is shown.</summary>
public sealed class SpineAnimationSequence : Component
{
    [Part(".", Optional = true)] public Skeleton? skeletonAnimation;
    public string startAnimation = "";
    public string loopAnimation = "";

    private bool started;

    /// <summary>Queues both behind whatever plays.</summary>
    public void Play()
    {
        skeletonAnimation?.Queue(startAnimation);
        skeletonAnimation?.Queue(loopAnimation, loop: true);
    }

    protected override void OnEnable()
    {
        if (started)
            Play();
    }

    protected override void OnStart()
    {
        started = true;
        Play();
    }
}
