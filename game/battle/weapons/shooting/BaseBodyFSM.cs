/*
 * Keeps the Fire parameter of the armour's graph true between the unit's START_SHOOT and
 * STOP_SHOOT events, which it hears from InitBattleEvents until OnDestroy.
 */
namespace Tideward.Battles.Weapons;

/// <summary>The machine of a chest armour, which braces itself while the unit shoots.</summary>
public sealed class BaseBodyFSM : BaseEquipFSM
{
    protected override void InitBattleEvents()
    {
        base.InitBattleEvents();
        unitThis.eventDispatcher.AddListener(UnitEvent.START_SHOOT, Brace);
        unitThis.eventDispatcher.AddListener(UnitEvent.STOP_SHOOT, Relax);
    }

    protected override void OnDestroy()
    {
        // The listeners sit on the unit's dispatcher, not on this machine, so a living unit would
        // go on calling them.
        if (unitThis.IsAlive())
        {
            unitThis.eventDispatcher.RemoveListener(UnitEvent.START_SHOOT, Brace);
            unitThis.eventDispatcher.RemoveListener(UnitEvent.STOP_SHOOT, Relax);
        }

        base.OnDestroy();
    }

    private void Brace(UnitEquip weapon) => SetBool(EquipParameterName.Fire, true);

    private void Relax(UnitEquip weapon) => SetBool(EquipParameterName.Fire, false);
}
