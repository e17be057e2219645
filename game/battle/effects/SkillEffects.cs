namespace Tideward.Battles.Effects;

/// <summary>Fills the gauge of the target's main skill. Parameters: a share of the gauge, and points.</summary>
public sealed class GetSkillPowerEffect : OneShotEffect
{
    protected override void OnCast()
    {
        if (TargetUnit.skillManager.ActiveSkill is not { } skill)
            return;
        skill.GetPower(Param(0) * skill.Info.PowerNeed + IntParam(1));
        CallOnCastSucces();
    }
}

/// <summary>Kills the oldest summons of the target. Parameter: how many.</summary>
public sealed class RemoveSummonsEfect : OneShotEffect
{
    private const int SummonsText = 10011919;

    public override string ToString() => $"移除{IntParam(0)}{DataTools.GetLanguageString(SummonsText)}";

    protected override void OnCast()
    {
        for (var left = IntParam(0); left > 0; left--)
            TargetUnit.SummonManager.RemoveOldestSummon();
        CallOnCastSucces();
    }
}

/// <summary>
/// Makes the target cast a skill: the one that this effect belongs to, or the one that the parameter names. Its AI waits
/// meanwhile.
/// </summary>
public sealed class PlayTrunkSkillActionEffect : OneShotEffect
{
    protected override void OnCast()
    {
        var isNamed = AddEffectType == AddEffectType.CastSkill;
        var unit = TargetUnit;
        if (unit.skillManager.GetSkillByID(isNamed ? IntParam(0) : Creation.trunkSkillID) is not Skill skill)
            return;
        if (skill.Info.TrunkSkillType == TrunkSkillType.Active)
            unit.skillManager.StopCurrentSkills();
        if (skill.ActionSkill is { Info: var action })
        {
            // Its leaves may mean the attacker, or the unit that was hit.
            if (TriggerInfo is { } cause)
                action.TriggerInfo?.TakeOver(cause);
            if (isNamed)
                HoldAI(unit, skill);
            if (action.Data.showSkillArea && action.SkillRangeData is { } range)
                unit.marks.ShowSkillArea(range);
        }

        skill.Cast();
        CallOnCastSucces();
    }

    // The skill is the key, not the effect: that is back in its pool long before the cast ends.
    private static void HoldAI(BaseUnit unit, Skill skill)
    {
        unit.aiManager.DisableAI(skill);
        skill.OnCastEnd += ReleaseAI;
    }

    private static void ReleaseAI(ISkill ended)
    {
        var skill = (Skill)ended;
        skill.OnCastEnd -= ReleaseAI;
        skill.Caster.aiManager.RemoveDisable(skill);
    }
}
