namespace Tideward.Battles.Units;

/// <summary>The equipment of a monster: its whole body is one piece. It also gives the unit what its rows say.</summary>
public sealed class SingleMovieEquipManager : EquipManager
{
    private string singleAI = "";

    public MonsterData monsterData { get; private set; } = null!;
    public MonsterModelData monsterModelData { get; private set; } = null!;

    public void SetMonsterData(MonsterData monsterData, string? singleAI, UnitProperty propertys, StartMovieData? startMovieData)
    {
        this.monsterData = monsterData;
        var model = monsterModelData = DatasManager.Get<MonsterModelData>(monsterData.ModelID) ?? new MonsterModelData();
        this.singleAI = string.IsNullOrEmpty(singleAI) ? model.ai : singleAI;
        lockedSortingOrder = model.lockSortingOrder;

        var values = unit!.propertys;
        values.unitType = model.unitType;
        values.spyData = model.spyData;
        values.material = model.material;
        values.SetBattlePropertys(propertys);
        if (startMovieData is null or { BornAction: StartMovieType.Default })
        {
            startMovieData = new StartMovieData
            {
                BornAction = model.startType,
                startRushSpeed = model.startRushSpeed,
                startMovieFlyEffectID = model.startMovieFlyEffectID,
            };
        }

        unit.SetStartMovie(UnitStartMovie.CreateUnitStartMovie(startMovieData, Node));
    }

    public override void OnUnitInited()
    {
        base.OnUnitInited();
        solidness = monsterModelData.HitGradeResist;
        foreach (var fsm in equipFSMs)
            fsm.solidness = solidness;

        unit!.moveManager.SetDefaultSpeed(monsterModelData.baseMoveSpeed);
        if (singleAI != "" && unit.aiManager.currentAIName != singleAI)
            unit.aiManager.SetAIBehavior(singleAI);
    }

    public override void AddSkills()
    {
        unit!.skillManager.CreateSkills(monsterModelData.skills);
        foreach (var id in monsterModelData.passiveSkillIDs)
            unit.buffManager.Add(id, unit.Entity, new SourceData { buffID = id, owner = unit, sourceType = SourceType.Skill });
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

        if (monsterData is null || Node.GetBelow<Skeleton>() is not { } body)
        {
            Log.Error($"MonsterID == 0,或许是一只怪物{Node}被拖到场景上了,请删除!");
            return;
        }

        body.Node.Add<SingleMovieEquip>().Init(new EquipInfo(monsterModelData.components, monsterModelData.eventEffectDatas)
        {
            sourceData = new SourceData { owner = unit, sourceType = SourceType.Weapon },
        });
        UpdateAllChildrenComponents();
        IsReady = true;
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
