/*
 * Switches the pilot to her attack face when a weapon with an expression starts to shoot, and asks
 * for idle when it stops.
 */
namespace Tideward.Battles.Units;

/// <summary>The pilot in her seat, who is jolted by each shot of her weapon.</summary>
public sealed class BaseDriverFSM : BaseEquipFSM
{
    protected override void InitBattleEvents()
    {
        base.InitBattleEvents();
        unitThis.eventDispatcher.AddListener(UnitEvent.ENTER_SHOOT_STATE, ShootHandler);
        // Both listeners are taken off again in OnDestroy; add and remove them in pairs.
        unitThis.eventDispatcher.AddListener(UnitEvent.EXIT_SHOOT_STATE, StopShootHandler);
    }

    protected override void OnDestroy()
    {
        unitThis?.eventDispatcher.RemoveListener(UnitEvent.ENTER_SHOOT_STATE, ShootHandler);
        unitThis?.eventDispatcher.RemoveListener(UnitEvent.EXIT_SHOOT_STATE, StopShootHandler);
        base.OnDestroy();
    }

    private void ShootHandler(BaseShootFSM weapon)
    {
        // Only a request: the state setter refuses it while she is hurt or in a state of higher
        // rank.
        if (weapon.expressionType != 0)
            state = EquipStates.AttackFace;
    }

    private void StopShootHandler(BaseShootFSM weapon)
    {
        if (weapon.expressionType != 0)
            state = EquipStates.Idle;
    }
}
