/*
 * Disables the unit's AI and sets its equipment machines to idle, then lets a routine sleep for
 * the duration and call Finish.
 */
namespace Tideward.Battles.Units;

/// <summary>Lets the unit stand idle for a while.</summary>
public sealed class UnitWait : UnitCommand
{
    public float duration = 1;

    public static UnitWait GetInstance(BaseUnit unit, float duration) => unit.Node.Add(new UnitWait { duration = duration });

    protected override void Effect()
    {
        unitThis!.aiManager.DisableAI(this);
        unitThis.equipManager.SetAllEquipFSMSState(EquipStates.Idle);
        Run(FinishLater());
    }

    protected override void CancelEffect()
    {
        if (unitThis.IsAlive())
            unitThis.aiManager.RemoveDisable(this);
    }

    private IEnumerator<Wait> FinishLater()
    {
        yield return Wait.Seconds(duration);
        // Does nothing if the order was called off meanwhile, since running is false by then.
        Finish();
    }
}
