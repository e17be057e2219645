namespace Tideward.Media;

/// <summary>Switches its node off a fixed time after each activation.</summary>
public sealed class ResetPoolEffect : Component
{
    public float time;

    private float _remaining;

    protected override void OnEnable()
    {
        _remaining = time;
        EndWhenDue();
    }

    protected override void OnStep()
    {
        _remaining -= Clock.Delta;
        EndWhenDue();
    }

    private void EndWhenDue()
    {
        if (_remaining < 0)
            Node.Active = false;
    }
}
