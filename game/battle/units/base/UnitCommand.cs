namespace Tideward.Battles.Units;

/// <summary>An order for scripts to give: it waits its delay, takes effect, and reports when it has finished.</summary>
public abstract class UnitCommand : Component
{
    public float delayTime;

    public event Action? onComplete;

    public bool running { get; private set; }

    public void Excute() => Run(DoExcute());

    protected abstract void Effect();

    /// <summary>A command that has been destroyed meanwhile reports nothing.</summary>
    protected void Finish()
    {
        if (IsGone || !running)
            return;
        running = false;
        onComplete?.Invoke();
    }

    private IEnumerator<Wait> DoExcute()
    {
        running = true;
        if (delayTime > 0)
            yield return Wait.Seconds(delayTime);
        if (!IsGone)
            Effect();
    }
}
