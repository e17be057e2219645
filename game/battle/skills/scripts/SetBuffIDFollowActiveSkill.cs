namespace Tideward.Battles.Skills;

/// <summary>
/// Makes its special effect give the buff that the first special effect of the caster's main skill names, so that one row serves
/// the skill at every level.
/// </summary>
public sealed class SetBuffIDFollowActiveSkill : SkillScript
{
    protected override void OnRun()
    {
        if (Data is { skillSpecialEffect: { Info.EffectCreation: var effect }, caster.skillManager.ActiveSkill: { } skill }
            && skill.PassiveSkillEffects is [{ Info.AddEffectParams: [var buffID, ..] }, ..])
        {
            effect.paramArray = [buffID, .. effect.paramArray.Skip(1)];
        }
    }
}
