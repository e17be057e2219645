namespace Tideward.Battles.Skills;

/// <summary>The share of HP that the caster or the effect's target has left.</summary>
public sealed class HpRatioCondion(TriggerInfo info, Threshold ratio, bool isSelf) : ICondition
{
    public bool IsTrue => info.GetTarget(isSelf) is { } unit && ratio.IsMetBy(unit.AsUnit().HPData.HpRatio);
}

/// <summary>The unit that the event was about has a shield up.</summary>
public sealed class IsTargetHasSheildCondition(TriggerInfo info) : ICondition
{
    public bool IsTrue => TriggerCondition.GetTatget(info)?.AsUnit().HPData.shieldValue > 0;
}

/// <summary>The number of living units in the caster's camp, the caster among them, or against it.</summary>
public sealed class UnitNumberCondition(TriggerInfo info, Threshold number, bool isAlly) : ICondition
{
    public bool IsTrue
    {
        get
        {
            if (info.caster?.AsUnit().DefaultCamp is not { } camp)
                return false;
            var filter = Battle.instance.unitManager.unitFilter;
            using var units = (isAlly ? filter.GetUnitsByCamp(camp) : filter.GetOpponentUnits(camp)).Lent();
            return number.IsMetBy(units.Items.Count);
        }
    }
}

/// <summary>The number of the caster's summons, with those that are on their way.</summary>
public sealed class SummonUnitNumberCondition(TriggerInfo info, Threshold number) : ICondition
{
    public bool IsTrue => info.caster is { } caster && number.IsMetBy(caster.AsUnit().SummonManager.CurrentSummonsNumber);
}

/// <summary>The caster is one of these pilots or monsters.</summary>
public sealed class CasterIDCondition(TriggerInfo info, int[] unitDataIDs) : ICondition
{
    public bool IsTrue => info.caster?.AsUnit() switch
    {
        PlayerUnit pilot => unitDataIDs.Contains(pilot.GirlID),
        MonsterUnit monster => unitDataIDs.Contains(monster.monsterID),
        _ => false,
    };
}

/// <summary>The battle belongs to one of these stages.</summary>
public sealed class StageIDCondition(int[] stageIDs) : ICondition
{
    public bool IsTrue => stageIDs.Contains(Battle.instance.sortie.Stage.ID);
}
