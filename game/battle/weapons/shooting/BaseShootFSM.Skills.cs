/*
 * Builds one action skill for each skill id of the equipment and drives them from the weapon's
 * step. UpdateSkills casts them while the player holds the attack button and stops them once she
 * lets go or may no longer cast. Disabling the weapon stops them too.
 */
namespace Tideward.Battles.Weapons;

/// <summary>The action skills of a weapon, such as its aiming aids. They run while the player holds the trigger.</summary>
public partial class BaseShootFSM
{
    private readonly List<ActionSkill> skills = [];

    private bool EnableToCast => unitThis == Battle.CurrentPlayer && unitThis is PlayerUnit { IsAutobot: false, isDead: false };

    /// <summary>Replaces those that it had.</summary>
    public void CreateEquipSkills()
    {
        // Skills are stopped while their nodes still exist; only then are they destroyed and
        // forgotten.
        StopSkills();
        skills.ForEach(skill => skill.Node.Destroy());
        skills.Clear();
        foreach (var id in equip.equipInfo.equipSkillIDs)
        {
            var info = new ActionSkillInfo(id);
            if (equip.equipInfo.AttackRangeData is { } range)
                info.AttackRangeData = range;

            var skill = ActionSkill.Create(info, unitThis.skillManager.WeaponAnimatorSkillsContainer, unitThis.Entity);
            skill.UnitActionData.ButtonType = BattleButtonType.Attack;
            skills.Add(skill);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        StopSkills();
    }

    private void UpdateSkills()
    {
        if (skills.Count == 0 || !Battle.HasInstance)
            return;

        // With the button held but the weapon unable to fire, neither branch runs: skills are not
        // cast again, but those under way are not stopped.
        if (!EnableToCast || !Battle.instance.playerInput.IsButtonDown(BattleButtonType.Attack))
            StopSkills();
        else if (EnableToFire)
            CastSkills();
    }

    private void CastSkills()
    {
        foreach (var skill in skills)
            skill.Cast();
    }

    private void StopSkills()
    {
        foreach (var skill in skills)
            skill.Stop();
    }
}
