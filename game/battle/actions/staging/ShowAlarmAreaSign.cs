namespace Tideward.Battles.ActionTree;

/// <summary>The shape of a warning on the ground.</summary>
public enum AlarmType
{
    Rectangle,
    Circle,
}

/// <summary>Marks the ground that an attack is about to hit, until its parent ends it.</summary>
public sealed class ShowAlarmAreaSign : UnitAction
{
    internal const int UnderEverything = -24000;

    public AlarmType type;

    /// <summary>A rectangle's width and depth; a circle's radius, in x.</summary>
    public Float2 size = new(60, 10);

    /// <summary>The unit that the sign moves with, or the point that it lies at.</summary>
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>Without a path, it is the usual sign of its shape.</summary>
    public DisplayEffectCreateData effectData = new();

    private DisplayEffect? sign;

    /// <summary>The template of its sign.</summary>
    public PrefabData Look => field ??= effectData.path ?? PrefabData.Create($"Alarm{type}");

    public override void OnStart()
    {
        status = ActionStatus.Running;
        sign = Game.CreateDisplayEffect(new EffectCreation
        {
            path = Look,
            scale = type == AlarmType.Circle ? size.x : 1,
            sortingOrder = UnderEverything,
            unit = actionData.Caster,
        });
        if (type == AlarmType.Rectangle)
            sign?.Node.GetBelow<SpriteDrawer>()?.Size = new Vector2(size.x, size.y);
        Place();
    }

    public override ActionStatus OnUpdate()
    {
        Place();
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        sign?.DestroySelf();
        sign = null;
    }

    public override string ToString() => "显示预警";

    private void Place()
    {
        var centre = actionData.GetTargetPosition(targetType) + Mirrored(effectData.offset, actionData.Target);
        sign?.Node.Position = centre with { Y = Battle.groundY };
    }
}
