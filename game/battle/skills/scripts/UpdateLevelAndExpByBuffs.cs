namespace Tideward.Battles.Skills;

/// <summary>
/// Shows the layers of one buff as the target's level, and those of another as its experience. Parameters: the two buffs, 0 for
/// none; and the colours of the bar and its ground.
/// </summary>
public sealed class UpdateLevelAndExpByBuffs : SkillScript
{
    private static readonly EventName<IBuff>[] News =
        [UnitEvent.ADD_BUFF, UnitEvent.REMOVE_BUFF, UnitEvent.BUFF_OVERlAY_NUM_CHANGE];

    private int levelBuffID, expBuffID;

    protected override void OnRun()
    {
        levelBuffID = Number<int>(0);
        expBuffID = Number<int>(1);
        if (Target is not { } unit)
            return;
        unit.hpBar?.ShowEXPAndLevelUI(expBuffID != 0, levelBuffID != 0);
        if (Color.TryParse(Text(2), out var color))
            unit.hpBar?.SetBarColor(color);
        if (Color.TryParse(Text(3), out var ground))
            unit.hpBar?.SetBarBGColor(ground);
        foreach (var name in News)
        {
            unit.eventDispatcher.AddListener(name, changed =>
            {
                if (changed.ID == levelBuffID || changed.ID == expBuffID)
                    UpdateLevelAndExp(unit);
            });
        }

        UpdateLevelAndExp(unit);
    }

    private void UpdateLevelAndExp(BaseUnit unit)
    {
        if (unit.isDead)
            return;
        var experience = unit.buffManager.GetBuffByID(expBuffID);
        var share = experience is null ? 0 : (float)experience.OverlayNumber / Math.Max(1, experience.Info.OverlayLimit);
        unit.hpBar?.SetLegvelAndExp(unit.buffManager.GetBuffByID(levelBuffID)?.OverlayNumber ?? 0, share);
    }
}
