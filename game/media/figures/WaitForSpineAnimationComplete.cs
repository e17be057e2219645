namespace Tideward.Media;

/// <summary>
/// Can be yielded by a routine. It ends when the skeleton completes the named animation, or any animation if none is named, or
/// when the skeleton is gone.
/// </summary>
public sealed class WaitForSpineAnimationComplete
{
    private readonly Skeleton skel;
    private readonly string? animationName;
    private bool isEnd;

    public WaitForSpineAnimationComplete(Skeleton skel, string? animationName = null)
    {
        this.skel = skel;
        this.animationName = animationName;
        skel.Completed += State_Complete;
    }

    public static implicit operator Wait(WaitForSpineAnimationComplete wait) => Wait.Until(() => wait.isEnd || wait.skel.IsGone);

    public void Finish()
    {
        isEnd = true;
        skel.Completed -= State_Complete;
    }

    private void State_Complete(int track, Motion completed, Motion? next)
    {
        if (string.IsNullOrEmpty(animationName) || animationName == completed.Name)
            Finish();
    }
}
