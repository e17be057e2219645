namespace Tideward.Battles.ActionTree;

public enum ItemBoxType
{
    SilverBox,
    GoldBox,
}

/// <summary>Drops an empty box, which the pilots pick up like any other.</summary>
public sealed class CreateItemBox : UnitAction
{
    /// <summary>A golden one shines.</summary>
    public ItemBoxType boxType;
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    /// <summary>Its x is mirrored with the facing of the unit at which it falls.</summary>
    public Float3 offsetPosition;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var unit = actionData.GetTarget(targetType) ?? actionData.Target;
        var quality = boxType == ItemBoxType.GoldBox ? WidgetQualityType.SR : WidgetQualityType.N;
        var box = new BattleDropManager.DropItemData(new ProtoBattleDrop { WidgetQualityType = quality });
        Battle.instance.dropMamager.DropItemBox(box, unit.Position + Mirrored(offsetPosition, unit));
    }

    public override string ToString() => $"创建箱子:{boxType}";
}
