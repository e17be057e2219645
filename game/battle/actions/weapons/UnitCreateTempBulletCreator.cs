/*
 * Swaps bullet creators for the length of a skill. OnStart switches off the enabled creators of
 * the pieces concerned and adds a temporary one to the unit for each chosen piece. When a
 * temporary creator makes a bullet, the CREATE_BULLET event brings it to Describe, which sets its
 * aim and the skill's power. The lists remember what was closed, added and fired, and OnEnd uses
 * them to put the unit back.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Makes the shots in the motions of a piece, or of all pieces, fire the skill's own bullets while it runs.</summary>
public sealed class UnitCreateTempBulletCreator : SkillAction
{
    /// <summary>The piece whose motions shoot.</summary>
    public EquipPartType equipType = EquipPartType.Leg;

    /// <summary>No other piece shoots meanwhile.</summary>
    public bool closeAllBulletCreator = true;
    public SkillPowerData? powerData;
    public AttackComData attackData = new();
    public bool removeBulletWhenSkillEnd;

    private readonly List<BulletCreator> temporary = [], closed = [];
    /// <summary>
    /// Filled only when removeBulletWhenSkillEnd is set, with the bullets that are still in flight.
    /// </summary>
    private readonly List<BaseBullet> bullets = [];

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        if (equipType != EquipPartType.All && Unit.equipManager.GetEquipByType(equipType) is null)
        {
            Log.Error($"{this} 没有找到指定装备:{equipType}");
            return;
        }

        foreach (var piece in Unit.equipManager.equips)
        {
            var isChosen = equipType == EquipPartType.All || piece.type == equipType;
            // Creators that were already off are left out, since OnEnd switches on whatever is in
            // this list.
            if (isChosen || closeAllBulletCreator)
                closed.AddRange(piece.Node.GetAllBelow<BulletCreator>().Where(static creator => creator.Enabled));
            if (isChosen)
                Arm(piece);
        }

        closed.ForEach(static creator => creator.Enabled = false);
        Unit.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, Describe);
    }

    public override ActionStatus OnUpdate() => Unit.isDead ? ActionStatus.Success : ActionStatus.Running;

    public override void OnEnd()
    {
        Unit.eventDispatcher.RemoveListener(UnitEquipEvent.CREATE_BULLET, Describe);
        temporary.ForEach(static creator => creator.Destroy());
        temporary.Clear();
        closed.ForEach(static creator => creator.Enabled = true);
        closed.Clear();
        // Loops over a copy, because a bullet that ends takes itself out of the list through its
        // OnDestroySelf handler, and changing a list while it is enumerated throws.
        foreach (var bullet in bullets.ToArray())
            bullet.DestroySelf(false);
        foreach (var piece in Unit.equipManager.equips)
            Unit.equipManager.animationEffectManager.RemoveAnimationEffectData(piece, attackData.animationEffectData);
    }

    public override string ToString() => $"攻击数据替换:{equipType}";

    private void Arm(UnitEquip piece)
    {
        var creator = Unit.Node.Add<BulletCreator>();
        creator.InitAttackData(Unit, piece, attackData, actionData.SkillInfo);
        // Read once, at the start: a target chosen later in the run does not reach this creator.
        creator.targetLocked = actionData.singleTarget ? actionData.TargetEnemy : null;
        temporary.Add(creator);
        Unit.equipManager.animationEffectManager.AddAnimationEffectData(piece, attackData.animationEffectData);
    }

    private void Describe(BulletCreator creator, BaseBullet bullet)
    {
        // The event is heard for the whole unit, so bullets from its other creators must be passed
        // over.
        if (!temporary.Contains(creator))
            return;
        // The aim is asked for again at each call, so the bullet follows a moving target; once
        // there is none, it keeps the point known when it was created.
        if (bullet.bulletMove is ISetTargetPosition move && AimOf(actionData.Caster) is { } aim)
            move.GetTargetPosition = () => AimOf(actionData.Caster) ?? aim;
        // A fake bullet gets the aim above but no damage, and it is not removed with the skill.
        if (bullet.info.isFake)
            return;
        bullet.SetDamageRatio(Unit.propertys, actionData.GetPower(powerData), attackData.PowerLevel);
        if (!removeBulletWhenSkillEnd)
            return;
        bullets.Add(bullet);
        bullet.OnDestroySelf += ended => bullets.Remove(ended);
    }

    /// <summary>A pilot shoots where her skill is aimed, and everybody else at a target.</summary>
    private Vector3? AimOf(BaseUnit caster) =>
        caster.camp == Camp.Player ? actionData.TargetPosition : caster.aiManager.target?.Position;
}
