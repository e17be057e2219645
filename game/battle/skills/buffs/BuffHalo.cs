namespace Tideward.Battles.Skills;

/// <summary>An aura: lends a copy of its buff to every fitting unit near the caster, and keeps the copies in step.</summary>
public sealed class BuffHalo(IBuff buff)
{
    private readonly List<BaseUnit> targets = [];
    private bool isRunning;
    private int counter;

    private BaseUnit Caster => buff.Info.Caster!.AsUnit();

    public void Start()
    {
        isRunning = true;
        CheckTargets();
    }

    public void Update()
    {
        if (isRunning && counter++ % 2 == 0)
            CheckTargets();
    }

    public void Stop()
    {
        isRunning = false;
        while (targets.Count > 0)
            TakeBack(targets[^1]);
    }

    public bool ContainsTarget(IEntity entity)
    {
        using var fitting = Fitting();
        return fitting.Items.Contains(entity);
    }

    private LentList<IEntity> Fitting() =>
        Caster.Entity.GetComponent<EffectTarget>()!.GetTargets(buff.Info.HaloTargetType, null);

    private void CheckTargets()
    {
        if (!Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
            return;
        targets.RemoveAll(static unit => unit.IsGone);
        using var fitting = Fitting();
        var range = buff.Info.data.HaloRange;
        foreach (var entity in fitting)
        {
            var unit = entity.AsUnit();
            if (unit == Caster || !isRunning)
                continue;
            if (range > 0 && Battle.GetGroundDistance(unit.Position, Caster.Position) > range)
                TakeBack(unit);
            else
                Give(unit);
        }
    }

    private void Give(BaseUnit unit)
    {
        var isListed = targets.Contains(unit);
        var child = isListed ? unit.buffManager.GetBuffByID(buff.ID, true) : null;
        var isNew = child is null;
        if (isNew)
        {
            var info = BuffInfo.Create().Init(buff.ID, buff.Info.SourceData, true, buff.Info.HaloTargetType);
            child = unit.buffManager.Add(info, Caster.Entity);
        }

        if (child is null)
            return;
        if (!isListed)
            targets.Add(unit);
        if (child.OverlayNumber != buff.OverlayNumber)
            child.OverlayNumber = buff.OverlayNumber;
        if (buff.LifeTimer is not { } timer)
            return;
        if (isNew)
            child.LifeTimer?.Time = timer.Time;
        else
            child.LifeTimer?.Follow(timer);
    }

    /// <summary>Another's aura may have lent it to her first, and still does.</summary>
    private void TakeBack(BaseUnit unit)
    {
        if (targets.Remove(unit) && unit.IsAlive() && unit.buffManager.GetBuffByID(buff.ID, true) is { } child
            && child.Info.Caster == Caster.Entity)
            child.Stop();
    }
}
