/*
 * Slows units through the battle's time manager and puts their scale to 1 afterwards. BulletTime
 * holds its scale until its parent ends it, while ShowTimeStopEffect leaves the timing to the
 * screen clock, whose callback both resets the scale and lets the node succeed.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>All but stops everybody else while it runs.</summary>
public sealed class BulletTime : UnitAction
{
    /// <summary>The unit itself stops too.</summary>
    public bool stopAll;
    public float freezingTimeScale = 0.00001f;

    private static IEventDispatcher Roster => Battle.instance.unitManager.eventDispatcher;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        Battle.instance.time.SetAllUnitTimeScale(freezingTimeScale, stopAll ? null : [actionData.Target]);
        // Monsters created while this runs are slowed as they arrive. OnEnd has to remove the same
        // handler, or later ones would be slowed too.
        Roster.AddListener(BattleEvent.CREATE_MONSTER, Freeze);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd()
    {
        Roster.RemoveListener(BattleEvent.CREATE_MONSTER, Freeze);
        Battle.instance.time.SetAllUnitTimeScale(1);
    }

    public override string ToString() => "时间静止";

    private void Freeze(BattleEvent created) => created.triggerUnit?.BattleTime.SetTimescale(freezingTimeScale);
}

/// <summary>Slows the other side down, under a clock that lies over the screen.</summary>
public sealed class ShowTimeStopEffect : UnitAction
{
    public float duration;
    public float timeScale = 0.5f;

    private bool isOver;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        isOver = false;
        // Kept in a local, so that the callback resets the opponents of the same camp that were
        // slowed.
        var camp = actionData.Caster.camp;
        Battle.instance.time.SetOpponentTimeScale(camp, timeScale);
        BattleUI.CreateTimeStop(duration, () =>
        {
            Battle.instance.time.SetOpponentTimeScale(camp, 1);
            isOver = true;
        });
    }

    public override ActionStatus OnUpdate() => isOver ? ActionStatus.Success : ActionStatus.Running;

    public override string ToString() => "子弹时间特效";
}
