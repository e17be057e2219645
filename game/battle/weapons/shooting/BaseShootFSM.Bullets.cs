namespace Tideward.Battles.Weapons;

/// <summary>What a weapon gives each of its bullets: a target, a point to steer to and its share of the power.</summary>
public partial class BaseShootFSM
{
    /// <summary>How far ahead a lob lands without a target, from a piece that has no attack range.</summary>
    private const float BlindDistance = 10;

    private readonly List<float> powerRatioList = [];
    private int powerRatioIndex;
    private Vector3 landingPoint;

    public BaseUnit? TargetLocked { get; set; }

    /// <summary>The point at which a skill or the player has aimed it. It stays until the weapon is at rest again.</summary>
    public Vector3? PositionLocked { get; set; }

    private Func<Vector3> TargetPosition => field ??= FollowTarget;

    /// <summary>Scales the weights so that the bullets of one burst add up to the weapon's power.</summary>
    public void InitPowerRatio(List<float> weights)
    {
        powerRatioList.Clear();
        var sum = weights.Sum();
        if (sum > 0)
            powerRatioList.AddRange(weights.Select(weight => weight / sum));
    }

    /// <summary>The share of the next bullet.</summary>
    public float GetPower()
    {
        if (powerRatioList.Count == 0)
            return 1;

        powerRatioIndex %= powerRatioList.Count;
        return powerRatioList[powerRatioIndex++];
    }

    /// <summary>Points a bullet that is about to be made at the locked target.</summary>
    internal void Aim(BulletInfo info)
    {
        if (TargetLocked is { isDead: true })
            TargetLocked = null;

        info.targetLocked = TargetLocked;
        info.positionLocked = PositionLocked;
    }

    /// <summary>Steers a new bullet if it can be steered, and takes it off the magazine.</summary>
    internal void Release(BaseBullet bullet)
    {
        eventDispatcher.DispatchEvent(UnitEquipEvent.CREATE_OUTARMBULLET);
        if (PositionLocked is null && bullet.bulletMove is ISetTargetPosition steered)
        {
            landingPoint = ChooseLandingPoint();
            steered.GetTargetPosition = TargetPosition;
        }

        ReduceBulletNum();
    }

    private Vector3 ChooseLandingPoint()
    {
        var range = equip.equipInfo.AttackRangeData;
        if (unitThis.aiManager.target is not { } target)
            return unitThis.Position + Vector3.UnitX * (range?.rangeX / 2 ?? BlindDistance) * (int)unitThis.Direction;

        return range?.LimitInRange(unitThis.Position, target.Position) ?? target.Position;
    }

    private Vector3 FollowTarget()
    {
        if (unitThis.aiManager.target is { } target)
            landingPoint = target.Position;

        return landingPoint;
    }
}
