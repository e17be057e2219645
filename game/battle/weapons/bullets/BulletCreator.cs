/*
 * Turns events of animation clips into bullets and effects. An InitAttackData call must come
 * first: it sets the unit and the attack, and listens to the clips. HandleMovieEvent then passes a
 * shot to Fire, which picks entries and bones; FireByData builds a BulletInfo for an entry, and
 * Describe fills in its damage. Bullet lets the weapon aim it and hands it to the bullet manager,
 * with OnCreateNewBullet as callback. Effects go through CreateEffectAt and need no bullet.
 * Listening ends in OnDestroy or at the next InitAttackData.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Fires bullets from the bones of a figure when its animation says so, with muzzle flash and recoil.</summary>
public class BulletCreator : Component
{
    /// <summary>Muzzle bones are named by this and the number of the entry that they fire, from 1.</summary>
    public const string FIRE_NAME = "fire_";

    private const string FireEvent = FIRE_NAME + "1";

    /// <summary>A bullet starts this far in front of its weapon, so that it is drawn over it.</summary>
    private const float InFront = 0.1f;

    private static readonly Dictionary<string, string[]> BoneLists = [];

    public bool destroyOnDisable;
    public int powerLevel = 1;
    public float armorBreak = 1;
    public float getPowerRatio;
    public InjuryData? power;
    public SourceData? sourceData;
    public BaseUnit? targetLocked;
    public FaceDirectionType faceDirection = FaceDirectionType.Right;

    /// <summary>
    /// Copied into each bullet as it is fired, so a later change to the list doesn't reach bullets
    /// in flight.
    /// </summary>
    private readonly List<BuffInstanceData> debuffIDs = [];
    private readonly Action<BaseBullet> onCreateNewBullet;
    private SpineMovieClip[] movies = [];
    private AttackComData attack = new();

    public BulletCreator() => onCreateNewBullet = OnCreateNewBullet;

    public BaseUnit unitThis { get; private set; } = null!;

    /// <summary>The muzzle of the last shot.</summary>
    public Bone? LastFiredBone { get; private set; }

    /// <summary>Null when a skill fires.</summary>
    public UnitEquip? equip { get; private set; }

    /// <summary>Aims each bullet, gives it its share of the power, and counts it. Null when a skill fires.</summary>
    public BaseShootFSM? weapon { get; set; }

    /// <summary>Gives a skill's bullets their power.</summary>
    public Action<BaseBullet>? Created { get; set; }

    /// <summary>Keeps <see cref="faceDirection"/> when the unit turns.</summary>
    public bool LockFaceDirection { get; set; }

    public void InitAttackData(BaseUnit unit, UnitEquip equip, AttackComData aData, ActionSkillInfo? skillInfo = null)
    {
        this.equip = equip;
        var piece = equip.equipInfo;
        armorBreak = skillInfo is null ? piece.ArmorBrake : aData.AntitankPower;
        power = skillInfo is null ? piece.powerData : skillInfo.InjuryData;
        sourceData = skillInfo is null ? piece.sourceData : skillInfo.SourceData;
        // 1 or 0 at first; the shared overload multiplies it by the attack's own ratio, unless the
        // piece is a bag. So 1 with a ratio of 0.5 gives 0.5, and a skill stays at 0.
        getPowerRatio = skillInfo is null && piece.widgetData is not null ? 1 : 0;
        InitAttackData(unit, equip.movies, aData);
    }

    /// <summary>Makes a gun of a display effect with a skeleton, until that effect ends.</summary>
    public void InitAttackData(BaseUnit unit, DisplayEffect effect, AttackComData aData, ActionSkillInfo skillInfo)
    {
        power = skillInfo.InjuryData;
        sourceData = skillInfo.SourceData;
        destroyOnDisable = true;
        InitAttackData(unit, [(effect.Node.GetBelow<Skeleton>()?.Node ?? effect.Node).GetOrAdd<SpineMovieClip>()], aData);
    }

    public void InitAttackData(BaseUnit unit, SpineMovieClip[] movies, AttackComData aData)
    {
        // Must run while movies still holds the old clips; otherwise a clip no longer in use would
        // go on firing through this creator.
        StopListening();
        unitThis = unit;
        this.movies = movies;
        attack = aData;
        powerLevel = aData.PowerLevel;
        if (equip?.type != EquipPartType.Bag)
            getPowerRatio *= aData.getPowerRatio;

        foreach (var movie in movies)
            movie.eventDispatcher.AddListener(UnitEquipEvent.MOVIE_EVENT, HandleMovieEvent);
    }

    /// <summary>From now on every bullet gives these to each unit that it hurts.</summary>
    public void AddDebuffIDs(IEnumerable<BuffInstanceData> debuffs) => debuffIDs.AddRange(debuffs);

    public void RemoveDebuffIds(IEnumerable<BuffInstanceData> debuffs) =>
        debuffIDs.RemoveAll(carried => debuffs.Any(debuff => debuff.buffID == carried.buffID));

    public void HandleMovieEvent(UnitEquipEvent raised)
    {
        if (!Enabled || !unitThis.IsAlive() || raised.Object is not Skeleton skeleton)
            return;

        // The pieces of a whole figure share its clip.
        if (equip is MultiChannelMovieEquip piece && raised.channel != (int)piece.channel)
            return;

        // Read at each event, so a unit that turns in mid-animation fires the way it faces now.
        if (!LockFaceDirection)
            faceDirection = unitThis.Direction;

        if (raised.eventName == FireEvent)
            Fire(skeleton, raised.String);

        // Runs for a fire event too: each set of effects has an event name of its own to compare.
        Eject(attack.ClipData, raised, skeleton);
        Eject(attack.ShellData, raised, skeleton);
    }

    /// <summary>Fires from the bones named, which are joined by "&amp;".</summary>
    public void Fire(Skeleton skeleton, string? bones)
    {
        var entries = attack.fireData.bulletDatas;
        if (entries is not { Length: > 0 })
        {
            Log.Error($"{unitThis.Node.Name}  装备:{equip?.ID}{equip?.type}没有子弹数据!");
            return;
        }

        if (attack.fireData.randomBullet)
        {
            // The drawn entry leaves from fire_1, whatever bones the event names.
            var drawn = Rng.Range(0, entries.Length);
            FireByData(drawn, skeleton, FireEvent, drawn);
        }
        else if (bones?.Contains('&') != true)
        {
            // One muzzle: fire_2 gives entry 1. A name without a valid number, or no name, gives
            // entry 0.
            var entry = EntryOf(bones, 0);
            FireByData(entry, skeleton, bones, entry);
        }
        else
        {
            // What flies together is one group, named by its last entry.
            var (names, group, last) = (Split(bones), 0, 0);
            // Finds the group before anything is fired, since all the bullets need it. With
            // fire_1&fire_3 the group is 2 and the entries are 0 and 2. A bone without a valid
            // number repeats the entry before it.
            foreach (var bone in names)
                group = EntryOf(bone, group);
            foreach (var bone in names)
            {
                last = EntryOf(bone, last);
                FireByData(last, skeleton, bone, group);
            }
        }

        // Once for the whole volley, not for each bullet.
        Recoil();
    }

    protected override void OnDisable()
    {
        if (destroyOnDisable)
            Destroy();
    }

    protected override void OnDestroy() => StopListening();

    private static string[] Split(string bones) =>
        BoneLists.TryGetValue(bones, out var names) ? names : BoneLists[bones] = bones.Split('&');

    private void StopListening()
    {
        foreach (var movie in movies)
            movie.eventDispatcher.RemoveListener(UnitEquipEvent.MOVIE_EVENT, HandleMovieEvent);
    }

    /// <summary>
    /// Bones count from 1 and entries from 0. With 3 entries, fire_3 gives 2, while fire_0, fire_4
    /// and a null give otherwise, so the result is a valid index as long as otherwise is one.
    /// </summary>
    private int EntryOf(string? bone, int otherwise) =>
        bone?.StartsWith(FIRE_NAME, StringComparison.Ordinal) == true
        && int.TryParse(bone.AsSpan(FIRE_NAME.Length), out var number)
        && number >= 1 && number <= attack.fireData.bulletDatas.Length
            ? number - 1
            : otherwise;

    private void FireByData(int index, Skeleton skeleton, string? boneName, int group)
    {
        boneName = string.IsNullOrEmpty(boneName) ? FireEvent : boneName;
        var bone = skeleton.FindBone(boneName);
        if (bone is null)
        {
            Log.Error($"没有在装备上找到骨骼{boneName}    {skeleton.Node.Name}");
            // The last resort has no underscore, unlike FIRE_NAME. If it is missing too, the entry
            // makes neither bullet nor flash.
            bone = skeleton.FindBone("fire1");
        }

        if (bone is null)
            return;

        LastFiredBone = bone;
        var entry = attack.fireData.bulletDatas[index];
        var order = skeleton.Node.Get<Drawer>()?.Order ?? 0;
        // An entry may have no bullet: with an ID of 0 it still shows its muzzle effects below.
        if (entry.ID > 0 && DatasManager.Get<BulletData>(entry.ID) is { } row)
        {
            var info = BulletInfo.Take(row, entry.range, GetStartData(bone, order), unitThis, sourceData, group);
            info.targetLocked = targetLocked;
            info.isFake = entry.isFake;
            info.followedBone = entry.followBone ? bone : null;
            Describe(info, entry, order);
            Bullet(info);
        }

        foreach (var look in entry.fireEffectIDs)
            CreateEffectAt(bone, look, entry.effectFollowBone, entry.effectFollowBoneRotation, entry.extraSortingOrder);
    }

    private BulletStartData GetStartData(Bone bone, int order)
    {
        var figure = bone.Skeleton.Node;
        var position = bone.WorldPosition with { Z = figure.Position.Z - InFront };
        var angle = faceDirection == FaceDirectionType.Left ? 180f : 0f;
        if (attack.BulletFollowBoneRotate)
        {
            // Measured between two points of the world, so that a mirrored figure needs no case of its own.
            var (sin, cos) = MathF.SinCos(bone.Rotation * Maths.ToRadians);
            var barrel = figure.ToWorld(new Vector3(cos, sin, 0)) - figure.Position;
            // A bone at 30 degrees on a figure mirrored left to right points along (-0.87, 0.5),
            // which gives 150. Without BulletFollowBoneRotate only 0 and 180 occur before the
            // spread.
            angle = MathF.Atan2(barrel.Y, barrel.X) * Maths.ToDegrees;
        }

        // The spread is centred: a RandomRotate of 10 adds from -5 to 5 degrees, but a
        // BulletRandomY of 10 shifts the bullet from -10 to 10. The extra sorting order is the
        // difference between the drawer's order and that of the depth: 120 and 100 give 20.
        return new BulletStartData
        {
            bone = bone,
            position = position,
            offsetPosition = Vector3.UnitY * Rng.Range(-attack.BulletRandomY, attack.BulletRandomY),
            rotation = Vector3.UnitZ * (angle + (Rng.Value - 0.5f) * attack.RandomRotate),
            followBoneRotation = attack.BulletFollowBoneRotate,
            extraSortingOrder = order - GameTools.GetSortingOrderByZPosition(position.Z),
        };
    }

    private void Describe(BulletInfo info, BulletDataInAttackCom entry, int order)
    {
        var damage = info.damageInfo;
        damage.powerLevel = powerLevel;
        damage.armorBreak = armorBreak;
        damage.getPowerRatio = getPowerRatio;
        damage.faceDirection = faceDirection;
        // Used by a bullet without a move, which locks itself to this order; a flying one takes
        // extraSortingOrder instead.
        damage.sortingOrder = order + 2;
        damage.segmentNumber = entry.segmentNumber;
        damage.attackInterval = entry.attackInterval;
        damage.attackDuration = entry.attackDuration;
        damage.explodeOnGroundData = entry.explodeOnGroundData;
        damage.debuffIDs.AddRange(debuffIDs);
        // A share above 0 from the weapon sets a ratio of the power; with no weapon, or a share of
        // 0, the power is used as it is.
        if (weapon?.GetPower() is > 0 and var share)
            damage.SetDamageRatio(unitThis.propertys, info.ShareOf(power, share), powerLevel);
        else
            damage.SetPower(unitThis.propertys, power);
    }

    private void Bullet(BulletInfo info)
    {
        // The order matters: the weapon aims first, so listeners get the aimed info, and can still
        // change it before the bullet is created.
        weapon?.Aim(info);
        unitThis.eventDispatcher.DispatchEvent(UnitEquipEvent.TO_CREATE_BULLET, info);
        Battle.instance.bulletManager.CreateBullet(info, onCreateNewBullet);
    }

    private void OnCreateNewBullet(BaseBullet bullet)
    {
        // The weapon or the skill has its turn with the bullet before listeners hear of it.
        weapon?.Release(bullet);
        Created?.Invoke(bullet);
        unitThis.eventDispatcher.DispatchEvent(UnitEquipEvent.CREATE_BULLET, this, bullet);
    }

    private void Recoil()
    {
        if (attack.Recoil.Damping == 0 || (Vector3)attack.Recoil.BackSpeed == Vector3.Zero)
            return;

        var move = unitThis.moveManager.AddMove<MoveBeatBack>();
        // The minus sign pushes the unit against the way it fires.
        move.Play(attack.Recoil, -(int)faceDirection, 0, null, null);
    }

    private void Eject(EffectDatasByEvent? effects, UnitEquipEvent raised, Skeleton skeleton)
    {
        // Here raised.String names a single bone, and a missing one is passed over without an
        // error, unlike in FireByData.
        if (effects is null || effects.eventName != raised.eventName || skeleton.FindBone(raised.String) is not { } bone)
            return;

        foreach (var look in effects.resourceIDs)
            CreateEffectAt(bone, look, effects.followBone, effects.followBoneRotation, effects.extraSortingOrder);
    }

    /// <summary>
    /// Drawn one step above the unit's highest piece, plus whatever the entry adds.
    /// </summary>
    private void CreateEffectAt(Bone bone, PrefabData look, bool follows, bool turns, int order) =>
        Game.CreateDisplayEffectAtBone(new BoneEffectCreation
        {
            effect =
            {
                path = look,
                faceDirection = faceDirection,
                sortingOrder = unitThis.equipManager.highestSortingOrder,
                extraSortingOrder = order + 1,
                camp = unitThis.camp,
                unit = unitThis,
            },
            boneName = bone.Name,
            skeletonAnimation = bone.Skeleton,
            followBonePosition = follows,
            followBoneRotation = turns,
        });
}
