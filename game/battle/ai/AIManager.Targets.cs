namespace Tideward.Battles.AI;

public sealed partial class AIManager
{
    /// <summary>The units whose target this one is.</summary>
    public readonly HashSet<BaseUnit> enemys = [];

    /// <summary>The unit that taunts this one.</summary>
    public BaseUnit? mockedTarget;

    public readonly List<BaseUnit> skillTargets = [];

    /// <summary>The player has ordered the active skill, and the tree has yet to carry that out.</summary>
    public bool needToCastActiveSkill;

    /// <summary>Where the active skill is aimed.</summary>
    public Vector3? targetPosition;

    /// <summary>Where the unit goes before it casts.</summary>
    public Vector3? moveTargetPosition;

    /// <summary>Camps to aim at instead of the unit's opponents.</summary>
    public Camp[]? targetCamps { get; private set; }

    public BaseUnit? target
    {
        get;
        set
        {
            field?.aiManager.enemys.Remove(unit);
            field = value;
            value?.aiManager.enemys.Add(unit);
        }
    }

    public BaseUnit? skillTarget
    {
        get => skillTargets is [var first, ..] ? first : null;
        set
        {
            skillTargets.Clear();
            if (value != null)
                skillTargets.Add(value);
        }
    }

    private RangeData? ActiveSkillRange => unit.skillManager.ActiveSkill?.ActionSkill?.Info.AttackRangeData;

    public void ClearTarget() => unitAction.target = null;

    public void SetTargetCamp(Camp[]? camps)
    {
        targetCamps = camps is { Length: > 0 } ? camps : null;
        foreach (var area in fireAreas)
            area.targetCamps = targetCamps;
        ClearTarget();
    }

    public BaseUnit? GetLiveSkillTarget() => skillTargets.Find(static target => !target.isDead);

    public void ClearCastSkillValues()
    {
        needToCastActiveSkill = false;
        skillTargets.Clear();
        moveTargetPosition = null;
    }

    /// <summary>Aims the active skill. False when it needs a target and there is none.</summary>
    public bool AutoSelectSkillTarget()
    {
        if (ActiveSkillRange is not { } range)
            return false;
        if (!range.NeedSelectTarget())
        {
            // A running tree aims such a skill itself.
            if (!isAIEnabled)
                targetPosition = range.GetFaceBounds(unit.Position, SideToStrike(range)).Center;
            return true;
        }

        if (FindBestSkillTarget(checkRange: false, sameBattleLine: true) is not { } best)
            return false;
        skillTarget = best;
        targetPosition = best.Position;
        return true;
    }

    /// <summary>Ahead, unless there is somebody to strike behind the unit only.</summary>
    private int SideToStrike(RangeData range)
    {
        var ahead = (int)unit.Direction;
        return !Reaches(range, ahead) && Reaches(range, -ahead) ? -ahead : ahead;
    }

    private bool Reaches(RangeData range, int side)
    {
        var area = range.GetFaceBounds(unit.Position, side);
        using var reached = Battle.Finder.GetUnitsOnWorldArea(area.Center, area.Extents, unit, range.selectUnitType).Lent();
        return reached.Items.Count > 0;
    }

    public BaseUnit? FindBestSkillTarget(bool checkRange, bool sameBattleLine)
    {
        if (unit.playerManager?.groupTarget is { } shared)
            return shared;
        // In an automatic fight a pilot hits the perfect moment only by chance.
        if (!Battle.IsAutoFight && unit is PlayerUnit { justRight.Target: { } open })
            return open;
        return ActiveSkillRange is { } range
            ? Battle.Finder.GetBestOpponentUnitsByRangeData(
                unit, range, UnitFinderOptions.ExcludeInvincible, checkRange, sameBattleLine)
            : null;
    }
}
