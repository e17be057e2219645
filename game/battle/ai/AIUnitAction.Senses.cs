namespace Tideward.Battles.AI;

public sealed partial class AIUnitAction
{
    /// <summary>
    /// Nobody catches a pilot who only runs. After so many seconds without a blow given or taken, a monster strikes at where she
    /// will be when the blow falls. Some take longer than others, so it tries from the shortest to the longest, again and again.
    /// </summary>
    private const float Patience = 20, ShortestBlow = 0.3f, LongestBlow = 1.5f, SecondsToTryAll = 9;

    public static float LevelTime => Battle.instance.levelController.GameTime;

    /// <summary>The unit's own time from one tick of its tree to the next, which is several frames.</summary>
    public float TickDelta =>
        Clock.Delta > 0 ? unit.BattleTime.GetDeltaTime() * MathF.Max(1, TreeTicker.Interval / Clock.Delta) : 0;

    public Vector3 position => unit.Position;

    public Vector3? targetPlace => target is { } sought ? PlaceOf(sought) : null;

    /// <summary>-1 for left, 1 for right.</summary>
    public int faceDirection => (int)unit.Direction;

    [OpenToTrees]
    public bool IsDead => unit.isDead;

    [OpenToTrees]
    public int HP => unit.HPData.HP;

    public float HPRatio => unit.HPData.HpRatio;

    [OpenToTrees]
    public bool isInControl => unit.stateManager[UnitStates.Controllable];

    [OpenToTrees]
    public bool isMoving => unit.moveManager.IsMoving;

    public bool hasArrived => unit.moveManager.HasArrived;

    [OpenToTrees]
    public bool IsAttacking => unit.equipManager.IsAttacking;

    [OpenToTrees]
    public bool isCastingSkill => IsSkillCasting(0);

    /// <summary>
    /// Whether the unit follows the pilot whom the player controls: under the order to gather, or because the stage goes on where
    /// that pilot stands, and only there.
    /// </summary>
    public bool isGatherPlayer => unit.playerManager is { } squad && squad.currentPlayer != unit
        && (squad.isGather || Battle.instance.levelController.LineLeftBehind is not null);

    public bool hasTargetInShootRange => HasOpponentIn(GetRangeData(EquipPartType.Arm));

    public bool hasTargetInView => HasOpponentIn(null);

    /// <summary>Where the unit seeks another.</summary>
    public Vector3 PlaceOf(BaseUnit sought)
    {
        if (secondsInVain < Patience || unit is not MonsterUnit)
            return sought.Position;
        var blow = float.Lerp(ShortestBlow, LongestBlow, secondsInVain / SecondsToTryAll % 1);
        return Battle.LimitPositionInScene(sought.Position + sought.moveManager.velocity * blow);
    }

    public float GetMoveSpeed() => unit.moveManager.Speed;

    public float DistanceFrom(Vector3 point) => Vector3.Distance(position, point);

    public bool IsSkillCasting(int index) => unit.skillManager.IsSkillCasting(index);

    public bool IsSkillEnabled(int index) => unit.skillManager.IsSkillEnableToCast(index);

    public bool IsCanMoveWhenCastingSkill(int index) => unit.skillManager.IsCanMoveWhenCastingSkill(index);

    public ActionSkillInfo? GetSkillEffectData(int index) => unit.skillManager.GetSkillEffectData(index);

    public BaseShootFSM? GetShooter(EquipPartType part) => unit.equipManager.GetFSMByEquipType(part) as BaseShootFSM;

    public EquipInfo? GetEquipData(EquipPartType part) => unit.equipManager.GetEquipByType(part)?.equipInfo;

    public EquipArmData? GetArmData(EquipPartType part) => GetEquipData(part)?.equipData as EquipArmData;

    /// <summary>A unit without a weapon in its arm counts as artillery.</summary>
    public EquipSubType GetWeaponType() => GetEquipData(EquipPartType.Arm)?.EquipSubType ?? EquipSubType.ArtilleryWeapon;

    public MonsterModelData? GetMonsterModelData() => (unit as MonsterUnit)?.monsterModelData;

    public bool HasEquipTarget(EquipPartType part) => ai.HasEquipTarget(part);

    public bool IsWeaponEquipEnabled(EquipPartType part) => GetShooter(part)?.reloadManager?.bulletRatio > 0;

    public Bounds GetEquipFireBounds(EquipPartType part)
    {
        if (ai.GetFireAreaByEquipType(part) is { } area)
            return area.aiAttackbounds;
        Log.Info($"装备类型:{part} 没有开火区域!");
        return default;
    }

    /// <summary>The reach of a weapon or, with no part named, of a skill.</summary>
    public RangeData? GetRangeData(EquipPartType part, int skillIndex = 0) =>
        part == EquipPartType.None ? GetSkillEffectData(skillIndex)?.SkillRangeData : GetArmData(part)?.rangeData;

    /// <summary>Without a range, any opponent counts.</summary>
    public bool HasOpponentIn(RangeData? range) => GetClosestOpponentIn(range) != null;

    public BaseUnit? GetClosestOpponentIn(RangeData? range) =>
        Battle.Finder.GetClosestOpponentUnitsByRangeData(unit, range, UnitFinderOptions.ExcludeInvincible, true, 0);

    public bool CheckRange(BaseUnit? other, RangeData? range, bool useAvoidDistance = false, bool ignoreDirection = false) =>
        other != null && range != null && unit.CheckRange(other, range, useAvoidDistance, ignoreDirection, 0);

    public bool CheckAvoid(BaseUnit? other, RangeData? range) => unit.CheckAvoid(other, range);

    public bool IsTargetInSkillRange(int index) => CheckRange(target, GetRangeData(EquipPartType.None, index));

    /// <summary>Whether the skill is one that ends when its target leaves, and the target has left.</summary>
    public bool CheckNeedStopSkill(int index) =>
        GetSkillEffectData(index) is { Data.stopImmediately: true, SkillRangeData: not null } && !IsTargetInSkillRange(index);
}
