namespace Tideward.Battles.ActionTree;

/// <summary>A leaf that acts on the units of its tree's context.</summary>
public abstract class UnitAction : GameAction
{
    protected UnitActionData actionData = null!;

    /// <summary>
    /// Seconds since the last frame for the unit that the tree runs for. Whatever a leaf lets last goes by them, as a close-up
    /// freezes everybody but its pilot, and nobody may lose what she was doing by it.
    /// </summary>
    protected float UnitDelta => actionData.Target.BattleTime.GetDeltaTime();

    public override void OnAwake() => actionData = GetComponent<UnitActionData>()!;

    /// <summary>Whether the unit is still on its way. One that is frozen doesn't move, and yet it is.</summary>
    protected static bool IsUnderWay(BaseUnit unit) => unit.moveManager.IsMoving || unit.BattleTime.GetTimescale(true) == 0;

    /// <summary>Success once the time is up. A limit of 0 never ends.</summary>
    protected static ActionStatus RunsFor(float limit, float time) =>
        limit > 0 && time >= limit ? ActionStatus.Success : ActionStatus.Running;

    protected static Vector3 Mirrored(Vector3 offset, BaseUnit unit) =>
        offset with { X = GameTools.ConvertFloatByFaceDirection(offset.X, unit.Direction) };

    protected static BaseUnit? ClosestOpponent(BaseUnit unit) =>
        Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp);
}

/// <summary>A leaf that makes sense in a skill's tree only.</summary>
public abstract class SkillAction : UnitAction
{
    public override void OnAwake()
    {
        base.OnAwake();
        if (actionData is null)
            Log.Error("攻击技能表里没有攻击技能数据！");
    }
}

/// <summary>A leaf that makes sense in a buff's tree only.</summary>
public abstract class BuffAction : GameAction
{
    protected BuffActionData actionData = null!;

    public override void OnAwake() => actionData = GetComponent<BuffActionData>()!;
}

/// <summary>A leaf that makes sense in the tree of a piece of equipment only.</summary>
public abstract class WidgetAction : GameAction
{
    protected WidgetActionData actionData = null!;

    public override void OnAwake() => actionData = GetComponent<WidgetActionData>()!;
}
