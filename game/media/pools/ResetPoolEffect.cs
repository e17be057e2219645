namespace Tideward.Media;

/// <summary>Switches its node off a fixed time after each activation.</summary>
public sealed class ResetPoolEffect : Component
{
    public float time;

    private float remaining;

    protected override void OnEnable()
    {
        remaining = time;
        EndWhenDue();
    }

    protected override void OnStep()
    {
        remaining -= Clock.Delta;
        EndWhenDue();
    }

    private void EndWhenDue()
    {
        if (remaining < 0)
            Node.Active = false;
    }
}
