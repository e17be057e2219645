/*
 * Changes how the action's target is shown. UnitHide is the one that takes time: it hides on
 * start, adds up the delta on each update, and shows the unit again in OnEnd. The other two do
 * their work in OnStart and succeed there, so the ring stays as it was set, and nobody waits for
 * the duration of the shake.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Makes the unit invisible for a while on its own clock, as whatever it does meanwhile stops with it.</summary>
public sealed class UnitHide : UnitAction
{
    public float duration = 2;
    public bool hideHPBar = true, hideShadows = true;

    private float time;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        Show(false);
    }

    /// <summary>
    /// The delta is added before the test, so a duration of 0 succeeds on the first update.
    /// </summary>
    public override ActionStatus OnUpdate() =>
        (time += UnitDelta) >= duration ? ActionStatus.Success : ActionStatus.Running;

    public override void OnEnd() => Show(true);

    public override string ToString() => $"隐藏模型{duration}秒";

    /// <summary>
    /// Hiding and showing go through the same two flags, so they must not change in between, or a
    /// part would stay hidden. Showing sets true, whatever the state was before.
    /// </summary>
    private void Show(bool isVisible)
    {
        var unit = actionData.Target;
        unit.equipManager.Visible = isVisible;
        if (hideHPBar)
            unit.hpBar?.Visible = isVisible;
        if (hideShadows)
            unit.marks.bottomSign?.Visible = isVisible;
    }
}

/// <summary>Shows or hides the ring at the unit's feet, for good.</summary>
public sealed class UnitSetGroundSignVisible : UnitAction
{
    public SignState signState = SignState.Hide;

    public enum SignState
    {
        Show,
        Hide,
    }

    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.marks.bottomSign?.Visible = signState == SignState.Show;
    }

    public override string ToString() => $"脚底圈{signState}";
}

/// <summary>Makes the unit's figure tremble.</summary>
public sealed class UnitShake : UnitAction
{
    public ShakeType type;
    public float strength = 1;
    public float duration = 0.5f;
    public float interval = 0.05f;
    public float damping;
    public float randomStrength;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.shake.StartShake(type, strength, duration, interval, damping, randomStrength);
    }

    public override string ToString() => $"角色震动:{type}";
}
