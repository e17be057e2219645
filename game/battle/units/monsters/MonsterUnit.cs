/*
 * Build equips a body once from its rows, and BeBorn begins a life: it stores the spawn point,
 * resets the unit and then registers it with the battle. OnUnitStart applies the model's numbers
 * and takes the starting life from the spawn point, where RecordLife writes it back at HP changes.
 * The row properties read through monsterEquipManager, so they work only after AddSpicalManager
 * and Build have run.
 */
namespace Tideward.Battles.Units;

/// <summary>A monster or a boss, made from its rows.</summary>
public partial class MonsterUnit : BaseUnit
{
    private const float ShadowScalePerGirth = 6.5f;

    /// <summary>The place of the wave that it came from, which also keeps the life it has left.</summary>
    public ChuguaiData.Monsters.BornPoint? bornPoint;

    public BattleDropManager.DropItemData[]? dropItemDatas;
    public int unitIndex;

    /// <summary>Where it stood when it began to live.</summary>
    public Vector3 birthPlace;

    /// <summary>Set when it has come from behind the squad.</summary>
    public Ambush? ambush;

    private MonsterArrow? monsterArrow;

    public SingleMovieEquipManager monsterEquipManager { get; private set; } = null!;
    public MonsterData monsterData => monsterEquipManager.monsterData;
    public MonsterModelData monsterModelData => monsterEquipManager.monsterModelData;
    public int monsterID => monsterData.ID;
    public override UnitSizeType UnitSize => monsterModelData.unitSizeType;

    public void InitDrop(int index) => dropItemDatas = Battle.instance.dropMamager.GetDropItems(index);

    /// <summary>
    /// The enum's number is the factor, so renumbering MonsterType changes the scores: a base of 10
    /// and a type numbered 2 give 20.
    /// </summary>
    public override float GetScore(int type) => base.GetScore(type) * (int)monsterData.MonsterType;

    public override void ResetHpData(float maxHPRatio, float currentHPRatio)
    {
        HPData.SetHpCount(monsterData.MonsterType == MonsterType.BOSS ? monsterModelData.hpCount : 1);
        base.ResetHpData(maxHPRatio, currentHPRatio);
    }

    public override void OnUnitStart()
    {
        var model = monsterModelData;
        propertys.battleProperty.HitBackResist = model.hitBackResist;
        propertys.battleProperty.BulletResistance = model.bulletResistance;
        SetModelType(model.unitModelType);
        equipManager.AddSkills();
        // The spawn point keeps life as a whole percentage: 45 starts it at 0.45 of its maximum.
        // Without a record it starts full.
        ResetHpData(1, bornPoint?.status is { } status ? status.HP / 100f : 1);
        eventDispatcher.AddListener(UnitEvent.HP_CHANGE, _ => RecordLife());
        mainSubCollider.SpineArea = model.useSpineBodyArea;
        moveManager.useAvoid = model.useAvoid;
        Game.Play(model.cry, Node);
    }

    internal void BeBorn(ChuguaiData.Monsters.BornPoint point, Action<MonsterUnit?>? success)
    {
        // Set before Reset, because the first facing and the starting life are read from the spawn
        // point.
        bornPoint = point;
        birthPlace = Position;
        // The body may have had another life, and its ambush must not carry over into this one.
        ambush = null;
        Reset(() => Battle.instance.unitManager.Register(this, success));
    }

    /// <summary>Makes what its rows ask for.</summary>
    internal MonsterUnit Build(MonsterData row, string? singleAI)
    {
        // This goes first, since monsterData and monsterModelData are null until it has stored the
        // rows.
        monsterEquipManager.Build(row, singleAI);
        moveManager.PrepareMoves();
        skillManager.Init(this, new MonsterSkillCreator(skillManager, row.MonsterSkillID));
        return this;
    }

    protected override void AddSpicalManager()
    {
        monsterEquipManager = Node.Add<SingleMovieEquipManager>();
        equipManager = Entity.AddComponent<EquipManager>(monsterEquipManager);
    }

    protected override void AddBattleSpicalManager()
    {
        armorEnduranceManager = Entity.AddComponent<ArmorEnduranceManagerMonster>();
        hurtManager.SetHurtStateManager(Node.Add<MonsterHurtState>());
    }

    protected override void OnInitManagersEnd()
    {
        moveManager.faceToMoveTarget = false;
        equipManager.Visible = false;
    }

    protected override void ResetManagers()
    {
        base.ResetManagers();
        faceDirectionManager.SetFaceDirection(FirstFacing(), true);
        CreateMarks();
    }

    protected override void CreateHPBar()
    {
        if (monsterModelData.showHpBar)
            marks.CreateHPBar(monsterModelData.hpBarOffset);
    }

    protected override void OnRevive()
    {
        // CreateArrow does nothing while an arrow is held, so old marks go first. A death sequence
        // still running is not stopped here; it ends at its next check of isDead.
        RemoveMarks();
        CreateMarks();
        Battle.instance.unitManager.TakeBack(this);
    }

    protected override void LifeTimerEndHandler()
    {
        var lastSkill = monsterModelData.deadSkillIndex;
        // With no valid last skill, such as index -1, the base handler ends the summon's time;
        // otherwise the skill is cast and that handler is skipped.
        if (!skillManager.CheckSkillIndex(lastSkill))
        {
            base.LifeTimerEndHandler();
            return;
        }

        skillManager.StopCurrentSkills();
        Run(CastAtLast(lastSkill));
    }

    private IEnumerator<Wait> CastAtLast(int index)
    {
        // A cast can be refused, so it is tried again each frame until it succeeds or the unit
        // dies.
        while (!isDead && !skillManager.CastSkill(index))
            yield return Wait.Frame;
    }

    /// <summary>
    /// Without a fixed facing it looks towards the player: a player at x 3 and a monster at x 10
    /// give Left. With no player, or at equal x, the comparison is false and gives Right.
    /// </summary>
    private FaceDirectionType FirstFacing() => bornPoint?.FaceDirection switch
    {
        BornFacing.Left => FaceDirectionType.Left,
        BornFacing.Right => FaceDirectionType.Right,
        _ => Battle.CurrentPlayer?.Position.X < Position.X ? FaceDirectionType.Left : FaceDirectionType.Right,
    };

    private void CreateMarks()
    {
        if (monsterModelData is { showCircle: true, showShadow: true })
            marks.CreateBottomCircle(Battle.instance.battleUI.SpaceUIContainer, ShadowScalePerGirth);
        CreateArrow();
    }

    /// <summary>Whoever has to be protected gets it when she is told so.</summary>
    internal void CreateArrow()
    {
        // A held arrow is kept, so this can be called again when protection begins. Outside the
        // two evil camps, only a protected monster gets one.
        if (monsterArrow is not null || !monsterModelData.showArrow || !(marks.isProtected || camp is Camp.Evil or Camp.ChaoticEvil))
            return;
        monsterArrow = Game.instance.resourcePool.Spawn(BattleCommonResources.MonsterArrow.asset)?.Get<MonsterArrow>();
        monsterArrow?.SetTarget(this);
    }

    private void RecordLife()
    {
        // Rounding up keeps a sliver of life from being stored as 0: a ratio of 0.004 is recorded
        // as 1. Death writes its 0 in OnDieComple.
        if (!isDead)
            bornPoint?.status?.HP = (int)MathF.Ceiling(HPData.HpRatio * 100);
    }
}
