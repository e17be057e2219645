using Tideward.Battles.Units.Commands;

namespace Tideward.Battles.Units;

/// <summary>
/// An order for scripts to give to the unit on its node: it waits its delay, takes effect, and reports when it has finished.
/// Destroying it calls it off, and then it reports nothing.
/// </summary>
public abstract class UnitCommand : Component, ICommand, IDestroy
{
    /// <summary>Seconds before it takes effect.</summary>
    public float delayTime;

    private bool isInEffect;

    public event Action? onComplete;

    /// <summary>Null for an order that concerns no unit, such as one to the camera.</summary>
    public BaseUnit? unitThis { get; private set; }

    public bool running { get; private set; }

    public bool canceled { get; private set; }

    public void Excute() => Run(DoExcute());

    protected abstract void Effect();

    /// <summary>Each frame while it is in effect.</summary>
    protected virtual void UpdateCommand() { }

    /// <summary>Takes back what the effect holds. A command comes here once, whether it has finished or was called off.</summary>
    protected virtual void CancelEffect() { }

    protected void Finish()
    {
        if (IsGone || !running)
            return;
        TryToCancelEffect();
        onComplete?.Invoke();
    }

    protected override void OnCreate() => unitThis = Node.Get<BaseUnit>();

    protected override void OnStep()
    {
        if (isInEffect)
            UpdateCommand();
    }

    protected override void OnDestroy()
    {
        TryToCancelEffect();
        onComplete = null;
    }

    private void TryToCancelEffect()
    {
        var wasInEffect = isInEffect;
        (canceled, running, isInEffect) = (true, false, false);
        if (wasInEffect)
            CancelEffect();
    }

    private IEnumerator<Wait> DoExcute()
    {
        (canceled, running) = (false, true);
        if (delayTime > 0)
            yield return Wait.Seconds(delayTime);
        if (IsGone)
            yield break;
        isInEffect = true;
        Effect();
    }
}
