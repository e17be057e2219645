namespace Tideward.Battles.AI;

// Ground that an enemy has marked. Under any order a pilot overlooks some of it; how much depends on the order.
public sealed partial class UnitMoveBySkill
{
    /// <summary>Where one mark follows another, whoever left them all would never strike, and the automatic fight never end.</summary>
    private const float MostNoticedAlone = 0.9f;

    private static List<SkillArea> Dangers => Battle.instance.levelController.enemySkillAreas;

    private bool Dodge()
    {
        if (role.playerManager is null)
            return false;
        foreach (var area in Dangers)
        {
            var step = Heeds(area) ? area.GetAvoidVector(role) : Vector3.Zero;
            if (step == Vector3.Zero)
                continue;
            unit.MoveTo(unit.position + step, minDistance: 1);
            unit.SetFaceDirection(unit.position + step, isForced: true);
            Way.fledFrom = area;
            return Way.avoidAttacking = true;
        }

        // Under the order to avoid, the pilot also waits outside, and holds her fire, until the blow has fallen.
        if (role.playerManager.isAvoid && Way.fledFrom is { isShow: true } left && Heeds(left))
        {
            unit.StopMove();
            return Way.avoidAttacking = true;
        }

        Way.fledFrom = null;
        return false;
    }

    private bool IsThreatened(Vector3 spot)
    {
        foreach (var area in Dangers)
        {
            if (Heeds(area) && area.IsNeedAvoid(role, spot))
                return true;
        }

        return false;
    }

    private bool Heeds(SkillArea area)
    {
        if (role is not PlayerUnit { playerManager: { } squad } pilot)
            return false;
        var watch = Battle.configData.watchfulness;
        var share = squad.isAvoid ? watch.avoid : squad.isGather ? watch.gather : watch.engage;
        var worry = watch.hurt * (watch.calm - pilot.HPData.HpRatio);
        if (!Battle.IsAutoFight)
        {
            // Told to avoid marked ground, she does so while she is whole, too.
            share += squad.isAvoid ? watch.told + MathF.Max(0, worry) : worry;
        }
        else if (area.IsOfCommonEnemy)
        {
            share = MathF.Max(share, MathF.Min(share + watch.alone * worry, MostNoticedAlone));
        }

        return area.SecondsShown >= watch.seconds && area.IsNoticed(squad.PlayerList.IndexOf(pilot), share);
    }
}
