namespace Tideward.Battles.ActionTree;

/// <summary>
/// Strengthens what the unit does to armour for one moment: put it in a parallel node, before the hit that it is meant for.
/// </summary>
public abstract class ArmorBreakAction : UnitAction
{
    public float ratio;

    private float given;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        Change(given = ratio);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Success;

    public override void OnEnd()
    {
        Change(-given);
        given = 0;
    }

    protected abstract void Change(float by);
}

/// <summary>Raises its armour break by a share.</summary>
public sealed class UnitArmorBreak : ArmorBreakAction
{
    public override string ToString() => $"破甲上升:{ratio * 100}%";

    protected override void Change(float by) => actionData.Target.propertys.battleProperty.armorBreakRatio += by;
}

/// <summary>Adds to the armour that each of its hits breaks.</summary>
public sealed class UnitArmorBreakDamage : ArmorBreakAction
{
    public override string ToString() => $"破甲倍率上升:{ratio * 100}%";

    protected override void Change(float by) =>
        actionData.Target.propertys.battleProperty.armorBreakDamageChangeValue += by;
}
