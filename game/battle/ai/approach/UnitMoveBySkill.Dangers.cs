namespace Tideward.Battles.AI;

// Ground that an enemy has marked. Under any order a pilot overlooks some of it; how much depends on the order.
public sealed partial class UnitMoveBySkill
{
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
        if (!Battle.IsAutoFight)
        {
            // Told to avoid marked ground, she does so while she is whole, too.
            var worry = watch.hurt * (watch.calm - pilot.HPData.HpRatio);
            share += squad.isAvoid ? watch.told + MathF.Max(0, worry) : worry;
        }

        return area.SecondsShown >= watch.seconds && area.IsNoticed(squad.PlayerList.IndexOf(pilot), share);
    }
}
