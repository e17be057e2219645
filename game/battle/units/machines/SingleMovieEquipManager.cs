/*
 * Build reads a monster's row and its model row, gives the unit its type, properties and AI tree,
 * and makes one equipment piece on the skeleton's node. The machines of that piece stay off until
 * OnStart switches them on and sets IsReady. The speed, skills and default start movie come from
 * the stored model row, so Build has to run before the methods that set them.
 */
namespace Tideward.Battles.Units;

/// <summary>The equipment of a monster: its whole body is one piece. It also gives the unit what its rows say.</summary>
public sealed class SingleMovieEquipManager : EquipManager
{
    public MonsterData monsterData { get; private set; } = null!;
    public MonsterModelData monsterModelData { get; private set; } = null!;

    /// <summary>What the moment of its birth gives it. The numbers are copied.</summary>
    public void SetMonsterData(UnitProperty propertys, StartMovieData? startMovieData)
    {
        unit!.propertys.battleProperty.CopyFrom(propertys);
        unit.propertys.RefreshHpProperty();
        // A missing start movie, or one left at Default, falls back to the model's; a given one
        // keeps its own speed and effect.
        if (startMovieData is null or { BornAction: StartMovieType.Default })
        {
            startMovieData = new StartMovieData
            {
                BornAction = monsterModelData.startType,
                startRushSpeed = monsterModelData.startRushSpeed,
                startMovieFlyEffectID = monsterModelData.startMovieFlyEffectID,
            };
        }

        unit.SetStartMovie(UnitStartMovie.CreateUnitStartMovie(startMovieData, Node));
    }

    /// <summary>
    /// BuildPiece calls the base version itself, so this override leaves it out and sets the speed
    /// alone.
    /// </summary>
    public override void OnUnitInited() => unit!.moveManager.SetDefaultSpeed(monsterModelData.baseMoveSpeed);

    public override void AddSkills()
    {
        unit!.skillManager.CreateSkills(monsterModelData.skills);
        foreach (var id in monsterModelData.passiveSkillIDs)
            unit.buffManager.Add(id, unit.Entity, new SourceData { buffID = id, owner = unit, sourceType = SourceType.Skill });
    }

    internal void Build(MonsterData row, string? singleAI)
    {
        monsterData = row;
        // The model row must exist, or the next line fails; MonsterStock checks that before it
        // builds a body.
        var model = monsterModelData = DatasManager.Get<MonsterModelData>(row.ModelID)!;
        lockedSortingOrder = model.lockSortingOrder;

        var values = unit!.propertys;
        values.unitType = model.unitType;
        values.spyData = model.spyData;
        values.material = model.material;
        values.SetBattlePropertys(new UnitProperty(new NonPlayerPropertyService(row.ID)));
        // A tree named by the caller wins over the model's own. If both are empty, no behaviour is
        // set.
        if ((string.IsNullOrEmpty(singleAI) ? model.ai : singleAI) is not "" and var tree)
            unit.aiManager.SetAIBehavior(tree);
        BuildPiece();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        formType = ArmorFormType.SingleMovie;
    }

    protected override void OnStart()
    {
        if (!Battle.HasInstance)
            return;
        // A body that never went through Build has no row, so its machines are not switched on and
        // IsReady is not set.
        if (monsterData is null)
        {
            Log.Error($"MonsterID == 0,或许是一只怪物{Node}被拖到场景上了,请删除!");
            return;
        }

        foreach (var fsm in equipFSMs)
            fsm.Enabled = true;
        IsReady = true;
    }

    private void BuildPiece()
    {
        var body = Node.GetBelow<Skeleton>()!;
        body.Node.Add<SingleMovieEquip>().Init(new EquipInfo(monsterModelData.components, monsterModelData.eventEffectDatas)
        {
            sourceData = new SourceData { owner = unit, sourceType = SourceType.Weapon },
        });
        base.OnUnitInited();
        foreach (var bone in body.Bones)
            GetBone(bone.Name);
        solidness = monsterModelData.HitGradeResist;
        foreach (var fsm in equipFSMs)
        {
            fsm.solidness = solidness;
            fsm.Enabled = false;
        }
    }
}

/// <summary>The body of a monster, as its only piece.</summary>
public sealed class SingleMovieEquip : UnitEquip
{
    protected override void AddMovieClips(EquipInfo info)
    {
        var body = Node.GetOrAdd<SpineMovieClip>();
        body.info = info.clipInfos.GetValueOrDefault(ClipType.Body);
        body.type = ClipType.Body;
        movies = [body];
    }
}
