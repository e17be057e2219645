namespace Tideward.Battles.AI;

/// <summary>All members fire for some seconds, with the parts named or else with everything.</summary>
public sealed class TeamAttack : TeamAction
{
    public float duration = 3;
    public EquipPartType[] equips = [];

    /// <summary>Repeats the order at every tick.</summary>
    public bool isForced;

    private float endTime;

    protected override void OnStart()
    {
        endTime = Battle.Time + duration;
        Fire();
    }

    protected override TreeStatus OnTick()
    {
        if (isForced)
            Fire();
        return duration == 0 || Battle.Time > endTime ? TreeStatus.Success : TreeStatus.Running;
    }

    protected override void OnMemberJoined(AIUnitAction member) => member.Fire(equips);

    protected override void OnPause(bool paused) => endTime += paused ? -Battle.Time : Battle.Time;

    protected override void OnEnd()
    {
        foreach (var member in units)
            member.StopFire(equips);
    }

    private void Fire()
    {
        foreach (var member in units)
            member.Fire(equips);
    }
}
