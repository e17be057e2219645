namespace Tideward.Battles.ActionTree;

/// <summary>
/// Fires one bullet that carries a share of the skill's power. One that seeks a point goes where the skill is aimed.
/// </summary>
public sealed class CreateBulletForUnit : UnitAction
{
    [RefersTo(typeof(BulletData))]
    public int bulletID;
    public SkillPowerData? powerData;
    public int antitankPower;
    public int powerLevel;
    public float range = 50;

    /// <summary>A bullet that stays and hits again and again shares its power out among these hits.</summary>
    public BulletDamageActionData segmentData = new();
    public BulletDamageActionData? explodeOnGroundData;

    /// <summary>Where it starts.</summary>
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>Its x is mirrored with the unit's facing.</summary>
    public Float3 offsetPosition;
    public Float3 startRotation;

    /// <summary>When off, the bullet is drawn by its own depth.</summary>
    public bool useUnitSortingOrder = true;
    public bool triggerHurtEvent = true;

    private Action<BaseBullet> OnBullet => field ??= Arm;

    public override void OnStart() => status = ActionStatus.Running;

    public override ActionStatus OnUpdate()
    {
        if (DatasManager.Get<BulletData>(bulletID) is not { } row)
            return ActionStatus.Failure;
        var unit = actionData.Target;
        var start = new BulletStartData
        {
            position = actionData.GetTargetPosition(targetType),
            offsetPosition = Mirrored(offsetPosition, unit),
            rotation = startRotation + HeadingOf(unit, row),
        };
        var info = BulletInfo.Take(row, range, start, actionData.Caster, actionData.SourceData, -1);
        info.targetLocked = actionData.singleTarget ? actionData.TargetEnemy : null;
        var damage = info.damageInfo;
        damage.faceDirection = unit.Direction;
        damage.sortingOrder = useUnitSortingOrder
            ? unit.equipManager.highestSortingOrder
            : GameTools.GetSortingOrderByZPosition(start.position.Z + start.offsetPosition.Z);
        damage.armorBreak = antitankPower;
        damage.triggerHurtEvent = triggerHurtEvent;
        damage.segmentNumber = segmentData.segmentNumber;
        damage.attackDuration = segmentData.attackDuration;
        damage.attackInterval = segmentData.attackInterval;
        damage.explodeOnGroundData = explodeOnGroundData;
        Battle.instance.bulletManager.CreateBullet(info, OnBullet);
        return ActionStatus.Success;
    }

    public override string ToString() => $"创建子弹:{bulletID}";

    /// <summary>A bullet flies where its caster looks. What stands still, like rain or a fire, would lie on its head.</summary>
    private static Vector3 HeadingOf(BaseUnit unit, BulletData row) =>
        unit.Direction == FaceDirectionType.Left && row.bulletMoveComponentData is not null ? Vector3.UnitZ * 180 : Vector3.Zero;

    private void Arm(BaseBullet bullet)
    {
        var hits = Math.Max(segmentData.segmentNumber, 1);
        bullet.SetDamageRatio(actionData.Caster.propertys, actionData.GetPower(powerData), powerLevel, hits);
        if (bullet.bulletMove is ISetTargetPosition move
            && actionData.GetSpecPosition(BattleTargetType.SelectedTarget) is { } point)
            Aim(move, point);
    }

    // By itself, so that a bullet without a target allocates nothing.
    private static void Aim(ISetTargetPosition move, Vector3 point) => move.GetTargetPosition = () => point;
}
