/*
 * Changes what the unit's equipment does and puts it back at the end. The first two leaves do so
 * through the Hold and Release of HoldingAction, which must undo each other. The last one swaps
 * the contents of the caster's AttackFSMs list itself, keeping the former contents in a field
 * between OnStart and OnEnd.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Gives weapons of the unit other shots while it runs.</summary>
public sealed class UnitChangeShootData : HoldingAction
{
    public AttackComData attackData = new();
    public EquipPartType equipType = EquipPartType.All;

    public override string ToString() => "改变武器数据";

    protected override void Hold(BaseUnit unit)
    {
        foreach (var weapon in unit.equipManager.GetEquipFSMList<BaseShootFSM>())
        {
            if (!GameTools.CompareEquipType(weapon.equip.type, equipType))
                continue;
            weapon.SetShootData(attackData);
            unit.equipManager.animationEffectManager.AddAnimationEffectData(weapon.equip, attackData.animationEffectData);
        }
    }

    protected override void Release(BaseUnit unit)
    {
        foreach (var weapon in unit.equipManager.GetEquipFSMList<BaseShootFSM>())
        {
            // Passes over weapons that Hold skipped and those given other data since, so that a
            // later change is not overwritten with the default.
            if (weapon.currentAttackComData != attackData)
                continue;
            weapon.SetShootData(weapon.defaultAttackComData!);
            unit.equipManager.animationEffectManager.RemoveAnimationEffectData(weapon.equip, attackData.animationEffectData);
        }
    }
}

/// <summary>Keeps the machines of the unit in one state while it runs: walking, running, firing, or a pose.</summary>
public sealed class UnitChangeEquipFSMState : HoldingAction
{
    /// <summary>
    /// Read again on release, so it must not change while the node runs, or another state would be
    /// left than the one kept.
    /// </summary>
    public EquipStates state;

    public override string ToString() => "改变装备动画状态";

    protected override void Hold(BaseUnit unit) => unit.equipManager.KeepState(state);

    protected override void Release(BaseUnit unit) => unit.equipManager.LeaveState(state);
}

/// <summary>Lets the trigger fire other pieces of the caster while it runs.</summary>
public sealed class UnitSetCurrentMainWeapon : UnitAction
{
    public EquipPartType[] currentWeapons = [EquipPartType.Pilot];

    private BaseShootFSM[] usual = [];

    private EquipManager Figure => actionData.Caster.equipManager;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        // A copy is needed, because the list itself is emptied and refilled in place below.
        usual = [.. Figure.AttackFSMs];
        // Must come before the list is cleared, as the weapons to stop are found through it.
        Figure.AttackFSMs.ForEach(static weapon => weapon.StopFire());
        Figure.AttackFSMs.Clear();
        foreach (var type in currentWeapons)
        {
            // A type without a shooting piece is logged and left out, and the others still take
            // over; if none fits, the list stays empty until OnEnd.
            if (Figure.GetFSMByEquipType(type) is BaseShootFSM weapon)
            {
                Figure.AttackFSMs.Add(weapon);
                weapon.SetEnabled(true);
            }
            else
            {
                Log.Error($"{this}指定的装备不是能够开火的装备{type}");
            }
        }
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd()
    {
        // Runs while the list still holds the substitutes. Those that are not active from the
        // start were enabled just for this node, so they are switched off and set back to their
        // idle animation.
        foreach (var weapon in Figure.AttackFSMs.Where(weapon => !weapon.IsActiveWhenStarted))
        {
            weapon.SetEnabled(false);
            weapon.equip.PlayAnimation(UnitAnimation.IDLE, loop: true);
        }

        Figure.AttackFSMs.Clear();
        // Restores the same weapons in their former order, in the same list object.
        Figure.AttackFSMs.AddRange(usual);
    }
}
